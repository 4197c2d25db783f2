#pragma once

#include "client/player/UserAdsEcpm.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserCustomizationAssets.h"
#include "client/player/UserDisciplines.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserGymData.h"
#include "client/player/UserInfo.h"
#include "client/player/UserPurchases.h"
#include "client/player/UserQuests.h"
#include "client/player/UserSocials.h"
#include "client/player/UserTeam.h"
#include "client/player/UserUnlocks.h"

namespace tolvex {

struct LoginBatchResponse;
struct UserBonusesDTO;

// All data that the client has about the logged-in player. For another player it is replaced as a whole, so renew
// references and subscriptions after UserController::OnUserChanged().
class UserData {
public:
    std::int64_t UserId = 0;
    UserInfo User;
    tolvex::UserBonuses UserBonuses;
    tolvex::UserEconomy UserEconomy;
    tolvex::UserPurchases UserPurchases;
    tolvex::UserGymData UserGymData;
    tolvex::UserCustomizationAssets UserCustomizationAssets;
    tolvex::UserSocials UserSocials;
    tolvex::UserDisciplines UserDisciplines;
    tolvex::UserUnlocks UserUnlocks;
    tolvex::UserTeam UserTeam;
    tolvex::UserQuests UserQuests;
    tolvex::UserAdsEcpm UserAdsEcpm;
    std::vector<std::int16_t> UserTalents; // unlocked by the manager

    void UpdateUser(const UserInfoResponse& response);
    // Updates what comes with the last request of the login.
    void UpdateLoginBatch(const LoginBatchResponse& response);
    // Updates only the members that the record has.
    void UpdateBonuses(const UserBonusesDTO& changed);
    // Stops listening to the server.
    void Clear();

    DateTime ArenaSeasonEndDate() const { return arenaSeasonEndDate; }
    Event<> OnArenaSeasonEndDateUpdated;
    // A moment later than the server says, so that the season has ended there too.
    void UpdateArenaSeasonEndDate(std::int32_t arenaSeasonEnd);

private:
    DateTime arenaSeasonEndDate;
};

}
