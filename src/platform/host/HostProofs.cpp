#include "platform/host/HostProofs.h"

#include "core/Json.h"
#include "platform/BuildSettings.h"
#include "platform/Codec.h"

namespace {

// The kind and the form of a list keep one statement from passing for another.
std::string sign(std::initializer_list<Value> statement) {
    return md5(toJson(Value::list(statement)) + buildSetting("accountKey"));
}

}  // namespace

std::string accountToken(std::string_view accountId) { return sign({"account", accountId}); }

std::string orderProof(std::string_view orderId, std::string_view passThrough) {
    return sign({"order", orderId, passThrough});
}
