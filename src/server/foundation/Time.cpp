/*
 * Registers the handler that answers a time request with the server clock's current reading in
 * ticks.
 */
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"

namespace tolvex::server {

static const Handles time(Operations::TimeOp, [](Player& player, const TimeRequest&, TimeResponse& response) {
    response.ServerTime = player.Server().Now().Ticks;
});

}
