#pragma once

#include "base/core/Hooks.h"
#include "client/player/TeamData.h"

#include <memory>
#include <optional>

namespace tolvex {

HOOK(RememberTeamChannel, social, void(const std::string& chatChannel)); // to remember which of its messages were seen

// The player's team. After a login only its id is known.
class UserTeam {
public:
    Event<> OnTeamChanged; // the player has joined a team, or has none any more

    // Null until the team is loaded.
    const std::shared_ptr<TeamData>& UserTeamData() const { return userTeamData; }
    bool IsUserTeamDataLoaded() const { return userTeamData != nullptr; }

    std::optional<std::int64_t> TeamID() const { return userTeamData ? userTeamData->TeamId() : teamId; }
    bool IsOnTeam() const { return TeamID().value_or(0) != 0; }
    bool IsUserTeam(std::int64_t teamID) const { return IsOnTeam() && TeamID() == teamID; }
    std::string ChatChannelID() const { return userTeamData ? userTeamData->ChatChannel() : ""; }

    void SetTeamID(std::optional<std::int64_t> teamID) { teamId = teamID; }
    // Refused while the player is on another team.
    void JoinTeam(std::shared_ptr<TeamData> teamData);
    // The existing team stays the same object.
    void UpdateTeamData(const std::shared_ptr<TeamData>& teamData);
    void LeaveTheCurrentTeam();

private:
    std::shared_ptr<TeamData> userTeamData;
    std::optional<std::int64_t> teamId;
};

}
