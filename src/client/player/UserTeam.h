#pragma once

#include "base/core/Hooks.h"
#include "client/player/TeamData.h"

#include <memory>
#include <optional>

namespace tolvex {

HOOK(RememberTeamChannel, social, void(const std::string& chatChannel)); // for the messages that were seen in it

// What a member means to his team in the season of teams. While his fighter has a part in it he cannot go; where he has
// the only one of a weight class, he and those who would remove him are warned.
struct TeamSeasonTie {
    enum class Reason : std::uint8_t { None, OnlyRegisteredFighter, OnlyAcceptedFighter, Participates };
    Reason reason = Reason::None;
    std::uint8_t weightClass = 0;
};
HOOK(TieToTeamSeason, seasons, TeamSeasonTie(std::int64_t userID));

// The player's team. After a login only its id is known.
class UserTeam {
public:
    Event<> OnTeamChanged; // he has come to a team, or has none any more

    // Null before the team was loaded.
    const std::shared_ptr<TeamData>& UserTeamData() const { return userTeamData; }
    bool IsUserTeamDataLoaded() const { return userTeamData != nullptr; }

    std::optional<std::int64_t> TeamID() const { return userTeamData ? userTeamData->TeamId() : teamId; }
    bool IsOnTeam() const { return TeamID().value_or(0) != 0; }
    bool IsUserTeam(std::int64_t teamID) const { return IsOnTeam() && TeamID() == teamID; }
    std::string ChatChannelID() const { return userTeamData ? userTeamData->ChatChannel() : ""; }

    void SetTeamID(std::optional<std::int64_t> teamID) { teamId = teamID; }
    // Refused while he is on another team.
    void JoinTeam(std::shared_ptr<TeamData> teamData);
    // The team that is held stays the same object.
    void UpdateTeamData(const std::shared_ptr<TeamData>& teamData);
    void LeaveTheCurrentTeam();

private:
    std::shared_ptr<TeamData> userTeamData;
    std::optional<std::int64_t> teamId;
};

}
