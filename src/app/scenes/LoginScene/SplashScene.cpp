#include "app/scenes/LoginScene/SplashScene.h"

#include "app/MyApp.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/LoginScene/LoginScene.h"
#include "app/ui/Panel.h"
#include "app/util/Display.h"
#include "app/util/GameConf.h"
#include "app/util/Globle.h"

SplashScene::SplashScene() : curtain_(add<Panel>("SplashScene", retina)) {
    // The curtain is to be seen first.
    after(0.1, LoginScene::loadAhead);
    after(0.5, [this] {
        // Without an answer the build counts as one under review, which shows less.
        dispatcher.doNoloadingAction(
            request::PUBLIC_GET_SERVER_TYPE, {globle->bigVersion},
            bind([this](const Value& reply) { leave(reply["info"]["isSubmit"].number(1) == 1); }),
            bind([this](const Value&) { leave(true); }), 10);
    });
}

void SplashScene::leave(bool isReviewed) {
    gameConf->SUBMIT_MODE = isReviewed;
    curtain_->timelines->play("open", bind([] { MyApp::replaceScene(std::make_shared<LoginScene>()); }));
}
