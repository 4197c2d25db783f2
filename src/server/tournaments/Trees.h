#pragma once

#include "server/foundation/Player.h"
#include "server/foundation/Transaction.h"
#include "server/tables/Tournament.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/enums/ConfigTypes.h"

#include <map>
#include <string_view>
#include <vector>

namespace tolvex::server {

struct Fight;
struct Fighter;

// The differences between the kinds of tournaments. Each one defines its own:
//
//   static const TournamentKind clubs({.Category = FightCategory::FightClub, …});
class TournamentKind {
public:
    struct Ways {
        FightCategory Category{};
        TournamentTierType Tier{};
        std::int32_t Busy = 0;                  // the activity of its fighters, as flags of ActivityStateType
        bool KeepsWounds = false;               // health isn't restored between fights
        std::int32_t Again = 60;                // seconds until a draw is repeated
        std::optional<ConfigTypes> LockIn = {}; // time before a fight at which its game plans are fixed
        // Returns the managers to notify of each change. By default, those with a fighter in the tournament.
        std::vector<std::int64_t> (*Listeners)(Transaction& tx, const Tournament& tournament) = nullptr;
        // The start of the next stage's fights. Called when the fights of the current stage have ended.
        std::int32_t (*NextFights)(const Tournament& tournament, std::int32_t now) = nullptr;
        // Called when a player's fight begins.
        void (*Fights)(Player& owner, const Tournament& tournament, const TournamentEntry& entry) = nullptr;
        // Called when a player's fighter is out; the place is known.
        void (*Ends)(Player& owner, const Tournament& tournament, TournamentEntry& entry, Fighter& fighter) = nullptr;
        // Called when there is a winner, who may be server-made.
        void (*Won)(Transaction& tx, const Tournament& tournament, const TournamentEntry& winner) = nullptr;
    };

    explicit TournamentKind(const Ways& ways);
    static const Ways& Of(FightCategory category);
    static const std::map<FightCategory, Ways>& All() { return Kinds(); }

private:
    static std::map<FightCategory, Ways>& Kinds();
};

// Runs all kinds of tournaments. They advance by time, even if nobody watches, and notify players of each change. The
// winner is only announced when the replay is over.
namespace Trees {

// The player's own fighter; throws a Refusal if they can't join now, or if their training would lift them above the
// tournament's level. Only a fight club begins so soon that they must have rested.
const Fighter& FindEntrant(Player& player, std::int64_t fighterId, FightCategory category);
Tournament& Plant(Transaction& tx, Tournament blank);
// Adds a fighter and sets their activity. Throws a Refusal if the manager already has a fighter in it.
TournamentEntry& Enter(Transaction& tx, const Tournament& tournament, const Fighter& fighter);
// Only before the first fight.
void Leave(Transaction& tx, const TournamentEntry& entry);
// Adds up to `count` fighters of server-made managers, those with the most similar strength. False if there are too
// few.
bool FillUp(Transaction& tx, const Tournament& tournament, std::int32_t count);
// Places in the first stage count from 0.
void PutInCorner(Transaction& tx, Tournament& tournament, TournamentEntry& entry, std::int32_t corner);
// Gives every fighter a place; the strongest meet late.
void Draw(Transaction& tx, Tournament& tournament);
void Begin(Transaction& tx, Tournament& tournament, std::int32_t firstFights);
// Deletes the tournament.
void Fell(Transaction& tx, std::int64_t tournament);

std::vector<const TournamentEntry*> EntriesOf(Transaction& tx, std::int64_t tournament);
std::vector<const TournamentBracket*> BracketsOf(Transaction& tx, std::int64_t tournament);
// The latest entry of a player's fighter in this kind of tournament; null without one.
const TournamentEntry* EntryOf(Transaction& tx, std::int64_t fighter, FightCategory category);

Record<TournamentDTO> Show(const Tournament& tournament);
Record<TournamentTeamDTO> Show(const Tournament& tournament, const TournamentEntry& entry);
Record<TournamentBracketDTO> Show(Transaction& tx, const Tournament& tournament, const TournamentBracket& bracket);
// Tells the fighter's manager their place and activity.
void Tell(Transaction& tx, const Tournament& tournament, const TournamentEntry& entry);

}

}
