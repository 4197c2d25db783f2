/*
 * Gives administrators their rights in the user info and lets them make an account older. The
 * account's creation time stays; the time of the whole world moves instead.
 */
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/quests/Today.h"
#include "server/tables/Manager.h"
#include "shared/messages/Account.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"

#include <algorithm>

namespace tolvex::server {

// Also keeps the jump small enough for the 32-bit cast below.
constexpr std::int32_t LongestJump = 31 * day;

static const Adds<UserInfoResponse> rights([](Player& player, UserInfoResponse& response) {
    if (player.Server().IsAdministrator(player.Id())) response.AuthorizationLevel = UserAuthorizationLevel::Developer;
});

// Ages an account by moving the world's time forward, with all events of those days for every player.
static const Handles adminAccount(Operations::AdminAccountOp, [](Player& player, const AdminAccountRequest& request,
                                                                 AdminAccountResponse&) {
    const std::int32_t now = player.Tx.Now();
    // Calculated in 64 bits, since the request may contain any number. An account created at
    // 500000 that should seem created at 413600 needs a jump of 86400 seconds.
    std::int64_t older = std::int64_t{player.Profile().Created} - request.UserCreatedAt;
    if (request.ForceNewDayForUser) older = std::max<std::int64_t>(older, Today::EndOf(now) - now);
    // A negative jump is refused, because the server's time never goes back.
    if (!player.Server().IsAdministrator(player.Id()) || older < 0 || older > LongestJump)
        throw Refusal(CustomErrorCode::AdminAccount);
    player.Server().SkipTime(static_cast<std::int32_t>(older));
});

}
