/*
 * Queues changed game plans, sends them to the server and reports stamina changes to subscribers.
 * A change goes through Add into `waiting`; Send moves the front plan to `sent`, and the answer,
 * good or bad, clears `sent` and calls Send again until the queue is empty. Plans still unsaved
 * when the game pauses or quits go into the preferences and are queued again after login. Stamina
 * is separate from this: CheckStamina compares the fighters in `watched` with their last known
 * values.
 */
#include "client/fighters/FighterService.h"

#include "base/engine/World.h"
#include "base/ui/Markup.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/link/Ask.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/screens/PopupSystem.h"
#include "shared/messages/Operations.h"
#include "shared/rules/TacticConstants.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr const char* leftGameplans = "UnsavedGameplans";

}

DESCRIBE(UnsavedGameplan) {
    FIELDS(FighterId, Gameplan, ReplaceAll, Tactics);
}

OFFER_SERVICE(IFighterService, FighterService);

TAKE_PART(LoginBatchReceived, FeatureStage::Fighters, [](const LoginBatchResponse&) {
    // SaveLeftGameplans isn't part of the interface, hence the cast. Without a service, nothing
    // happens.
    if (auto* const service = dynamic_cast<FighterService*>(Service::TryGet<IFighterService>()))
        service->SaveLeftGameplans();
});

void FighterService::Initialise() {
    auto& frames = Service::Get<IFrameHookService>();
    frames.onUpdate += {this, &FighterService::CheckStamina};
    // A paused app can be ended without a quit event, so pausing stores the plans too.
    frames.onApplicationPaused += {this, &FighterService::KeepForNextTime};
    frames.onApplicationQuit += {this, &FighterService::KeepForNextTime};
    UserController::OnUserChanged() += {this, [this](UserData&) { waiting.clear(); }};
}

void FighterService::TacticChanged(const FighterPointer& fighter, const std::string& gameplan) {
    Add(fighter, gameplan, false);
    SendSoon(2);
}

void FighterService::ApplyTacticsToAll(const FighterPointer& fighter, const std::string& gameplan) {
    Add(fighter, gameplan, true);
    Send();
}

// A plan counts as unsaved while it waits and while its request is under way. A refused plan is in
// neither place any more, so this then returns true unless the fighter has another one.
bool FighterService::IsFighterTacticsSaved(std::int64_t fighterId) const {
    const auto isForFighter = [&](const Waiting& one) { return one.plan.FighterId == fighterId; };
    return !(sent && isForFighter(*sent)) && std::ranges::none_of(waiting, isForFighter);
}

void FighterService::RestoreUnsavedTactics(FighterInfo& fighter) const {
    const auto restore = [&](const UnsavedGameplan& plan) {
        if (plan.FighterId != fighter.ID()) return;
        for (const std::string_view name : TacticConstants::GetGameplanNames(fighter.fighterSimpleDTO()->Role))
            if (plan.ReplaceAll || name == plan.Gameplan)
                for (const auto& [tactic, points] : plan.Tactics)
                    fighter.UpdateTactics(std::string(name), tactic, points);
    };
    // Oldest first, so that newer values win: if the sent plan gives a tactic 3 points and a
    // waiting one gives it 5, the fighter ends up with 5.
    if (sent) restore(sent->plan);
    for (const Waiting& one : waiting)
        restore(one.plan);
}

void FighterService::Add(const FighterPointer& fighter, const std::string& gameplan, bool replaceAll) {
    // A plan for all fights makes the fighter's other waiting plans pointless. The one in `sent`
    // stays, as its request is already out.
    std::erase_if(waiting, [&](const Waiting& one) {
        return one.plan.FighterId == fighter->ID() && (replaceAll || one.plan.Gameplan == gameplan);
    });
    Waiting& added = waiting.emplace_back(fighter);
    added.plan = {.FighterId = fighter->ID(), .Gameplan = gameplan, .ReplaceAll = replaceAll, .Tactics = {}};
    for (const auto& [tactic, points] : fighter->GetTactic(gameplan))
        added.plan.Tactics[tactic] = points;
}

void FighterService::SendSoon(float seconds) {
    // The first change starts the delay, and later ones join it without extending it.
    if (std::exchange(sendsSoon, true)) return;
    Service::Get<IFrameHookService>().DelayInvoke(seconds, {this, [this] {
                                                                sendsSoon = false;
                                                                Send();
                                                            }});
}

// Sends one plan at a time, so that the server receives them in order.
void FighterService::Send() {
    // If a request is under way, HandleSaved or HandleRefused will continue with the queue.
    if (sent || waiting.empty()) return;
    sent = std::move(waiting.front());
    waiting.erase(waiting.begin());
    UpdateFighterTacticRequest request;
    request.FighterId = sent->plan.FighterId;
    request.Gameplan = sent->plan.Gameplan;
    request.ReplaceAll = sent->plan.ReplaceAll;
    for (const auto& [tactic, points] : sent->plan.Tactics)
        request.Tactics.Set(tactic, points);
    Ask(Operations::UpdateFighterTacticOp, std::move(request),
        {.answered = {this, [this](const UpdateFighterTacticResponse&) { HandleSaved(); }},
         .failed = {this, [this](std::int16_t) { HandleRefused(); }},
         .failure = Failure::IsSilent});
}

void FighterService::HandleSaved() {
    sent.reset();
    // While plans still wait, the stored list may contain them and has to stay.
    if (waiting.empty()) UserPlayerPrefs::DeleteKey(leftGameplans);
    Send();
}

void FighterService::HandleRefused() {
    // `sent` must be empty before Send, which otherwise returns at once.
    const Waiting refused = *std::exchange(sent, std::nullopt);
    Send();
    // A plan from the last session has no fighter object to mark or to name in a message.
    if (!refused.fighter) return;
    // The local plan differs from the server's.
    refused.fighter->MarkFighterAdditionalOutdated();
    if (!OnTacticsSavingFailed.Empty()) return OnTacticsSavingFailed(refused.plan.FighterId);
    PopupSystem::Instance().ShowMessagePopup(
        Screens_Popup::TacticSavingFailedGeneric(ui::Markup::Escape(refused.fighter->GetFullName())));
}

void FighterService::KeepForNextTime() {
    std::vector<UnsavedGameplan> left;
    // The plan under way has no answer yet, so it's kept too, in front to preserve the order.
    if (sent) left.push_back(sent->plan);
    for (const Waiting& one : waiting)
        left.push_back(one.plan);
    if (!left.empty()) UserPlayerPrefs::SetObject(leftGameplans, left);
}

void FighterService::SaveLeftGameplans() {
    if (!UserPlayerPrefs::HasKey(leftGameplans)) return;
    for (UnsavedGameplan& plan : UserPlayerPrefs::GetObject<std::vector<UnsavedGameplan>>(leftGameplans))
        waiting.push_back({nullptr, std::move(plan)});
    // From here on the plans live in `waiting`, and KeepForNextTime stores them again if needed.
    UserPlayerPrefs::DeleteKey(leftGameplans);
    Send();
}

void FighterService::SubscribeToFighterStaminaChanges(const FighterPointer& fighter, const Delegate<>& changed) {
    Watched& one = watched[fighter->ID()];
    // A new object for the same ID starts over with its current stamina and no subscribers.
    if (one.fighter.lock() != fighter) one = {.fighter = fighter, .stamina = fighter->Stamina(), .changed = {}};
    if (!one.changed.Contains(changed)) one.changed += changed;
}

void FighterService::UnsubscribeToFighterStaminaChanges(const FighterPointer& fighter, const Delegate<>& changed) {
    const auto one = watched.find(fighter->ID());
    if (one == watched.end()) return;
    one->second.changed -= changed;
    if (one->second.changed.Empty()) watched.erase(one);
}

void FighterService::CheckStamina() {
    const double now = World::Current().GetTime().Now();
    if (now < nextStaminaCheck || watched.empty()) return;
    nextStaminaCheck = now + 1;
    // Copies of the events are raised after the loop, because a subscriber may unsubscribe and so
    // erase its entry from `watched`.
    std::vector<Event<>> told;
    for (auto& [id, one] : watched) {
        const FighterPointer fighter = one.fighter.lock();
        if (!fighter || fighter->Stamina() == one.stamina) continue;
        one.stamina = fighter->Stamina();
        told.push_back(one.changed);
    }
    for (const Event<>& changed : told)
        changed.RaiseEach();
}

}
