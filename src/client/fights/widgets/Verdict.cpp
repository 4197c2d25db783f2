#include "client/fights/widgets/Verdict.h"

#include "base/core/RandomGenerator.h"
#include "client/player/GameLookups.h"

namespace tolvex {

// Three of four sit there, the same ones whenever the fight is seen.
bool ShowVerdict(const FightDTO& fight, std::span<const Ref<JudgeScore>> elements) {
    if (fight.WinTypeId != FightResultTypesEnum::Points && fight.WinTypeId != FightResultTypesEnum::Draw) return false;
    std::vector<FightRoundDTO> rounds;
    for (const auto& round : fight.Rounds)
        rounds.push_back(*round);
    const auto totals = Util::GetJudgesScore(rounds);
    if (totals.size() < elements.size()) return false;
    constexpr std::int32_t judges = 4;
    const std::int32_t absent = RandomGenerator(static_cast<std::int32_t>(fight.Id)).Below(judges);
    for (std::size_t i = 0; i < elements.size(); ++i)
        elements[i]->Init((static_cast<std::size_t>(absent) + 1 + i) % judges, totals[i].first, totals[i].second);
    return true;
}

}
