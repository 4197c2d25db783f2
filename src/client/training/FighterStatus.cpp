/*
 * Works out what keeps a fighter busy, describes it as text, icon and color, and decides whether
 * the fighter may start another action. FighterStatus::Of takes a snapshot, so its remaining
 * seconds don't count down by themselves. FighterIsFreeCheck answers at once if it can; otherwise
 * it returns false, and collecting or ending the training gets the callback. Two hooks give other
 * code access to the remaining training time and to the check for skill points.
 */
#include "client/training/FighterStatus.h"

#include "client/fighters/FighterHooks.h"
#include "client/player/DisplayTexts.h"
#include "client/screens/PopupSystem.h"
#include "client/training/RestingHelper.h"
#include "client/training/TrainingCollectingFunctions.h"
#include "client/training/TrainingSession.h"
#include "client/training/Trainings.h"
#include "shared/rules/FighterSkillHelper.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Popups.h"
#include "texts/Tournaments.h"
#include "texts/Training.h"

namespace tolvex {

using namespace ScriptLocalization;

FILL_HOOK(SecondsOfTrainingLeft, [](std::int64_t fighterId) -> std::optional<double> {
    const auto training = Trainings::Find(fighterId);
    if (!training) return std::nullopt;
    // Becomes negative once the finish time has passed. Empty means that no training was found.
    return (CustomDate::ToDateTime(training->FinishesAt) - CustomDate::ServerNow()).TotalSeconds();
});

FILL_HOOK(IsFreeForSkillpoints, [](const FighterPointer& fighter, const Delegate<bool>& onFree) {
    return FighterIsFreeCheck(fighter, FighterAction::RedistributeSkillpoints, onFree);
});

// The first match counts, so training and rest hide a membership in a fight club. Fighters outside
// the player's gym are reported as ready.
FighterStatus FighterStatus::Of(const FighterInfo& fighter) {
    if (!fighter.IsInMyGym()) return {};
    // Comes before the check for training, because a fighter with points to collect can still
    // count as training, as FighterIsFreeCheck also expects.
    if (fighter.HasTrainingPointsToCollect()) return {.kind = Kind::ReadyToCollect};
    if (fighter.IsResting())
        return {.kind = Kind::Resting, .secondsLeft = RestingHelper::Get().GetTimeToFinish(fighter.ID())};
    if (!fighter.IsTraining()) return {.kind = fighter.IsInFightClub() ? Kind::InFightClub : Kind::Ready};
    const double left = SecondsOfTrainingLeft(fighter.ID()).value_or(0);
    // The cast drops the fraction, so 59.9 seconds become 59.
    return {.kind = Kind::Training, .secondsLeft = static_cast<std::int32_t>(left)};
}

std::string FighterStatus::Text() const {
    const std::string time = " · " + Util::IntToTimeString(secondsLeft, 2);
    switch (kind) {
    case Kind::Training:
        return std::string(Screens_InterruptActivityButton::fighterTraining) + time;
    case Kind::Resting:
        return std::string(Screens_InterruptActivityButton::fighterResting) + time;
    case Kind::ReadyToCollect:
        return Game_Common::readyToCollect;
    case Kind::InFightClub:
        return Screens_FightClub::FightClub;
    default:
        return Game_Fighter::Ready;
    }
}

std::string FighterStatus::ShortText() const {
    // Kinds without a remaining time fall back to the full text.
    return kind == Kind::Training || kind == Kind::Resting ? Util::IntToTimeString(secondsLeft, 2) : Text();
}

const char* FighterStatus::Sign() const {
    // A running training and one that is ready to collect share the same icon, so the color has to
    // tell them apart.
    if (kind == Kind::Ready || kind == Kind::InFightClub) return "";
    return kind == Kind::Resting ? "Fight_Icon_Outline_Small" : "CollectTraining_Icon_Outline";
}

const char* FighterStatus::ColorName() const {
    switch (kind) {
    case Kind::Training:
        return "info";
    case Kind::Resting:
    case Kind::InFightClub:
        return "secondary";
    case Kind::ReadyToCollect:
        return "accent";
    default:
        return "good";
    }
}

// True means that the caller can go on at once, and onFree is not called. After false the caller
// has to stop, since the action may continue later through onFree.
bool FighterIsFreeCheck(const FighterPointer& fighter, FighterAction action, const Delegate<bool>& onFree) {
    if (!fighter->IsInMyGym()) return true;
    const bool staysInGym = action == FighterAction::Train || action == FighterAction::RedistributeSkillpoints;
    if (!staysInGym && fighter->IsInFightClub()) {
        // This popup only informs the player. The callback isn't used, so no later answer follows.
        PopupSystem::Instance().ShowMessagePopup(Screens_Popup::fighters_occupiedFightClub);
        return false;
    }
    if (!fighter->IsTraining()) return true;
    const auto training = Trainings::Find(fighter->ID());
    if (!training) return true;
    // Checked before the exception for fights below, so finished training has to be dealt with
    // even before a fight.
    if (fighter->HasTrainingPointsToCollect()) {
        if (action == FighterAction::Train) // perhaps the same again
            TrainingCollectingFunctions::CollectFinishedTraining(training, onFree);
        else
            TrainingCollectingFunctions::MakeFree(*training, Screens_Popup::fighters_occupiedTraining, onFree);
        return false;
    }
    if (action == FighterAction::Fight || action == FighterAction::FightInTeamChallenge) return true;
    // Fighters in a club or a tournament must keep their level.
    const bool mayTrainOn = action == FighterAction::JoinFightClub || action == FighterAction::JoinTournament;
    const bool willLevelUp = TrainingSession(*training).WillLevelUp();
    // Joining a club or tournament during a training that raises no level needs no question. If
    // the level would rise, the player gets the text about levelling up; a running training that
    // blocks another action for other reasons gets the general one.
    if (mayTrainOn && !willLevelUp) return true;
    TrainingCollectingFunctions::MakeFree(*training,
                                          willLevelUp ? Screens_Popup::fighters_occupiedTrainingLevelingup
                                                      : Screens_Popup::fighters_occupiedTraining,
                                          onFree);
    return false;
}

bool IsRested(const FighterPointer& fighter) {
    const std::int32_t left = RestingHelper::Get().GetTimeToFinish(fighter->ID());
    // Exactly zero counts as rested. Any other value shows the remaining time, and there is no
    // callback for when the rest ends.
    if (left == 0) return true;
    PopupSystem::Instance().ShowMessagePopup(
        Screens_InterruptActivityButton::stillRests(Util::IntToTimeString(left, 2)));
    return false;
}

}
