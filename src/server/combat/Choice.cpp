#include "server/combat/Choice.h"

#include "server/combat/Chances.h"

#include <algorithm>
#include <cmath>

namespace tolvex::server {

namespace {

constexpr double overtime = 2.4;  // the clock of the replay allows a little more
constexpr double feelingOut = 15; // seconds at the start of a fight
constexpr double followed = 4;    // factor for the way that the fighter intends to follow
constexpr double goBack = 0.1;    // factor for a move that undoes the fighter's last change of position

// Higher against a dazed opponent and when a losing fighter runs out of time, lower when the fighter is exhausted.
double Daring(const Contender& me, const Contender& other, const FightClock& clock) {
    double daring = me.corner.plan[TacticIds::aggressive] - me.corner.plan[TacticIds::defensive];
    if (other.IsDazed()) daring += 6;
    if (me.IsDazed() || me.IsHeld()) daring -= 6;
    if (clock.Now() < feelingOut) daring -= 3;
    if (clock.IsLastRound() && me.allPoints < other.allPoints) daring += 5 * clock.time / clock.roundTime;
    return daring - 8 * (1 - me.Breath());
}

double Wish(const Contender& me, const Contender& other, const FightClock& clock, std::size_t index) {
    const FightRules::PlanOption& option = me.rules.PlanOptions()[index];
    const double rarely = me.rules[ConfigTypes::non_tactic_move_chance_modifier];
    double wish = 3;
    if (option.tactic) {
        const bool isAtHome = me.rules.PlaceOf(option.tactic) == me.place->group;
        wish = std::max(rarely, me.corner.plan[option.tactic] * (isAtHome ? 1 : rarely));
    } else if (option.group == MoveGroup::Generic) { // a breather
        wish = 1 + 9 * (1 - me.Breath()) + 3 * std::max(0.0, 1 - clock.Now() / feelingOut);
        if (me.IsDazed()) wish *= 2;
        if (other.IsDazed()) wish /= 6;
    }
    if (index == me.intent && me.intentLeft > 0) wish *= followed;
    return wish * me.trust[index];
}

bool LeadsBack(const Contender& me, const FightMove& move) {
    return me.settled > 0 && move.success.mover == me.leftPlace && move.success.other == me.leftOther;
}

double Appeal(const Contender& me, const Contender& other, const FightMove& move, double daring) {
    double appeal = 1 / move.success.duration; // a game plan divides time, not moves
    if (move.group != MoveGroup::Generic)
        appeal *= std::exp(daring * (move.difficulty - 0.3) + Chances::edge / 2 * Chances::Lead(me, other, move));
    if (me.last == &move) appeal *= 0.3;
    if (move.energy > me.energy) appeal *= 0.1;
    if (LeadsBack(me, move)) appeal *= goBack;
    return appeal;
}

}

const FightMove* ChooseMove(Contender& me, const Contender& other, const FightClock& clock, bool isCombo, Dice& dice) {
    const auto& moves = me.rules.Moves(*me.place, *other.place);
    const double daring = Daring(me, other, clock);
    std::vector<double> appeals(moves.size());
    std::vector<double> wishes(me.rules.PlanOptions().size());
    for (std::size_t i = 0; i < moves.size(); ++i) {
        const FightMove& move = *moves[i];
        if (move.requirement > me.corner.skills[move.attackSkill] || (isCombo && !move.canBeCombo) ||
            clock.time + move.success.duration > clock.roundTime + overtime)
            continue;
        appeals[i] = Appeal(me, other, move, daring);
        // An option doesn't become more likely because it has many moves.
        wishes[move.planOption] = std::max(wishes[move.planOption], appeals[i]);
    }
    for (std::size_t option = 0; option < wishes.size(); ++option)
        if (wishes[option] > 0) wishes[option] *= Wish(me, other, clock, option);

    const std::size_t chosen = dice.Pick(wishes);
    if (chosen == wishes.size()) return nullptr;
    if (me.intentLeft <= 0) {
        me.intent = chosen;
        me.intentLeft = dice.Between(4, 12);
    }
    for (std::size_t i = 0; i < moves.size(); ++i)
        if (moves[i]->planOption != chosen) appeals[i] = 0;
    return moves[dice.Pick(appeals)];
}

}
