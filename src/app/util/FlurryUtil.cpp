/*
 * Passes analytics events to the host over the native bridge, with class, method and argument form
 * chosen by platform. An event may be a bare name or a record, and the calls of ThirdSDKFactory
 * share one helper.
 */
#include "app/util/FlurryUtil.h"

#include "app/util/PlatformUtil.h"
#include "core/Log.h"
#include "platform/NativeBridge.h"

void flurryUtil::logEvent(const Value& event) {
    // A bare name is wrapped into a record, so both platforms below can read "eventName" from it.
    const Value record = event.isTable() ? event : Value::table({{"eventName", event}});
    if (isAndroidDevice()) nativeBridge.call(PACKAGE_NAME(), "logEvent", {{"eventName", record["eventName"]}});
    if (!isIosDevice()) return;
    // iOS receives each entry of the record under its name; Android was given the event's name
    // alone.
    std::vector<HostArgument> arguments;
    record.eachEntry([&](std::string_view name, const Value& value) { arguments.emplace_back(name, value); });
    nativeBridge.call("FlurryAnalyticUtil", "logEvent", std::move(arguments));
}

namespace {

void tellService(const char* androidMethod, const char* iosMethod, const char* name, std::string_view value) {
    if (isAndroidDevice()) return (void)nativeBridge.call(PACKAGE_NAME(), androidMethod, {value});
    // The callback keeps the pointer, not a copy of the text, so the method name must outlive the
    // call; the literals passed below do.
    const auto done = [iosMethod](const Value&) { trace("analytics", iosMethod); };
    nativeBridge.call("ThirdSdk", iosMethod, {{name, Value(value)}, {"listener", HostFunction(done)}});
}

}  // namespace

void ThirdSDKFactory::flurryEvent(std::string_view event) {
    tellService("flurryLogEvents", "FlurryLogEvent", "eventName", event);
}

void ThirdSDKFactory::flurrySetUserid(std::string_view userId) {
    tellService("flurrySetUserid", "FlurrySetUserId", "userId", userId);
}
