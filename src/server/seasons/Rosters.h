#pragma once

#include "server/Transaction.h"
#include "server/tables/Fighter.h"
#include "server/tables/SeasonTeam.h"
#include "shared/messages/TeamVsTeam.h"

#include <vector>

namespace tolvex::server {

class SeasonClock;

// Whom a team has for its season. Managers offer their fighters, officers accept some of them, and for each matchup they
// choose one in every weight class.
namespace Rosters {

std::vector<const SeasonFighter*> Of(Transaction& work, std::int64_t team);
const SeasonFighter* Find(Transaction& work, std::int64_t fighter);
// Those of its members who are played by somebody.
std::vector<std::int64_t> PlayersOf(Transaction& work, std::int64_t team);

// As he asks for it himself; refused when it is not his to decide, or not the time for it.
void Decide(Player& player, const SeasonClock& clock, std::int64_t fighter, TeamVsTeamFighterStatus status);
// Those whom the server made up do the same during the day; `visit` is counted from 0 in each stage.
void Visit(Transaction& work, std::int64_t team, const SeasonClock& clock, std::int32_t stage, std::int32_t visit);
// The end of approval. False when the team lacks somebody in a weight class.
bool Complete(Transaction& work, std::int64_t team);
// The best of each class in which nobody has been chosen; in a team without players, the best of every class. Players who
// are the only officers of theirs do it themselves or not at all.
void Choose(Transaction& work, std::int64_t team);

void Change(Transaction& work, SeasonFighter& row, TeamVsTeamFighterStatus status);
// He fights next. The one before him goes back to those who wait for their turn.
void Assign(Transaction& work, SeasonFighter& row);
// He is gone, and his team hears of it.
void Drop(Transaction& work, std::int64_t fighter);
void Clear(Transaction& work, std::int64_t team);
// The season is over for this team: its fighters and managers are free again.
void Release(Transaction& work, std::int64_t team);
// Nobody leaves his team while a fighter of his fights for it.
bool IsNeeded(Transaction& work, std::int64_t manager);
// One on the highest level neither loses nor trains a fight skill from the moment when the game plans hold until he has
// fought, nor in the whole championship.
bool KeepsSkills(Transaction& work, const Fighter& fighter);
// Tells his manager what he is busy with. From the moment when the game plans hold until he has fought he is locked.
void Mark(Transaction& work, const SeasonFighter& row, bool isLocked = false);

Record<TeamVsTeamFighterDTO> Show(Transaction& work, const Fighter& fighter, TeamVsTeamFighterStatus status);
Record<TeamVsTeamFighterDTO> Show(Transaction& work, const SeasonFighter& row);

}

}
