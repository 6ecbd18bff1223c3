#include "app/network/OrderReport.h"

#include "app/network/NetworkService.h"
#include "app/network/ReplyCodes.h"
#include "app/util/GameConf.h"
#include "platform/Http.h"
#include "platform/host/HostProofs.h"

void reportPaidOrder(const std::string& orderId, const std::string& passThrough, std::function<void(bool)> answer) {
    const HttpParameters order{orderId, passThrough, orderProof(orderId, passThrough)};
    const std::string query = signedQuery(request::PUBLISHER_ORDER, order.json(), "", gameConf->LOGIC_KEY);
    http.get({.url = gameConf->COMMON_SERVER_URL + "?" + query},
             [answer = std::move(answer)](const HttpOutcome& outcome) {
                 answer(decodeReply(outcome.body)["code"].integer() == success);
             });
}
