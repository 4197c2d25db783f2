/*
 * Caches fighter ranks and gathers the callers that wait for the same one. GetFighterRank answers
 * from the cache or adds a callback to the pending request of that id, which then goes through
 * SyncRanks for owned fighters or through the queue for others. Both ways end by storing the ranks
 * first and resolving the pending ids second, because the callbacks read their value from the
 * cache.
 */
#include "client/arena/FighterRanks.h"

#include "base/core/CallAll.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/engine/World.h"
#include "client/fights/FightManager.h"
#include "client/foundation/IFrameHookService.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "shared/messages/Operations.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr double ratingUpToDateSeconds = 60;
constexpr double rankRequestBatchWindowSeconds = 0.2;
constexpr double rankRequestTimeoutSeconds = 15;

double Now() {
    return World::Current().GetTime().RealNow();
}

// A request that was never sent, or was sent 15 seconds ago or more, doesn't count as running, so
// the next call may send it again.
bool IsRunning(std::optional<double> requestedAt) {
    return requestedAt && Now() - *requestedAt < rankRequestTimeoutSeconds;
}

bool IsOwned(std::int64_t fighter) {
    const Gym* const gym = Gym::Current();
    return gym && gym->IsFighterOwned(fighter);
}

}

FighterRanks& FighterRanks::Instance() {
    return Session::Get<FighterRanks>();
}

FighterRanks::FighterRanks() {
    // A fight can change both ranks. The old values stay in the cache, but the next GetFighterRank
    // asks the server again.
    const auto forget = [this](std::int64_t challenger, std::int64_t opponent) {
        for (const std::int64_t id : {challenger, opponent})
            if (const auto known = fighters.find(id); known != fighters.end()) known->second.MarkOutdated();
    };
    FightManager::Instance().OnQuickFightStarted += {this, forget};
}

void FighterRanks::GetFighterRank(std::int64_t id, const Delegate<const RankDTO&>& onRankLoaded) {
    const auto known = fighters.find(id);
    if (known != fighters.end() && known->second.IsUpToDate()) return onRankLoaded(known->second.Value());
    PendingRankRequest& request = pendingRankRequests[id];
    // Reads the cache only when the request is resolved. After a failure, a caller thus gets the
    // outdated value if there is one, and isn't called otherwise.
    request.Callbacks.emplace_back(this, [this, id, onRankLoaded] {
        if (const auto loaded = fighters.find(id); loaded != fighters.end()) onRankLoaded(loaded->second.Value());
    });
    // The callback is already stored, so the running request will serve this caller too.
    if (IsRunning(request.RequestedAt)) return;
    request.RequestedAt = Now();
    if (IsOwned(id))
        SyncRanks();
    else
        QueueRankRequest(id);
}

void FighterRanks::SyncRanks() {
    // One answer covers all pending owned fighters, so an id that was added while this request
    // runs needs no request of its own.
    if (IsRunning(ownRanksRequestedAt)) return;
    ownRanksRequestedAt = Now();
    const std::int64_t user = Session::UserId();
    const auto failed = [this, user](std::int16_t code) {
        Log::e("Failed to load ranks for user " + std::to_string(user) +
               " due to ops error. Error: " + std::to_string(code));
        HandleOwnRanks(nullptr);
    };
    Ask(Operations::ListRankings, {.UserId = user},
        {.answered = {this, [this](const ListRankingsResponse& response) { HandleOwnRanks(&response.FighterRanks); }},
         .failed = {this, failed},
         .failure = Failure::IsSilent});
}

// A null list means that the request failed; then all pending owned fighters are resolved with
// what the cache has. After a success, an owned fighter missing from the answer is asked for by
// id: if 1 and 2 are pending and only 1 is listed, 1 is resolved and 2 is queued.
void FighterRanks::HandleOwnRanks(const RecordList<RankDTO>* ranks) {
    ownRanksRequestedAt.reset();
    std::vector<std::int64_t> answered;
    for (auto& [id, request] : pendingRankRequests) {
        if (!IsOwned(id)) continue;
        const bool isThere = !ranks || std::ranges::any_of(*ranks, [&](const auto& rank) { return rank->Id == id; });
        if (isThere) {
            // Collected rather than resolved at once, because resolving removes entries from the
            // map that this loop walks through.
            answered.push_back(id);
            continue;
        }
        request.RequestedAt = Now();
        QueueRankRequest(id);
    }
    if (ranks) {
        UpdateFighterRanked(*ranks);
        ReportTotalFightersRating();
    }
    ResolvePendingRankRequests(answered);
}

void FighterRanks::QueueRankRequest(std::int64_t id) {
    queuedRankIds.insert(id);
    // Each new id restarts the wait: ids queued at 0, 0.1 and 0.25 seconds go out together at
    // 0.45.
    flushRankRequestsRoutine.Stop();
    flushRankRequestsRoutine = Service::Get<IFrameHookService>().StartRoutine(FlushRankRequests());
}

Routine FighterRanks::FlushRankRequests() {
    co_await RealSeconds(rankRequestBatchWindowSeconds);
    flushRankRequestsRoutine = {};
    // Taken out of the set before asking, so ids queued while the answer is on its way form the
    // next batch.
    const std::vector<std::int64_t> ids(queuedRankIds.begin(), queuedRankIds.end());
    queuedRankIds.clear();
    const auto answered = [this, ids](const ListRankingsResponse& response) {
        UpdateFighterRanked(response.FighterRanks);
        // Resolves each id that was asked for, even one missing from the answer, so that no
        // request stays pending.
        ResolvePendingRankRequests(ids);
    };
    Ask(Operations::ListRankings, {.FighterIds = ids},
        {.answered = {this, answered},
         .failed = {this, [this, ids](std::int16_t) { ResolvePendingRankRequests(ids); }},
         .failure = Failure::IsSilent});
}

void FighterRanks::UpdateFighterRanked(const RecordList<RankDTO>& ranks) {
    for (const auto& rank : ranks)
        fighters[rank->Id].AddUpToDateTime(TimeSpan::FromSeconds(ratingUpToDateSeconds)).Update(*rank);
}

void FighterRanks::ResolvePendingRankRequests(const std::vector<std::int64_t>& ids) {
    for (const std::int64_t id : ids)
        if (const auto request = pendingRankRequests.extract(id)) CallAll(request.mapped().Callbacks);
}

void FighterRanks::ReportTotalFightersRating() {
    const Gym* const gym = Gym::Current();
    if (!gym) return;
    std::int32_t sum = 0;
    for (const auto& [id, fighter] : gym->AllFighters())
        if (const auto known = fighters.find(id); known != fighters.end())
            sum += known->second.Value().RestrictedWeightRating;
    // Reported only when the sum differs from the last one. The first sum is always reported, even
    // 0, because the optional is still empty.
    if (std::exchange(lastReportedTotalFightersRating, sum) != sum) VekAnalytics::SetTotalFighterTrophiesProperty(sum);
}

}
