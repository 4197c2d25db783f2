/*
 * Turns a fighter's records and the table rows into texts and totals for display, and decides when
 * skill points may be handed out. The skill point checks build on each other: some decide whether
 * a button is shown, others whether the fighter's current activities allow the change. Nothing
 * here changes the fighter.
 */
#include "client/fighters/FighterHelper.h"

#include "base/core/Numbers.h"
#include "client/appearance/AppearanceHooks.h"
#include "client/fighters/FighterHooks.h"
#include "client/foundation/FirstSteps.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "client/widgets/LevelBar.h"
#include "shared/data/Storage.h"
#include "shared/enums/GenderType.h"
#include "shared/rules/FighterActivityHelper.h"
#include "shared/tables/FighterStatisticGSI.h"
#include "shared/tables/WeightClassGSI.h"
#include "texts/Fighters.h"

namespace tolvex {

using namespace ScriptLocalization;

std::map<std::uint8_t, StatisticsValues> FighterHelper::GetStatistics(const FighterInfo& fighter) {
    std::map<std::uint8_t, StatisticsValues> lines;
    for (const auto& [id, row] : Storage::GetGrid<FighterStatisticGSI>()->Values()) {
        // Creates the line before any move is looked up, so a row without moves stays in the
        // result with zeros.
        StatisticsValues& line = lines[id];
        const auto moves = fighter.Statistics().find(row->SkillId);
        if (moves == fighter.Statistics().end()) continue;
        for (const FighterMoveStatisticDTO& move : moves->second) {
            // A skill's list mixes attempted and defended moves, and a row counts only one kind.
            // Situations are added up: 3 successes with 1 failure and 2 with 4 make 5 of 10.
            if (move.IsDefended != row->IsDefended) continue;
            line.Successes += move.Successes;
            line.Attempts += move.Successes + move.Failures;
        }
    }
    return lines;
}

std::string FighterHelper::GetHeightString(std::uint8_t centimetres) {
    if (Util::GetMeasuringSystem() == MeasuringSystem::Metric) return Game_Fighter::santimetr(centimetres);
    // Rounds to whole inches before splitting off the feet. 182 cm is 71.65 inches, so 72, shown
    // as 6 and 0; splitting first could give 5 and 12.
    const auto inches = Numbers::ToInt32(Numbers::RoundHalfToEven(static_cast<float>(centimetres) * 0.393701F));
    return Game_Fighter::inches(inches / 12, inches % 12);
}

std::string FighterHelper::GetWeightString(float kilograms) {
    if (Util::GetMeasuringSystem() == MeasuringSystem::Metric)
        return Game_Fighter::kg(GlobalizationServiceFormatter::NumberToString(kilograms, 1));
    // Whole pounds, while kilograms go to the formatter with 1 as its second argument: 70 kg is
    // 154.32, shown as 154.
    return Game_Fighter::lbs(Numbers::ToInt32(Numbers::RoundHalfToEven(kilograms / 0.453592F)));
}

std::string FighterHelper::WeightClassString(std::uint8_t weightClass) {
    const auto row = Storage::GetGrid<WeightClassGSI>()->Get(weightClass);
    return row ? row->Name() : "";
}

bool FighterHelper::IsMale(std::uint8_t weightClass) {
    const auto row = Storage::GetGrid<WeightClassGSI>()->Get(weightClass);
    // A weight class without a row counts as male.
    return !row || row->GenderGroupId != static_cast<std::uint8_t>(GenderType::Female);
}

bool FighterHelper::IsOfPlayer(std::int64_t fighterId) {
    return IsFighterOwned(fighterId) || IsGladiatorFighter(fighterId);
}

std::string FighterHelper::SkillpointsLabel(const FighterInfo& fighter) {
    const FighterSimpleDTO& record = *fighter.fighterSimpleDTO();
    return LevelBar::SkillpointsLabel(record.SumSkills, fighter.Level(),
                                      record.UnassignedFighterSkillPoints.value_or(0));
}

// The condition that both buttons share. As they test for unassigned points in opposite ways, they
// are never both shown for the same fighter state.
static bool MayHandOutPoints(const FighterInfo& fighter) {
    return !IsTutorialRunning() && !IsOnboardingRunning() && fighter.IsInMyGym();
}

bool FighterHelper::IsAllowedToShowUnassignedSkillsButton(const FighterInfo& fighter) {
    return fighter.HasUnassignedSkillpoints() && MayHandOutPoints(fighter);
}

bool FighterHelper::IsAllowedToShowResetSkillpointsButton(const FighterInfo& fighter) {
    return !fighter.HasUnassignedSkillpoints() && MayHandOutPoints(fighter);
}

bool FighterHelper::IsAllowedToAssignOrResetSkillpoints(const FighterInfo& fighter) {
    return FighterActivityHelper::MayAssignOrResetSkillpoints(fighter.CurrentActivityState());
}

bool FighterHelper::WillBeAllowedToAssignOrResetSkillpoints(const FighterInfo& fighter) {
    // Clears the training bit in a copy of the state, so training doesn't count but the other
    // activities still do.
    return FighterActivityHelper::MayAssignOrResetSkillpoints(
        fighter.CurrentActivityState() & ~FighterActivityHelper::Flags(ActivityStateType::Training));
}

bool FighterHelper::ShouldAssignSkillpoints(const FighterInfo& fighter) {
    return fighter.HasUnassignedSkillpoints() && WillBeAllowedToAssignOrResetSkillpoints(fighter);
}

std::string FighterHelper::GetGameplanName(const std::string& tacticKey) {
    return Texts::Get("Game/Tactic/" + tacticKey);
}

std::string FighterHelper::GetGameplanContext(const std::string& tacticKey) {
    return Texts::Get("Game/GameplanContext/" + tacticKey);
}

}
