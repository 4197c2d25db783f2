/*
 * Turns the state of the rewarded units into log lines and measures how late a better unit
 * arrived. The logging of a show works out the reason for the choice, records a stopgap if a
 * higher-priority unit wasn't ready, and then writes a snapshot of the units. A later load of such
 * a unit is compared with that record, logged and clears it. The record is the sole state kept
 * between calls; everything else is read from the units at the moment of logging, so calls must
 * come while the units still show the situation to be described.
 */
#include "client/partners/ads/ApplovinRewardedAdsDiagnostics.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Text.h"
#include "base/engine/World.h"

#include <algorithm>

namespace tolvex {

namespace {

using LoadState = ApplovinAdUnitBase::LoadState;

// In milliseconds. Without a latency from the mediation, a longer wall-clock delay isn't taken for
// a loading time.
constexpr std::int32_t LongestPlausibleWait = 10000;
// In milliseconds. If the callback comes later than this after the computed end of the load, the
// log calls it deferred.
constexpr std::int32_t UsualCallbackDelay = 1000;

// The position doubles as the priority, 0 being the highest. A unit that isn't in the list gives
// -1, which callers must check before they use it as an index.
int IndexOf(const RewardedUnits& units, const ApplovinAdUnitRewarded* unit) {
    const auto found = std::ranges::find(units, unit, [](const auto& one) { return one.get(); });
    return found == units.end() ? -1 : static_cast<int>(found - units.begin());
}

std::string PrecisionText(const std::string& precision) {
    return precision.empty() ? "n/a" : precision;
}

// The selected unit counts as loaded whatever it reports itself, because its state may already
// have changed through the show. A unit in PendingPreload is logged as failed.
std::string DiagnosticStateOf(const ApplovinAdUnitRewarded& unit, bool isSelected) {
    if (isSelected || unit.IsAdReady()) return "Loaded";
    if (unit.IsPreloading()) return "Loading";
    return unit.State() == LoadState::PendingPreload ? "Failed" : "NotRequested";
}

// A negative revenue means unknown and is logged as n/a. The eCPM is the revenue of a thousand
// shows: 0.0125 per show gives 12.5.
std::string FormatUnit(const ApplovinAdUnitRewarded& unit, bool isSelected, double revenue) {
    const auto age = unit.LoadAgeMs();
    return Format("State={0} Revenue={1} eCPM={2} LoadAge={3} retry={4} held={5}", DiagnosticStateOf(unit, isSelected),
                  revenue >= 0 ? Format("{0:0.######}", revenue) : "n/a",
                  revenue >= 0 ? Format("{0:0.##}", revenue * 1000) : "n/a", age ? Format("{0}ms", *age) : "n/a",
                  unit.LoadRetryAttempt(), unit.IsHeldFromShow());
}

void LogSnapshot(const std::string& event, const RewardedUnits& units, const std::string& suffix = {},
                 const ApplovinAdUnitRewarded* selected = nullptr, double selectedRevenue = -1) {
    std::vector<std::string> texts;
    for (std::size_t i = 0; i < units.size(); ++i) {
        // For the selected unit the revenue comes from the caller and not from the unit, so that
        // the log has the value on which the choice was based.
        const bool isSelected = units[i].get() == selected;
        texts.push_back(
            Format("[{0}] {1}: {2}", i, units[i]->Name(),
                   FormatUnit(*units[i], isSelected, isSelected ? selectedRevenue : units[i]->LoadedRevenue())));
    }
    Log::i("Applovin " + event + " " + (texts.empty() ? "none" : Text::Join(texts, " | ")) + suffix);
}

}

void ApplovinRewardedAdsDiagnostics::LogShowRequested(const RewardedUnits& units) {
    LogSnapshot("RewardedShowRequested", units);
}

void ApplovinRewardedAdsDiagnostics::LogShowWait(double remainingSeconds, double capSeconds) {
    Log::i(Format("Applovin RewardedShowWait remainingSeconds={0:0.###} capSeconds={1}", remainingSeconds, capSeconds));
}

// The number in brackets is the place in `units`, not in `candidates`, so it stays comparable with
// the snapshots even if the candidates are sorted differently.
void ApplovinRewardedAdsDiagnostics::LogReadyCandidates(const RewardedUnits& units, const RewardedUnits& candidates) {
    std::string lines = candidates.empty() ? " none ready" : "";
    for (const auto& unit : candidates)
        lines += Format("\n[{0}] {1} revenue={2} precision={3} valid={4} ready=true", IndexOf(units, unit.get()),
                        unit->Name(), unit->LoadedRevenue(), PrecisionText(unit->LoadedRevenuePrecision()),
                        unit->HasValidLoadedRevenue());
    Log::i("Applovin rewarded candidates:" + lines);
}

// Names the reason from the current states of the other units; the selected one is left out, so it
// doesn't matter whether it still counts as ready. It doesn't repeat the choice: that the selected
// unit earns more than the other ready ones is taken from the caller.
std::string ApplovinRewardedAdsDiagnostics::ResolveSelectionReason(const RewardedUnits& units,
                                                                   const ApplovinAdUnitRewarded& selected,
                                                                   double revenue) {
    const int index = IndexOf(units, &selected);
    if (index < 0) return "Unknown";
    const auto isReady = [&](const auto& unit) { return unit.get() != &selected && unit->IsAdReady(); };
    if (index == 0) {
        if (std::ranges::none_of(units, isReady)) return "Priority_Selected_OnlyLoadedAd";
        // A tie needs a known, positive revenue and exactly the same value in another ready unit.
        // With 0.02 for both units 0 and 1, unit 0 wins by its priority and the reason is the
        // tie-break.
        const bool isTie = revenue > 0 && std::ranges::any_of(units, [&](const auto& unit) {
                               return isReady(unit) && unit->LoadedRevenue() == revenue;
                           });
        return isTie ? "Priority_Selected_TieBreak" : "Priority_Selected_HigherRevenue";
    }
    // The units before the selected one: for index 2 these are units 0 and 1. The checks below go
    // from the strongest reason to the weakest, so if unit 0 has failed and unit 1 is still
    // loading, the answer is loading.
    const std::span higher(units.data(), static_cast<std::size_t>(index));
    const auto isIn = [](LoadState state) { return [state](const auto& unit) { return unit->State() == state; }; };
    // A better-placed unit was ready and still passed over, which leaves the revenue as the
    // reason.
    if (std::ranges::any_of(higher, isReady)) return "Fallback_Selected_HigherRevenue";
    if (std::ranges::any_of(higher, isIn(LoadState::Preloading))) return "Fallback_Selected_HigherPriorityLoading";
    if (std::ranges::any_of(higher, isIn(LoadState::PendingPreload))) return "Fallback_Selected_HigherPriorityFailed";
    return "Fallback_Selected_HigherPriorityUnavailable";
}

void ApplovinRewardedAdsDiagnostics::LogShowSucceeded(const RewardedUnits& units,
                                                      const ApplovinAdUnitRewarded& selected, double revenue,
                                                      const std::string& precision) {
    const int index = IndexOf(units, &selected);
    const std::string reason = ResolveSelectionReason(units, selected, revenue);
    // Needs the states of the higher units at the time of the show, since a unit that becomes
    // ready later is what OnRewardedLoaded measures.
    TrackShownWhileHigherPriorityUnavailable(units, index);
    LogSnapshot("RewardedShowSelected", units, " Selected=" + selected.Name() + " Reason=" + reason, &selected,
                revenue);
    Log::i(Format("Applovin Selected rewarded={0} priority={1} revenue={2} precision={3} reason={4}", selected.Name(),
                  index, revenue, PrecisionText(precision), reason));
}

// Uses the same event name as a successful show, so both outcomes can be found with one search. An
// earlier stopgap stays as it is.
void ApplovinRewardedAdsDiagnostics::LogShowFailed(const RewardedUnits& units) {
    LogSnapshot("RewardedShowSelected", units, " Selected=None Reason=None");
}

void ApplovinRewardedAdsDiagnostics::TrackShownWhileHigherPriorityUnavailable(const RewardedUnits& units, int shown) {
    // Showing the unit with the highest priority, or one that isn't in the list (-1), ends the
    // measurement.
    if (shown < 1) return stopgap.reset();
    const std::span higher(units.data(), static_cast<std::size_t>(shown));
    const bool areAllThere = std::ranges::all_of(higher, [](const auto& unit) { return unit->IsAdReady(); });
    // An earlier stopgap is kept, so with several fallback shows in a row the delay counts from
    // the first one.
    if (!areAllThere && !stopgap) stopgap = {shown, World::Current().GetTime().RealNow()};
}

void ApplovinRewardedAdsDiagnostics::OnRewardedLoaded(const RewardedUnits& units, const ApplovinAdUnitRewarded* loaded,
                                                      const AdInfo& adInfo) {
    const int index = IndexOf(units, loaded);
    // Only a unit placed before the stopgap is of interest: after a show of unit 2, a load of unit
    // 0 or 1 counts. An unknown unit has -1 and is turned away here, before `loaded` is
    // dereferenced.
    if (!stopgap || index < 0 || index >= stopgap->index) return;
    const auto late = ApplovinAdUnitBase::ToMilliseconds(World::Current().GetTime().RealNow() - stopgap->shownAt);
    std::string measured;
    if (adInfo.LatencyMillis >= 1 && loaded->LoadStartedRealtime() >= 0) {
        // The callback may arrive long after the load has ended, so the end is computed from start
        // and latency. With a start at 98 s, a latency of 3500 ms and the show at 100 s, the load
        // ended at 101.5 s, which is 1500 ms after the show.
        const double completed = loaded->LoadStartedRealtime() + adInfo.LatencyMillis / 1000.0;
        const bool wasBefore = completed < stopgap->shownAt;
        const auto delta = ApplovinAdUnitBase::ToMilliseconds(std::abs(completed - stopgap->shownAt));
        // A load that ended before the show but is reported after it was held back in any case.
        // Otherwise `late - delta` is the time from the end of the load to the callback: if it
        // comes at 104 s in the example above, 4000 - 1500 = 2500 ms, so it counts as deferred.
        const bool isDeferred = wasBefore || late - delta > UsualCallbackDelay;
        measured =
            Format(wasBefore ? "load completed {0} ms before lower-priority ad was shown (latency={1} ms{2})"
                             : "finished loading {0} ms after lower-priority ad was shown (latency={1} ms{2})",
                   delta, adInfo.LatencyMillis, isDeferred ? Format(", callback deferred wallClock={0} ms", late) : "");
    } else if (late > LongestPlausibleWait) {
        measured = Format(
            "OnAdLoaded deferred during fullscreen ad; ignoring wall-clock {0} ms after lower-priority ad was shown",
            late);
    } else {
        measured = Format("finished loading {0} ms after lower-priority ad was shown", late);
    }
    Log::i(Format("Applovin [{0}] {1} ", index, loaded->Name()) + measured);
    // Each stopgap is measured once, by the first better unit that arrives. Further ones aren't
    // logged until another fallback show sets a new stopgap.
    stopgap.reset();
}

}
