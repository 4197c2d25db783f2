/*
 * Decides which pieces of advice a trainer gives before a fight and finds their texts.
 * `GetActivatedTrainerTips` checks the fighter's base skills, gameplan, disciplines, talents and
 * total skills against limits from the client configuration, and skips topics the player has not
 * unlocked. The gameplan checks are gathered in `Plan`, which reads the points given to each
 * tactic. Whether a tip was already seen is stored separately and does not affect the selection,
 * so callers have to combine it with `HasSeen` and `MarkAsSeen` themselves.
 */
#include "client/fights/TrainerTipsHelper.h"

#include "base/core/Texts.h"
#include "client/fighters/SkillData.h"
#include "client/fights/BreakdownScore.h"
#include "client/fights/FightHooks.h"
#include "client/foundation/ClientStorageConfig.h"
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/Gym.h"
#include "client/player/UserController.h"
#include "client/player/UserDisciplines.h"
#include "client/player/UserUnlocks.h"
#include "shared/data/Storage.h"
#include "shared/enums/AllTacticsEnum.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/TacticConstants.h"
#include "shared/tables/CharactersGSI.h"
#include "shared/tables/MoveGroupGSI.h"
#include "shared/tables/TacticGSI.h"
#include "texts/Tips.h"

#include <algorithm>
#include <array>
#include <initializer_list>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

template<class T>
T Limit(ClientConfigType setting) {
    return ClientStorageConfig::GetConfigValue<T>(setting);
}

// Answers questions about one gameplan, a map from tactics to points. A tactic that is not in the
// map counts as 0 points.
class Plan {
    using enum AllTacticsEnum;

public:
    explicit Plan(const FighterInfo::Gameplan& points) : points(points) {}

    int PointsOf(std::uint8_t tactic) const {
        const auto found = points.find(tactic);
        return found == points.end() ? 0 : found->second;
    }
    // True if a single tactic has more than the limit; points are not added up. With a limit of
    // 10, two tactics of 6 are not enough, and neither is one of exactly 10.
    bool Wants(std::initializer_list<AllTacticsEnum> tactics, int moreThan = 0) const {
        const auto isWanted = [&](AllTacticsEnum tactic) {
            return PointsOf(static_cast<std::uint8_t>(tactic)) > moreThan;
        };
        return std::ranges::any_of(tactics, isWanted);
    }

    // The fighter doesn't guard against the opponent's most frequent kind of attack.
    bool LooksElsewhere(const BreakdownScore& attacks) const {
        // Starts at the limit, so rarer attacks are ignored, and then rises to the highest share
        // so far. With a limit of 0.3 and shares of 0.35, 0.5 and 0.4, the answer comes from the
        // second group. If no group exceeds the limit, there is no tip.
        float most = Limit<float>(ClientConfigType::GameplanTrainerTipTriggerAttackAttemptPercentage);
        bool isElsewhere = false;
        for (const auto& [id, group] : Storage::GetGrid<MoveGroupGSI>()->Values()) {
            const ScoreGroup* const tried = attacks.ScoreGroups.Find(id);
            if (!tried || tried->FractionFromTotalAttemptsForTrainerTips <= most) continue;
            most = tried->FractionFromTotalAttemptsForTrainerTips;
            isElsewhere = !GuardsAgainst(group->SkillId);
        }
        return isElsewhere;
    }
    // Standing, clinch or ground has no points at all.
    bool LeavesSomethingOut() const {
        // Disciplines 2, 3 and 4 add to the sums at 0, 1 and 2; others are skipped. Sums of 5, 0
        // and 3 mean that one section is left out.
        std::array<int, 3> bySection{};
        constexpr std::uint8_t first = 2;
        for (const auto& [id, row] : Storage::GetGrid<TacticGSI>()->Values())
            if (row->DisciplineId >= first && row->DisciplineId < first + bySection.size())
                bySection[static_cast<std::size_t>(row->DisciplineId - first)] += PointsOf(id);
        return std::ranges::count(bySection, 0) > 0;
    }
    // The plan asks for strikes that the fighter has hardly trained.
    bool AsksTooMuchOf(const FighterInfo& fighter) const {
        using enum AllSkillsEnum;
        constexpr std::array strikes{Punches, Elbows, Knees, AllSkillsEnum::HighKicks, AllSkillsEnum::LowKicks};
        const float little = Limit<float>(ClientConfigType::GameplanTrainerTipTriggerSkillPercentage);
        const auto many = Limit<std::int32_t>(ClientConfigType::GameplanTrainerTipTriggerSkillValue);
        // Measures a strike against the fighter's other strikes, not against a fixed skill value.
        const auto isWeak = [&](AllSkillsEnum skill) {
            return fighter.GetSkillPercentageAccordingToOtherSkills(skill, strikes) < little;
        };
        // Each strike skill is paired with the tactics that use it. Both must hold: the skill is
        // weak, and one of its tactics has more points than the limit.
        return (isWeak(Punches) && Wants({StandingPunches, ClinchPunches, GroundPunches}, many)) ||
               (isWeak(Elbows) && Wants({ClinchElbows, GroundElbows}, many)) ||
               (isWeak(Knees) && Wants({StandingKnees, ClinchKnees}, many)) ||
               (isWeak(AllSkillsEnum::HighKicks) && Wants({AllTacticsEnum::HighKicks}, many)) ||
               (isWeak(AllSkillsEnum::LowKicks) && Wants({AllTacticsEnum::LowKicks}, many));
    }

private:
    bool GuardsAgainst(std::uint8_t skill) const {
        constexpr std::uint8_t defence = 5; // the group of tactics
        // The first defence tactic with points decides. Without one the answer is no, so
        // `LooksElsewhere` treats the attack as unguarded.
        for (const auto& [id, row] : Storage::GetGrid<TacticGSI>()->Values())
            if (row->TacticGroupId == defence && PointsOf(id) > 0) return row->AttackSkill == skill;
        return false;
    }

    // A reference, so the gameplan must outlive this object.
    const FighterInfo::Gameplan& points;
};

bool IsWeak(const FighterInfo& fighter) {
    using enum AllSkillsEnum;
    const float one = Limit<float>(ClientConfigType::TrainerTipBaseStatsTriggerOneLess);
    const float all = Limit<float>(ClientConfigType::TrainerTipBaseStatsTiggerAllLess);
    bool isAnyLow = false, areAllLow = true;
    for (const AllSkillsEnum skill : {Agility, Condition, Strength}) {
        const SkillData data(skill, fighter.GetSkillValue(skill));
        // At least 1, so that the divisions below never divide by zero.
        const auto cap = static_cast<float>(std::max(data.CurrentCap(fighter.Level()), 1));
        isAnyLow |= static_cast<float>(data.Value) / cap < one;
        areAllLow &= static_cast<float>(data.Value) / cap < all;
    }
    return isAnyLow || areAllLow;
}

// Needs both a free slot on the fighter and a card that is neither equipped nor dormant. Without a
// gym there is no tip.
bool LeavesACardUnused(const FighterInfo& fighter) {
    const auto isFree = [](const auto& slot) { return !slot.second.DisciplineId; };
    if (!Gym::Current() || std::ranges::none_of(fighter.Disciplines(), isFree)) return false;
    return std::ranges::any_of(UserController::UserDisciplines().GetUserOwnedDisciplines(),
                               [](const DisciplinePointer& card) { return !card->IsEquipped() && !card->IsDormant(); });
}

// The text is named after the key of the opponent's row in the table, not after the fighter's ID:
// key 7 leads to `MJTrigger_7`. An unknown opponent or a missing text gives an empty string, which
// keeps the story tip from being added.
std::string StoryText(std::int64_t opponentId) {
    for (const auto& [key, row] : Storage::GetGrid<CharactersGSI>()->Values())
        if (row->FighterId == opponentId)
            return Texts::Find("Tips/TrainerTipPopup/MJTrigger_" + std::to_string(key)).value_or("");
    return "";
}

// Contains the tip's number, so renumbering the enum would attach stored flags to other tips.
std::string SeenKey(TrainerTipsActivateType tip) {
    return Constant::PlayerPref::IsTrainerTipHasSeen + std::to_string(static_cast<int>(tip));
}

}

std::vector<TrainerTipsActivateType> TrainerTipsHelper::GetActivatedTrainerTips(FighterInfo& fighter,
                                                                                const FighterInfo& opponent,
                                                                                FightCategory category,
                                                                                const BreakdownScore& attacks) {
    using enum TrainerTipsActivateType;
    const UserUnlocks& unlocks = UserController::UserUnlocks();
    // A feature whose tutorial is still running doesn't count as known, so tips don't interfere
    // with the lesson.
    const auto isKnown = [&](Unlocks feature) { return unlocks.IsUnlocked(feature) && !IsBeingTaught(feature); };
    std::vector<TrainerTipsActivateType> tips;
    const auto add = [&](TrainerTipsActivateType tip, bool applies) {
        if (applies) tips.push_back(tip);
    };
    // Has to come first, because the story tip below is added only if this one was not.
    add(BaseState, isKnown(Unlocks::BaseSkills) && IsWeak(fighter));
    // These fights skip the remaining checks and so give one tip at most.
    if (category == FightCategory::ManagerJourneyCustomFights) {
        add(MJCustomFight, tips.empty() && !StoryText(opponent.ID()).empty());
        return tips;
    }
    const auto& points = fighter.GetTactic(std::string(TacticConstants::GetGameplanName(category, false)));
    // An empty gameplan is left out here; otherwise it would trigger the tip about sections
    // without points.
    if (isKnown(Unlocks::GamePlan) && !points.empty()) {
        using enum AllTacticsEnum;
        const Plan plan(points);
        // This tip and the next look for opposing aims: points on both sides of a pair pull the
        // fighter two ways.
        add(GameplanTakedownAndStandUp,
            plan.Wants({StandingTakedown, ClinchTakedown}) && plan.Wants({GetOffTheGround}));
        add(GameplanGoIntoAndOutClinch, plan.Wants({GoIntoClinch}) && plan.Wants({GetOutOfClinch}));
        add(GameplanOpponentMostAttackAttemptAndDefendingFocus, plan.LooksElsewhere(attacks));
        add(GameplanNoPointAssignedToAnyTacticsSection, plan.LeavesSomethingOut());
        add(GameplanOffensiveSkillsAndSkillPointsNotMatch, plan.AsksTooMuchOf(fighter));
    }
    add(Discipline, unlocks.IsUnlocked(Unlocks::Disciplines) && LeavesACardUnused(fighter));
    // An empty legendary slot alone doesn't cause the tip.
    add(Talent, unlocks.IsUnlocked(Unlocks::Talents) && std::ranges::any_of(fighter.Talents(), [](const auto& slot) {
                    return slot.second.IsEmpty() && slot.first != TalentType::legendary;
                }));
    if (category == FightCategory::QuickFightRanked) {
        // Computed as a double, so a weaker opponent gives a negative lead. A lead of 150 with a
        // maximum of 1000 is 0.15, which reaches a limit of 0.1.
        const auto ahead =
            static_cast<double>(opponent.fighterSimpleDTO()->SumSkills) - fighter.fighterSimpleDTO()->SumSkills;
        const double much = Limit<float>(ClientConfigType::ArenaTrainerTipTriggerSumSkillDifferencePercentage);
        add(ArenaDifferencePercentageInSumSkill,
            ahead > 0 && ahead / ConfigHelper::Get(ConfigTypes::maximum_total_skills) >= much);
    }
    // Puts the tips in the order of the enum, whatever the order of the checks above.
    std::ranges::sort(tips);
    return tips;
}

// `opponentId` matters for the story tip alone; a value without a case gives an empty text.
std::string TrainerTipsHelper::GetText(TrainerTipsActivateType tip, std::int64_t opponentId) {
    using enum TrainerTipsActivateType;
    switch (tip) {
    case BaseState:
        return Tips_TrainerTipPopup::Trigger1("[FF9B47FF]");
    case GameplanTakedownAndStandUp:
        return Tips_TrainerTipPopup::Trigger2Part1;
    case GameplanGoIntoAndOutClinch:
        return Tips_TrainerTipPopup::Trigger2Part2;
    case GameplanOpponentMostAttackAttemptAndDefendingFocus:
        return Tips_TrainerTipPopup::Trigger3;
    case Discipline:
        return Tips_TrainerTipPopup::Trigger4;
    case Talent:
        return Tips_TrainerTipPopup::Trigger5;
    case GameplanNoPointAssignedToAnyTacticsSection:
        return Tips_TrainerTipPopup::Trigger6;
    case GameplanOffensiveSkillsAndSkillPointsNotMatch:
        return Tips_TrainerTipPopup::Trigger7;
    case ArenaDifferencePercentageInSumSkill:
        return Tips_TrainerTipPopup::Trigger8;
    case MJCustomFight:
        return StoryText(opponentId);
    }
    return "";
}

bool TrainerTipsHelper::HasSeen(TrainerTipsActivateType tip) {
    return UserPlayerPrefs::GetBool(SeenKey(tip));
}

void TrainerTipsHelper::MarkAsSeen(TrainerTipsActivateType tip) {
    UserPlayerPrefs::SetBool(SeenKey(tip), true);
}

}
