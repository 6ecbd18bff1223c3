#include "platform/Audio.h"

#include <gtest/gtest.h>

#include "platform/Files.h"
#include "tests/LogLines.h"
#include "tests/TemporaryFolder.h"

TEST(Audio, MissingAndDamagedSoundsAreReportedAndStaySilent) {
    const TemporaryFolder folder;
    const std::string damaged = folder.path + "damaged.mp3", missing = folder.path + "missing.mp3";
    ASSERT_TRUE(writeFile(damaged, "no sound at all"));
    const LogLines log;
    audio::open();
    for (const std::string& file : {damaged, missing}) {
        for (int i = 0; i < 3; ++i) audio::playEffect(file);
        audio::playMusic(file);
        EXPECT_EQ(log.count(file), 2) << file;
    }
    EXPECT_EQ(audio::lastEffect(), "");
    EXPECT_EQ(audio::currentMusic(), "");
    audio::close();
}
