/*
 * Times the back key from the scene's entrance by the director's clock, and quits on Android
 * devices only.
 */
#include "app/developer/TestScene/Parts.h"

#include "app/util/PlatformUtil.h"
#include "platform/Device.h"

namespace developer {

void KeyScene::onEnter() {
    Scene::onEnter();
    enteredAt_ = director.now();
}

void KeyScene::onBackKey() {
    if (isAndroidDevice() && director.now() - enteredAt_ >= 0.5) device::quit();
}

}  // namespace developer
