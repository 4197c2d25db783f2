/*
 * Divides a pack of type OTP into a path of steps that the player takes in order: free ones, ones
 * that need an ad, and the purchase itself. A pack's product ID decides its path, and GetNodeState
 * works out a step's state from the claimed steps, the purchased paths and the steps before it.
 * RefreshStatus and ClaimNode fill the claimed steps from the server's answers, while the shop's
 * OnPurchased event marks a path as purchased. These changes end in OnStatusUpdated, after which
 * listeners can ask for the states again.
 */
#include "client/shop/KeyPackBreakdownController.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/link/Ask.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/UserAdsEcpm.h"
#include "client/player/UserController.h"
#include "client/player/UserPurchases.h"
#include "client/screens/PopupSystem.h"
#include "client/shop/Screens.h"
#include "client/shop/offers/OffersHandlers.h"
#include "shared/messages/Operations.h"
#include "shared/rules/PurchasePathHelper.h"
#include "shared/rules/UserAdsEcpmHelper.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr double SessionCacheSeconds = 60;

// Without ad data the player isn't in the group, so ad steps count as free.
bool IsInAdMonTrackGroup() {
    const UserAdsEcpm* const ads = UserController::UserAdsEcpm();
    return ads && UserAdsEcpmHelper::IsInAdMonTrackGroup(UserController::UserPurchases().HasAnyPurchase(),
                                                         ads->GetTrackedEcpm());
}

// The common condition for treating a product as a path: the feature is active, the product exists
// and is an OTP pack, and its ID belongs to a path.
std::optional<std::int32_t> PathThatIsShown(const IAPPointer& iap) {
    const bool isOpen = KeyPackBreakdownController::IsFeatureActive() && iap && iap->Type() == IapType::OTP;
    return isOpen ? KeyPackBreakdownController::GetPathIdForProduct(iap) : std::nullopt;
}

// Prefers a pack that can be bought, then one that is on sale.
int RankOf(const IAPPointer& pack) {
    // Gives 3 for a pack on sale with purchases left, 2 for one on sale without any, and 0 for the
    // rest.
    return (pack->IsOngoing() ? 2 : 0) + (pack->IsOngoing() && pack->AnyPurchasesRemaining() ? 1 : 0);
}

}

KeyPackBreakdownController& KeyPackBreakdownController::Get() {
    return Session::Get<KeyPackBreakdownController>();
}

KeyPackBreakdownController::KeyPackBreakdownController() {
    // Purchases are noted from here on. IsPackPurchased recognizes earlier ones by the remaining
    // count.
    IAPController::Get().OnPurchased += {this, &KeyPackBreakdownController::HandlePurchased};
}

bool KeyPackBreakdownController::IsFeatureActive() {
    return CohortsABTestingController::IsKeyPackBreakdownTestActive();
}

std::optional<std::int32_t> KeyPackBreakdownController::GetPathIdForProduct(const IAPPointer& iap) {
    return iap ? PurchasePathHelper::GetPathIdFromProductId(iap->Row().ProductId) : std::nullopt;
}

// Several packs can belong to one path; the one with the highest rank stands for it, and the first
// wins a tie. The map sorts by path ID, so the packs come in the order in which GetCurrentPathId
// tries the paths.
IAPController::List KeyPackBreakdownController::AllOtpPacks() {
    std::map<std::int32_t, IAPPointer> byPath;
    for (const IAPPointer& pack : IAPController::Get().GetAllIAPs(IapType::OTP))
        if (const auto path = GetPathIdForProduct(pack)) {
            // A new path starts with a null pointer, which has to be checked before RankOf uses
            // it.
            IAPPointer& best = byPath[*path];
            if (!best || RankOf(pack) > RankOf(best)) best = pack;
        }
    IAPController::List packs;
    for (const auto& [path, pack] : byPath)
        packs.push_back(pack);
    return packs;
}

IAPPointer KeyPackBreakdownController::GetPackForPath(std::int32_t pathId) {
    for (const IAPPointer& pack : AllOtpPacks())
        if (GetPathIdForProduct(pack) == pathId) return pack;
    return nullptr;
}

std::optional<std::int32_t> KeyPackBreakdownController::GetCurrentPathId() const {
    for (const IAPPointer& pack : AllOtpPacks()) {
        // Has a value, since AllOtpPacks leaves out packs without a path.
        const std::int32_t path = *GetPathIdForProduct(pack);
        // Normally the first path with an unclaimed step is the current one: if all of path 1 is
        // claimed, path 2 follows. Once the vault is over, only paths count that were purchased
        // and still have steps to claim.
        if (OTPOffersHandler::IsVaultOver() ? HasPaidSteps(pack) : !IsAllClaimed(path)) return path;
    }
    return std::nullopt;
}

// The rewards are built from the pack's contents, which scale with the player's progress, so they
// can differ between calls. A path without a pack has no steps.
KeyPackBreakdownController::Nodes KeyPackBreakdownController::GetNodesForPath(std::int32_t pathId) {
    const IAPPointer pack = GetPackForPath(pathId);
    if (!pack) return {};
    const ItemIdCounts contents = pack->ContainedCurrencies();
    const auto path = PurchasePathHelper::GetNodes(pathId, pack->Row().ProductId);
    Nodes nodes;
    for (const auto& node : path)
        nodes.push_back({node.NodeId, node.Index, node.Type, PurchasePathHelper::BuildReward(node, contents, path)});
    return nodes;
}

bool KeyPackBreakdownController::IsNodeClaimed(std::int32_t pathId, std::int32_t nodeId) const {
    const auto claimed = claimedNodesByPath.find(pathId);
    return claimed != claimedNodesByPath.end() && claimed->second.contains(nodeId);
}

// Also true for a path without steps, because all_of accepts an empty list.
bool KeyPackBreakdownController::IsAllClaimed(std::int32_t pathId) const {
    return std::ranges::all_of(GetNodesForPath(pathId),
                               [&](const PurchasePathNodeEntry& node) { return IsNodeClaimed(pathId, node.NodeId); });
}

// Needs one successful refresh: before it, steps claimed earlier may be unknown here, and a
// finished path would seem to have some left.
bool KeyPackBreakdownController::HasPaidSteps(const IAPPointer& iap) const {
    const auto path = PathThatIsShown(iap);
    return path && lastSuccessfulRefreshUtc && IsPackPurchased(*path) && !IsAllClaimed(*path);
}

// The set answers right after a purchase, even if the remaining count hasn't been updated yet. The
// count covers packs that were used up before.
bool KeyPackBreakdownController::IsPackPurchased(std::int32_t pathId) const {
    if (purchasedPathIds.contains(pathId)) return true;
    const IAPPointer pack = GetPackForPath(pathId);
    return pack && !pack->AnyPurchasesRemaining();
}

PurchasePathNodeType KeyPackBreakdownController::GetEffectiveNodeType(const PurchasePathNodeEntry& node) {
    return node.Type == PurchasePathNodeType::Ad && !IsInAdMonTrackGroup() ? PurchasePathNodeType::Free : node.Type;
}

// For index 2 this checks the steps 0 and 1; the first step has none before it and passes. A
// purchase step is also resolved by a bought pack, so the player needn't wait until the server's
// list contains it.
bool KeyPackBreakdownController::ArePreviousNodesResolved(const Nodes& nodes, std::int32_t pathId,
                                                          std::int32_t index) const {
    return std::ranges::all_of(nodes, [&](const PurchasePathNodeEntry& node) {
        return node.Index >= index || IsNodeClaimed(pathId, node.NodeId) ||
               (node.Type == PurchasePathNodeType::Purchase && IsPackPurchased(pathId));
    });
}

// The order of the checks matters: a claimed step stays Claimed even if an earlier one is open,
// and the step's type counts only after all earlier ones are resolved. With step 0 claimed, an ad
// at 1 and the purchase at 2, step 1 is RequiresAd and step 2 Locked. An unknown step is Locked,
// so ClaimNode refuses it.
NodeState KeyPackBreakdownController::GetNodeState(std::int32_t pathId, std::int32_t nodeId) const {
    const Nodes nodes = GetNodesForPath(pathId);
    const auto node = std::ranges::find(nodes, nodeId, &PurchasePathNodeEntry::NodeId);
    if (node == nodes.end()) return NodeState::Locked;
    if (IsNodeClaimed(pathId, nodeId)) return NodeState::Claimed;
    if (!ArePreviousNodesResolved(nodes, pathId, node->Index)) return NodeState::Locked;
    const PurchasePathNodeType type = GetEffectiveNodeType(*node);
    if (type == PurchasePathNodeType::Ad) return NodeState::RequiresAd;
    return type == PurchasePathNodeType::Purchase && !IsPackPurchased(pathId) ? NodeState::RequiresPurchase
                                                                              : NodeState::Claimable;
}

void KeyPackBreakdownController::RefreshStatus(bool force) {
    // Even a forced refresh doesn't start a second request while one is running.
    if (!IsFeatureActive() || isRefreshing) return;
    const DateTime now = CustomDate::ServerNow();
    // Within 60 seconds of a success, only a forced call asks again. A failure doesn't set the
    // time, so the next call may ask at once.
    if (!force && lastSuccessfulRefreshUtc && (now - *lastSuccessfulRefreshUtc).TotalSeconds() < SessionCacheSeconds)
        return;
    isRefreshing = true;
    const auto answered = [this](const GetPurchasePathStatusResponse& response) {
        isRefreshing = false;
        hasAnswer = true;
        lastSuccessfulRefreshUtc = CustomDate::ServerNow();
        // Adds to the known steps instead of replacing them, so a step claimed while this request
        // was running isn't lost.
        for (const auto& [path, nodes] : response.ClaimedNodes)
            claimedNodesByPath[path].insert(nodes.begin(), nodes.end());
        OnStatusUpdated();
    };
    const auto failed = [this](std::int16_t error) {
        isRefreshing = false;
        // Set after a failure too: it tells that the request has ended, not that the claimed steps
        // are known.
        hasAnswer = true;
        Log::e(Format("KeyPackBreakdown: GetPurchasePathStatus failed with error {0}", error));
        OnStatusUpdated();
    };
    Ask(Operations::GetPurchasePathStatusOp, {},
        {.answered = {this, answered}, .failed = {this, failed}, .failure = Failure::IsSilent});
}

// Calls onComplete with false and null if the claim is refused or fails, and with the response if
// it succeeds. A step in the state RequiresAd is accepted as well; showing the ad isn't done here.
void KeyPackBreakdownController::ClaimNode(std::int32_t pathId, std::int32_t nodeId, const Claim& onComplete) {
    const NodeState state = GetNodeState(pathId, nodeId);
    const bool canBeClaimed = state == NodeState::Claimable || state == NodeState::RequiresAd;
    if (!canBeClaimed)
        Log::w(Format("KeyPackBreakdown: ClaimNode blocked. path={0}, node={1}, state={2}", pathId, nodeId, state));
    if (!IsFeatureActive() || isClaiming || !canBeClaimed) return onComplete(false, nullptr);
    isClaiming = true;
    // Captures copies of the IDs and of onComplete, because the references passed in may be gone
    // when the answer comes.
    const auto answered = [=, this](const ClaimPurchasePathNodeResponse& response) {
        // The flag and the claimed step are updated before onComplete, so the callback sees the
        // new state and can claim the next step. It shouldn't keep the pointer to the response
        // beyond the call.
        isClaiming = false;
        claimedNodesByPath[pathId].insert(nodeId);
        Log::i(Format("KeyPackBreakdown: claimed path={0} node={1}", pathId, nodeId));
        onComplete(true, &response);
        OnStatusUpdated();
    };
    const auto failed = [=, this](std::int16_t) {
        isClaiming = false;
        onComplete(false, nullptr);
        RefreshStatus(true); // the player may have claimed it on another device, or only the response was lost
    };
    Ask(Operations::ClaimPurchasePathNodeOp, {.PathId = pathId, .NodeId = nodeId},
        {.answered = {this, answered}, .failed = {this, failed}});
}

// Notes that a pack was bought: the server has delivered the rest of it and marked the step.
void KeyPackBreakdownController::HandlePurchased(const IAPPointer& iap) {
    const auto path = iap->Type() == IapType::OTP ? GetPathIdForProduct(iap) : std::nullopt;
    if (!path) return;
    // Noted before the refresh, so the steps behind the purchase can open without waiting for the
    // server. The listeners are told at once for the same reason.
    purchasedPathIds.insert(*path);
    RefreshStatus(true);
    OnStatusUpdated();
}

// Without a path it takes the current one; if there is none either, it logs an error and shows
// nothing.
void KeyPackBreakdownController::ShowPopup(std::optional<std::int32_t> pathId) const {
    if (!IsFeatureActive()) return;
    if (!pathId) pathId = GetCurrentPathId();
    if (!pathId) return void(Log::e("KeyPackBreakdown: ShowPopup — no OTP pack to build nodes from."));
    PopupSystem::Instance().Show(Popups::VaultRaidPopup, *pathId);
}

bool KeyPackBreakdownController::TryShowPopupForIap(const IAPPointer& iap) const {
    const auto path = PathThatIsShown(iap);
    if (path) ShowPopup(path);
    return path.has_value();
}

// A product without a shown path gives true. For a path, the answer is false until a refresh has
// succeeded, since the claimed steps aren't known before.
bool KeyPackBreakdownController::HasStepWithoutPurchase(const IAPPointer& iap) const {
    const auto path = PathThatIsShown(iap);
    if (!path) return true;
    return lastSuccessfulRefreshUtc &&
           std::ranges::any_of(GetNodesForPath(*path), [&](const PurchasePathNodeEntry& node) {
               const NodeState state = GetNodeState(*path, node.NodeId);
               return state == NodeState::Claimable || state == NodeState::RequiresAd;
           });
}

// Returns the first purchase step's reward that isn't empty. nullopt can mean either that no path
// is shown for the product or that its path has no such step.
std::optional<ItemIdCounts> KeyPackBreakdownController::TryGetPurchaseNodeReward(const IAPPointer& iap) {
    const auto path = PathThatIsShown(iap);
    if (!path) return std::nullopt;
    for (const PurchasePathNodeEntry& node : GetNodesForPath(*path))
        if (node.Type == PurchasePathNodeType::Purchase && !node.Reward.empty()) return node.Reward;
    return std::nullopt;
}

}
