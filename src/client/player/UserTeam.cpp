/*
 * Changes the player's team and raises OnTeamChanged for joining and leaving, while an update of
 * the team's data raises nothing.
 */
#include "client/player/UserTeam.h"

#include "base/core/Log.h"

namespace tolvex {

void UserTeam::JoinTeam(std::shared_ptr<TeamData> teamData) {
    if (IsOnTeam()) {
        Log::e("User can't join the current team as it's the member of another team");
        return;
    }
    userTeamData = std::move(teamData);
    OnTeamChanged();
}

void UserTeam::UpdateTeamData(const std::shared_ptr<TeamData>& teamData) {
    if (userTeamData)
        userTeamData->Update(*teamData);
    else
        userTeamData = teamData;
    RememberTeamChannel(ChatChannelID());
}

void UserTeam::LeaveTheCurrentTeam() {
    // Read before both fields are cleared, because IsOnTeam depends on them. Leaving without a
    // team raises no event.
    const bool wasOnTeam = IsOnTeam();
    userTeamData = nullptr;
    teamId.reset();
    if (wasOnTeam) OnTeamChanged();
}

}
