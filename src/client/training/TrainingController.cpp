/*
 * Turns a plan held in a TrainingSession into a start request, puts the reason why a plan fails
 * into words, and opens the screens on which plans are made. A plan begins with a fighter, either
 * named by the caller or reported by the fighter list. On both paths the fighter must pass the
 * check for unassigned points and the check for being free before a session is built. The session
 * then travels inside a TrainingVisit to the screen mode stored in the preferences, which is the
 * only state kept here between calls.
 */
#include "client/training/TrainingController.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "client/fighters/FighterChoice.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/PopupHelper.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/Gym.h"
#include "client/partners/VekAnalytics.h"
#include "client/screens/ScreensManager.h"
#include "client/training/FighterStatus.h"
#include "client/training/Screens.h"
#include "client/training/TrainingHooks.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/TeamVsTeamHelper.h"
#include "shared/tables/SkillGSI.h"
#include "texts/Fighters.h"
#include "texts/Popups.h"
#include "texts/Training.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// Changing this text loses the stored choice, and players fall back to the simple screen.
constexpr const char* LastModeKey = "LastTrainingScreenModeVisited";

void TellOfStart(const StartTrainingRequest& request) {
    const auto id = [](auto number) { return static_cast<float>(number); }; // the only type that all partners accept
    VekAnalytics::SendEvent("TrainingStart", {{"Fighter", id(request.FighterId)},
                                              {"SkillId", id(request.SkillId)},
                                              {"Item", id(request.GymItemId)},
                                              {"Trainer", id(request.StorageTrainerId)}});
}

// Choosing the fighter fills the skill list but selects no skill, so the machine and the trainer
// are still empty in the new plan.
std::shared_ptr<TrainingSession> PlanFor(std::int64_t fighterId) {
    const auto plan = std::make_shared<TrainingSession>();
    plan->ChooseFighter(fighterId);
    return plan;
}

std::vector<FighterPointer> FightersWhoCanLearn() {
    const std::size_t stats = SkillGSIExt::BaseSkills(*Storage::GetGrid<SkillGSI>()).size();
    const std::int32_t most =
        FighterSkillHelper::GetBaseStatCap(FighterSkillHelper::GetMaxLevel()) * static_cast<std::int32_t>(stats);
    std::vector<FighterPointer> fighters = Gym::Current()->OwnedFighters();
    // Both limits must be reached before a fighter is dropped. With a cap of 40 per stat and three
    // stats, for example, `most` is 120, and a fighter at the top level whose base stats add up to
    // 119 stays in the list.
    std::erase_if(fighters, [=](const FighterPointer& fighter) {
        return fighter->IsMaxLevelBySkillPoints() && fighter->fighterSimpleDTO()->SumBaseStats >= most;
    });
    return fighters;
}

// The player can assign the points first, unless the fighter is busy.
bool HasPointsLeft(const FighterPointer& fighter) {
    if (!fighter || !fighter->HasUnassignedSkillpoints() ||
        !FighterHelper::IsAllowedToAssignOrResetSkillpoints(*fighter))
        return false;
    // The popup gets no continuation from here, so returning true ends the caller's own attempt.
    PopupHelper::ShowUnassignedSkillpointsPopupForTraining(fighter);
    return true;
}

// Opens the plan at once, or after the fighter's current training has ended.
void PlanForOne(const FighterPointer& fighter) {
    if (!fighter || HasPointsLeft(fighter)) return;
    // Only the id is captured. The session is built once the fighter is free, so it holds the
    // skills as they are after the earlier training.
    const auto plan = [id = fighter->ID()](bool isFree) {
        if (isFree)
            TrainingController::OpenTrainingScreen(TrainingVisit{.session = PlanFor(id), .isForOneFighter = true});
    };
    // The same lambda takes the immediate answer and, through the delegate, a later one. An answer
    // of false opens nothing, so a busy fighter leads to no screen yet.
    plan(FighterIsFreeCheck(fighter, FighterAction::Train, {Gym::Current(), plan}));
}

}

bool TrainingController::Train(const TrainingSession& session, Answering<StartTrainingResponse> then,
                               std::optional<std::int64_t> formerItem) {
    // The code below relies on this test. A valid plan has a fighter, a skill, a hired trainer and
    // a machine with a piece that is placed and free, so FirstFree can't give null.
    if (session.Validity() != TrainingSessionValidity::Valid) return false;
    const GymItemPointer former = formerItem ? Gym::Current()->GetBoughtItem(*formerItem) : nullptr;
    // ID() names the kind of machine and BoughtID() the single piece. If the plan needs kind 12
    // and the player used piece 7 of it before, piece 7 is taken again only while it stands in the
    // gym and is free. If it has been stored since, the first free piece of kind 12 takes its
    // place.
    const bool isReusable = former && former->ID() == session.ChosenEquipment()->StorageID() && former->IsOnGym() &&
                            former->GymItemStateIsFree();
    StartTrainingRequest request;
    request.FighterId = session.ChosenFighter()->ID();
    request.GymItemId = (isReusable ? former : session.ChosenEquipment()->FirstFree())->BoughtID();
    request.StorageTrainerId = session.ChosenTrainer()->StorageID();
    request.SkillId = session.ChosenSkill()->SkillID();
    request.Multiplier = session.TrainingMultiplier;
    Log::i(Format("Starting training with FighterID:{0} SkillId:{1} GymItemID:{2} TrainerID:{3} Multiplier:{4}",
                  request.FighterId, request.SkillId, request.GymItemId, request.StorageTrainerId, request.Multiplier));

    // The handler is moved out first, because the next statement overwrites `then.answered` with a
    // wrapper that calls it. The wrapper copies the request, which it may need after this function
    // has returned. The event is sent when the answer arrives, before the caller's handler runs.
    const auto answered = std::make_shared<Delegate<const StartTrainingResponse&>>(std::move(then.answered));
    then.answered = {answered, [answered, request](const StartTrainingResponse& response) {
                         TellOfStart(request);
                         (*answered)(response);
                     }};
    Ask(Operations::StartTrainingOp, request, std::move(then));
    return true;
}

std::string TrainingController::WhenBaseStatsOpen() {
    return Screens_Skills::BaseStatsLock(ChapterToUnlockBaseStats());
}

std::string TrainingController::GetTrainingScreenInfoText(const TrainingSession& session) {
    using enum TrainingSessionValidity;
    const TrainingSkill* const skill = session.ChosenSkill();
    const std::string name = skill ? skill->Name() : "";
    const TrainingSessionValidity validity = session.Validity();
    switch (validity) {
    case Valid:
        return skill->Description();
    case BaseStatCapReached:
        return Screens_TrainingScreen_InfoBox::BaseCapReached(name);
    case SkillCapReached:
        return Screens_TrainingScreen::SkillMaxCapReached(name);
    case BaseStatsNotUnlocked:
        return WhenBaseStatsOpen();
    case EquipmentIsNotFreeBecOfUpgrading:
        return Screens_TrainingScreen_InfoBox::UpgradingEquipment;
    case SkillRequiresHigherGymTier:
        return Screens_TrainingScreen_InfoBox::BelowGymLevel;
    case NoEquipmentBought:
    case NoBoughtEquipmentGoodEnough:
        // Validity reports these cases only after it has found a skill, so the pointer isn't null.
        // When the gym itself holds the skill back, buying a machine wouldn't help, and the text
        // names the gym instead.
        if (skill->IsSkillMaxedForCurrentGymTier()) return Screens_TrainingScreen_InfoBox::BelowGymLevel;
        break;
    case NoTrainerBought: // also if somebody else could be hired while the player's own trainers are busy
        // With 30 points and own trainers whose limits are 25 and 40, the second one could teach
        // the skill, so the text speaks of waiting. With limits of 25 and 30 nobody could, and the
        // general text is used.
        if (std::ranges::any_of(TrainingTrainer::HiredFor(*skill), [&](const TrainingTrainer& own) {
                return own.GetMaxCapForSkill(*skill) > skill->CurrentSkillPoints();
            }))
            return Screens_TrainingScreen_InfoBox::NoTrainerFree;
        break;
    default:
        break;
    }
    // The other cases have a text with the name of the case.
    return Format(Culture::Current(), Texts::Get("Screens/TrainingScreen/InfoBox/" + Enumeration::Name(validity)),
                  name);
}

std::string TrainingController::TeamVsTeamObjection(const TrainingSession& session) {
    const FighterPointer fighter = session.ChosenFighter();
    const TrainingSkill* const skill = session.ChosenSkill();
    if (!fighter || !skill || skill->IsBaseStat()) return {};
    // The phase is read once, so the rule and the choice of the text can't disagree.
    const TeamVsTeamPhase phase = CurrentTeamVsTeamPhase();
    if (!TeamVsTeamHelper::MustKeepSkills(fighter->fighterSimpleDTO()->MaxSumSkills, fighter->CurrentActivityState(),
                                          phase))
        return {};
    // This is only a text. Train doesn't ask for it, so a caller that wants to warn or stop the
    // player must do so before starting.
    return phase == TeamVsTeamPhase::Championship ? Screens_Popup::BlockTrainingWhileMaxFighterInTVT
                                                  : Screens_Popup::WarningMessageForTrainFightSkillWhileFighterInTVT;
}

// Opening the screen

void TrainingController::OpenTrainingScreen(std::optional<std::int64_t> fighterId) {
    if (fighterId) return PlanForOne(Gym::Current()->GetFighter(*fighterId));
    // This visit leaves `isForOneFighter` false, unlike the one in PlanForOne, so the screen can
    // go on to further fighters.
    OpenFighterChoice([](std::int64_t fighter) { OpenTrainingScreen(TrainingVisit{.session = PlanFor(fighter)}); });
}

void TrainingController::OpenFighterChoice(const Delegate<std::int64_t>& onChosen) {
    // A fighter in training must finish first; the player then selects them again.
    const auto choose = [onChosen](const FighterPointer& fighter) {
        // The continuation is empty, unlike in PlanForOne, so `onChosen` runs during this call or
        // not at all.
        if (!HasPointsLeft(fighter) && FighterIsFreeCheck(fighter, FighterAction::Train, {})) onChosen(fighter->ID());
    };
    // The list is passed as a function and not as a result, so it can be read again while the
    // screen stays open.
    ScreensManager::Instance().Open(Screens::FighterSelectTraining,
                                    FighterChoice{.title = Screens_TrainingScreen::FighterSelectTitle,
                                                  .mode = FighterSelectMode::TrainingSelection,
                                                  .fighters = &FightersWhoCanLearn,
                                                  .onChosen = {&ScreensManager::Instance(), choose},
                                                  .ignoresActivity = true});
}

void TrainingController::OpenTrainingScreen(TrainingVisit visit) {
    const auto mode = static_cast<TrainingScreenMode>(
        UserPlayerPrefs::GetInt(LastModeKey, static_cast<std::int32_t>(TrainingScreenMode::Simple)));
    // Without a stored mode the default is Simple. Any other stored number, including NotDefined,
    // opens the advanced screen.
    ScreensManager::Instance().Open(mode == TrainingScreenMode::Simple ? Screens::Training_SimpleTrainingScreen
                                                                       : Screens::Training_TrainingScreen,
                                    std::move(visit));
}

// Takes effect the next time a training screen is opened; a screen that is already open isn't
// switched.
void TrainingController::SetLastOpenedTrainingScreenMode(TrainingScreenMode mode) {
    UserPlayerPrefs::SetInt(LastModeKey, static_cast<std::int32_t>(mode));
}

}
