#pragma once

#include "client/player/UserEconomy.h"
#include "client/player/UserGymData.h"
#include "client/player/UserInfo.h"
#include "client/player/UserQuests.h"
#include "client/player/UserUnlocks.h"

namespace tolvex {

// All that the client knows of the logged-in player. Another player's takes its place as a whole, so who keeps or
// subscribes to something in it does so again after UserController::OnUserChanged().
class UserData {
public:
    std::int64_t UserId = 0;
    UserInfo User;
    tolvex::UserEconomy UserEconomy;
    tolvex::UserGymData UserGymData;
    tolvex::UserUnlocks UserUnlocks;
    tolvex::UserQuests UserQuests;
    std::vector<std::int16_t> UserTalents; // that the manager has unlocked

    void UpdateUser(const UserInfoResponse& response);
    // Ends what listens to the server.
    void Clear();

    DateTime ArenaSeasonEndDate() const { return arenaSeasonEndDate; }
    Event<> OnArenaSeasonEndDateUpdated;
    // A moment later than the server says, so that it has ended there too.
    void UpdateArenaSeasonEndDate(std::int32_t arenaSeasonEnd);

private:
    DateTime arenaSeasonEndDate;
};

}
