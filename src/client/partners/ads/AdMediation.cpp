/*
 * Loads advertisements from the partner, shows them in a popup window and reports the outcome
 * through the events of their format. LoadAd stores an advertisement under its unit id; ShowAd
 * takes it out, asks the partner to begin and opens the window. From then on a shared Showing
 * carries the state. The end of the advertisement, the partner's confirmation and the closing of
 * the window are separate callbacks, and Finish brings them together so that a closed showing ends
 * once. All requests are made in the player's name.
 */
#include "client/partners/ads/AdMediation.h"

#include "base/engine/Template.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/partners/PartnerLink.h"
#include "client/partners/ads/EarnedReports.h"
#include "client/partners/ads/Screens.h"
#include "client/player/UserController.h"
#include "client/screens/PopupSystem.h"

namespace tolvex {

namespace {

constexpr float LongestWaitToBegin = 10;
constexpr float SecondsUntilNextTry = 1;
constexpr std::int32_t LongestPage = 60;        // in seconds; players can't leave some pages early
constexpr std::int32_t LongestLoading = 60'000; // in milliseconds

// Checks what the partner sent before it is used: a page that runs too long would hold the player,
// and one without a template couldn't be drawn.
bool CanBeShown(const Advertisement& ad) {
    return !ad.Number.empty() && ad.Seconds > 0 && ad.Seconds <= LongestPage && ad.LoadingMilliseconds >= 0 &&
           ad.LoadingMilliseconds <= LongestLoading && Template::Get("GUI/Advertisements/" + ad.Page);
}

void Later(float seconds, const Delegate<>& action) {
    Service::Get<IFrameHookService>().DelayInvoke(seconds, action);
}

}

// One attempt to show an advertisement, kept alive by the callbacks that share it. `state` follows
// the window and `count` the partner's knowledge; they advance independently, because the player
// may close the window before or after the partner confirms.
struct AdMediation::Showing {
    AdFormat format{};
    AdInfo info;
    Advertisement ad;
    enum class State : std::uint8_t { Asked, Shown, Closed, Done } state = State::Asked;
    // Whether the partner knows that it was watched.
    enum class Count : std::uint8_t { Unseen, Told, Confirmed } count = Count::Unseen;
    PopupSystem::LoadingCover cover;
};

AdvertisementRequest AdMediation::RequestAbout(const Showing& showing) {
    return {.Unit = showing.info.AdUnitIdentifier, .Number = showing.ad.Number, .Placement = showing.info.Placement};
}

void AdMediation::Tell(const std::string& step, const Showing& showing,
                       const Delegate<const AdvertisementAnswer*>& heard) {
    PartnerLink::AskAsPlayer<AdvertisementAnswer>("Advertisements/" + step, RequestAbout(showing), heard);
}

void AdMediation::InitializeSdk() {
    // The partner only pays the player for whom it has delivered an advertisement.
    UserController::OnUserChanged() += {this, [this](UserData&) {
                                            // Loads still under way compare this number with the
                                            // one they started with. Clearing `loaded` alone
                                            // wouldn't stop them from storing an advertisement for
                                            // the previous player.
                                            ++currentPlayer;
                                            loaded.clear();
                                        }};
    // Reported through the frame service and not directly from within this call.
    Later(0, {this, [this] { OnSdkInitialized(true); }});
}

bool AdMediation::IsAdReady(AdFormat, const std::string& unitId) const {
    return loaded.contains(unitId);
}

void AdMediation::LoadAd(AdFormat format, const std::string& unitId) {
    // Allows one request per unit at a time. Looking up an unknown unit in `loading` adds it as
    // false, which means idle.
    if (loaded.contains(unitId) || loading[unitId]) return;
    loading[unitId] = true;
    PartnerLink::AskAsPlayer<AdvertisementAnswer>(
        "Advertisements/Load", AdvertisementRequest{.Unit = unitId, .Number = {}, .Placement = {}},
        {this, [=, this, player = currentPlayer](const AdvertisementAnswer* answer) {
             HandleLoaded(format, unitId, player, answer);
         }});
}

void AdMediation::HandleLoaded(AdFormat format, const std::string& unitId, int player,
                               const AdvertisementAnswer* answer) {
    // A missing answer counts as NoConnection. After this, a refusal of None implies that `answer`
    // isn't null, and the code below relies on that.
    auto refusal = answer ? answer->Refusal : AdvertisementRefusal::NoConnection;
    if (refusal == AdvertisementRefusal::None && !CanBeShown(answer->Advertisement))
        refusal = AdvertisementRefusal::NothingToShow;
    if (refusal != AdvertisementRefusal::None) {
        // Cleared before the event, so that a listener can call LoadAd again at once without being
        // turned away.
        loading[unitId] = false;
        return Of(format).OnAdLoadFailed(unitId, {refusal, "No advertisement is available now"});
    }
    // Its page takes a while to load.
    const auto arrived = [=, this, ad = answer->Advertisement] {
        loading[unitId] = false;
        // The player may have changed during the request or the delay. If it began as player 1 and
        // `currentPlayer` is now 2, the advertisement is reported as failed and not stored.
        if (player != currentPlayer)
            return Of(format).OnAdLoadFailed(unitId, {AdvertisementRefusal::NothingToShow, "It is for another player"});
        loaded[unitId] = ad;
        Of(format).OnAdLoaded(unitId, {.AdUnitIdentifier = unitId,
                                       .Placement = {},
                                       .NetworkName = ad.Network,
                                       .Revenue = ad.Revenue,
                                       .RevenuePrecision = ad.Precision,
                                       .LatencyMillis = ad.LoadingMilliseconds});
    };
    // Milliseconds to seconds: 1500 waits 1.5.
    Later(static_cast<float>(answer->Advertisement.LoadingMilliseconds) / 1000, {this, arrived});
}

void AdMediation::ShowAd(AdFormat format, const std::string& unitId, const std::string& placement) {
    const auto found = loaded.find(unitId);
    if (found == loaded.end())
        return Of(format).OnAdDisplayFailed(unitId, {AdvertisementRefusal::NothingToShow, "It was not loaded"});
    const auto showing = std::make_shared<Showing>();
    showing->format = format;
    // Copied before the entry is erased below. An advertisement can be shown once; the next needs
    // a new LoadAd, even if this showing fails.
    showing->ad = found->second;
    showing->info = {unitId, placement, found->second.Network, found->second.Revenue, found->second.Precision, 0};
    showing->cover = PopupSystem::Instance().CoverWithLoading();
    loaded.erase(found);
    // Starts only after the partner has been told; otherwise the player would watch for nothing.
    Tell("Begin", *showing, {this, [this, showing](const AdvertisementAnswer* answer) {
                                 // An answer that arrives after the time limit finds the state
                                 // Done and is ignored; otherwise the window would open after the
                                 // failure was reported.
                                 if (showing->state != Showing::State::Asked) return;
                                 if (answer && answer->Refusal == AdvertisementRefusal::None) return Begin(showing);
                                 Fail(showing, "The partner does not answer");
                             }});
    // The timer isn't cancelled. It acts only if the state is still Asked, so it does nothing once
    // the partner has answered.
    Later(LongestWaitToBegin, {this, [this, showing] {
                                   if (showing->state == Showing::State::Asked) Fail(showing, "The partner is silent");
                               }});
}

void AdMediation::Begin(const Pointer& showing) {
    showing->cover.reset();
    // Leaving Asked before the window opens keeps the timer in ShowAd from failing this showing.
    showing->state = Showing::State::Shown;
    const AdShowing page{showing->ad,
                         showing->format == AdFormat::Rewarded,
                         {this, [this, showing] { HandleEnded(showing, 5); }},
                         {this, [showing] { Tell("Visit", *showing, {}); }}};
    if (!PopupSystem::Instance().Show(Popups::AdvertisementWindow, page,
                                      {this, [this, showing] { HandleClosed(showing); }}))
        return Fail(showing, "The window cannot be shown");
    Of(showing->format).OnAdDisplayed(showing->info.AdUnitIdentifier);
}

void AdMediation::Fail(const Pointer& showing, const std::string& why) {
    // The failure path bypasses Finish, so it must lift the cover and set Done itself. Listeners
    // get OnAdDisplayFailed without OnAdHidden.
    showing->cover.reset();
    showing->state = Showing::State::Done;
    Of(showing->format).OnAdDisplayFailed(showing->info.AdUnitIdentifier, {AdvertisementRefusal::NoConnection, why});
}

// Tells the partner that the advertisement was watched. If it hears of this too late, the reward waits until the
// player's next login.
void AdMediation::HandleEnded(const Pointer& showing, int triesLeft) {
    // Stays Told through the retries, which lets HandleClosed see that a result is still pending.
    // Starting with 5 tries left, the report goes out at most 6 times.
    showing->count = Showing::Count::Told;
    const auto heard = [this, showing, triesLeft](const AdvertisementAnswer& answer) {
        const bool isCounted = answer.Refusal == AdvertisementRefusal::None;
        if (!isCounted && triesLeft > 0)
            return Later(SecondsUntilNextTry, {this, [=, this] { HandleEnded(showing, triesLeft - 1); }});
        // When the tries run out the count returns to Unseen, so Finish gives neither a reward nor
        // a notice of delay.
        showing->count = isCounted ? Showing::Count::Confirmed : Showing::Count::Unseen;
        // If the window is still open, HandleClosed will finish the showing later.
        if (showing->state == Showing::State::Closed) Finish(showing);
    };
    EarnedReports::Get().Send<AdvertisementAnswer>("Advertisements/End", RequestAbout(*showing), {this, heard});
}

void AdMediation::HandleClosed(const Pointer& showing) {
    showing->state = Showing::State::Closed;
    // Confirmed and Unseen have nothing left to wait for. Told waits for the answer or for the
    // timer below, whichever comes first.
    if (showing->count != Showing::Count::Told) return Finish(showing);
    // No other video can start before this one has given its reward.
    if (showing->format == AdFormat::Rewarded) showing->cover = PopupSystem::Instance().CoverWithLoading();
    Later(EarnedReports::LongestWait, {this, [this, showing] { Finish(showing); }});
}

void AdMediation::Finish(const Pointer& showing) {
    // The answer and the timer may both get here; the second finds Done and leaves, so the reward
    // is given once.
    if (std::exchange(showing->state, Showing::State::Done) == Showing::State::Done) return;
    showing->cover.reset();
    Events& events = Of(showing->format);
    const std::string& unit = showing->info.AdUnitIdentifier;
    if (showing->count == Showing::Count::Confirmed) {
        events.OnAdRevenuePaid(unit, showing->info);
        events.OnAdReceivedReward(unit, showing->info);
    }
    // Still Told means that the wait ended without a result. OnAdHidden comes last, so listeners
    // already know about the reward when the advertisement is gone.
    if (showing->count == Showing::Count::Told) events.OnAdRewardDelayed(unit);
    events.OnAdHidden(unit);
}

}
