#include "platform/host/OrderReports.h"

#include "core/Json.h"
#include "core/Log.h"
#include "platform/BuildSettings.h"
#include "platform/Codec.h"
#include "platform/Settings.h"
#include "platform/host/HostProofs.h"

namespace {

constexpr const char* openOrders = "HOST_OPEN_ORDERS";
constexpr std::int64_t secondsBetweenReports = 10;
constexpr std::size_t signatureSize = 32;
// How game servers answer. Faults of their own pass, whatever they call them; every other code is a refusal.
constexpr int taken = 200, firstFault = 1002, lastFault = 1010;

void note(const std::string& orderId, const Value& passThrough) {
    Value orders = settings.get(openOrders).copy();
    if (!orders.isTable()) orders = Value::table();
    orders.set(orderId, passThrough);
    settings.set(openOrders, orders);
}

std::string queryOf(const std::string& orderId, const std::string& passThrough) {
    const std::string action = "publisher_order";
    const std::string order = toJson(Value::list({orderId, passThrough, orderProof(orderId, passThrough)}));
    return "?action=" + action + "&params=" + percentEncode(order) +
           "&sign=" + md5(action + order + buildSetting("signingKey"));
}

// Absent when the server did not answer, or cannot now.
Value readCode(const std::string& body) {
    if (body.size() <= signatureSize) return {};
    const Value code = parseJson(gunzip(body.substr(signatureSize)).value_or(""))["code"];
    return code.integer() >= firstFault && code.integer() <= lastFault ? Value() : code;
}

}  // namespace

void OrderReports::report(const std::string& orderId, const std::string& passThrough,
                          std::function<void(bool)> answer) {
    note(orderId, passThrough);
    http_.get({.url = gameServer() + queryOf(orderId, passThrough)},
              [orderId, answer = std::move(answer)](const HttpOutcome& outcome) {
                  const Value code = readCode(outcome.body);
                  trace("order", orderId, code);
                  if (code) note(orderId, {});
                  if (answer) answer(!code || code.integer() == taken);
              });
}

void OrderReports::poll(std::int64_t now) {
    http_.poll();
    if (now < next_ || !http_.isIdle()) return;
    next_ = now + secondsBetweenReports;
    for (const auto& [orderId, passThrough] : settings.get(openOrders).entries())
        report(std::string(orderId), passThrough.text(), nullptr);
}
