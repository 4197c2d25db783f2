#pragma once

#include "client/link/FailCallback.h"
#include "client/recruiting/RecruitableFighter.h"

namespace tolvex {

// The available recruits, and requests for new ones and for signing.
class IRecruitableFighterService : public Trackable {
public:
    using Candidates = std::vector<RecruitableFighter>;

    virtual const Candidates& CachedFighters() const = 0;
    // How many ads for new recruits the player can still watch today; 0 if none are available.
    virtual std::int32_t AdsViewsLeft() const = 0;

    // Recruits are cached for some hours, unless the player's gym has grown. All three requests tell the player about
    // errors; the last two show a loading animation.
    virtual void GetRecuitableFighters(const Delegate<const Candidates&>& onLoaded) = 0;
    virtual void WatchAdForNewRecruits(const Delegate<const Candidates&>& onLoaded,
                                       const FailCallback& onFailed = {}) = 0;
    virtual void PayForNewRecruits(const Delegate<const Candidates&>& onLoaded) = 0;
    // Clears the cache, so that the next call asks the server.
    virtual void ClearClientRecruitableFighters() = 0;

    // Signs the recruit. Calls back when the fighter is in the gym.
    virtual void CompleteRecruitmentFlow(const RecruitPointer& recruit,
                                         const Delegate<const FighterPointer&>& onSigned) = 0;
};

}
