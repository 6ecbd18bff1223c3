/*
 * Shows offers that pay diamonds for downloads, driven by calls from the native host.
 * listenForDownloadOffers registers the handlers; the offers arrive as text, readOffers turns them
 * into values, and the window draws a cell for each. A tap goes back to the host with the id of
 * the offer. A reward comes in by a call of its own, on which receiveReward plays the effect and
 * sends the request for it.
 */
#include "app/scenes/ActivityScene/DiamondLayer.h"

#include "app/network/Download.h"
#include "app/network/EventDispatcher.h"
#include "app/ui/GetEffectLayer.h"
#include "app/ui/Lists.h"
#include "app/util/Common.h"
#include "app/util/Localizable.h"
#include "app/util/PlatformUtil.h"
#include "core/Json.h"
#include "platform/NativeBridge.h"

namespace {

constexpr double pictureTimeout = 60;
enum Picture { Icon = 1, Banner = 2 };

// One offer a line: "key = {...}".
std::vector<Value> readOffers(std::string_view lines) {
    std::vector<Value> offers;
    for (const std::string& line : stringSplit(lines, "\n")) {
        // The first '=' parts key from value, so later ones stay inside the JSON. A line without
        // one, or whose value is no table, is dropped.
        const std::size_t equals = line.find('=');
        if (equals == std::string::npos) continue;
        if (const Value offer = parseJson(line.substr(equals + 1)); offer.isTable()) offers.push_back(offer);
    }
    return offers;
}

// Once it is there, if the row still is.
void showPicture(Node* place, const Value& address, Picture kind, int row) {
    if (!address) return;
    const auto show = place->bind([place](const std::string& path) { showFitting(*place, path); });
    downloadImage({.url = address.text(), .timeout = pictureTimeout, .success = show}, kind, row);
}

void receiveReward(const Value& text) {
    const Value reward = parseJson(text.text())["reward_data"];
    const double amount = reward.number();
    if (amount <= 0) return;
    // This sets just the size of the effect: 99 gives 10, 100 gives 15, 200 gives 20. The request
    // carries the reward as it came.
    const std::size_t tokens = amount < 100 ? 10 : amount < 200 ? 15 : 20;
    openWindow<GetEffectLayer>(std::vector<std::string>(tokens, "diamond"));
    dispatcher.doAction(request::GET_REWARD_DIAMOND_DOWNLOAD, {reward});
}

}  // namespace

DiamondLayer::DiamondLayer(const std::vector<Value>& offers) : Window("DiamondLayer") {
    // The list is copied into the callback, as the reference need not outlive the constructor.
    showCells(
        owner.node("tableViewRect"), "DiamondCell", [count = offers.size()] { return static_cast<int>(count); },
        [offers](int index, Panel& cell) { fill(offers[static_cast<std::size_t>(index)], index + 1, cell); });
}

void DiamondLayer::fill(const Value& offer, int row, Panel& cell) {
    // It is the presence of the field that counts, not its value.
    const bool isDone = offer["done_ack"].present();
    cell.setText("reward", formatText("x%s", offer["reward_data"].text("100")));
    cell.setText("getItem", LocalizedString(isDone ? "offers.get" : "offers.download"));
    cell.onTap("getItem", [offer, isDone] {
        nativeBridge.call(PACKAGE_NAME(), isDone ? "doFreeRewardGet" : "doFreeRewardClick", {offer["reward_app_id"]});
    });
    showPicture(cell.owner.node("iconPos"), offer["icon"], Icon, row);
    showPicture(cell.owner.node("bannerPos"), offer["banner"], Banner, row);
}

void listenForDownloadOffers() {
    // Watches the open window without owning it: while it is there another list is ignored, and
    // once it is gone the next one opens a new window.
    static Weak<Node> wall;
    nativeBridge.onHostCall("getDiamondDataSuccess", [](const std::vector<Value>& arguments) {
        if (!wall && !arguments.empty()) wall = openWindow<DiamondLayer>(readOffers(arguments[0].text()));
    });
    nativeBridge.onHostCall("downLoadRewardSuccess", [](const std::vector<Value>& arguments) {
        if (!arguments.empty()) receiveReward(arguments[0]);
    });
    for (const char* failure : {"getDiamondDataUnSuccess", "downLoadRewardFail"})
        nativeBridge.onHostCall(failure, [failure](const std::vector<Value>&) { trace(failure); });
}
