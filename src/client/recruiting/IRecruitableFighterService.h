#pragma once

#include "client/recruiting/RecruitableFighter.h"

namespace tolvex {

// Who would like to join the gym, and the one whom the player is signing. While he is, screens change the current one: his
// name and look, his past, his points.
class IRecruitableFighterService : public Trackable {
public:
    using Candidates = std::vector<RecruitableFighter>;

    virtual const RecruitableFighter* CurrentRecruitableFighter() const = 0;
    virtual RecruitableFighter* CurrentRecruitableFighter() = 0;
    virtual const Candidates& CachedFighters() const = 0;
    // How many advertisements the player can still watch today to see others; 0 when there are none.
    virtual std::int32_t AdsViewsLeft() const = 0;

    // Those of the last time for some hours, unless the player's gym has grown. In each of these three the player waits,
    // and is told why it failed.
    virtual void GetRecuitableFighters(const Delegate<const Candidates&>& onLoaded, bool force = false) = 0;
    virtual void WatchAdForNewRecruits(const Delegate<const Candidates&>& onLoaded,
                                       const Delegate<std::int16_t>& onFailed = {}) = 0;
    virtual void PayForNewRecruits(const Delegate<const Candidates&>& onLoaded) = 0;
    // The next request asks the server.
    virtual void ClearClientRecruitableFighters() = 0;

    virtual RecruitableFighter& StartRecruitmentFlow(const RecruitableFighter& candidate) = 0;
    // Signs him. The call comes when he is in the gym; after a failure he is still the current one.
    virtual void CompleteRecruitmentFlow(const Delegate<const FighterPointer&>& onSigned,
                                         const Delegate<>& onFailed = {}) = 0;
    virtual void ClearRecruitmentFlow() = 0;
};

}
