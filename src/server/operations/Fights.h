#pragma once

#include "base/core/OrderedMap.h"
#include "server/Transaction.h"
#include "server/tables/Fight.h"

#include <vector>

namespace tolvex::server {

// Who meets whom, and why. Red is who asked; in a bracket the first of the two.
struct Matchup {
    std::int64_t Red = 0;
    std::int64_t Blue = 0;
    FightCategory Category{};
    std::int64_t Subject = 0; // what it belongs to; the category tells
    std::int32_t Date = 0;
    double BlueHealth = 1; // the part that earlier fights have left of it
};

// A fight has three moments. Agreed: both names and the date are known, and game plans can still change. Computed, at its
// date: the record exists and can be fetched. Seen, when it is over for those who watch: only now may anything else tell
// how it ended.
namespace Fights {

// Plans a fight. What an earlier one has left of a fighter's health can be written into the row until the date.
Fight& Agree(Transaction& work, const Matchup& matchup);
// From now on both fight by the game plans that they have at this moment.
void ClosePlans(Transaction& work, Fight& fight);
// All three moments in one, for a player who asks for a fight. `plan` takes the place of red's game plan if it is not
// empty. The row tells what it changed.
struct Held {
    const Fight& Row;
    Record<FightDTO> Replay;
};
Held HoldNow(Transaction& work, const Matchup& matchup, const OrderedMap<std::uint8_t, std::uint8_t>& plan = {});
// A fight of somebody's past, at a date that is over. Unless the two are too far apart, `winner` has won it; 0 for anybody.
const Fight& Remember(Transaction& work, const Matchup& matchup, std::int64_t winner = 0);
// Null when there is none yet or any more: records are kept for a month.
Record<FightDTO> RecordOf(Transaction& work, std::int64_t fight);
bool HasRecord(const Transaction& work, const Fight& fight);
// Soon no fight and no record names the fighters of this manager, whose account has ended.
void ForgetNames(Transaction& work, std::int64_t manager);

// A plan as it comes with a request, with nothing for what it leaves out. Empty when none comes; what no player could plan is
// refused.
OrderedMap<std::uint8_t, std::uint8_t> PlanFrom(const ParameterDictionary& tactics);
bool HaveMet(Transaction& work, std::int64_t one, std::int64_t other);
// How often each of the two has won against the other.
Record<FightScoreDTO> ScoreOf(Transaction& work, std::int64_t red, std::int64_t blue);

}

// What a kind of fight makes of one of the moments: standings, rewards, the next pairing.
//
//   static const FightListener cup(FightCategory::OfficialTournament, FightState::Seen,
//                                  [](Transaction& work, Fight& fight) { … });
class FightListener {
public:
    using Function = void (*)(Transaction& work, Fight& fight);

    FightListener(FightCategory category, FightState moment, Function hear);
    static void Tell(Transaction& work, Fight& fight);

private:
    static std::vector<const FightListener*>& All();

    FightCategory category;
    FightState moment;
    Function hear;
};

}
