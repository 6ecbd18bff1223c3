#pragma once
// Covers the log-in while the content update runs: asks, downloads, installs, and shows how far it is. Ends with
// NOTI_UPDATE_SUCC when the way into the game is free, with NOTI_UPDATE_FAIL when it leads back to the
// start button, or with a restart of the client.

#include <optional>

#include "app/network/Download.h"
#include "app/scenes/UpdateScene/StagedContent.h"
#include "app/ui/Panel.h"

class UpdateLayer : public Panel {
public:
    UpdateLayer();

private:
    void checkUpdate();
    void offerNewApplication();

    void startUpdate();
    void refuseList(const std::string& code);
    void checkDownloadFile(const std::string& packedList);
    void downloadUpdateFiles();
    void showProgress();
    void endPass();
    void install();
    void restart();

    std::optional<StagedContent> content_;
    DownloadStuff queue_;
    // Of the files that are being downloaded, in bytes.
    std::int64_t fileSize_ = 0;
};
