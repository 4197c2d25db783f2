#include "client/player/UserTeam.h"

#include "base/core/Log.h"

namespace tolvex {

void UserTeam::JoinTeam(std::shared_ptr<TeamData> teamData) {
    if (IsOnTeam())
        Log::e("User can't join the current team as it's the member of another team");
    else
        userTeamData = std::move(teamData);
}

void UserTeam::UpdateTeamData(const std::shared_ptr<TeamData>& teamData) {
    if (userTeamData)
        userTeamData->Update(teamData->CloneDTO());
    else
        userTeamData = teamData;
    RememberTeamChannel(ChatChannelID());
}

void UserTeam::LeaveTheCurrentTeam() {
    userTeamData = nullptr;
    teamId.reset();
    HandleTeamLeft();
}

}
