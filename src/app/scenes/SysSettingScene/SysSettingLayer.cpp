/*
 * Shows the player's settings: a block for sound and links to other screens, and below it the
 * switches for push messages in pairs. Music and effects take effect and are stored on the device
 * at each tap. The push switches change only settings_, a working copy; closeItemHandler compares
 * it with the stored one and sends it if a switch differs. The switches offered come from the
 * push_config table and are read again at each refresh.
 */
#include "app/scenes/SysSettingScene/SysSettingLayer.h"

#include <algorithm>
#include <set>

#include "app/data/ConfigureStorage.h"
#include "app/data/LevelGuideData.h"
#include "app/data/LoginData.h"
#include "app/data/PlayerData.h"
#include "app/data/SystemData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Lists.h"
#include "app/ui/RoomMusic.h"
#include "app/util/Display.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/UserDefault.h"
#include "platform/Audio.h"
#include "platform/Settings.h"

namespace {

constexpr float settingsHeight = 290, switchHeight = 60;

const char* switchImage(bool on) {
    return on ? "playerinfo_button_notice_open.png" : "playerinfo_button_notice_close.png";
}

}  // namespace

SysSettingLayer::SysSettingLayer() : Window("SysSettingLayer"), settings_(sysData->getPushSetting()) {
    // Anything but a table is replaced by an empty one, so that the switches have something to
    // write into.
    if (!settings_.isTable()) settings_ = Value::table();
    closeOnTapOutside();
    follow(&SysSettingLayer::refreshUI, NOTI_PUSH);
}

void SysSettingLayer::refreshUI() {
    // Has to come first: the rows below are counted from switches_ and refer to it by index.
    readSwitches();
    std::vector<ListRow> rows{{settingsHeight, [this](Node& row) { addSettings(row); }}};
    // One row for each pair: five switches give rows starting at 0, 2 and 4, the last with a
    // single switch.
    for (std::size_t first = 0; first < switches_.size(); first += 2)
        rows.push_back({switchHeight, [this, first](Node& row) { addSwitches(first, row); }});
    showRows(owner.node("tableViewRect"), std::move(rows));
}

void SysSettingLayer::readSwitches() {
    switches_.clear();
    std::set<std::string> groups;
    for (const Value& row : config("push_config").rows()) {
        // Of the rows with the same pushNameId only the first enabled one becomes a switch. The
        // order of the tests matters: a row that is off is skipped before its id is noted, so it
        // doesn't block an enabled one after it.
        if (row["onoroff"].integer() != 1 || !groups.insert(row["pushNameId"].text()).second) continue;
        switches_.push_back({row["pushName"].text(), row["nameId"].text()});
    }
}

// Two side by side.
void SysSettingLayer::addSwitches(std::size_t first, Node& row) {
    for (std::size_t i = first; i < std::min(first + 2, switches_.size()); ++i) {
        Panel* one = addSwitch(switches_[i], row);
        one->setPosition(static_cast<float>(i - first) * one->contentSize().width, 0);
    }
}

void SysSettingLayer::addSettings(Node& row) {
    Panel& block = *row.add<Panel>("SysSettingContentLayer");
    block.onTap("soundItem", [this, &block] { toggleMusic(block); });
    block.onTap("effectItem", [this, &block] { toggleEffects(block); });
    block.onTap("cdKeyItem", [this] { openGiftCode(); });
    block.onTap("chatItem", [this] { openUserCenter(); });
    block.onTap("blackListItem", [] { openScreen(Screen::BlackList); });
    // On such a server the gift code and the user center are hidden, and the black list moves into
    // the gap left by the chat item.
    if (loginData->selServerIsAudit()) {
        for (const char* item : {"cdKeyItem", "chatItem"}) block.setShown(item, false);
        block.owner.node("blackListItem")->setPosition(block.owner.node("chatItem")->position());
    }
    showSound(block);
}

Panel* SysSettingLayer::addSwitch(const Switch& kind, Node& row) {
    Panel* panel = row.add<Panel>("PushSwitch");
    panel->setText("label", kind.name);
    panel->setImage("switch", switchImage(isOn(settings_, kind)));
    // The switch is copied, because refreshUI clears switches_ and a reference into it would
    // dangle.
    panel->onTap("switch", [this, kind, panel] {
        settings_.set(kind.setting, isOn(settings_, kind) ? 0 : 1);
        panel->setImage("switch", switchImage(isOn(settings_, kind)));
    });
    return panel;
}

void SysSettingLayer::closeItemHandler() {
    const Value stored = sysData->getPushSetting();
    // Compares on and off rather than taps, so a switch flipped twice counts as unchanged. If one
    // differs, the whole table is sent.
    const auto isChanged = [&](const Switch& kind) { return isOn(settings_, kind) != isOn(stored, kind); };
    if (std::any_of(switches_.begin(), switches_.end(), isChanged))
        dispatcher.doAction(request::PUSH_SWITCH, {settings_});
    close();
}

void SysSettingLayer::showSound(Panel& block) {
    const bool music = globle->isPlayMusic, effects = globle->isPlayEffect;
    block.setText("soundLabel", LocalizedString(music ? "sys.soundOn" : "sys.soundOff"));
    block.setImage("soundIcon", music ? "sys_sound_on.png" : "sys_sound_off.png");
    block.setText("effectLabel", LocalizedString(effects ? "sys.effectOn" : "sys.effectOff"));
    block.setImage("effectStatus", effects ? "sys_effects_on.png" : "sys_effects_off.png");
}

void SysSettingLayer::toggleMusic(Panel& block) {
    globle->isPlayMusic = !globle->isPlayMusic;
    settings.set(UDefKey::PLAY_MUSIC, globle->isPlayMusic);
    // Music has to start or stop at once; for the effects below, changing the flag is enough.
    if (globle->isPlayMusic)
        playRoomMusic();
    else
        audio::stopMusic();
    showSound(block);
}

void SysSettingLayer::toggleEffects(Panel& block) {
    globle->isPlayEffect = !globle->isPlayEffect;
    settings.set(UDefKey::PLAY_EFFECT, globle->isPlayEffect);
    showSound(block);
}

void SysSettingLayer::openUserCenter() {
    // The publisher's window takes a moment.
    if (userCenter_.isRunning()) return;
    // The timer does nothing when it ends; it only marks the half second in which further taps are
    // ignored.
    userCenter_ = after(0.5, [] {});
    openScreen(Screen::UserCenter);
}

void SysSettingLayer::openGiftCode() {
    // Without a level set for this function the limit is 0 and doesn't hold anyone back. With a
    // limit of 10, a player at level 9 gets the hint naming 10, and at level 10 the screen opens.
    const int level = getOpenLevel(CDKEY).value_or(0);
    if (playerData->getLevel() >= level) return (void)openScreen(Screen::GiftCode);
    co::showTipText(LocalizedString("main.goldAddFuncTip", level));
}
