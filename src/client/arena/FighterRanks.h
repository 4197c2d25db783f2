#pragma once

#include "base/engine/Routine.h"
#include "client/player/CachedValue.h"
#include "shared/messages/Arena.h"

#include <map>
#include <optional>
#include <set>
#include <vector>

namespace tolvex {

// Where fighters stand in the rankings. Many widgets ask at once and about the same ones: all of the player's own come with
// one request, and those of others whom somebody asked for within a moment with another.
class FighterRanks : public Trackable {
public:
    static FighterRanks& Instance();
    FighterRanks();

    // Now or later; never when nobody knows.
    void GetFighterRank(std::int64_t id, const Delegate<const RankDTO&>& onRankLoaded);
    // All of the player's own anew. With somebody who waits for it, he is told when it fails.
    void SyncRanks(const Delegate<>& onFinished = {});

private:
    struct PendingRankRequest {
        std::vector<Delegate<>> Callbacks;
        std::optional<double> RequestedAt; // in real seconds
        bool IsRunning() const;
    };

    void HandleOwnRanks(const RecordList<RankDTO>* ranks);
    void QueueRankRequest(std::int64_t id);
    Routine FlushRankRequests();
    void UpdateFighterRanked(const RecordList<RankDTO>& ranks);
    void ResolvePendingRankRequests(const std::vector<std::int64_t>& ids);
    void ReportTotalFightersRating();

    std::map<std::int64_t, CachedValue<RankDTO>> fighters;
    std::map<std::int64_t, PendingRankRequest> pendingRankRequests;
    std::set<std::int64_t> queuedRankIds;
    RoutineHandle flushRankRequestsRoutine;
    std::optional<PendingRankRequest> pendingSyncRanks;
    std::optional<std::int32_t> lastReportedTotalFightersRating;
};

}
