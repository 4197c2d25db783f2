/*
 * Keeps a local copy of the unclaimed rewards by fighter and brings it up to date from the server.
 * The answers to both the list request and the claim carry a reset time, which starts a timer that
 * asks for the list again without showing errors. An answer first replaces or empties the map, and
 * Tell then informs listeners and the roster's notification. Until a full list has arrived, an
 * empty map says nothing, so HasAnyUnclaimedRewards relies on the red dot instead.
 */
#include "client/fighters/FighterHooks.h"
#include "client/foundation/CountDownTimer.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/IDailyRewardService.h"
#include "client/screens/NotificationManager.h"
#include "shared/messages/Items.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Rewards.h"

#include <map>

namespace tolvex {

namespace {

class DailyRewardService : public IDailyRewardService, public IServiceBase, public IServiceScope, public Trackable {
public:
    void Initialise() override {}
    void Enable() override {}
    // Returns to the state before the first answer. The timer stops as well, because it would
    // otherwise request rewards after the service was disabled.
    void Disable() override {
        resetRewardTimer.StopTimer();
        unclaimedFighterRewards.clear();
        nextRewardDate = 0;
        hasLoadedFullData = false;
    }

    void GetAllDailyRewards() override {
        Ask(Operations::GetDailyRankingRewardsOp, {}, {.answered = {this, &DailyRewardService::Take}});
    }

    void ClaimAll(const Delegate<const ItemIdCounts&>& onClaimed) override {
        // The callbacks run after this method has returned, so they share ownership of the items:
        // `answered` fills them and `settled` passes them on.
        const auto items = std::make_shared<ItemIdCounts>();
        const auto answered = [this, items](const CollectDailyRankingRewardResponse& response) {
            *items = CountableItemDTO::ToItemIdCountArray(response.CountableItems);
            unclaimedFighterRewards.clear();
            StoreNextRewardDate(response.ResetTime);
        };
        const auto settled = [this, items, onClaimed] {
            onClaimed(*items);
            Tell();
        };
        Ask(Operations::CollectDailyRankingRewardOp, {}, {.answered = {this, answered}, .settled = {this, settled}});
    }

    // The initial date 0 lies in the year 2000, so the result is negative until a reset time is
    // stored, and again once that time has passed.
    std::int32_t GetNextRewardTimeLeft() const override {
        return static_cast<std::int32_t>(ServerDateTime::LeftUntil(nextRewardDate).TotalSeconds());
    }
    ItemIdCounts GetFighterReward(std::int64_t fighterId) const override {
        const auto reward = unclaimedFighterRewards.find(fighterId);
        return reward == unclaimedFighterRewards.end() ? ItemIdCounts() : reward->second;
    }
    bool HasUnClaimedReward() const override { return !unclaimedFighterRewards.empty(); }
    bool HasAnyUnclaimedRewards() const override {
        if (!UserController::HasUserData() || !UserController::UserUnlocks().IsUnlocked(Unlocks::ProfessionalLeague))
            return false;
        return hasLoadedFullData ? HasUnClaimedReward()
                                 : NotificationManager::HasRedDot(RedDotType::DailyRankingRewards);
    }

private:
    // Fails silently, because the player did not request it.
    void Renew() {
        Ask(Operations::GetDailyRankingRewardsOp, {},
            {.answered = {this, &DailyRewardService::Take}, .failure = Failure::IsSilent});
    }

    // Rebuilds the whole map, so that fighters missing from the answer lose their old entry. The
    // flag is set before Tell, because listeners may ask for unclaimed rewards at once.
    void Take(const GetDailyRankingRewardsResponse& response) {
        unclaimedFighterRewards.clear();
        for (const auto& reward : response.RankingRewards)
            unclaimedFighterRewards[reward->FighterId] = CountableItemDTO::ToItemIdCountArray(reward->Rewards);
        hasLoadedFullData = true;
        StoreNextRewardDate(response.ResetTime);
        Tell();
    }

    // New rewards are available shortly after midnight.
    void StoreNextRewardDate(std::int32_t date) {
        constexpr std::int32_t resetDelay = 2;
        // Must be stored first, because GetNextRewardTimeLeft reads it. With 3600 seconds left,
        // the timer runs for 3602. A date that has already passed starts no timer, which avoids a
        // chain of immediate requests.
        nextRewardDate = date;
        if (GetNextRewardTimeLeft() >= 1)
            resetRewardTimer.StartInSeconds(static_cast<float>(GetNextRewardTimeLeft() + resetDelay),
                                            {this, &DailyRewardService::Renew});
    }

    void Tell() {
        OnRewardsUpdated();
        NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::Roster);
    }

    std::map<std::int64_t, ItemIdCounts> unclaimedFighterRewards;
    std::int32_t nextRewardDate = 0; // in seconds since 2000
    bool hasLoadedFullData = false;
    CountDownTimer resetRewardTimer;
};

}

OFFER_SERVICE(IDailyRewardService, DailyRewardService);

FILL_HOOK(FighterRewardsWait, [] { return Service::Get<IDailyRewardService>().HasAnyUnclaimedRewards(); });

}
