/*
 * Leads from the log-in to the main scene by a chain of requests in which each reply starts the
 * next step. Before the start button, the publisher or the development panel fills loginData and
 * getServerList brings the servers. After it come the version info, the update layer, the setting
 * version, the settings if they are outdated, and the user log-in, with a registration if the
 * account has no role. A request without a failure step of its own ends in stop, which brings back
 * the start button. update_ tells the two halves apart: it is set while the client is on its way
 * in.
 */
#include "app/scenes/LoginScene/LoginScene.h"

#include <array>

#include "app/MyApp.h"
#include "app/data/ConfigFile.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/LoginData.h"
#include "app/data/UpdateData.h"
#include "app/network/ReplyCodes.h"
#include "app/publisher/GameInfo.h"
#include "app/publisher/SSOFactory.h"
#include "app/scenes/GuideScene/StoryScene.h"
#include "app/scenes/LoginScene/AnnouncementBoard.h"
#include "app/scenes/LoginScene/DevelopmentPanel.h"
#include "app/scenes/LoginScene/LockTipLayer.h"
#include "app/scenes/LoginScene/ServerPanel.h"
#include "app/scenes/MainScene/MainScene.h"
#include "app/scenes/UpdateScene/UpdateLayer.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Skeletons.h"
#include "app/util/AudioFile.h"
#include "app/util/Display.h"
#include "app/util/GameConf.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "app/util/PlatformUtil.h"
#include "app/util/UserDefault.h"
#include "core/Json.h"
#include "core/Log.h"
#include "platform/Files.h"
#include "platform/Settings.h"

namespace {

const char* logoName() {
    if (isLang("vn")) return "LOGO_V";
    if (isLang("tc")) return "LOGO6";
    return isLang("en") ? "LOGO_kyr" : "LOGO4";
}

// Read both for loading ahead and for unloading, so the two stay in step. The logo depends on the
// language.
std::array<const char*, 3> animations() { return {"login_bg", logoName(), "uitx"}; }

// The server expects lists without gaps: what is not known is left out.
Value withAccount(std::initializer_list<Value> before) {
    // The uid goes last: a list of the version alone becomes version and uid, or stays as it is
    // before the log-in.
    Value list = Value::list(before);
    if (!loginData->getUid().empty()) list.append(loginData->getUid());
    return list;
}

Value account() {
    // The order is uid, token, time. The time may be missing at the end without moving the others,
    // and the token is appended even when it is empty.
    Value list = withAccount({});
    list.append(loginData->getToken());
    if (const Value& time = loginData->getTimeStamp()) list.append(time);
    return list;
}

}  // namespace

void LoginScene::loadAhead() {
    loadPicturesAhead("LoginLayer");
    for (const char* name : animations()) loadSkeletonAhead(name);
}

LoginScene::LoginScene() {
    playMusic(AudioFileTable::loading_bgm);
    const auto page = std::make_shared<Panel>("LoginLayer", retina);
    // Has to be set before initAnimation, which looks up the start button through it.
    page_ = page.get();
    // Runs before the page is added, so the background and the logo lie behind it. In submit mode
    // the still picture "loginBg" takes their place.
    if (!gameConf->SUBMIT_MODE) initAnimation();
    addChild(page);
    page_->setShown("loginBg", gameConf->SUBMIT_MODE);
    page_->setText("version", "ver:" + std::to_string(globle->smallVersion));
    page_->onTap("startGame", [this] { startGameHandler(); });
    registerClickEvent(page_->owner.node("selectServer"), [this](Vec2) { selectServerHandler(); });
    showSelectedServer();

    // The observers stand before the log-in is started, so its notice finds somebody listening.
    observe(NOTI_LOGIN, &LoginScene::thirdPartyLoginSucc);
    observe(NOTI_UPDATE_SUCC, &LoginScene::updateSucc);
    observe(NOTI_UPDATE_FAIL, &LoginScene::stop);
    // The short delay lets the constructor finish before the publisher is called. Without a
    // publisher's edition the panel takes over and asks for the server list after each choice.
    if (runningEdition())
        after(0.1, [this] { login(); });
    else
        page_->owner.node("loginLayer")->add<DevelopmentPanel>([this] { getServerList(); });
}

void LoginScene::initAnimation() {
    const auto play = [](const char* name, const char* movement) {
        const std::shared_ptr<Armature> animation = createUpdateSkeleton(name);
        animation->setScale(retina);
        animation->play(movement, Loop::Forever);
        return animation;
    };
    addChild(play("login_bg", "Login"))->setPosition(director.center());
    addChild(play(logoName(), "LOGO"))->setPosition(director.center() - Vec2{0, 50 * retina});
    Node* start = page_->owner.node("startGame");
    // Placed beside the button under the same parent, so the button's position can be used as it
    // is.
    start->parent()->addChild(play("uitx", "Loop"), 1)->setPosition(start->position());
    whenExit([this] { releaseArmatureRes(); });
}

void LoginScene::releaseArmatureRes() {
    for (const char* name : animations()) skeletons::unload(skeletons::pathOf(name));
}

// --- before the start

void LoginScene::login() {
    // The publisher's window takes a moment; nobody shall open two.
    disableStart();
    // The button comes back after a second whether or not the publisher has answered, so a closed
    // window can be opened again.
    after(1, [this] { enableStart(); });
    trace("log-in of", PLATFORM);
    SSOFactory::getInstance().login();
}

void LoginScene::thirdPartyLoginSucc(const LoginNotice& account) {
    loginData->setUid(account.uid);
    loginData->setToken(account.token);
    loginData->setTimeStamp(account.ts);
    // Disabled until the server list is answered; both of its reply steps enable it again.
    disableStart();
    after(0.5, [this] { getServerList(); });
}

void LoginScene::getServerList() {
    ask(request::GET_SERVER_LIST, withAccount({globle->bigVersion}), &LoginScene::getServerListSucc,
        &LoginScene::getServerListFailed);
}

void LoginScene::getServerListSucc(const Value& reply) {
    enableStart();
    // Read before the list is renewed, so the choice can be put back if the player is already on
    // the way in.
    const Value info = reply["info"], running = loginData->getSelectedServer();
    loginData->updateServerList(info);
    // On its way into the game the client stays with the server that it began with.
    if (update_) return loginData->updateSelectedServer(running);

    const std::vector<Value> codes = info["serverCode"].rows();
    // The first code is the key of the server to preselect: with codes 7 and 3, it is the entry
    // "7" of serverList.
    if (!codes.empty()) loginData->updateSelectedServer(info["serverList"][codes.front().text()]);
    showSelectedServer();
    // The notice opens once in the life of this scene, however often the list is fetched, and not
    // at all in submit mode.
    if (isNoticeShown_ || gameConf->SUBMIT_MODE || info["notice"].empty()) return;
    isNoticeShown_ = true;
    openWindow<AnnoubcementBoard>(info["notice"]);
}

// A late one disturbs nobody who is on the way already.
void LoginScene::getServerListFailed(const Value&) { enableStart(); }

void LoginScene::selectServerHandler() {
    if (loginData->getServerList().empty()) return;
    openWindow<ServerPanel>([this] { showSelectedServer(); });
}

void LoginScene::showSelectedServer() {
    const Value server = loginData->getSelectedServer();
    // Without a selected server the selector is hidden and its name is emptied.
    page_->setShown("selectServer", server.present());
    page_->setText("serverName", server["serverName"].text());
}

void LoginScene::enableStart() { page_->owner.get<Button>("startGame")->setEnabled(true); }
void LoginScene::disableStart() { page_->owner.get<Button>("startGame")->setEnabled(false); }

// --- the way in

void LoginScene::ask(HttpAction action, HttpParameters parameters, Step next, Step otherwise, double timeout) {
    const auto go = [this](Step step) {
        // A missing step means stop. That is why most requests name no failure step and still lead
        // back to the button.
        return bind([this, step](const Value& reply) { step ? (this->*step)(reply) : stop(); });
    };
    dispatcher.doAction(action, std::move(parameters), go(next), go(otherwise), timeout);
}

void LoginScene::stop() {
    // Nothing to remove if the failure came before the update began. Once the layer is gone, a new
    // server list may change the selection again.
    if (update_) update_->remove();
    page_->setShown("loginLayer", true);
    enableStart();
}

void LoginScene::startGameHandler() {
    // Without an account or a server the button starts the publisher's log-in instead of the way
    // in.
    if (loginData->getUid().empty() || loginData->getSelectedServer().empty()) return login();
    ask(request::GET_VERSION_INFO, withAccount({globle->bigVersion}), &LoginScene::getVersionInfoSucc);
}

void LoginScene::getVersionInfoSucc(const Value& reply) {
    // Unusable version info leaves the player on the log-in page, which has not been hidden yet.
    if (!updateData.updateLatestVersion(reply["info"])) {
        co::showTipText(LocalizedString("update.err1"));
        return;
    }
    page_->setShown("loginLayer", false);
    // The chain pauses here: it goes on in updateSucc or ends in stop, by the notices that the
    // constructor observes. The main scene's resources load in the meantime.
    update_ = add<UpdateLayer>();
    MainScene::loadAhead();
}

void LoginScene::updateSucc() { ask(request::GET_SETTING_VER, {}, &LoginScene::checkSetting); }

void LoginScene::checkSetting(const Value& reply) {
    const Value version = reply["info"]["settingVersion"];
    // An equal version is not enough, since the file may be gone; then the configuration is
    // fetched again.
    if (version == Value(globle->settingVersion) && files.exists(CONF_FILE_NAME)) return logIn();
    // The null step makes a failure end in stop, and this request sets its own time limit of 60.
    ask(request::GET_SETTING, {}, &LoginScene::getSettingSucc, nullptr, 60);
}

void LoginScene::getSettingSucc(const Value& reply) {
    const Value dictionary = reply["info"];
    if (dictionary.empty()) {
        trace("no configuration in the reply");
        co::showTipText(LocalizedString("network.error"));
        return stop();
    }
    // A disk that refuses costs another download at the next start, nothing more.
    if (saveConfig(dictionary)) settings.set(UDefKey::SETTING_VERSION, dictionary["settingVersion"].text());
    // Filled from the reply and not from the file, so this session has its configuration even if
    // saving failed.
    configureStorage->fromDic(dictionary);
    logIn();
}

void LoginScene::logIn() {
    ask(request::USER_LOGIN, {account(), platformUtil->getDeviceToken()}, &LoginScene::loginSucc,
        &LoginScene::loginFailed);
}

void LoginScene::loginSucc(const Value& reply) {
    const auto enter = [] {
        initGameInfo();
        SSOFactory::getInstance().doSendRoleInfo("enterServer");
        MyApp::replaceScene(std::make_shared<MainScene>());
    };
    // An "openBan" of "1" puts a dialog in between, and the game is entered from its callback.
    if (reply["info"]["openBan"].text() != "1") return enter();
    co::newTipDialog(LocalizedString("lock.unlockTip"), enter);
}

void LoginScene::loginFailed(const Value& reply) {
    const std::int64_t code = reply["code"].integer();
    // An account without a role is no failure: the update layer stays and the chain goes on with
    // the registration.
    if (code == noRole) return ask(request::USER_REGISTER, {account()}, &LoginScene::registerSucc);
    stop();
    // For a ban, info is a text that itself holds JSON and has to be parsed. stop has run by now,
    // so the window opens over the restored log-in page.
    if (code == roleBanned) openWindow<LockTipLayer>(parseJson(reply["info"].text()));
}

void LoginScene::registerSucc(const Value&) {
    initGameInfo();
    globle->IS_NEW_PLAYER = true;
    // On an ordinary server a new player begins with the story. On an audit server the role is
    // reported here and the main scene follows directly.
    if (!loginData->selServerIsAudit()) return MyApp::replaceScene(std::make_shared<StoryScene>());
    // Reviewers see the game itself, at once.
    SSOFactory::getInstance().doSendRoleInfo("createRole");
    director.replaceScene(std::make_shared<MainScene>());
}
