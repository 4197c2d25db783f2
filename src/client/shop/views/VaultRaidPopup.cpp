/*
 * Shows the steps of one purchase path as a chain of elements and carries out what the player does
 * with them. KeyPackBreakdownController holds the nodes and their states; Refresh turns them into
 * a Step for each element whenever the status changes. A press on an element comes back to
 * HandleStep, which claims the reward, plays a video first or buys the pack, depending on the
 * step's state. The preview button takes a separate path to a popup with the pack's contents.
 */
#include "client/shop/views/VaultRaidPopup.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/foundation/Service.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/partners/IAdvertisingService.h"
#include "client/player/RewardUIHelper.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/BundleContentScreen.h"
#include "client/widgets/CurrencyTypeIconHelper.h"
#include "client/widgets/GenericRewardPopup.h"
#include "client/widgets/Screens.h"
#include "shared/messages/Items.h"
#include "texts/Advertisements.h"
#include "texts/Popups.h"
#include "texts/Shop.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(VaultRaidElementView, Component) {
    FIELDS(picture, amount, light, rarity, arrows, claimButton, claimButtonLabel, claimedRoot, lockedRoot, typeLabel,
           previewButton);
    HANDLERS(OnClaimClicked, OnPreviewClicked);
}

DESCRIBE(VaultRaidPopup, PopupPanel) {
    FIELDS(titleLabel, whenUseful, upperRow, lowerRow, elementTemplate);
}

namespace {

// Entries with a count of zero or less do not raise the rarity, and an empty list gives Common.
RewardRarity GetHighestRewardRarity(const ItemIdCounts& rewards) {
    RewardRarity highest = RewardRarity::Common;
    for (const ItemIdCount& reward : rewards)
        if (reward.Count > 0) highest = std::max(highest, RewardUIHelper::GetRarityForCurrency(reward.CurrencyType()));
    return highest;
}

}

// Goes by the step's type and not its state, because the label is visible on locked steps, whose
// state does not tell what they will ask for.
std::string VaultRaidElementView::GetNodeTypeLabel() const {
    if (step.type == PurchasePathNodeType::Purchase) return step.price;
    return step.type == PurchasePathNodeType::Ad ? Screens_Popup_VaultRaidPopup::RewardedAd
                                                 : Screens_Popup_VaultRaidPopup::FreeGift;
}

// Goes by the state, as HandleStep does, so the text on the button matches what a press will do.
std::string VaultRaidElementView::GetButtonLabel() const {
    if (step.state == NodeState::RequiresPurchase) return step.price;
    return step.state == NodeState::RequiresAd ? Screens_Popup_VaultRaidPopup::WatchAd
                                               : Screens_Popup_VaultRaidPopup::Free;
}

void VaultRaidElementView::Init(const Step& shown, const Delegate<const Step&>& onPressed,
                                const Delegate<const Step&>& onLookedAt) {
    step = shown;
    onClaimClicked = onPressed;
    onPreviewClicked = onLookedAt;
    const bool isPurchase = step.type == PurchasePathNodeType::Purchase;
    const ItemIdCounts& rewards = step.node.Reward;
    // The purchase step shows the pack's icon and no number. A step without rewards is drawn the
    // same way, since front() needs at least one entry.
    if (isPurchase || rewards.empty())
        picture->SetSpriteName(step.purchaseIcon);
    else
        picture->SetSpriteName(CurrencyTypeIconHelper::GetPictureName(rewards.front().CurrencyType()));
    amount->SetText(
        isPurchase || rewards.empty() ? "" : GlobalizationServiceFormatter::NumberToString(rewards.front().Count));
    // Besides these two states, a step is open whether it can be claimed now, needs a video or
    // needs the purchase.
    const bool isOpen = step.state != NodeState::Locked && step.state != NodeState::Claimed;
    picture->SetAlpha(isOpen ? 1 : 0.4F);
    light->SetActive(isOpen);
    rarity->SetColor(RewardUIHelper::GetBackgroundEdgeColor(GetHighestRewardRarity(rewards)));
    // End is 0 and the directions start at 1, so Right turns on arrows[0], Up turns on arrows[2],
    // and End matches no arrow.
    for (std::size_t i = 0; i < arrows.size(); ++i)
        arrows[i]->SetActive(static_cast<std::size_t>(step.way) == i + 1);
    claimButton->SetActive(isOpen);
    claimButtonLabel->SetText(GetButtonLabel());
    claimedRoot->SetActive(step.state == NodeState::Claimed);
    lockedRoot->SetActive(step.state == NodeState::Locked);
    typeLabel->Object().SetActive(step.state == NodeState::Locked);
    typeLabel->SetText(GetNodeTypeLabel());
    previewButton->SetActive(isPurchase);
}

void VaultRaidPopup::Shown() {
    // Subscribes before asking for the status, so that the update it brings reaches Refresh.
    KeyPackBreakdownController::Get().OnStatusUpdated += {this, &VaultRaidPopup::Refresh};
    KeyPackBreakdownController::Get().RefreshStatus(true);
}

void VaultRaidPopup::Hidden() {
    KeyPackBreakdownController::Get().OnStatusUpdated -= {this, &VaultRaidPopup::Refresh};
}

void VaultRaidPopup::Refresh() {
    const auto& vault = KeyPackBreakdownController::Get();
    const IAPPointer pack = KeyPackBreakdownController::GetPackForPath(Subject());
    titleLabel->SetText(pack ? pack->Name() : std::string(Screens_Popup_VaultRaidPopup::Title));
    const std::string later = pack ? pack->WhenUseful() : std::string();
    whenUseful->Object().SetActive(!later.empty());
    whenUseful->SetText(later);
    const auto nodes = KeyPackBreakdownController::GetNodesForPath(Subject());
    // Elements are added but not destroyed. The row is picked from the index at creation, and
    // since an element keeps its index, it does not have to move later.
    while (spawnedElements.size() < nodes.size())
        spawnedElements.emplace_back(
            elementTemplate.Make(IsInUpperRow(spawnedElements.size()) ? upperRow.Get() : lowerRow.Get()));
    for (std::size_t i = 0; i < spawnedElements.size(); ++i) {
        // Elements left over from a longer path are hidden and keep their old contents.
        spawnedElements[i]->Object().SetActive(i < nodes.size());
        if (i < nodes.size())
            spawnedElements[i]->Init({nodes[i], KeyPackBreakdownController::GetEffectiveNodeType(nodes[i]),
                                      vault.GetNodeState(Subject(), nodes[i].NodeId),
                                      pack ? pack->PriceDisplay() : std::string(),
                                      pack ? pack->FirstBackgroundImage() : std::string(), WayFrom(i, nodes.size())},
                                     {this, &VaultRaidPopup::HandleStep}, {this, &VaultRaidPopup::ShowPurchasePreview});
    }
}

// Six steps give Down, Right, Up, Right, Down, End: even steps change the row and odd ones move on
// within it. This must agree with IsInUpperRow, which places the elements, or the arrows would
// point the wrong way. The test adds 1 to the index because count - 1 would wrap round for a count
// of zero.
VaultWay VaultRaidPopup::WayFrom(std::size_t index, std::size_t count) {
    if (index + 1 >= count) return VaultWay::End;
    if (index % 2 == 1) return VaultWay::Right;
    return IsInUpperRow(index) ? VaultWay::Down : VaultWay::Up;
}

// Locked and claimed steps match none of the tests, so a press on them has no effect.
void VaultRaidPopup::HandleStep(const VaultRaidElementView::Step& step) {
    if (step.state == NodeState::Claimable) ClaimNode(step.node.NodeId);
    if (step.state == NodeState::RequiresAd) WatchAdThenClaim(step.node.NodeId);
    if (step.state == NodeState::RequiresPurchase) BuyPack();
}

void VaultRaidPopup::ClaimNode(std::int32_t nodeId) {
    // Captures the number and not the step, because a Refresh can overwrite the element's step
    // before the answer comes.
    const auto claimed = [this, nodeId](bool worked, const ClaimPurchasePathNodeResponse* response) {
        if (!worked) {
            // A step that still requires a video gets here through WatchAdThenClaim, so the player
            // has already watched it to the end and the reward is recorded as owed. After another
            // failed claim nothing is recorded.
            if (KeyPackBreakdownController::Get().GetNodeState(Subject(), nodeId) == NodeState::RequiresAd)
                Service::Get<IAdvertisingService>().OweReward(VideoAd::PurchasePath);
            return;
        }
        // Items with a count of zero are left out, so a response with nothing else also counts as
        // empty and leads to the step's own reward. If that is empty too, no popup appears.
        ItemIdCounts granted;
        for (const auto& item : response->CountableItems)
            if (item->Count > 0) granted.emplace_back(item->BaseItemId, item->Count);
        // Without items in the response, shows the step's reward.
        for (const PurchasePathNodeEntry& node : KeyPackBreakdownController::GetNodesForPath(Subject()))
            if (granted.empty() && node.NodeId == nodeId) granted = node.Reward;
        if (!granted.empty())
            PopupSystem::Instance().Show(Popups::GenericRewardPopup, ReceivedReward{.items = granted});
    };
    KeyPackBreakdownController::Get().ClaimNode(Subject(), nodeId, {this, claimed});
}

void VaultRaidPopup::WatchAdThenClaim(std::int32_t nodeId) {
    auto& advertisements = Service::Get<IAdvertisingService>();
    // A video that is broken off early claims nothing.
    const auto watched = [this, nodeId](bool toTheEnd) {
        if (toTheEnd) ClaimNode(nodeId);
    };
    if (!advertisements.IsVideoAdsAvailable(VideoAd::PurchasePath))
        PopupSystem::Instance().ShowMessagePopup(Screens_Popup::NoVideo);
    advertisements.ShowVideoAd(VideoAd::PurchasePath, {this, watched}, {});
}

// Logs a missing pack, unlike Refresh, which copes without one by using a general title and empty
// texts.
IAPPointer VaultRaidPopup::Pack() const {
    const IAPPointer pack = KeyPackBreakdownController::GetPackForPath(Subject());
    if (!pack) Log::e(Format("VaultRaidPopup: could not find OTP pack for path {0}", Subject()));
    return pack;
}

void VaultRaidPopup::BuyPack() {
    if (const IAPPointer pack = Pack())
        IAPController::Get().BuyProduct(pack, PurchaseLocation::FeatureScreen, ReferrerPurchasePlacement::OTPPackPopup);
}

// Before its turn, and after the purchase, the pack can only be viewed.
void VaultRaidPopup::ShowPurchasePreview(const VaultRaidElementView::Step& step) {
    const IAPPointer pack = Pack();
    if (!pack) return;
    // Closes the preview before the purchase starts. BuyPack looks the pack up again, so if it is
    // gone by then, nothing is bought.
    const auto buy = [this](std::int32_t) {
        PopupSystem::Instance().HidePopup<BundleContentScreen>();
        BuyPack();
    };
    // The currencies come from the step's reward, while the name, assets and price come from the
    // pack.
    BundleContent content{.name = pack->Name(),
                          .iapID = pack->ID,
                          .assetIDs = pack->ContainedAssets(),
                          .currencies = CurrencyDataCollection::Create(step.node.Reward),
                          .storePrice = pack->PriceDisplay(),
                          .actionDescription = Screens_BundleContentPopup::OpeningVault,
                          .headerSprite = "Chest"};
    if (step.state == NodeState::RequiresPurchase) content.onConfirm = {this, buy};
    PopupSystem::Instance().Show(Popups::BundleContentScreen, content);
}

}
