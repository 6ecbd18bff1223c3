/*
 * Shows the splash layout with a dialog that names the reason and offers two ways on: confirming
 * runs tryAgain, cancelling quits the program.
 */
#include "app/scenes/LoginScene/NoServerScene.h"

#include "app/ui/GameCommon.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "platform/Device.h"
#include "scene/Layout.h"

NoServerScene::NoServerScene(const std::string& reason, std::function<void()> tryAgain) {
    addChild(readLayout("SplashScene", retina).root);
    co::newConfirmDialog(reason, std::move(tryAgain), device::quit,
                         {.confirmText = LocalizedString("public.retry"), .cancelText = LocalizedString("update.exit")},
                         this);
}
