#pragma once
// The way from the publisher's log-in into the game: choose a server, press start, take in new content and the
// game configuration, log in or register. Whatever fails on the way leads back to the start button.

#include "app/network/EventDispatcher.h"
#include "app/ui/Panel.h"
#include "app/util/NotifyName.h"
#include "scene/Director.h"

class LoginScene : public Scene {
public:
    LoginScene();
    // While the curtain is still closed.
    static void loadAhead();

private:
    void initAnimation();
    void releaseArmatureRes();

    // --- before the start
    void login();
    void thirdPartyLoginSucc(const LoginNotice& account);
    void getServerList();
    void getServerListSucc(const Value& reply);
    void getServerListFailed(const Value& reply);
    void selectServerHandler();
    void showSelectedServer();
    void enableStart();
    void disableStart();

    // --- the way in, step by step
    void startGameHandler();
    void getVersionInfoSucc(const Value& reply);
    void updateSucc();
    void checkSetting(const Value& reply);
    void getSettingSucc(const Value& reply);
    void logIn();
    void loginSucc(const Value& reply);
    void loginFailed(const Value& reply);
    void registerSucc(const Value& reply);
    void stop();

    using Step = void (LoginScene::*)(const Value& reply);
    void ask(HttpAction action, HttpParameters parameters, Step next, Step otherwise = nullptr, double timeout = 0);

    Panel* page_;
    // Stands from the start button to the hub.
    Weak<Node> update_;
    bool isNoticeShown_ = false;
};
