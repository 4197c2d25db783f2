#pragma once

#include "base/core/OrderedMap.h"
#include "server/foundation/Transaction.h"
#include "server/tables/Fight.h"

#include <vector>

namespace tolvex::server {

// The two fighters and the reason for the fight. Red is the one who asked for it, or the first of the two in a bracket.
struct Matchup {
    std::int64_t Red = 0;
    std::int64_t Blue = 0;
    FightCategory Category{};
    std::int64_t Subject = 0; // the id of what the fight belongs to, depending on the category
    std::int32_t Date = 0;
    double BlueHealth = 1; // share of health left after earlier fights
};

// A fight has three states. Agreed: both names and the date are known, and game plans can still change. Computed, at
// its date: the record exists and can be fetched. Seen, when the replay is over: only now may other responses reveal
// the result.
namespace Fights {

// Plans a fight. Until its date, the row can still get the health that earlier fights have left.
Fight& Agree(Transaction& tx, const Matchup& matchup);
// Fixes the current game plans of both fighters for this fight.
void ClosePlans(Transaction& tx, Fight& fight);
// Runs all three states at once, for a player who asks for a fight. `plan` replaces red's game plan if it isn't empty.
struct Held {
    const Fight& Row;
    Record<FightDTO> Replay;
};
Held HoldNow(Transaction& tx, const Matchup& matchup, const OrderedMap<std::uint8_t, std::uint8_t>& plan = {});
// Adds a fight to the past. `winner` wins it unless the other fighter is far too strong; 0 for any result.
const Fight& Remember(Transaction& tx, const Matchup& matchup, std::int64_t winner = 0);

// Reads a game plan from a request; missing tactics are 0. Empty if the request has none. Refuses invalid plans.
OrderedMap<std::uint8_t, std::uint8_t> PlanFrom(const ParameterDictionary& tactics);
// Only then may the fighter ask for a rematch. Draws don't count.
bool HasLostLast(Transaction& tx, std::int64_t fighter, std::int64_t opponent);
// The number of wins of each fighter against the other.
Record<FightScoreDTO> ScoreOf(Transaction& tx, std::int64_t red, std::int64_t blue);

}

// Code that runs when a fight of this category reaches a state: for standings, rewards or the next pairing.
//
//   static const FightListener cup(FightCategory::OfficialTournament, FightState::Seen,
//                                  [](Transaction& tx, Fight& fight) { … });
class FightListener {
public:
    using Function = void (*)(Transaction& tx, Fight& fight);

    FightListener(FightCategory category, FightState moment, Function hear);
    static void Tell(Transaction& tx, Fight& fight);

private:
    static std::vector<const FightListener*>& All();

    FightCategory category;
    FightState moment;
    Function hear;
};

}
