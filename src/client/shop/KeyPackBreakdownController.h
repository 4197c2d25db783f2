#pragma once

#include "base/core/Event.h"
#include "client/shop/IAPController.h"
#include "shared/enums/PurchasePathNodeType.h"
#include "shared/messages/Shop.h"

#include <map>
#include <optional>
#include <set>
#include <vector>

namespace tolvex {

ENUMERATION(NodeState, std::int32_t, Locked = 0, Claimable = 1, RequiresAd = 2, RequiresPurchase = 3, Claimed = 4);

// A step on the way to all that is in a pack.
struct PurchasePathNodeEntry {
    std::int32_t NodeId = 0;
    std::int32_t Index = 0;
    PurchasePathNodeType Type{};
    ItemIdCounts Reward;
};

// The vault: packs of which the player gets small shares in their order, for free or for an advertisement, and the rest
// when he buys them. The server keeps what he has.
class KeyPackBreakdownController : public Trackable {
public:
    using Nodes = std::vector<PurchasePathNodeEntry>;
    using Claim = Delegate<bool, const ClaimPurchasePathNodeResponse*>;

    // That of this player.
    static KeyPackBreakdownController& Get();
    KeyPackBreakdownController();
    ~KeyPackBreakdownController() { EndLife(); }

    Event<> OnStatusUpdated;

    static bool IsFeatureActive();
    bool ShouldShowMainScreenShortcut() const { return IsFeatureActive() && GetCurrentPathId(); }

    // One for each path, in their order.
    static IAPController::List AllOtpPacks();
    // Null where no pack belongs to the path.
    static IAPPointer GetPackForPath(std::int32_t pathId);
    static std::optional<std::int32_t> GetPathIdForProduct(const IAPPointer& iap);
    // The first one with something left.
    std::optional<std::int32_t> GetCurrentPathId() const;

    static Nodes GetNodesForPath(std::int32_t pathId);
    bool IsNodeClaimed(std::int32_t pathId, std::int32_t nodeId) const;
    NodeState GetNodeState(std::int32_t pathId, std::int32_t nodeId) const;
    // Not everybody has to watch something for it.
    static PurchasePathNodeType GetEffectiveNodeType(const PurchasePathNodeEntry& node);

    void RefreshStatus(bool force = false);
    void ClaimNode(std::int32_t pathId, std::int32_t nodeId, const Claim& onComplete = {});

    // Without a path: the current one.
    void ShowPopup(std::optional<std::int32_t> pathId = {}) const;
    // False when this pack is sold like any other.
    bool TryShowPopupForIap(const IAPPointer& iap) const;
    // Something of it can be had now without buying it. True for a pack that is sold like any other.
    bool HasStepWithoutPurchase(const IAPPointer& iap) const;
    // What buying it gives, where some of it was to be had before.
    static std::optional<ItemIdCounts> TryGetPurchaseNodeReward(const IAPPointer& iap);

private:
    bool IsPackPurchased(std::int32_t pathId) const;
    bool ArePreviousNodesResolved(const Nodes& nodes, std::int32_t pathId, std::int32_t index) const;
    void HandlePurchased(const IAPPointer& iap);

    std::map<std::int32_t, std::set<std::int32_t>> claimedNodesByPath;
    std::set<std::int32_t> purchasedPathIds;
    std::optional<DateTime> lastSuccessfulRefreshUtc;
    bool isRefreshing = false;
    bool isClaiming = false;
};

}
