/*
 * Takes the player from the version check to a usable client. checkUpdate may first send the
 * player to the store; startUpdate then fetches the list of files, checkDownloadFile compares it
 * with the disk through content_, and after consent queue_ downloads what is missing. Each
 * finished file is handed to content_, whose missing list decides at the end of a pass between
 * installing and another pass. Most failures offer a retry that enters the chain again at the step
 * that failed.
 */
#include "app/scenes/UpdateScene/UpdateLayer.h"

#include <algorithm>

#include "app/data/UpdateData.h"
#include "app/scenes/UpdateScene/HeroShowcase.h"
#include "app/ui/GameCommon.h"
#include "app/util/Common.h"
#include "app/util/Display.h"
#include "app/util/GameConf.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/PlatformUtil.h"
#include "app/util/Touches.h"
#include "core/Log.h"
#include "platform/BuildSettings.h"
#include "platform/Device.h"

namespace {

// Players are shown a fifth of what they download.
constexpr double shownPart = 1.0 / 5;

// 50 MB, or 52428800 bytes, are shown as 10.00.
double shownMegabytes(std::int64_t bytes) { return static_cast<double>(bytes) / (1 << 20) * shownPart; }
// The lower bound keeps a tiny update from being announced as 0.00MB: 10 KB would come to about
// 0.002 and is shown as 0.01.
double shownTotal(std::int64_t bytes) { return std::max(0.01, shownMegabytes(bytes)); }

std::string contentFolder() { return checkBackslash(updateData.cdnUrl) + updateData.smallVersion; }

// The content server decodes just these.
std::string escapeAddress(std::string_view address) {
    std::string escaped;
    // One pass over the original characters, so the percent signs put in are not escaped again: "a
    // b+%" becomes "a%20b%2B%25". The cast matters for bytes above 127, because std::isspace is
    // undefined for negative values.
    for (const char c : address) {
        if (c == '%')
            escaped += "%25";
        else if (std::isspace(static_cast<unsigned char>(c)))
            escaped += "%20";
        else if (c == '+')
            escaped += "%2B";
        else
            escaped += c;
    }
    return escaped;
}

void openStorePage() {
    // The address comes with the update data. Anything but a web address, an empty one included,
    // ends in a tip instead of being opened.
    const std::string url = updateData.updateSet["url"].text();
    if (url.starts_with("http://") || url.starts_with("https://")) return openURL(url);
    co::showTipText(LocalizedString("update.err3"));
}

}  // namespace

UpdateLayer::UpdateLayer() : Panel("UpdateLayer", retina) {
    registerTouchLayerEvent(this, true);
    // Something to look at until the game begins: the rest of the log-in runs under this layer, too.
    if (!gameConf->SUBMIT_MODE) addChild(std::make_shared<HeroShowcase>(), -1);

    observe(DownloadStuff::DOWNLOAD_SUCCESS, [this](const DownloadStuff::TaskEvent& event) {
        // take moves a good file from missing to staged; endPass relies on that having happened
        // for the whole pass.
        if (content_) content_->take(event.task.key);
    });
    observe(DownloadStuff::DOWNLOAD_PROGRESS, &UpdateLayer::showProgress);
    observe(DownloadStuff::DOWNLOAD_COMPLETE, &UpdateLayer::endPass);
    after(0.5, [this] { checkUpdate(); });
}

// --- the application in the stores

void UpdateLayer::checkUpdate() {
    // The store matters only when the client's version compares lower. Even then a flag of 0 or
    // less goes straight on to the content update, while absent store data ends with
    // NOTI_UPDATE_FAIL.
    if (compareVersion(globle->bigVersion, updateData.bigVersion) >= 0) return startUpdate();
    if (!updateData.updateSet.isTable()) {
        co::newTipDialog(LocalizedString("update.err2"), [] { notifications.post(NOTI_UPDATE_FAIL); });
        return;
    }
    if (updateData.updateSet["flag"].number() <= 0) return startUpdate();
    offerNewApplication();
}

void UpdateLayer::offerNewApplication() {
    const Value flag = updateData.updateSet["flag"];
    const std::string notice = updateData.updateSet["notice"].text();
    // Only flag "2" makes the new application optional; with other flags the dialog has no way on
    // to startUpdate.
    if (flag.view() != "2") {
        addChild(std::make_shared<ConfirmDialog>(notice, [](ConfirmDialog&) { openStorePage(); }));
        return;
    }
    const auto visitStore = [this] {
        openStorePage();
        // Back from the store, the player may still go on without it.
        offerNewApplication();
    };
    co::newConfirmDialog(
        notice, visitStore, [this] { startUpdate(); },
        {.confirmText = LocalizedString("update.goto.download"), .cancelText = LocalizedString("update.not.download")},
        this);
}

// --- the list of files

void UpdateLayer::startUpdate() {
    if (buildSetting("contentUpdates") == "off" || updateData.cdnUrl.empty())
        return notifications.post(NOTI_UPDATE_SUCC);
    downloadFile({.url = contentFolder() + "/" + VERSION_JSON + ".gz",
                  .success = bind([this](const std::string& body) { checkDownloadFile(body); }),
                  .failure = bind([this](const std::string& code, const std::string&) { refuseList(code); })});
}

void UpdateLayer::refuseList(const std::string& code) {
    // These two codes count as having no list for this version, and the player goes on into the
    // game. Other codes, such as "damaged" from checkDownloadFile, lead to a retry that fetches
    // the list anew.
    if (code == "404" || code == "403") {
        co::newTipDialog(LocalizedString("update.warning1"), [] { notifications.post(NOTI_UPDATE_SUCC); });
        return;
    }
    co::newTipTextDialog(LocalizedString("update.warning2"), bind([this] { startUpdate(); }),
                         LocalizedString("public.retry"));
}

void UpdateLayer::checkDownloadFile(const std::string& packedList) {
    const Value list = StagedContent::unpackList(packedList);
    if (!list) return refuseList("damaged");
    content_.emplace(list);
    // Has to come before the test for missing files: missing is empty here too, and clear() would
    // throw away what an interrupted update has staged.
    if (content_->isWaitingForInstall()) return install();
    if (content_->missing().empty()) {
        content_->clear();
        return notifications.post(NOTI_UPDATE_SUCC);
    }
    const std::string size = formatText("%.2fMB", shownTotal(content_->missingSize()));
    co::newConfirmDialog(
        LocalizedString("update.updateTip", content_->missing().size(), size),
        [this] { after(0.5, [this] { downloadUpdateFiles(); }); }, device::quit,
        {.confirmText = LocalizedString("update.update"), .cancelText = LocalizedString("update.exit")}, this);
}

// --- the files

void UpdateLayer::downloadUpdateFiles() {
    fileSize_ = content_->missingSize();
    std::vector<DownloadStuff::Task> tasks;
    // Built from what is missing now, so a second pass fetches just the files that failed or were
    // refused. The key stays unescaped because take looks the file up by its path. The size from
    // the list also limits the body.
    for (const StagedContent::File& file : content_->missing())
        tasks.push_back({.url = escapeAddress(contentFolder() + "/" + file.path),
                         .savePath = StagedContent::stagingPath(file),
                         .key = file.path,
                         .largestBody = static_cast<std::size_t>(file.size)});
    queue_.start(std::move(tasks));
    showProgress();
}

void UpdateLayer::showProgress() {
    const std::int64_t received = queue_.getDownloadedSize();
    // With 30 of 120 MB received the bar stands at 25 percent and the label reads "6.00MB/
    // 24.00MB". The test avoids a division by zero.
    const double part = fileSize_ > 0 ? static_cast<double>(received) / static_cast<double>(fileSize_) : 0;
    owner.get<ProgressBar>("bar")->setPercent(static_cast<float>(part * 100));
    setText("updateTipLabel", formatText("%.2fMB/ %.2fMB", shownMegabytes(received), shownTotal(fileSize_)));
}

void UpdateLayer::endPass() {
    showProgress();
    // Judged by the list and not by the queue: a file that arrived but did not match its entry is
    // still missing.
    if (content_->missing().empty()) {
        setText("updateTipLabel", LocalizedString("update.initTip"));
        after(0.5, [this] { install(); });
        return;
    }
    co::newConfirmDialog(
        LocalizedString("update.failedTip", content_->missing().size()),
        [this] { after(0.5, [this] { downloadUpdateFiles(); }); }, device::quit,
        {.confirmText = LocalizedString("update.update"), .cancelText = LocalizedString("update.exit")}, this);
}

void UpdateLayer::install() {
    // Trying again after a failure is possible because content_ skips staged files that have
    // already left the cache directory.
    if (content_->install()) return restart();
    trace("the update cannot be installed");
    co::newConfirmDialog(
        LocalizedString("update.installFailed"), [this] { after(0.5, [this] { install(); }); }, device::quit,
        {.confirmText = LocalizedString("public.retry"), .cancelText = LocalizedString("update.exit")}, this);
}

void UpdateLayer::restart() {
    if (updateData.forceExitAfterUpdate)
        co::newTipDialog(LocalizedString("update.exitTip"), device::quit);
    else
        logoutGame();
}
