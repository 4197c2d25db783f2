/*
 * Keeps the client's list of recruitable fighters and declares the requests that load, replace and
 * sign them. Results come back through delegates, and between requests the list stays readable
 * through CachedFighters. Marking the list as dirty leaves its entries in place, while Disable
 * empties it.
 */
#pragma once

#include "client/foundation/Service.h"
#include "client/link/FailCallback.h"
#include "client/recruiting/IRecruitableFighterService.h"
#include "shared/messages/Recruiting.h"

namespace tolvex {

class RecruitableFighterService final : public IRecruitableFighterService, public IServiceBase, public IServiceScope {
public:
    void Initialise() override {}
    void Enable() override { highestGymTierLastRequest = 0; }
    void Disable() override { recruitableFighters.clear(); }

    // Returns a reference to the member, not a copy, so a caller that keeps it sees later changes,
    // such as the emptying in Disable.
    const Candidates& CachedFighters() const override { return recruitableFighters; }
    std::int32_t AdsViewsLeft() const override;

    void GetRecuitableFighters(const Delegate<const Candidates&>& onLoaded) override;
    void WatchAdForNewRecruits(const Delegate<const Candidates&>& onLoaded, const FailCallback& onFailed) override;
    void PayForNewRecruits(const Delegate<const Candidates&>& onLoaded) override;
    // Sets only the flag: the entries stay, so CachedFighters still returns them after this call.
    void ClearClientRecruitableFighters() override { recruitableFightersDirty = true; }

    void CompleteRecruitmentFlow(const RecruitPointer& recruit,
                                 const Delegate<const FighterPointer&>& onSigned) override;

private:
    void ForceRefresh(const ForceRefreshRecruitsRequest& request, const Delegate<const Candidates&>& onLoaded,
                      const FailCallback& onFailed = {});
    void Replace(const RecordList<RecruitableFighterDTO>& records);
    void FinishRecruitment(const RecruitableFighter& recruit, std::int64_t signedId,
                           const Delegate<const FighterPointer&>& onSigned);

    double lastCheckedTime = 0; // in seconds since the program started
    Candidates recruitableFighters;
    bool recruitableFightersDirty = false;
    std::uint8_t highestGymTierLastRequest = 0;
};

}
