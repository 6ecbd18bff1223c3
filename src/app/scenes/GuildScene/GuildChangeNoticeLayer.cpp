/*
 * Lets the guild's notice be written: the text is cut to a limit of bytes while the player types,
 * and confirming sends it and closes the window at the reply.
 */
#include "app/scenes/GuildScene/GuildChangeNoticeLayer.h"

#include "app/data/GuildData.h"
#include "app/network/EventDispatcher.h"
#include "app/ui/GameCommon.h"
#include "app/util/Localizable.h"
#include "core/Utf8.h"

GuildChangeNoticeLayer::GuildChangeNoticeLayer() : Window("GuildChangeNoticeLayer") {
    EditBox* box = owner.get<EditBox>("inputBg");
    box->whenChanged = [box](const std::string& text) {
        const std::string_view cut = cutToBytes(text, getCharActerLength());
        // Written back only when something was cut off, so that a text within the limit stays as
        // it was typed.
        if (cut.size() < text.size()) box->setText(std::string(cut));
    };
    onTap("confirmItem", &GuildChangeNoticeLayer::confirm, 1);
}

void GuildChangeNoticeLayer::confirm() {
    const std::string text = owner.get<EditBox>("inputBg")->text();
    dispatcher.doAction(request::GUILD_UPDATE_NOTICE, {cutToBytes(text, getCharActerLength())}, bind([this] {
                            co::showDoneText(LocalizedString("guild.changeNoticeSucc"));
                            remove();
                        }));
}
