/*
 * Takes one advertising unit through loading, waiting, retrying and showing. A request loads at
 * once or starts a routine that waits first, and a second routine gives up on a load that takes
 * too long. The mediation's result comes in through SetLoadFinished; after a failure the owner
 * then calls ScheduleLoadRetry. The state covers only loading and waiting, so readiness is asked
 * from the mediation.
 */
#include "client/partners/ads/ApplovinAdUnit.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Numbers.h"
#include "base/core/Text.h"
#include "base/engine/World.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

double RealNow() {
    return World::Current().GetTime().RealNow();
}

}

// Halves go to the even neighbour, so 2.5 ms gives 2 and 3.5 ms gives 4. A negative span gives 0.
std::int32_t ApplovinAdUnitBase::ToMilliseconds(double seconds) {
    return std::max(Numbers::ToInt32(Numbers::RoundHalfToEven(seconds * 1000)), 0);
}

// The age counts from the end of the load for a ready advertisement and from its start for one
// still loading. Otherwise there is no age.
std::optional<std::int32_t> ApplovinAdUnitBase::LoadAgeMs() const {
    if (IsAdReady() && loadSucceededRealtime >= 0) return ToMilliseconds(RealNow() - loadSucceededRealtime);
    if (IsPreloading() && loadStartedRealtime >= 0) return ToMilliseconds(RealNow() - loadStartedRealtime);
    return std::nullopt;
}

void ApplovinAdUnitBase::ClearLoadedAdInfo() {
    loadedRevenuePrecision.clear();
    loadedRevenue = -1;
}

void ApplovinAdUnitBase::RequestPreload(float delaySeconds) {
    pendingLoad.Stop();
    // The stopped routine would have left this state, so it is reset here. A running load keeps
    // Preloading.
    if (state == LoadState::PendingPreload) state = LoadState::Idle;
    if (IsAdReady()) {
        state = LoadState::Idle;
        return;
    }
    Log::i(Format("Applovin RequestPreload: name={0}, adUnitId={1}, delaySeconds={2}", name, id, delaySeconds));
    if (delaySeconds <= 0) return ExecuteLoad();
    state = LoadState::PendingPreload;
    pendingLoad = Service::Get<IFrameHookService>().StartRoutine(LoadLater(delaySeconds));
}

Routine ApplovinAdUnitBase::LoadLater(float delaySeconds) {
    co_await Seconds(delaySeconds);
    // Drops its own handle first, because ExecuteLoad stops pendingLoad and this routine is still
    // running.
    pendingLoad = {};
    ExecuteLoad();
}

void ApplovinAdUnitBase::ExecuteLoad() {
    pendingLoad.Stop();
    preloadTimeout.Stop();
    if (IsAdReady()) {
        state = LoadState::Idle;
        return;
    }
    ClearLoadedAdInfo();
    loadSucceededRealtime = -1;
    loadStartedRealtime = RealNow();
    state = LoadState::Preloading;
    Log::i(Format("Applovin Preloading {0} ad: name={1}, adUnitId={2}", Text::ToLower(Enumeration::Name(format)), name,
                  id));
    // The state and the watch are set before LoadAd, so that a result that arrives during the call
    // finds them and can end them.
    preloadTimeout = Service::Get<IFrameHookService>().StartRoutine(WatchLoad());
    mediation.LoadAd(format, id);
}

Routine ApplovinAdUnitBase::WatchLoad() {
    co_await Seconds(preloadTimeoutSeconds);
    preloadTimeout = {};
    if (!IsPreloading()) co_return;
    Log::w(Format("Applovin Preload timeout: name={0}, adUnitId={1}, timeoutSeconds={2}", name, id,
                  preloadTimeoutSeconds));
    // ScheduleLoadRetry skips busy units, so the state must be Idle before the call. If the result
    // still comes later, SetLoadFinished stops the planned retry.
    state = LoadState::Idle;
    ClearLoadedAdInfo();
    ScheduleLoadRetry(false);
}

// Also cuts short the pause after a failure, since a unit in PendingPreload passes this check. The
// retry count stays.
void ApplovinAdUnitBase::RequestImmediateLoadIfNotInFlight() {
    if (!IsAdReady() && !IsPreloading()) RequestPreload(0);
}

void ApplovinAdUnitBase::ScheduleLoadRetry(bool isFallbackReady) {
    if (IsAdReady() || IsBusy())
        return void(
            Log::i(Format("Applovin Skip load retry: name={0}, adUnitId={1}, ready={2}, busy={3}, fallbackReady={4}",
                          name, id, IsAdReady(), IsBusy(), isFallbackReady)));
    // The pauses are 2, 4, 8, 16, 32 and then 64 seconds. The count rises after the delay is
    // computed, and its cap keeps the power of two small.
    const float delay =
        std::min(maxRetryDelaySeconds, minRetryDelaySeconds * std::exp2(static_cast<float>(loadRetryAttempt)));
    loadRetryAttempt = std::min(loadRetryAttempt + 1, mostRetriesCounted);
    Log::i(Format(
        "Applovin Scheduling load retry: name={0}, adUnitId={1}, attempt={2}, delaySeconds={3}, fallbackReady={4}",
        name, id, loadRetryAttempt, delay, isFallbackReady));
    RequestPreload(delay);
}

void ApplovinAdUnitBase::SetLoadFinished(bool success, const AdInfo* adInfo) {
    preloadTimeout.Stop();
    pendingLoad.Stop();
    state = LoadState::Idle;
    ClearLoadedAdInfo();
    loadSucceededRealtime = -1;
    if (!success) return;
    // Only a success resets the count, so failures in a row keep lengthening the pause.
    loadRetryAttempt = 0;
    const std::int32_t latency = adInfo ? adInfo->LatencyMillis : -1;
    const bool isTimed = latency > 0 && loadStartedRealtime >= 0;
    // A load that started at 100.0 with a latency of 1500 ms counts as finished at 101.5. Without
    // a usable latency the present time is taken.
    loadSucceededRealtime = isTimed ? loadStartedRealtime + latency / 1000.0 : RealNow();
    if (adInfo) {
        loadedRevenue = adInfo->Revenue;
        loadedRevenuePrecision = adInfo->RevenuePrecision;
    }
    Log::i(Format(
        "Applovin Ad loaded: name={0}, adUnitId={1}, revenue={2}, precision={3}, validRevenue={4}, latencyMillis={5}",
        name, id, loadedRevenue, loadedRevenuePrecision, HasValidLoadedRevenue(), latency));
}

bool ApplovinAdUnitBase::Show(const std::string& placement) {
    if (!IsAdReady()) return false;
    // The revenue belongs to the advertisement that is now used up, so callers that need it must
    // read it before the show.
    ClearLoadedAdInfo();
    mediation.ShowAd(format, id, placement);
    return true;
}

}
