/*
 * Builds a key for one player on one server: server id, player id, word.
 */
#include "app/util/UserDefault.h"

#include "app/data/LoginData.h"
#include "app/data/PlayerData.h"
#include "core/Format.h"

std::string playerKey(std::string_view word) {
    return loginData->getSelectedServer()["id"].text() + formatNumber(playerData->getId()) + std::string(word);
}
