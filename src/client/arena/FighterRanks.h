#pragma once

#include "base/engine/Routine.h"
#include "client/player/CachedValue.h"
#include "shared/messages/Arena.h"

#include <map>
#include <optional>
#include <set>
#include <vector>

namespace tolvex {

// The ranks of fighters. Many widgets ask for the same ranks at once, so requests are combined: one for all of the
// player's own fighters, and one for all others requested within a moment.
class FighterRanks : public Trackable {
public:
    static FighterRanks& Instance();
    FighterRanks();

    // Runs now or later; never when the rank is unknown.
    void GetFighterRank(std::int64_t id, const Delegate<const RankDTO&>& onRankLoaded);

private:
    struct PendingRankRequest {
        std::vector<Delegate<>> Callbacks;
        std::optional<double> RequestedAt; // in real seconds
    };

    void SyncRanks(); // of all own fighters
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
    std::optional<double> ownRanksRequestedAt; // in real seconds
    std::optional<std::int32_t> lastReportedTotalFightersRating;
};

}
