/*
 * Holds one training plan, fills in what the player hasn't chosen, and judges the result. Choices
 * must be made from the top down: a new fighter clears the skill, and a new skill replaces the
 * machine and the trainer with proposals. Each of these choices sets the multiplier back to 1.
 * Validity looks at the fighter and skill, the machine, the trainer, the level and the stamina in
 * that order and returns the first problem. Costs and the level check build on the gain, which the
 * shared training rules calculate.
 */
#include "client/training/TrainingSession.h"

#include "base/core/CustomDate.h"
#include "client/fighters/FighterHooks.h"
#include "client/foundation/CurrencyItems.h"
#include "client/foundation/FirstSteps.h"
#include "client/gym/Gym.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "client/player/UserUnlocks.h"
#include "shared/data/Storage.h"
#include "shared/rules/FighterActivityHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/TrainingHelper.h"
#include "shared/tables/ItemGSI.h"

#include <algorithm>
#include <tuple>

namespace tolvex {

namespace {

// The first of the highest values.
template<class T, class Value>
std::optional<T> Best(const std::vector<T>& all, Value value) {
    // With an empty list, max_element returns the end, which becomes an empty result below.
    const auto best = std::ranges::max_element(all, {}, value);
    return best == all.end() ? std::nullopt : std::optional(*best);
}

// Prefers cash to credits, then the lower price.
std::tuple<bool, std::int32_t> Cheapness(const ItemIdCounts& price) {
    // Tuples are compared from the left, and Best takes the highest. A price without credits
    // therefore wins first, and the minus sign turns the lower cash price into the higher value:
    // {true, -300} beats {true, -500}, and both beat {false, 0}.
    return {CurrencyItems::Credits(price) == 0, -CurrencyItems::Cash(price)};
}

std::optional<TrainingEquipment> SuggestedEquipmentToBuy(const TrainingSkill& skill) {
    const std::uint8_t gymTier = UserController::UserGymData()->HighestGymTier();
    std::vector<TrainingEquipment> offered;
    for (const auto& [id, row] : Storage::GetGrid<ItemGSI>()->Values())
        if (row->DisplayInShop && row->Tier <= gymTier &&
            std::ranges::find(row->TrainingTypeIds, skill.SkillID()) != row->TrainingTypeIds.end())
            offered.emplace_back(id);
    return Best(offered, [](const TrainingEquipment& one) { return Cheapness(one.Row().Price); });
}

std::optional<TrainingTrainer> SuggestedTrainerToHire(const TrainingSkill& skill) {
    const std::uint8_t gymTier = UserController::UserGymData()->HighestGymTier();
    std::vector<TrainingTrainer> offered;
    for (const auto& [id, trainer] : Gym::Current()->AvailableTrainers()) {
        const TrainingTrainer candidate(trainer);
        // Trainers who can't raise the skill any further are left out, so an empty result means
        // that hiring wouldn't help at this gym tier.
        if (candidate.Tier() <= gymTier && candidate.GetMaxCapForSkill(skill) > skill.CurrentSkillPoints())
            offered.push_back(candidate);
    }
    return Best(offered, [](const TrainingTrainer& one) { return Cheapness(one.Row().Price); });
}

}

TrainingSession::TrainingSession(std::int64_t fighter, std::uint8_t skill, std::int16_t equipment, std::int16_t trainer,
                                 std::int32_t multiplier) {
    // The order is required. The fighter clears the skill, the skill replaces the machine and the
    // trainer, and each of them resets the multiplier, which must therefore be set last.
    ChooseFighter(fighter);
    ChooseSkill(skill);
    ChooseEquipment(equipment);
    ChooseTrainer(trainer);
    TrainingMultiplier = multiplier;
}

TrainingSession::TrainingSession(const TrainingDTO& running)
    : fighterId(running.FighterId), skillId(static_cast<std::uint8_t>(running.SKillId)) {
    const FighterPointer fighter = ChosenFighter();
    const GymItemPointer item = Gym::Current()->GetBoughtItem(running.GymItemId);
    // The single entry in the skill list carries the points from the start of the training.
    // ChooseFighter would load the present points instead, and the gain shown for the running
    // training could change.
    const SkillData skill(static_cast<AllSkillsEnum>(running.SKillId), running.InitialSkillPoints);
    if (fighter) allSkills.emplace_back(skill, fighter->Level(), false);
    if (item) ChooseEquipment(item->ID());
    ChooseTrainer(running.StorageTrainerId);
    TrainingMultiplier = running.Multiplier;
    // With this set, the gain is calculated for the time when the training began and not for the
    // present.
    began = running.Created;
}

// Selection

void TrainingSession::ChooseFighter(std::optional<std::int64_t> chosen) {
    fighterId = chosen;
    const FighterPointer fighter = ChosenFighter();
    allSkills = fighter ? TrainingSkill::Of(*fighter) : std::vector<TrainingSkill>();
    // The old skill belongs to the previous fighter's list. Clearing it also empties the machine
    // and the trainer, since nothing is proposed without a skill.
    ChooseSkill(std::nullopt);
}

void TrainingSession::ChooseSkill(std::optional<std::uint8_t> chosen) {
    skillId = chosen;
    TrainingMultiplier = 1;
    ProposeEquipment();
    ProposeTrainer();
}

void TrainingSession::ChooseEquipment(std::optional<std::int16_t> storageId) {
    // An unknown id empties the choice here, because the constructor of TrainingEquipment needs an
    // existing row.
    const bool isKnown = storageId && Storage::GetGrid<ItemGSI>()->Get(*storageId);
    equipment = isKnown ? std::optional<TrainingEquipment>(*storageId) : std::nullopt;
    TrainingMultiplier = 1;
}

void TrainingSession::ChooseTrainer(std::optional<std::int16_t> storageId) {
    // People who aren't hired yet can be chosen as well. Validity then reports NoTrainerBought
    // until they are.
    const TrainerPointer* const found = storageId ? Gym::Current()->AllTrainers().Find(*storageId) : nullptr;
    trainer = found ? std::optional<TrainingTrainer>(*found) : std::nullopt;
    TrainingMultiplier = 1;
}

void TrainingSession::Refresh() {
    // ChooseFighter clears `skillId`, so it has to be saved first. The machine and the trainer are
    // proposed anew and the multiplier returns to 1, so earlier choices of these don't survive a
    // refresh.
    const auto skill = skillId;
    ChooseFighter(fighterId);
    ChooseSkill(skill);
}

void TrainingSession::ProposeEquipment() {
    const TrainingSkill* const skill = ChosenSkill();
    equipment.reset();
    if (!skill || skill->IsSkillRequiresHigherGymTierToUnlock()) return;
    const std::int32_t points = skill->CurrentSkillPoints();
    equipment = Best(TrainingEquipment::OwnedFor(*skill), [&](const TrainingEquipment& one) {
        // The entries stand in order of weight, and a later one counts only when all earlier ones
        // are equal. A machine that is good enough now comes first, then one that would be after
        // an upgrade. Being placed outweighs being free: between two suitable machines, (true,
        // true, true, false) for a placed one in use beats (true, true, false, true) for a free
        // one in storage. The minus sign makes the lower tier win the last tie.
        return std::tuple(points < one.MaxSkillCap(), points < one.NextTierMaxSkillCap(), one.AreAnyPlaced(),
                          one.AreAnyAvailable(false), one.GetPointsAdded(*skill), one.TrainingTimeReductionPercent(),
                          -one.Tier());
    });
    // An owned machine is kept even if it is too weak, because it may be upgraded. A purchase is
    // proposed only when the player owns nothing for this skill.
    if (!equipment) equipment = SuggestedEquipmentToBuy(*skill);
}

void TrainingSession::ProposeTrainer() {
    const TrainingSkill* const skill = ChosenSkill();
    trainer.reset();
    if (!skill || skill->IsSkillRequiresHigherGymTierToUnlock()) return;
    trainer = Best(TrainingTrainer::HiredFor(*skill), [&](const TrainingTrainer& one) {
        // The limit outweighs availability, so a busy trainer who can teach the skill beats a free
        // one who can't.
        return std::tuple(skill->CurrentSkillPoints() < one.GetMaxCapForSkill(*skill), one.IsAvailable(),
                          one.GetPointsAdded(*skill), -one.Tier());
    });
    // A busy trainer, unlike a busy machine, gives way to somebody for hire. The plan is then
    // reported as NoTrainerBought, although the player may have a suitable trainer of their own.
    if (!trainer || !trainer->IsAvailable()) ProposeTrainerForHire();
}

void TrainingSession::ProposeTrainerForHire() {
    // If nobody suitable is for hire, the busy trainer stays in the plan.
    if (const auto forHire = SuggestedTrainerToHire(*ChosenSkill())) trainer = forHire;
}

FighterPointer TrainingSession::ChosenFighter() const {
    return fighterId ? Gym::Current()->GetFighter(*fighterId) : nullptr;
}

const TrainingSkill* TrainingSession::ChosenSkill() const {
    // The result points into `allSkills`, so it must not be kept across ChooseFighter or Refresh,
    // which replace that list. An id that isn't in the list gives null.
    const auto chosen =
        std::ranges::find_if(allSkills, [this](const TrainingSkill& skill) { return skillId == skill.SkillID(); });
    return chosen == allSkills.end() ? nullptr : &*chosen;
}

std::optional<std::uint8_t> TrainingSession::GetSuggestedSkillIDToTrain(bool baseStat) const {
    std::vector<const TrainingSkill*> open;
    if (baseStat && !UserController::UserUnlocks().IsUnlocked(Unlocks::BaseSkills)) return std::nullopt;
    for (const TrainingSkill& skill : allSkills)
        if (skill.IsBaseStat() == baseStat && !skill.HasReachedMaxCap()) open.push_back(&skill);
    // Base stats are evened out, while the strongest fight skill is pushed further. With 10, 20
    // and 30 points, the negated values make 10 the choice for base stats, whereas fight skills
    // give 30. Capped skills were left out before, so there is no suggestion when all are capped.
    const auto best = Best(open, [=](const TrainingSkill* skill) {
        return baseStat ? -skill->CurrentSkillPoints() : skill->CurrentSkillPoints();
    });
    return best ? std::optional((*best)->SkillID()) : std::nullopt;
}

// Validation

bool TrainingSession::IsAtTopLevel() const {
    // Needs an existing fighter, which ProblemOfFighterAndSkill makes sure of before it calls
    // this.
    return ChosenFighter()->IsMaxLevelBySkillPoints();
}

bool TrainingSession::AllBaseStatsCapped() const {
    return std::ranges::all_of(
        allSkills, [](const TrainingSkill& skill) { return !skill.IsBaseStat() || skill.HasReachedMaxCap(); });
}

std::optional<TrainingSessionValidity> TrainingSession::ProblemOfFighterAndSkill() const {
    using enum TrainingSessionValidity;
    const TrainingSkill* const skill = ChosenSkill();
    if (skill && skill->IsBaseStat() && !UserController::UserUnlocks().IsUnlocked(Unlocks::BaseSkills))
        return BaseStatsNotUnlocked;
    if (skill && skill->IsSkillRequiresHigherGymTierToUnlock()) return SkillRequiresHigherGymTier;
    if (!ChosenFighter()) return MissingFighter;
    // This comes before the missing skill, since a fighter with nothing left to learn shouldn't be
    // sent to select one. The top level alone isn't enough, because base stats can still grow
    // there.
    if (IsAtTopLevel() && AllBaseStatsCapped()) return FighterCappedInEverything;
    if (!skill) return MissingSkill;
    if (skill->HasReachedMaxCap()) return skill->IsBaseStat() ? BaseStatCapReached : SkillCapReached;
    // At the top level a fight skill is refused even when it is below its own cap.
    if (!skill->IsBaseStat() && IsAtTopLevel()) return TrainingFightSkillAtMaxLevel;
    return std::nullopt;
}

std::optional<TrainingSessionValidity> TrainingSession::ProblemOfEquipment() const {
    using enum TrainingSessionValidity;
    if (!equipment || !equipment->IsOwned()) return NoEquipmentBought;
    if (!equipment->AreAnyPlaced()) return NoEquipmentPlaced;
    const std::int32_t points = ChosenSkill()->CurrentSkillPoints();
    if (points < equipment->MaxSkillCap()) {
        // The chosen kind is placed and good enough here, so the only open question is whether a
        // piece is free. If not, the results below separate an upgrade, a limit on further
        // purchases and a plain lack of free pieces.
        if (equipment->AreAnyAvailable(true)) return std::nullopt;
        if (equipment->IsItemUnderUpgrading()) return EquipmentIsNotFreeBecOfUpgrading;
        return equipment->HasAllThatCanBeOwned() ? NoEquipmentFreeNoAvailableToBuy : NoEquipmentFree;
    }
    // The chosen machine is too weak. With 55 points, a placed machine up to 50 and a stored one
    // up to 60, the player only has to place the latter, so this gets a result of its own.
    const bool hasBetterInStore =
        std::ranges::any_of(TrainingEquipment::OwnedFor(*ChosenSkill()), [&](const TrainingEquipment& one) {
            return !one.AreAnyPlaced() && points < one.MaxSkillCap();
        });
    return hasBetterInStore ? NoPlacedEquipmentGoodEnough : NoBoughtEquipmentGoodEnough;
}

std::optional<TrainingSessionValidity> TrainingSession::ProblemOfTrainer() const {
    using enum TrainingSessionValidity;
    if (!trainer || !trainer->IsOwned()) return NoTrainerBought;
    // Tested before being busy, so that NoTrainerFree is reported only for a trainer worth waiting
    // for.
    if (ChosenSkill()->CurrentSkillPoints() >= trainer->GetMaxCapForSkill(*ChosenSkill()))
        return BestTrainerNotGoodEnough;
    return trainer->IsBusy() ? std::optional(NoTrainerFree) : std::nullopt;
}

TrainingSessionValidity TrainingSession::Validity() const {
    // The order also protects the later steps: the checks of machine and trainer dereference the
    // skill, and the rest dereferences the fighter, both of which are known to exist after this
    // first check.
    if (const auto problem = ProblemOfFighterAndSkill()) return *problem;
    if (const auto problem = ProblemOfEquipment()) return *problem;
    if (const auto problem = ProblemOfTrainer()) return *problem;
    const FighterPointer fighter = ChosenFighter();
    if (FighterActivityHelper::MustKeepLevel(fighter->CurrentActivityState()) && WillLevelUp())
        return TrainingSessionValidity::IllegalLevelUp;
    // Low stamina is the last possible problem, so it means that the plan is otherwise complete.
    // Phase relies on this when it treats LowStamina like Valid.
    return fighter->Stamina() < GetStaminaCost() ? TrainingSessionValidity::LowStamina : TrainingSessionValidity::Valid;
}

TrainingSessionPhase TrainingSession::Phase() const {
    switch (Validity()) {
    case TrainingSessionValidity::MissingFighter:
        return TrainingSessionPhase::SelectFighter;
    case TrainingSessionValidity::MissingSkill:
        return TrainingSessionPhase::SelectSkill;
    case TrainingSessionValidity::LowStamina:
    case TrainingSessionValidity::Valid:
        return TrainingSessionPhase::WaitingToStart;
    // This also covers problems of the skill itself, such as a reached cap or a skill that is
    // still locked.
    default:
        return TrainingSessionPhase::SelectEquipmentAndTrainer;
    }
}

// Gains and costs

std::int32_t TrainingSession::GetSkillpointsAdded(std::int32_t multiplier) const {
    const TrainingSkill* const skill = ChosenSkill();
    const FighterPointer fighter = ChosenFighter();
    // An incomplete plan gains nothing. The cost methods depend on this zero: they return early on
    // it and so never dereference a missing skill, fighter or machine.
    if (!skill || !fighter || !equipment || !trainer) return 0;
    TrainingHelper::Skills skills;
    for (const TrainingSkill& one : allSkills)
        skills[one.SkillID()] = one.CurrentSkillPoints();
    // The calculation receives all skills in the list, but only the increase of the trained one is
    // used afterwards.
    const auto increases = TrainingHelper::GetTrainingSkillIncreases2(
        fighter->fighterSimpleDTO()->MaxSumSkills, skills, trainer->Row(),
        *Storage::GetGrid<TrainingTypeGSI>()->GetGRSIBySkillId(skill->SkillID()), trainer->TierRow(),
        equipment->TierRow(), UserController::UserCohort().OfServer(),
        static_cast<std::int32_t>(VipRewardValue(VipRewardType::SkillPointTrainingBonus)), multiplier,
        began ? CustomDate::ToDateTime(*began) : CustomDate::ServerNow());
    const auto increase = increases.find(skill->SkillID());
    return increase == increases.end() ? 0 : increase->second.ByTrainer + increase->second.Extra;
}

std::int32_t TrainingSession::GetStaminaCost() const {
    if (GetSkillpointsAdded() == 0) return 0;
    // With a multiplier of 2 and 15 stamina per training, the cost is 30. A fighter with 20
    // stamina pays nothing while the gift applies, and Validity then lets the plan pass, as 20
    // isn't below 0. With 35 stamina the cost remains 30 despite the gift.
    const std::int32_t cost = TrainingMultiplier * ChosenSkill()->StaminaCost();
    // The lesson must be possible for a tired fighter, too.
    const bool isFree = ChosenFighter()->Stamina() < cost && IsGiftOfFirstSteps(QuestAction::TrainFighter, 0);
    return isFree ? 0 : cost;
}

std::int32_t TrainingSession::GetTimeCostInSeconds() const {
    if (GetSkillpointsAdded() == 0) return 0;
    // The start is 0, so the finish time that comes back is the duration itself.
    return TrainingHelper::TrainingFinishAt(0,
                                            ChosenSkill()->GetAmountOfMinutesToTrainAtThisLevel() * TrainingMultiplier,
                                            equipment->Row().TrainingTimeReduce, 0);
}

bool TrainingSession::WillLevelUp() const {
    const TrainingSkill* const skill = ChosenSkill();
    const FighterPointer fighter = ChosenFighter();
    // Base stats don't count towards the level, so training them can't raise it.
    if (!skill || !fighter || skill->IsBaseStat()) return false;
    return FighterSkillHelper::WillLevelUp(fighter->fighterSimpleDTO()->SumSkills, GetSkillpointsAdded());
}

std::int32_t TrainingSession::CalculateMaxTrainingMultiplier() const {
    const TrainingSkill* const skill = ChosenSkill();
    const FighterPointer fighter = ChosenFighter();
    if (!skill || !fighter) return 1;
    const std::int32_t longest = TrainingHelper::LongestQueue(VipRewardValue(VipRewardType::TrainingQueueCapacity));
    std::int32_t most = 1;
    // Raises the multiplier step by step until the queue is full, the stamina runs out or another
    // step adds no points, as happens at a cap. With 50 stamina, a cost of 15 and a queue of 5,
    // the result is at most 3, because 4 × 15 = 60 is too much. Each candidate is passed as an
    // argument, so the multiplier of the plan doesn't change.
    while (most < longest && fighter->Stamina() >= (most + 1) * skill->StaminaCost() &&
           GetSkillpointsAdded(most + 1) > GetSkillpointsAdded(most))
        ++most;
    // The result is at least 1, even when the stamina isn't enough for one training; Validity
    // reports that case.
    return most;
}

}
