#pragma once

#include "base/core/Event.h"
#include "base/core/OrderedMap.h"
#include "client/player/CurrencyData.h"
#include "client/player/RewardRarity.h"

#include <memory>
#include <optional>
#include <span>
#include <vector>

namespace tolvex {

ENUMERATION(RewardProgressionNodeStatus, std::int32_t, LockedByProgress = 0, LockedByPurchase = 1, Claimable = 2,
            Claimed = 3);

// One reward of a milestone: either the free one, or the one for owners of the pass.
class RewardProgressionNodeData {
public:
    RewardProgressionNodeData(std::int32_t id, const ItemIdCounts& currencies, std::vector<std::int32_t> assets,
                              bool isPremiumReward);

    Event<const RewardProgressionNodeData&> OnDataUpdated; // raised when the status has changed

    std::int32_t ID = 0;
    RewardProgressionNodeStatus RewardStatus = RewardProgressionNodeStatus::LockedByProgress;
    std::optional<CurrencyData> Currency;
    std::vector<std::int32_t> AssetIDs;
    RewardRarity Rarity{};
    bool IsPremiumReward = false;

    void UpdateRewardStatus(bool hasReachedScore, bool isPremiumUnlocked);
    void SetClaimed(bool claimed) { hasBeenClaimed = claimed; }

private:
    bool hasBeenClaimed = false;
};

// The reward track of an event: its milestones from the lowest, each with two rewards. The server decides what was
// claimed.
class DualRewardProgressionData {
public:
    struct Milestone {
        std::shared_ptr<RewardProgressionNodeData> free;
        std::shared_ptr<RewardProgressionNodeData> premium;
    };

    // Uses the milestones of one partition, because each has its own.
    static std::shared_ptr<DualRewardProgressionData>
    BuildRewardProgressionFromGameEvent(std::int32_t gameEventID, const std::string& partition, std::int32_t season);

    const OrderedMap<std::int32_t, Milestone>& RewardCollection() const { return rewards; } // by required score
    std::int32_t Progress() const { return progress; }
    bool IsPremiumUnlocked() const { return isPremiumUnlocked; }

    void UpdateScore(std::int32_t updatedScore);
    void UpdatePremiumStatus(bool updatedPremiumStatus);
    void SyncClaimedMilestones(std::span<const std::int32_t> claimedFree, std::span<const std::int32_t> claimedPremium);

    std::optional<std::int32_t> GetLowestUnclaimedMilestoneID() const;
    std::optional<std::int32_t> GetHighestClaimedMilestoneID() const;
    std::optional<std::int32_t> GetFirstMilestoneID() const;

private:
    void UpdateRewardStatuses();

    OrderedMap<std::int32_t, Milestone> rewards;
    std::int32_t progress = 0;
    bool isPremiumUnlocked = false;
};

}
