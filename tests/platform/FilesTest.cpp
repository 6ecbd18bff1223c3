/*
 * Checks file lookup, writing, copying and the settings store in temporary folders, mostly for
 * what remains after a failure. Lookup takes the first search path that has the file, so the order
 * in which paths are added decides. A write either replaces the whole file or leaves the old one.
 * Settings go on working from memory when their file can't be read or written.
 */
#include "platform/Files.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>

#include "platform/Settings.h"
#include "tests/LogLines.h"
#include "tests/TemporaryFolder.h"

namespace {

TEST(Files, FindsWhatAnUpdateInstalledBeforeThePackagedFile) {
    const TemporaryFolder folder;
    ASSERT_TRUE(writeFile(folder.path + "package/ccbi/Hub.ccbi", "packaged"));
    ASSERT_TRUE(writeFile(folder.path + "package/ccbi/Shop.ccbi", "packaged"));
    ASSERT_TRUE(writeFile(folder.path + "installed/ccbi/Hub.ccbi", "updated"));
    Files found;
    found.appendSearchPath(folder.path + "installed/ccbi/");
    found.appendSearchPath(folder.path + "package/ccbi/");

    EXPECT_EQ(found.read("Hub.ccbi"), "updated");
    EXPECT_EQ(found.read("Shop.ccbi"), "packaged");
    // A full path is read directly and passes by the updated file.
    EXPECT_EQ(found.read(folder.path + "package/ccbi/Hub.ccbi"), "packaged");
    // Names that are empty or climb with ".." are refused, even where they would lead to a file
    // that exists.
    for (const char* name : {"", "Missing.ccbi", "../ccbi/Hub.ccbi", "x/../Hub.ccbi", ".."})
        EXPECT_FALSE(found.exists(name)) << name;
}

TEST(Files, ThePackagedTableStandsInForADamagedOne) {
    const TemporaryFolder folder;
    Files found;
    found.appendSearchPath(folder.path + "installed/");
    found.appendSearchPath(folder.path + "package/");
    ASSERT_TRUE(writeFile(folder.path + "installed/Hub.ccbi", R"({"half": )"));
    LogLines log;
    // Without a packaged table there is nothing to fall back on, so the result is absent and the
    // damage is reported.
    EXPECT_TRUE(found.readTable("Hub.ccbi").isAbsent());
    EXPECT_EQ(log.faults.size(), 1u);
    ASSERT_TRUE(writeFile(folder.path + "package/Hub.ccbi", R"({"whole": 1})"));
    EXPECT_EQ(found.readTable("Hub.ccbi")["whole"].whole(), 1);
    // The damaged file is reported again on this second reading, even though the packaged one took
    // its place.
    EXPECT_EQ(log.faults.size(), 2u);
    EXPECT_TRUE(found.readTable("../package/Hub.ccbi").isAbsent());
}

TEST(Files, AFailedWriteLeavesTheOldFileWhole) {
    const TemporaryFolder folder;
    const std::string path = folder.path + "version.json";
    ASSERT_TRUE(writeFile(path, "old"));
    // Something stands where the new file is prepared.
    std::filesystem::create_directories(path + ".new/inside");
    // The new text is prepared in a file beside the old one. A folder already has that name, so
    // the write fails before the old file is touched.
    EXPECT_FALSE(writeFile(path, "new"));
    EXPECT_EQ(files.read(path), "old");
    // The parent is a file, so no folder can be made there.
    EXPECT_FALSE(writeFile(path + "/below-a-file", "new"));
}

TEST(Files, ADiskThatFillsUpLeavesTheOldFileWhole) {
    const TemporaryFolder folder;
    const std::string path = folder.path + "conf.json";
    ASSERT_TRUE(writeFile(path, "old"));
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // Only the soft limit is lowered; the hard one stays, so that the old value can be restored.
    // At 10000 bytes the write of 100000 breaks off on the way.
    const rlimit small{10000, before.rlim_max};
    // By default this signal ends the process. Ignored, it lets the write fail with an error
    // instead.
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &small);
    const bool written = writeFile(path, std::string(100000, 'x'));
    // The limit holds for the whole process, so it is lifted before the checks, which may write
    // output themselves.
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, handler);

    EXPECT_FALSE(written);
    EXPECT_EQ(files.read(path), "old");
    // The half-written file must be gone too, leaving only conf.json.
    EXPECT_EQ(listDirectory(folder.path).size(), 1u);
}

TEST(Files, CopiesTreesOverWhatIsThere) {
    const TemporaryFolder folder;
    writeFile(folder.path + "staged/bones/a/a.png", "1");
    writeFile(folder.path + "staged/new.png", "2");
    writeFile(folder.path + "installed/new.png", "old");
    writeFile(folder.path + "installed/kept.png", "3");
    EXPECT_TRUE(copyTree(folder.path + "staged", folder.path + "installed"));
    // Copying merges: files that exist only in the target stay, and those with the same name are
    // replaced.
    EXPECT_EQ(listDirectory(folder.path + "installed"), (std::vector<std::string>{"bones", "kept.png", "new.png"}));
    EXPECT_EQ(files.read(folder.path + "installed/new.png"), "2");
    EXPECT_FALSE(copyTree(folder.path + "missing", folder.path + "installed"));
    EXPECT_FALSE(copyFile(folder.path + "installed", folder.path + "x"));
}

TEST(Settings, SurviveARestartAndTellNeverWrittenFromFalse) {
    const TemporaryFolder folder;
    Settings first;
    first.open(folder.path + "settings.json");
    EXPECT_TRUE(first.get("PLAY_MUSIC").flag(true));
    first.set("PLAY_MUSIC", false);
    first.set("CHAT_PROMPT_TIME", 1.5);
    first.set("gone", 1);
    first.remove("gone");

    // `first` is still alive here, so its values must have reached the file when they were set,
    // not when it is destroyed.
    Settings second;
    second.open(folder.path + "settings.json");
    // The stored false wins over the fallback true, which applied above only because nothing had
    // been written.
    EXPECT_FALSE(second.get("PLAY_MUSIC").flag(true));
    EXPECT_EQ(second.get("CHAT_PROMPT_TIME").number(), 1.5);
    EXPECT_TRUE(second.get("gone").isAbsent());
}

TEST(Settings, ADamagedOrUnwritableStoreIsReportedOnceAndGoesOn) {
    const TemporaryFolder folder;
    // The list is valid JSON but no table of settings, so it counts as damaged as well.
    for (const std::string_view damaged : {"", "{\"a\": 1", "[1, 2]", "\x01\x02"}) {
        writeFile(folder.path + "settings.json", damaged);
        const LogLines log;
        Settings store;
        store.open(folder.path + "settings.json");
        EXPECT_TRUE(store.get("a").isAbsent());
        store.set("a", 2);
        EXPECT_EQ(store.get("a").number(), 2);
        // One line for opening, reading and writing together.
        EXPECT_EQ(log.lines.size(), 1u) << damaged;
    }
    const LogLines log;
    Settings store;
    // The path leads below a regular file, so nothing can be saved there. Both values are kept in
    // memory, and the second failure adds no line.
    store.open(folder.path + "settings.json/nowhere.json");
    store.set("a", 1);
    store.set("a", 2);
    EXPECT_EQ(store.get("a").number(), 2);
    EXPECT_EQ(log.lines.size(), 1u);
}

}  // namespace
