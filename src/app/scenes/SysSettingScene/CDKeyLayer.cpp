/*
 * Takes a typed code and sends it to the server. The button and the box's return both lead to
 * confirmItemHandler; the reply then opens a window with the items received, and this one closes.
 */
#include "app/scenes/SysSettingScene/CDKeyLayer.h"

#include "app/network/EventDispatcher.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GetItemLayer.h"
#include "app/util/Localizable.h"
#include "scene/Widgets.h"

CDKeyLayer::CDKeyLayer() : Window("CDKeyLayer") {
    onTap("confirmItem", &CDKeyLayer::confirmItemHandler);
    onTap("cancelItem", [this] { close(); });
    EditBox* box = owner.get<EditBox>("inputBg");
    box->whenReturned = [this] { confirmItemHandler(); };
    box->focus();
}

void CDKeyLayer::confirmItemHandler() {
    const std::string code = owner.get<EditBox>("inputBg")->text();
    // An empty box gets a hint and sends no request, and the window stays open.
    if (code.empty()) return (void)co::showTipText(LocalizedString("cdkey.inputNone"));
    dispatcher.doAction(request::CDKEY_USE_CDKEY, {code}, bind([this](const Value& reply) { usedHandler(reply); }));
}

void CDKeyLayer::usedHandler(const Value& reply) {
    openWindow<GetItemLayer>(LocalizedString("guild.gainAwardTittle"), readItems(reply["info"]["cdkey"]));
    close();
}
