/*
 * Picks the adapter for the running edition by comparing PLATFORM with a table of name prefixes,
 * and keeps it in a static of getInstance. Later calls return the same object until PLATFORM
 * changes; then a new one takes its place, so a reference got earlier lasts only until that call.
 */
#include "app/publisher/SSOFactory.h"

#include <algorithm>

#include "app/publisher/Publishers.h"
#include "app/util/PlatformUtil.h"
#include "core/Log.h"

namespace {

struct Family {
    std::string_view editions;
    MakeAdapter make;
};

// The first whose name the edition's begins with.
constexpr Family families[] = {
    {"ANDROID_ORVEL_", makeOrvelAndroidZH},
    {"IOS_ORVEL_", makeOrvelIOSZH},
    {"ANDROID_KESTRY_", makeKestryAndroidVN},
    {"IOS_KESTRY_", makeKestryIOSVN},
    {"ANDROID_HALVANE_EN_H5", makeHalvaneAndroidEnH5},
    {"ANDROID_HALVANE_", makeHalvaneAndroidEn},
    {"ANDROID_BEXWELL_", makeBexwellAndroidZh},
    {"ANDROID_QZ_", makeQZAndroidTw},
    {"IOS_QZ_", makeQZIosTw},
};

std::unique_ptr<SSOAdapter> makeAdapter() {
    // The order of the table matters: ANDROID_HALVANE_EN_H5 has to stand before ANDROID_HALVANE_,
    // which would match it too.
    const auto family = std::find_if(std::begin(families), std::end(families),
                                     [](const Family& f) { return PLATFORM.starts_with(f.editions); });
    // With no match the plain SSOAdapter stands in, so getInstance has an object to dereference.
    if (runningEdition() && family != std::end(families)) return family->make();
    trace("no publisher for the edition", PLATFORM);
    return std::make_unique<SSOAdapter>();
}

}  // namespace

SSOAdapter& SSOFactory::getInstance() {
    static std::string edition;
    static std::unique_ptr<SSOAdapter> adapter;
    if (!adapter || edition != PLATFORM) adapter = makeAdapter();
    edition = PLATFORM;
    return *adapter;
}
