#pragma once

#include "base/core/Event.h"
#include "base/core/Hooks.h"
#include "base/core/OrderedMap.h"
#include "base/core/ServerDateTime.h"
#include "client/player/DailyCount.h"
#include "client/player/DailyWebRewardData.h"
#include "shared/data/GridStorageItem.h"
#include "shared/enums/BonusFighterClaimState.h"
#include "shared/enums/ChestType.h"
#include "shared/enums/IapType.h"
#include "shared/enums/UserAction.h"
#include "shared/messages/Rewards.h"
#include "shared/protocol/WireValue.h"

#include <map>
#include <span>
#include <vector>

namespace tolvex {

struct GrowthFundRewardGRSI;
struct IapGRSI;
struct UserBonusesDTO;
struct UserChestDTO;
struct UserInfoResponse;

// The player's bonuses besides currencies: temporary offers, the growth fund, chests, daily counts, joined channels and
// the calendar of daily rewards.
class UserBonuses : public Trackable {
public:
    UserBonuses();

    void Update(const UserInfoResponse& response);
    // Updates only the members that the record has.
    void Update(const UserBonusesDTO& changed);

    // Products that are offered until a certain time. Compare it with the server's clock before you show one.
    struct TemporaryDeal {
        std::int32_t IapId;
        DateTime DealExpirationTime;
        RowPointer<IapGRSI> Iap;
    };
    using Deals = std::vector<TemporaryDeal>;
    using DealTimes = OrderedMap<std::int32_t, std::int32_t>; // product and server time
    Event<const Deals&> OnTempDealsUpdated;                   // deals were added, or one was bought
    const Deals& TemporaryDeals() const { return temporaryDeals; }
    Deals GetTempDeals(IapType iapType) const;
    // Adds new deals and updates existing ones.
    void UpdateTemporaryDeals(const DealTimes& deals);
    void RemoveTemporaryDeal(std::int32_t iapId); // after it was bought

    // The growth fund pays for progress in the campaign.
    using GrowthFundRewards = std::vector<std::pair<std::int32_t, RowPointer<GrowthFundRewardGRSI>>>;
    const std::vector<std::int32_t>& ClaimedGrowthFundRewards() const { return claimedGrowthFundRewards; }
    void LoadClaimedGrowthFundRewards(std::vector<std::int32_t> ids) { claimedGrowthFundRewards = std::move(ids); }
    void AddClaimedGrowthFundReward(std::int32_t id) { claimedGrowthFundRewards.push_back(id); }
    GrowthFundRewards ReachedGrowthFundRewards() const;
    bool AnyClaimableGrowthFundRewards() const;
    // All rewards that are not collected yet, whether reached or not.
    ItemIdCounts GrowthFundBank() const;

    const std::map<std::int32_t, DailyMilestonesRewardDTO>& DailyMilestoneChest() const { return dailyMilestoneChest; }
    void UpdateDailyMilestoneChest(std::span<const Record<DailyMilestonesRewardDTO>> chests, bool clearOldData);

    const std::vector<ChestType>& OpenedChests() const { return openedChests; }
    void AddOpenedChest(ChestType chest);
    void AddReachedIntroEventMilestones(std::span<const Record<UserChestDTO>> chests);
    void ReplaceOpenedChests(std::span<const Record<UserChestDTO>> chests);

    // The player has bought, drawn or collected something, on any device.
    static Event<>& OnUpdated();
    // These are counted by the server.
    DailyCount DailyStaminaPurchases;
    DailyCount LastfocusPointPurchase;
    std::int32_t FightClubEventTicketPurchases = 0;
    std::int32_t DisciplineStoreRefreshes = 0;
    std::int32_t PurchasedRerollTokens = 0;
    std::int32_t LegendaryPullsCount = 0;

    std::vector<std::int32_t> ClaimedVIPLevels;
    ServerDateTime LatestVIPChestCollectionDate;

    Event<> OnJoinedSocialsUpdated; // by the server
    bool GetJoinedSocial(UserAction channel) const;
    void SetJoinedSocial(UserAction channel, bool isJoined);
    // A missing map changes nothing.
    void AddJoinedSocials(const Nullable<OrderedMap<std::uint8_t, std::uint8_t>>& socials);

    Event<> OnBonusFighterClaimStateChanged;
    tolvex::BonusFighterClaimState BonusFighterClaimState() const { return bonusFighterClaimState; }
    void SetBonusFighterClaimState(tolvex::BonusFighterClaimState state);

    // The calendar begins when the player's onboarding ends, or on a fixed day for old players. Empty before.
    Event<> OnDailyWebRewardsUpdated;
    std::vector<DailyWebRewardData> DailyWebRewards() const;
    bool AnyClaimableWebDailyReward() const;
    // When the next reward can be claimed. Nothing without a calendar.
    std::optional<DateTime> NextDailyWebReward() const;
    void GetClaimedDailyWebRewards();
    void ClaimDailyWebReward(std::int32_t id, const Delegate<>& onSuccess, const Delegate<>& onFail);

private:
    void OnTempDealsChanged(const ParameterDictionary& parameters);
    void OnSocialChanged(const ParameterDictionary& parameters);
    void SetTemporaryDeals(const DealTimes& deals);
    bool IsClaimed(std::int32_t growthFundReward) const;

    Deals temporaryDeals;
    std::vector<std::int32_t> claimedGrowthFundRewards;
    std::map<std::int32_t, DailyMilestonesRewardDTO> dailyMilestoneChest;
    std::vector<ChestType> openedChests;
    std::vector<std::int32_t> claimedDailyWebRewards;
    std::map<UserAction, bool> joinedSocials;
    tolvex::BonusFighterClaimState bonusFighterClaimState{};
};

}
