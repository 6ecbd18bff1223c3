#pragma once
// Counts events with the analytics service that the host carries.

#include <string_view>

#include "core/Value.h"

namespace flurryUtil {

// The name of an event, or a record with "eventName" and whatever else belongs to it.
void logEvent(const Value& event);

}  // namespace flurryUtil

// The same service through the calls of other packages.
namespace ThirdSDKFactory {

void flurryEvent(std::string_view event);
void flurrySetUserid(std::string_view userId);

}  // namespace ThirdSDKFactory
