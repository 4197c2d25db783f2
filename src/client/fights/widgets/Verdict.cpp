/*
 * Turns the result of a fight into what the screen shows: the judges' totals for a decision, and
 * the running score between two fighters. Both put one chosen fighter first, whichever corner that
 * fighter had.
 */
#include "client/fights/widgets/Verdict.h"

#include "base/core/RandomGenerator.h"
#include "base/ui/Markup.h"
#include "client/fights/FightManager.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/GameLookups.h"
#include "texts/Fights.h"

namespace tolvex {

// Shows three of four judges; each fight always has the same ones.
bool ShowVerdict(const FightDTO& fight, std::int64_t left, std::span<const Ref<JudgeScore>> elements) {
    if (fight.WinTypeId != FightResultTypesEnum::Points && fight.WinTypeId != FightResultTypesEnum::Draw) return false;
    std::vector<FightRoundDTO> rounds;
    for (const auto& round : fight.Rounds)
        rounds.push_back(*round);
    const auto totals = Util::GetJudgesScore(rounds);
    // Leaves the elements untouched when there are too few totals, and keeps totals[i] below in
    // range.
    if (totals.size() < elements.size()) return false;
    constexpr std::int32_t judges = 4;
    const std::int32_t absent = RandomGenerator(static_cast<std::int32_t>(fight.Id)).Below(judges);
    for (std::size_t i = 0; i < elements.size(); ++i) {
        auto [first, second] = totals[i];
        // The totals come with red's points first, so they are swapped when the left fighter was
        // blue.
        if (!fight.IsFighterRed(left)) std::swap(first, second);
        // Starts after the absent judge and wraps around: if judge 2 is absent, three elements
        // show judges 3, 0 and 1.
        elements[i]->Init((static_cast<std::size_t>(absent) + 1 + i) % judges, first, second);
    }
    return true;
}

std::string WriteScore(std::int32_t wins, bool isLatest, bool isRivals) {
    const std::string number = GlobalizationServiceFormatter::NumberToString(wins);
    // The brackets are colour markup, closed by [-], so a latest win of 7 becomes [62FF73]7[-].
    return isLatest ? (isRivals ? "[FF6B5E]" : "[62FF73]") + number + "[-]" : number;
}

std::string HeadToHead(const FighterInfo& fighter, const FighterInfo& opponent, bool wasDraw) {
    // The order of the ids matters, because RedScore is read below as the fighter's wins and
    // BlueScore as the opponent's.
    const auto score = FightManager::Instance().GetFightScore(fighter.ID(), opponent.ID());
    if (!score || score->RedScore + score->BlueScore < 1) return "";
    return ScriptLocalization::Screens_Result::HeadToHead(
        ui::Markup::Escape(opponent.fighterSimpleDTO()->Info->LastName),
        WriteScore(score->RedScore, !wasDraw && !score->IsBlueLastWinner),
        WriteScore(score->BlueScore, !wasDraw && score->IsBlueLastWinner, true));
}

}
