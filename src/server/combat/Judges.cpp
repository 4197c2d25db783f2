/*
 * Turns the points of a fight into three judges' scores and a result. JudgeRound appends one score
 * per judge to a round; once the rounds have theirs, JudgeFight adds up the cards and takes the
 * majority. If that contradicts the total points, it rewrites scores in the rounds, one judge at a
 * time.
 */
#include "server/combat/Judges.h"

#include <cmath>
#include <cstdlib>

namespace tolvex::server {

namespace {

constexpr std::size_t judges = 3;
constexpr double taste = 0.08;
// Leads as a share of the round's points.
constexpr double even = 0.004, clear = 0.6;
// In points of the whole fight; a draw is possible below this difference.
constexpr int close = 4;

int Sign(int value) {
    return (value > 0) - (value < 0);
}

// 1 if red leads, -1 if blue does.
int CardOf(const FightDTO& fight, std::size_t judge) {
    int lead = 0;
    for (const auto& round : fight.Rounds)
        lead += round->RedScore[judge] - round->BlueScore[judge];
    return Sign(lead);
}

int Verdict(const FightDTO& fight) {
    int cards[] = {0, 0, 0}; // for blue, drawn, for red
    for (std::size_t judge = 0; judge < judges; ++judge)
        ++cards[CardOf(fight, judge) + 1];
    // Two cards are needed to win; one each for red, blue and drawn is a tie.
    return (cards[2] > 1) - (cards[0] > 1);
}

// Turns rounds in favour of the better fighter, from the first one on, until the card does too:
// 9:10, 9:10, 10:9 needs only the first.
void ChangeMind(FightDTO& fight, std::size_t judge, int better) {
    for (const auto& round : fight.Rounds) {
        if (CardOf(fight, judge) == better) return;
        std::uint8_t& own = (better > 0 ? round->RedScore : round->BlueScore)[judge];
        std::uint8_t& other = (better > 0 ? round->BlueScore : round->RedScore)[judge];
        if (own > other) continue;
        own = 10;
        other = 9;
    }
}

}

void JudgeRound(FightRoundDTO& round, int redPoints, int bluePoints, Dice& dice) {
    for (std::size_t judge = 0; judge < judges; ++judge) {
        // The 8 avoids a division by zero and softens rounds with few points: before taste, 1 to 0
        // leads by 1/9 and 30 to 2 by 28/40.
        const double lead = (redPoints - bluePoints) / (redPoints + bluePoints + 8.0) + dice.Around(taste);
        const std::uint8_t loser = std::abs(lead) < even ? 10 : std::abs(lead) > clear ? 8 : 9;
        round.RedScore.Emplace().push_back(lead >= 0 ? 10 : loser);
        round.BlueScore.Emplace().push_back(lead >= 0 ? loser : 10);
    }
}

FightResult JudgeFight(FightDTO& fight, int redPoints, int bluePoints) {
    const int better = Sign(redPoints - bluePoints);
    // A drawn verdict may stand at 30 to 27 points, but not at 31 to 27.
    const auto stands = [&] {
        const int verdict = Verdict(fight);
        return !better || verdict == better || (!verdict && std::abs(redPoints - bluePoints) < close);
    };
    for (std::size_t judge = 0; judge < judges && !stands(); ++judge)
        ChangeMind(fight, judge, better);
    const int verdict = Verdict(fight);
    return verdict > 0 ? FightResult::RedWinner : verdict < 0 ? FightResult::BlueWinner : FightResult::Tie;
}

}
