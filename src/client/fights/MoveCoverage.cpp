/*
 * Builds the animation key of every outcome the move tables allow and compares these keys with the
 * ones that have an animation. `Check` fills both lists, then runs `Without` in each direction to
 * get what is missing on either side. Animations left without a move go on to `TellWrongNames`,
 * which logs whether their situation or move name is unknown. Both sides must pass through
 * `AnimationMoveList::KeyOf`, or equal names would not match.
 */
#include "client/fights/MoveCoverage.h"

#include "base/core/Log.h"
#include "base/core/Text.h"
#include "client/fights/FightMoveDataContainer.h"
#include "client/fights/MoveGSIExt.h"
#include "shared/data/Storage.h"
#include "shared/tables/SituationGSI.h"

#include <algorithm>
#include <set>

namespace tolvex {

namespace {

using enum MoveOutcomeEnum;

// The attacker's possible end situations. Blocked and missed strikes look alike, so animations for either end are
// allowed.
std::set<std::uint8_t> EndsOf(const MoveGRSI& move, MoveOutcomeEnum outcome) {
    const bool works = outcome == Crit || outcome == Success;
    std::set<std::uint8_t> ends;
    // If a block ends in situation 4 and a miss in 5, both outcomes get the ends 4 and 5. The set
    // removes doubles.
    for (const MoveOutcomeEnum like : works ? std::vector{outcome} : std::vector{Block, Miss})
        if (const auto end = MoveGSIExt::GetEndSituation(move, like, MoveGSIExt::MoveRole::Attacker)) ends.insert(*end);
    // A strike that works may also finish the fight, so this end is added to the normal one.
    if (works && MoveGSIExt::IsStrike(static_cast<MoveGroup>(move.MoveGroupId))) ends.insert(MoveGSIExt::KnockedOut);
    return ends;
}

std::vector<std::string> AllowedMoves() {
    const auto situations = Storage::GetGrid<SituationGSI>();
    // Collects the moves that a target may suffer in at least one situation, as the second
    // condition for a move below.
    std::set<std::uint8_t> suffered;
    for (const auto& [id, situation] : situations->Values())
        suffered.insert(situation->TargetsAllowedMoveIds.begin(), situation->TargetsAllowedMoveIds.end());

    std::vector<std::string> keys;
    for (const auto& [start, situation] : situations->Values())
        for (const auto& move : situation->SituationsAllowedMoveGSRIs()) {
            // A move has to be executable and also accepted by some target. The ID is narrowed to
            // a byte to match the set.
            if (!move->Executable || !suffered.contains(static_cast<std::uint8_t>(move->InnerKey()))) continue;
            for (const MoveOutcomeEnum outcome : {Crit, Success, Block, Miss})
                for (const std::uint8_t end : EndsOf(*move, outcome)) {
                    // An end without a row in the table has no name to build a key from, so it is
                    // logged and left out.
                    const auto ends = situations->Get(end);
                    if (!ends) Log::e("Can't resolve end situation of " + move->LocKey);
                    if (ends)
                        keys.push_back(AnimationMoveList::KeyOf(Text::Join(
                            std::vector{situation->NameEN, move->LocKey, Enumeration::Name(outcome), ends->NameEN},
                            "_")));
                }
        }
    return keys;
}

// Keeps the order of `all`: {A, B, C} without {B, D} gives {A, C} and logs a count of 2 before the
// two keys.
std::vector<std::string> Without(const std::vector<std::string>& all, const std::vector<std::string>& others,
                                 const std::string& title, const std::string& each) {
    const std::set<std::string> known(others.begin(), others.end());
    std::vector<std::string> rest;
    std::ranges::copy_if(all, std::back_inserter(rest), [&](const std::string& key) { return !known.contains(key); });
    Log::w(title + std::to_string(rest.size()));
    for (const std::string& key : rest)
        Log::w(each + key);
    return rest;
}

// Most animations without a move only use a name that differs from the tables.
void TellWrongNames(const std::vector<std::string>& motions) {
    std::set<std::string> situations, moves;
    for (const auto& [id, situation] : Storage::GetGrid<SituationGSI>()->Values())
        situations.insert(AnimationMoveList::KeyOf(situation->NameEN));
    // An animation for a move that is not executable is therefore reported as having an unknown
    // move.
    for (const auto& [id, move] : Storage::GetGrid<MoveGSI>()->Values())
        if (move->Executable) moves.insert(AnimationMoveList::KeyOf(move->LocKey));
    for (const std::string& key : motions) {
        // Keys start with situation and move, so only the first two parts are checked. A key that
        // fails in its outcome or end situation gets no warning here.
        const auto parts = Text::Split(key, '_');
        if (!situations.contains(std::string(parts.front()))) Log::w("Missing first situation ::: " + key);
        if (parts.size() < 2 || !moves.contains(std::string(parts[1]))) Log::w("Missing move ::: " + key);
    }
}

}

MoveCoverage MoveCoverage::Check() {
    MoveCoverage coverage;
    for (const auto& [key, entry] : AnimationMoveList::data().FightMovesData)
        coverage.motions.push_back(key);
    coverage.moves = AllowedMoves();
    coverage.movesWithoutMotion =
        Without(coverage.moves, coverage.motions, "[MISSING ANIMATION MOVES] - ", "[local missing] - ");
    coverage.motionsWithoutMove =
        Without(coverage.motions, coverage.moves, "[MISSING SERVER MOVES] - ", "[server missing] - ");
    TellWrongNames(coverage.motionsWithoutMove);
    return coverage;
}

}
