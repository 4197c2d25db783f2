/*
 * Builds the reward track of an event from table rows and works out which rewards can be claimed.
 * The track holds the score, the state of the pass and the milestones; a change to any of them
 * goes through UpdateRewardStatuses, which has the nodes recompute their status. Nodes raise their
 * own event on a change, so a view can follow a single reward.
 */
#include "client/events/DualRewardProgressionData.h"

#include "client/player/RewardUIHelper.h"
#include "shared/data/Storage.h"
#include "shared/tables/GameEventMilestoneRewardGSI.h"

#include <algorithm>

namespace tolvex {

RewardProgressionNodeData::RewardProgressionNodeData(std::int32_t id, const ItemIdCounts& currencies,
                                                     std::vector<std::int32_t> assets, bool isPremiumReward)
    : ID(id), AssetIDs(std::move(assets)), IsPremiumReward(isPremiumReward) {
    // Only the first currency with a positive count is kept. Currency stays empty if there is
    // none.
    const auto shown = std::ranges::find_if(currencies, [](const ItemIdCount& item) { return item.Count > 0; });
    if (shown != currencies.end()) Currency.emplace(shown->CurrencyType(), shown->Count);
    // Assets decide the rarity even when the reward also has a currency.
    Rarity = !AssetIDs.empty() ? RewardUIHelper::GetRarityForCosmetics()
             : Currency        ? RewardUIHelper::GetRarityForCurrency(Currency->CurrencyType)
                               : RewardRarity::Common;
}

void RewardProgressionNodeData::UpdateRewardStatus(bool hasReachedScore, bool isPremiumUnlocked) {
    using enum RewardProgressionNodeStatus;
    // The order matters. A claimed reward stays Claimed whatever the score or pass, and a premium
    // reward out of reach is locked by progress first. At 120 points without the pass, a milestone
    // of 100 has a Claimable free reward and a premium one LockedByPurchase.
    const auto status = hasBeenClaimed                          ? Claimed
                        : !hasReachedScore                      ? LockedByProgress
                        : IsPremiumReward && !isPremiumUnlocked ? LockedByPurchase
                                                                : Claimable;
    // The track rechecks its nodes on each update, so without this test listeners would hear about
    // rewards that stayed the same.
    if (status == RewardStatus) return;
    RewardStatus = status;
    OnDataUpdated(*this);
}

std::shared_ptr<DualRewardProgressionData>
DualRewardProgressionData::BuildRewardProgressionFromGameEvent(std::int32_t gameEventID, const std::string& partition,
                                                               std::int32_t season) {
    std::vector<std::pair<std::int32_t, RowPointer<GameEventMilestoneRewardGRSI>>> rows;
    for (const auto& [key, row] : Storage::GetGrid<GameEventMilestoneRewardGSI>()->Values())
        if (row->EventId == gameEventID && row->EventPartition == partition) rows.emplace_back(key, row);
    // Milestones are added from the lowest requirement up. If two rows have the same one, the
    // later row replaces the earlier, and the stable sort leaves that choice to the table's order.
    std::ranges::stable_sort(rows, {}, [](const auto& entry) { return entry.second->Requirement; });

    const auto track = std::make_shared<DualRewardProgressionData>();
    for (const auto& [key, row] : rows)
        track->rewards[static_cast<std::int32_t>(row->Requirement)] = {
            // Both rewards take the row's key as their ID, so one number names the whole
            // milestone. Only the premium one can have assets, which depend on the season.
            std::make_shared<RewardProgressionNodeData>(key, row->ItemContents, std::vector<std::int32_t>(), false),
            std::make_shared<RewardProgressionNodeData>(key, row->PremiumItemContents, row->PremiumClothesOf(season),
                                                        true)};
    return track;
}

void DualRewardProgressionData::UpdateScore(std::int32_t updatedScore) {
    progress = updatedScore;
    UpdateRewardStatuses();
}

void DualRewardProgressionData::UpdatePremiumStatus(bool updatedPremiumStatus) {
    isPremiumUnlocked = updatedPremiumStatus;
    UpdateRewardStatuses();
}

void DualRewardProgressionData::SyncClaimedMilestones(std::span<const std::int32_t> claimedFree,
                                                      std::span<const std::int32_t> claimedPremium) {
    for (const auto& [requirement, milestone] : rewards) {
        // Expects complete lists: a milestone that is missing from them becomes unclaimed again.
        milestone.free->SetClaimed(std::ranges::count(claimedFree, milestone.free->ID) > 0);
        milestone.premium->SetClaimed(std::ranges::count(claimedPremium, milestone.premium->ID) > 0);
    }
    // SetClaimed only stores the flag; the statuses and their events follow here.
    UpdateRewardStatuses();
}

void DualRewardProgressionData::UpdateRewardStatuses() {
    for (const auto& [requirement, milestone] : rewards) {
        milestone.free->UpdateRewardStatus(progress >= requirement, isPremiumUnlocked);
        milestone.premium->UpdateRewardStatus(progress >= requirement, isPremiumUnlocked);
    }
}

namespace {

bool Has(const DualRewardProgressionData::Milestone& milestone, RewardProgressionNodeStatus status) {
    // One matching reward is enough, so a milestone can count as both claimed and claimable.
    return milestone.free->RewardStatus == status || milestone.premium->RewardStatus == status;
}

}

std::optional<std::int32_t> DualRewardProgressionData::GetLowestUnclaimedMilestoneID() const {
    for (const auto& [requirement, milestone] : rewards)
        if (Has(milestone, RewardProgressionNodeStatus::Claimable)) return milestone.free->ID;
    return std::nullopt;
}

std::optional<std::int32_t> DualRewardProgressionData::GetHighestClaimedMilestoneID() const {
    std::optional<std::int32_t> highest;
    // Runs through to the end, so the last match wins: with milestones 1 and 3 claimed but not 2,
    // the result is 3.
    for (const auto& [requirement, milestone] : rewards)
        if (Has(milestone, RewardProgressionNodeStatus::Claimed)) highest = milestone.free->ID;
    return highest;
}

std::optional<std::int32_t> DualRewardProgressionData::GetFirstMilestoneID() const {
    return rewards.Empty() ? std::nullopt : std::optional(rewards.begin()->second.free->ID);
}

}
