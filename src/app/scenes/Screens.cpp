#include "app/scenes/Screens.h"

#include "app/scenes/MainScene/PlayerInfoLayer.h"
#include "app/scenes/PackageScene/PackageLayer.h"
#include "app/scenes/PackageScene/ShardLayer.h"
#include "app/scenes/SysSettingScene/SysSettingLayer.h"
#include "app/util/GameCommon.h"
#include "app/util/ssoUtil/SSOFactory.h"

namespace {

template <class Layer>
Node* window(const Value&) {
    return openWindow<Layer>();
}

// The publisher's own.
Node* userCenter(const Value&) {
    SSOFactory::getInstance().showUserCenter();
    return nullptr;
}

}  // namespace

std::map<Screen, OpenScreen> screens{
    {Screen::Package, window<PackageLayer>},
    {Screen::Fragments, window<ShardLayer>},
    {Screen::PlayerInfo, window<PlayerInfoLayer>},
    {Screen::Settings, window<SysSettingLayer>},
    {Screen::UserCenter, userCenter},
};

Node* openScreen(Screen screen, const Value& with) {
    const auto found = screens.find(screen);
    if (found != screens.end()) return found->second(with);
    tipNotOpen();
    return nullptr;
}
