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

// A step on the path to a pack's full contents.
struct PurchasePathNodeEntry {
    std::int32_t NodeId = 0;
    std::int32_t Index = 0;
    PurchasePathNodeType Type{};
    ItemIdCounts Reward;
};

// The vault: the player gets small parts of a pack in a fixed order, for free or for watching an ad, and the rest by
// buying it. The server stores the progress.
class KeyPackBreakdownController : public Trackable {
public:
    using Nodes = std::vector<PurchasePathNodeEntry>;
    using Claim = Delegate<bool, const ClaimPurchasePathNodeResponse*>;

    // The instance of the current player.
    static KeyPackBreakdownController& Get();
    KeyPackBreakdownController();
    ~KeyPackBreakdownController() { EndLife(); }

    Event<> OnStatusUpdated;

    static bool IsFeatureActive();
    bool ShouldShowMainScreenShortcut() const { return IsFeatureActive() && GetCurrentPathId(); }

    // One pack for each path, in order.
    static IAPController::List AllOtpPacks();
    // Null when the path has no pack.
    static IAPPointer GetPackForPath(std::int32_t pathId);
    static std::optional<std::int32_t> GetPathIdForProduct(const IAPPointer& iap);
    // The first path on which the player can still get something.
    std::optional<std::int32_t> GetCurrentPathId() const;

    static Nodes GetNodesForPath(std::int32_t pathId);
    bool IsNodeClaimed(std::int32_t pathId, std::int32_t nodeId) const;
    NodeState GetNodeState(std::int32_t pathId, std::int32_t nodeId) const;
    // Some players don't have to watch an ad for a step.
    static PurchasePathNodeType GetEffectiveNodeType(const PurchasePathNodeEntry& node);

    void RefreshStatus(bool force = false);
    // False until the server has answered for the first time. Nobody knows yet whether to offer the vault.
    bool HasAnswer() const { return !IsFeatureActive() || hasAnswer; }
    void ClaimNode(std::int32_t pathId, std::int32_t nodeId, const Claim& onComplete = {});

    // By default, the current path.
    void ShowPopup(std::optional<std::int32_t> pathId = {}) const;
    // False for a pack without steps.
    bool TryShowPopupForIap(const IAPPointer& iap) const;
    // Whether parts of a bought pack still wait for the player.
    bool HasPaidSteps(const IAPPointer& iap) const;
    // Whether a step can be claimed now, for free or for an ad. Always true for packs without steps.
    bool HasStepWithoutPurchase(const IAPPointer& iap) const;
    // The items that the purchase itself gives, if other parts of the pack are free.
    static std::optional<ItemIdCounts> TryGetPurchaseNodeReward(const IAPPointer& iap);

private:
    bool IsPackPurchased(std::int32_t pathId) const;
    bool ArePreviousNodesResolved(const Nodes& nodes, std::int32_t pathId, std::int32_t index) const;
    bool IsAllClaimed(std::int32_t pathId) const;
    void HandlePurchased(const IAPPointer& iap);

    std::map<std::int32_t, std::set<std::int32_t>> claimedNodesByPath;
    std::set<std::int32_t> purchasedPathIds;
    std::optional<DateTime> lastSuccessfulRefreshUtc;
    bool isRefreshing = false;
    bool hasAnswer = false; // also after an error, so that other offers don't wait any longer
    bool isClaiming = false;
};

}
