#pragma once

#include "server/Player.h"
#include "server/Transaction.h"
#include "server/tables/Tournament.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/enums/ConfigTypes.h"

#include <string_view>
#include <vector>

namespace tolvex::server {

struct Fight;
struct Fighter;

// What sets the kinds of tournaments apart. Each lists its own:
//
//   static const TournamentKind clubs({.Category = FightCategory::FightClub, …});
class TournamentKind {
public:
    struct Ways {
        FightCategory Category{};
        TournamentTierType Tier{};
        std::int32_t Busy = 0;                  // what its fighters are busy with, as flags of ActivityStateType
        bool KeepsWounds = false;               // from one fight to the next
        std::int32_t Again = 60;                // seconds until a draw is fought again
        std::optional<ConfigTypes> LockIn = {}; // how long before a fight its game plans are closed
        // Who hears of each step. Without it, those who have a fighter in it.
        std::vector<std::int64_t> (*Listeners)(Transaction& work, const Tournament& tournament) = nullptr;
        // When the fights of the next stage begin. Those of this one have just ended.
        std::int32_t (*NextFights)(const Tournament& tournament, std::int32_t now) = nullptr;
        // Somebody's fight has begun.
        void (*Fights)(Player& owner, const Tournament& tournament, const TournamentEntry& entry) = nullptr;
        // Somebody's run has ended; his place is known.
        void (*Ends)(Player& owner, const Tournament& tournament, TournamentEntry& entry, Fighter& fighter) = nullptr;
        // There is a winner. He may be one whom the server made up.
        void (*Won)(Transaction& work, const Tournament& tournament, const TournamentEntry& winner) = nullptr;
    };

    explicit TournamentKind(const Ways& ways);
    static const Ways& Of(FightCategory category);
    static const std::vector<Ways>& All() { return Kinds(); }

private:
    static std::vector<Ways>& Kinds();
};

// One machine for all trees. It moves by the clock, whoever looks, and tells of each step; who has won is said when the
// fight is over for those who watch it.
namespace Trees {

Tournament& Plant(Transaction& work, Tournament blank);
// He takes part, and is busy with it. Throws a Refusal when one of his manager's is there already.
TournamentEntry& Enter(Transaction& work, const Tournament& tournament, const Fighter& fighter);
// Before the first fight.
void Leave(Transaction& work, const TournamentEntry& entry);
// So many fighters of managers whom the server made up join: those nearest in strength. False when there are not enough.
bool FillUp(Transaction& work, const Tournament& tournament, std::int32_t count);
// Corners of the first stage are counted from 0.
void PutInCorner(Transaction& work, Tournament& tournament, TournamentEntry& entry, std::int32_t corner);
// Everybody gets his corner; the strongest meet late.
void Draw(Transaction& work, Tournament& tournament);
void Begin(Transaction& work, Tournament& tournament, std::int32_t firstFights);
// Nothing stays of it.
void Fell(Transaction& work, std::int64_t tournament);

std::vector<const TournamentEntry*> EntriesOf(Transaction& work, std::int64_t tournament);
std::vector<const TournamentBracket*> BracketsOf(Transaction& work, std::int64_t tournament);
// The latest one of a player's fighter in such a tournament; null without one.
const TournamentEntry* EntryOf(Transaction& work, std::int64_t fighter, FightCategory category);

Record<TournamentDTO> Show(const Tournament& tournament);
Record<TournamentTeamDTO> Show(const Tournament& tournament, const TournamentEntry& entry);
Record<TournamentBracketDTO> Show(Transaction& work, const Tournament& tournament, const TournamentBracket& bracket);
// Tells his manager where he stands, and what he is busy with.
void Tell(Transaction& work, const Tournament& tournament, const TournamentEntry& entry);

}

}
