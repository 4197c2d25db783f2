#pragma once

#include "server/foundation/Transaction.h"
#include "server/tables/Fighter.h"
#include "server/tables/SeasonTeam.h"
#include "shared/messages/TeamVsTeam.h"

#include <vector>

namespace tolvex::server {

class SeasonClock;
struct EventInstance;

// The fighters of a team for its season. Managers offer them, officers accept some, and choose one in each weight class
// for every matchup.
namespace Rosters {

// The level that fighters need for a season.
std::int32_t LowestLevel();
std::vector<const SeasonFighter*> Of(Transaction& tx, std::int64_t team);
const SeasonFighter* Find(Transaction& tx, std::int64_t fighter);

// Handles a player's decision; refused if they don't have the right or it is the wrong phase.
void Decide(Player& player, const SeasonClock& clock, std::int64_t fighter, TeamVsTeamFighterStatus status);
// Server-made managers make the same decisions during the day; `visit` counts from 0 in each stage.
void Visit(Transaction& tx, std::int64_t team, const SeasonClock& clock, std::int32_t stage, std::int32_t visit);
// Ends the approval phase. False if the team has no fighter in one of the weight classes.
bool Complete(Transaction& tx, std::int64_t team);
// Chooses the best fighter in each class without a choice; for teams without players, in every class.
void Choose(Transaction& tx, std::int64_t team);

void Change(Transaction& tx, SeasonFighter& row, TeamVsTeamFighterStatus status);
// Chooses a fighter for the next matchup. The one chosen before goes back to the roster.
void Assign(Transaction& tx, SeasonFighter& row);
// Each night, fighters regain a part of the health that they lack.
double Recovered(double health);
void Recover(Transaction& tx);
// Removes a fighter from the roster and tells the team.
void Drop(Transaction& tx, std::int64_t fighter);
// Removes the fighters of earlier seasons, but not those whom players have already offered for this one.
void Clear(Transaction& tx, std::int64_t team, const EventInstance& season);
// Ends the season for a team: its fighters and managers are free again.
void Release(Transaction& tx, std::int64_t team);
// Managers can't leave the team while one of their fighters is chosen for a matchup.
bool IsNeeded(Transaction& tx, std::int64_t manager);
// Fighters of the highest level can't lose or train fight skills between the deadline for game plans and their fight,
// nor during the whole championship.
bool MustKeepSkills(Transaction& tx, const Fighter& fighter);
// Updates the fighter's activity for their manager. `isLocked` is set from the deadline for game plans until the fight
// is over.
void Mark(Transaction& tx, const SeasonFighter& row, bool isLocked = false);

Record<TeamVsTeamFighterDTO> Show(Transaction& tx, const Fighter& fighter, TeamVsTeamFighterStatus status);
Record<TeamVsTeamFighterDTO> Show(Transaction& tx, const SeasonFighter& row);

}

}
