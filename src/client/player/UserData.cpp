#include "client/player/UserData.h"

#include "shared/messages/Login.h"

namespace tolvex {

void UserData::UpdateUser(const UserInfoResponse& response) {
    UserId = response.Id;
    UserTalents = response.UserTalents;
    User.UpdateInfo(response);
    UserUnlocks.UpdateUnlocks(response.UserUnlocks, false);
}

void UserData::Clear() {
    UserEconomy.Clear();
}

void UserData::UpdateArenaSeasonEndDate(std::int32_t arenaSeasonEnd) {
    arenaSeasonEndDate = CustomDate::ToDateTime(arenaSeasonEnd) + TimeSpan::FromSeconds(3);
    OnArenaSeasonEndDateUpdated();
}

}
