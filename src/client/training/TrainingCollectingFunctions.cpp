/*
 * Ends trainings and holds back the news from the callers until the player has seen the result.
 * EndEarly and Collect send a request and, when it succeeds, put the caller on the session's
 * waiting list. HandleEnded looks for that caller and queues the training, ShowNext opens the
 * popup, and HandleSeen tells the callers and moves on to the next training. The caller has to be
 * on the list before HandleEnded runs, because a training that nobody waits for isn't shown there.
 * CancelTraining and FinishAllTrainings use neither the list nor the popups.
 */
#include "client/training/TrainingCollectingFunctions.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/ServerDateTime.h"
#include "client/fighters/FighterInfo.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/IFrameHookService.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/training/Screens.h"
#include "client/training/TrainingHooks.h"
#include "client/training/Trainings.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Training.h"
#include "shared/rules/FighterActivityHelper.h"
#include "shared/rules/TrainingHelper.h"

#include <algorithm>
#include <deque>
#include <utility>
#include <vector>

namespace tolvex {

namespace {

// A caller that waits until a fighter's training is over.
struct Waiting {
    std::int64_t fighterId;
    Delegate<bool> hearWhetherFree;
    bool hasOtherPlan = false; // than another training
};

// The first ended training stays in the queue while its popup is open. A queue that isn't empty
// therefore means that a popup is open or about to open, and new entries only need to be appended.
struct Collecting : Trackable {
    std::vector<Waiting> waiting;
    std::deque<EndedTraining> ended; // the player sees the first one
    // Set while a request from Collect is under way. One flag serves all fighters.
    bool completeTrainingSentOff = false;

    void ShowNext();
    void HandleSeen();
    void Tell(std::int64_t fighterId, bool repeats);
};

Collecting& Current() {
    return Session::Get<Collecting>();
}

// A fighter may have been released on another device before the player sees the training's result.
void Collecting::ShowNext() {
    if (ended.empty()) return;
    const Delegate<> seen(this, &Collecting::HandleSeen);
    const bool isHere = Gym::Current()->IsFighterOwned(ended.front().training.FighterId);
    // When the fighter is gone or Show returns false, the training counts as seen. Otherwise its
    // callers would never be told and the queue would stop here.
    if (!isHere || !PopupSystem::Instance().Show(Popups::SkillChangeScreen, ended.front(), seen)) HandleSeen();
}

void Collecting::HandleSeen() {
    // A copy, because pop_front destroys the element. The copy shares isRepeated with the one
    // given to the popup, so it reads the player's choice.
    const EndedTraining last = ended.front();
    ended.pop_front();
    Tell(last.training.FighterId, *last.isRepeated);
    ShowNext();
}

void Collecting::Tell(std::int64_t fighterId, bool repeats) {
    // Moves the entries of other fighters to the front and returns the rest, which belong to this
    // fighter, in their old order. With callers for fighters 4, 7 and 4, telling 4 turns the list
    // into 7, 4, 4 and takes the last two.
    const auto others =
        std::ranges::stable_partition(waiting, [&](const Waiting& one) { return one.fighterId != fighterId; });
    // Copied and erased before the first call, because a callback may add to the waiting list.
    const std::vector<Waiting> told(others.begin(), others.end());
    waiting.erase(others.begin(), others.end());
    for (const Waiting& one : told)
        one.hearWhetherFree(!repeats);
}

void TakeDeals(const Nullable<UserBonuses::DealTimes>& deals) {
    if (!deals.Empty()) UserController::UserBonuses().UpdateTemporaryDeals(deals);
}

void LogRefusal(std::int64_t fighterId, std::int16_t code, DateTime started) {
    const std::string user = std::to_string(UserController::CurrentOrLastUserID());
    const std::string fighter = std::to_string(fighterId);
    if (code == static_cast<std::int16_t>(CustomErrorCode::CanNotFindTraining))
        Log::e("Can't find training for user:" + user + " with training: " + fighter);
    else
        Log::e("Finish training collect failed. User:" + user + ". Training: " + fighter +
               ". Now is: " + CustomDate::ServerNow().ToText() + ". Collect started at: " + started.ToText() + ".");
}

// Ends them one by one and continues after failures.
void EndAll(std::vector<TrainingDTO> left, const Delegate<bool>& callback) {
    // The result depends on what is still registered, not on the answers: a training that could
    // not be ended makes it false.
    if (left.empty()) return callback(Trainings::All().empty());
    const TrainingDTO training = left.back();
    left.pop_back();
    // Carries the remaining trainings by value. The next request is sent only from here, so there
    // is one at a time.
    const Delegate<> next(&Current(), [left, callback] { EndAll(left, callback); });
    // The failure callback is a parameter because the attempt after a refused cancellation must
    // simply move on. With the full handling it could be repeated without end.
    const auto finish = [next, id = training.FighterId](const FailCallback& failed) {
        Ask(Operations::FinishTrainingOp, {.FighterId = id},
            {.settled = next, .failed = failed, .failure = Failure::IsSilent});
    };
    const FailCallback refused(&Current(), [next, finish, id = training.FighterId](std::int16_t code) {
        const auto is = [code](CustomErrorCode one) { return code == static_cast<std::int16_t>(one); };
        // Otherwise the training would stay registered and the final result would be false,
        // although the server no longer has it.
        if (is(CustomErrorCode::CanNotFindTraining)) Trainings::Forget(id);
        // Canceling fails when the training has just ended.
        if (is(CustomErrorCode::CancelTrainingFailed)) return finish({&Current(), [next](std::int16_t) { next(); }});
        next();
    });
    if (TrainingHelper::IsTrainingFinished(training.FinishesAt))
        finish(refused);
    else
        Ask(Operations::CancelTrainingOp, {.FighterId = training.FighterId},
            {.settled = next, .failed = refused, .failure = Failure::IsSilent});
}

}

ItemIdCount TrainingCollectingFunctions::TrainingCompleteFee(std::int32_t multiplier, std::int32_t createdAt,
                                                             std::int32_t finishesAt) {
    return TrainingHelper::GetTrainingSpendItem(*Storage::GetGrid<TrainingTypeGSI>(), multiplier, createdAt, finishesAt,
                                                UserController::UserCohort().OfServer());
}

ItemIdCount TrainingCollectingFunctions::TrainingCompleteFee(const TrainingDTO& training) {
    return TrainingCompleteFee(training.Multiplier, training.Created, training.FinishesAt);
}

ItemIdCounts TrainingCollectingFunctions::PriceToFinish(const TrainingDTO& training) {
    if (TrainingHelper::IsTrainingFinished(training.FinishesAt)) return {};
    return {TrainingCompleteFee(training)};
}

namespace {

void EndEarly(const FighterInfo& fighter, const Waiting& caller, const Delegate<bool>& onCompletedTraining = {},
              bool finishingTrainingWithWatchingAd = false) {
    const std::optional<TrainingDTO> training = Trainings::Find(caller.fighterId);
    // With nothing to end, the caller hears at once that the fighter is free. No request is sent,
    // so onCompletedTraining isn't called.
    if (!FighterActivityHelper::IsInTraining(fighter.fighterSimpleDTO()->ActivityState) || !training)
        return caller.hearWhetherFree(true);
    // An advertisement replaces the fee, so the player's money isn't checked. Without enough money
    // the method stops before any request is sent.
    if (!finishingTrainingWithWatchingAd) {
        const ItemIdCounts fee = TrainingCollectingFunctions::PriceToFinish(*training);
        if (!TrainingCollectingFunctions::CompleteTrainingForFree() &&
            !UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen(fee))
            return caller.hearWhetherFree(false);
    }
    // With a video, success reaches only onCompletedTraining. Otherwise the caller joins the
    // waiting list and hears the result after the popup.
    const auto completed = [=](const CompleteTrainingResponse& response) {
        // A video only shortens the training.
        if (!finishingTrainingWithWatchingAd) Current().waiting.push_back(caller);
        TakeDeals(response.TempDeals);
        onCompletedTraining(true);
    };
    // A refusal reaches both callbacks at once, since no popup will follow.
    const auto failed = [=](std::int16_t) {
        onCompletedTraining(false);
        caller.hearWhetherFree(false);
    };
    Ask(Operations::CompleteTrainingOp,
        {.FighterId = caller.fighterId, .UseTrainingAd = finishingTrainingWithWatchingAd},
        {.answered = {&Current(), completed}, .failed = {&Current(), failed}});
}

void Collect(const Waiting& caller) {
    // A second collection is turned down, not queued, even if it is for another fighter.
    if (Current().completeTrainingSentOff) return caller.hearWhetherFree(false);
    // Kept for the log, which shows it next to the time of the refusal.
    const DateTime started = CustomDate::ServerNow();
    Current().completeTrainingSentOff = true;
    const auto collected = [=](const FinishTrainingResponse& response) {
        Current().completeTrainingSentOff = false;
        Current().waiting.push_back(caller);
        TakeDeals(response.TempDeals);
    };
    const auto refused = [=](std::int16_t code) {
        // Cleared before the caller is told, so that the callback can start another collection.
        Current().completeTrainingSentOff = false;
        LogRefusal(caller.fighterId, code, started);
        // The fighter is free when the server no longer knows the training.
        if (code == static_cast<std::int16_t>(CustomErrorCode::CanNotFindTraining)) Trainings::Forget(caller.fighterId);
        caller.hearWhetherFree(false);
    };
    Ask(Operations::FinishTrainingOp, {.FighterId = caller.fighterId},
        {.answered = {&Current(), collected}, .failed = {&Current(), refused}});
}

}

void TrainingCollectingFunctions::EarlyRecoverFighter(const FighterInfo& fighter,
                                                      const Delegate<bool>& fullyFinishCallback,
                                                      const Delegate<bool>& onCompletedTraining,
                                                      bool finishingTrainingWithWatchingAd) {
    // Leaves hasOtherPlan at false, so the result popup may offer to repeat the training.
    EndEarly(fighter, {.fighterId = fighter.ID(), .hearWhetherFree = fullyFinishCallback}, onCompletedTraining,
             finishingTrainingWithWatchingAd);
}

void TrainingCollectingFunctions::MakeFree(const TrainingDTO& training, const std::string& question,
                                           const Delegate<bool>& onFree) {
    // HandleEnded turns hasOtherPlan into canBeRepeated = false for the popup.
    const Waiting caller{.fighterId = training.FighterId, .hearWhetherFree = onFree, .hasOtherPlan = true};
    if (TrainingHelper::IsTrainingFinished(training.FinishesAt)) return Collect(caller);
    const FighterPointer fighter = Gym::Current()->GetFighter(training.FighterId);
    // A fighter who isn't in the gym counts as free.
    if (!fighter) return onFree(true);
    const auto finish = [=] { EndEarly(*fighter, caller); };
    if (CompleteTrainingForFree()) return finish();
    // The price is passed as a function, not as an amount, so that it can be calculated anew while
    // the question is open. It becomes empty when the training ends in the meantime. Declining
    // reports false and leaves the training running.
    PopupSystem::Instance().ShowConfirmationPopupWithCost(question, {&Current(), finish},
                                                          {&Current(), [onFree] { onFree(false); }},
                                                          [training] { return PriceToFinish(training); });
}

void TrainingCollectingFunctions::CollectFinishedTraining(std::int64_t fighterId, const Delegate<bool>& callback) {
    CollectFinishedTraining(Trainings::Find(fighterId), callback);
}

void TrainingCollectingFunctions::CollectFinishedTraining(const std::optional<TrainingDTO>& training,
                                                          const Delegate<bool>& callback) {
    if (training) return Collect({.fighterId = training->FighterId, .hearWhetherFree = callback});
    Log::e("There is no training to collect.");
    callback(false);
}

void TrainingCollectingFunctions::CancelTraining(std::int64_t fighterId, const Delegate<bool>& callback) {
    const auto cancelled = [=](const CancelTrainingResponse&) {
        // Comes before the callback, which then no longer finds the training.
        Trainings::Forget(fighterId);
        callback(true);
    };
    Ask(Operations::CancelTrainingOp, {.FighterId = fighterId},
        {.answered = {&Current(), cancelled}, .failed = {&Current(), [=](std::int16_t) { callback(false); }}});
}

void TrainingCollectingFunctions::FinishAllTrainings(const Delegate<bool>& callback) {
    EndAll(Trainings::All(), callback);
}

// The fighter's updated record arrives with the same change, a little later.
void TrainingCollectingFunctions::HandleEnded(const TrainingDTO& training) {
    Collecting& current = Current();
    // Finds the earliest caller for this fighter. If several wait, that one's plan decides whether
    // the popup offers a repeat, but Tell notifies all of them.
    const auto waiting = std::ranges::find(current.waiting, training.FighterId, &Waiting::fighterId);
    if (waiting == current.waiting.end()) return;
    current.ended.push_back({.training = training, .canBeRepeated = !waiting->hasOtherPlan});
    // Only the first entry starts the display. With more in the queue, a popup is open or already
    // scheduled, and HandleSeen will reach the new entry; a second start would show the first
    // training twice. The delay of one frame gives the fighter's record time to arrive.
    if (current.ended.size() == 1)
        Service::Get<IFrameHookService>().DelayInvokeOneFrame({&current, &Collecting::ShowNext});
}

void TrainingCollectingFunctions::ShowEnded(const std::vector<TrainingDTO>& trainings) {
    GymFighters::Fighters fighters;
    // Only fighters who are still in the gym are loaded. Trainings of the others are queued too,
    // but ShowNext passes over their popups.
    for (const TrainingDTO& training : trainings)
        if (const FighterPointer fighter = Gym::Current()->GetFighter(training.FighterId)) fighters.push_back(fighter);
    const auto show = [trainings] {
        Collecting& current = Current();
        // Tested after loading and before adding, because another training may have been queued in
        // the meantime. In that case HandleSeen gets to these later.
        const bool isFirst = current.ended.empty();
        for (const TrainingDTO& training : trainings)
            current.ended.push_back({.training = training, .canBeRepeated = false});
        if (isFirst) current.ShowNext();
    };
    GymFighters::BatchLoadAdditionals(fighters, {&Current(), show}, {}, true);
}

// When true, MakeFree asks no question and EndEarly doesn't check the player's money.
bool TrainingCollectingFunctions::CompleteTrainingForFree() {
    return IsGiftOfFirstSteps(QuestAction::TrainFighter, 0);
}

}
