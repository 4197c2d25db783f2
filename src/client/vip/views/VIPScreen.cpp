/*
 * Shows one VIP level at a time and lets the player page through the levels and claim their
 * rewards. The paging handlers all go through View, which clamps the level, stores it and redraws
 * the screen from it, including the bar and the rewards. While the screen is shown, a change of
 * points leads back to the player's own level, and an update of the bonuses redraws just the
 * rewards. RefreshScreen takes the level from the subject the first time and later keeps the one
 * in view.
 */
#include "client/vip/views/VIPScreen.h"

#include "base/core/Text.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Sprite.h"
#include "client/foundation/Constant.h"
#include "client/foundation/PopupHooks.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/vip/widgets/VIPLevelBadge.h"
#include "client/widgets/BundleContentDisplay.h"
#include "client/widgets/ItemPicture.h"
#include "shared/data/Storage.h"
#include "shared/tables/VipLevelGSI.h"
#include "texts/Common.h"
#include "texts/Shop.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(VIPScreen, VekScreen) {
    FIELDS(chest, currentlyViewedLevelBadge, currentLevelMarker, currentLevelLock, levelName, previous,
           previousVIPLevelBadge, previousLevelLock, previousLevelRedDot, following, nextVIPLevelBadge, nextLevelLock,
           nextLevelRedDot, barStartBadge, vipBar, vipBarLabel, barTargetBadge, needToUnlockLabel, perksHeader, perks,
           rewardsHeader, rewardNames, gymItem, rewards, claimButton, claimState);
    HANDLERS(NextVipLevelPressed, PreviousVipLevelPressed, OnViewCurrent, OnViewTarget, OnClaim, OnGoToStore);
}

void VIPScreen::RefreshScreen() {
    ChangeCrossPanelTitle("");
    // 0 means that no level has been viewed yet. After that the subject is no longer read, so a
    // refresh doesn't undo the player's paging.
    if (currentlyViewedVIPLevel == 0) currentlyViewedVIPLevel = Subject().value_or(0);
    View(currentlyViewedVIPLevel > 0 ? currentlyViewedVIPLevel : VIPController::GetUserVIPLevel());
}

void VIPScreen::Shown() {
    VekScreen::Shown();
    UserController::UserEconomy().SubscribeToCurrencyNotifier(CurrencyType::VipPoints,
                                                              {this, &VIPScreen::HandlePoints});
    UserBonuses::OnUpdated() += {this, &VIPScreen::ShowRewards};
}

void VIPScreen::Hidden() {
    VekScreen::Hidden();
    UserBonuses::OnUpdated() -= {this, &VIPScreen::ShowRewards};
    // The screen may be hidden after the user data is gone, and then there is no economy to
    // unsubscribe from.
    if (UserController::HasUserData())
        UserController::UserEconomy().UnsubscribeToCurrencyNotifier(CurrencyType::VipPoints,
                                                                    {this, &VIPScreen::HandlePoints});
}

void VIPScreen::View(std::int32_t level) {
    const auto grid = Storage::GetGrid<VipLevelGSI>();
    // Without levels there is nothing to draw, and the clamp below needs an upper bound of at
    // least 1.
    if (grid->GetMaxLevel() < 1) return;
    // The handlers can pass a level one step too far because it is corrected here. A player at
    // level 0 sees level 1.
    currentlyViewedVIPLevel = std::clamp(level, 1, grid->GetMaxLevel());
    chest->SetSpriteName(Constant::SpriteName::vipChestPrefix + std::to_string(currentlyViewedVIPLevel));
    const std::int32_t own = VIPController::GetUserVIPLevel();
    currentlyViewedLevelBadge->Init(currentlyViewedVIPLevel);
    currentLevelMarker->SetActive(currentlyViewedVIPLevel == own);
    currentLevelLock->SetActive(currentlyViewedVIPLevel > own);
    levelName->SetText(grid->Get(currentlyViewedVIPLevel)->Name());
    previous->SetActive(currentlyViewedVIPLevel > 1);
    // At level 1 this passes 0, which hides the badge.
    previousVIPLevelBadge->Init(currentlyViewedVIPLevel - 1);
    // The level before can be locked too: a player at level 2 who views level 4 hasn't reached
    // level 3.
    previousLevelLock->SetActive(currentlyViewedVIPLevel - 1 > own);
    following->SetActive(currentlyViewedVIPLevel < grid->GetMaxLevel());
    nextVIPLevelBadge->Init(currentlyViewedVIPLevel + 1);
    nextLevelLock->SetActive(currentlyViewedVIPLevel + 1 > own);
    RefreshVipBar();
    perksHeader->SetText(Screens_VIP::PerksHeader(currentlyViewedVIPLevel));
    perks->Show(VIPController::GetPerks(currentlyViewedVIPLevel));
    rewardsHeader->SetText(Screens_VIP::RewardsHeader(currentlyViewedVIPLevel));
    ShowRewards();
}

// Shows the player's own progress, unless the level before the selected one must be reached first.
void VIPScreen::RefreshVipBar() {
    const auto grid = Storage::GetGrid<VipLevelGSI>();
    const std::int32_t level = VIPController::GetUserVIPLevel();
    const std::int32_t next = level + 1;
    const bool isAtTop = next > grid->GetMaxLevel();
    barStartBadge->Init(level);
    barTargetBadge->Init(isAtTop ? 0 : next);
    // The bar leads to the player's next level, so it fits levels up to that one. At level 2 it is
    // shown for level 3, while level 4 shows that level 3 is needed first.
    const bool isNear = currentlyViewedVIPLevel <= next;
    vipBar->Object().SetActive(isNear);
    vipBarLabel->Object().SetActive(isNear);
    needToUnlockLabel->Object().SetActive(!isNear);
    needToUnlockLabel->SetText(Screens_VIP::NeedToUnlock(currentlyViewedVIPLevel - 1));
    // Must return before the lookup below, since there is no row after the top level.
    if (isAtTop) {
        vipBar->SetValue(1);
        return vipBarLabel->SetText(Screens_VIP::MaxVipReached);
    }
    const std::int64_t needed = grid->Get(next)->Points;
    const std::int32_t points = UserController::UserEconomy().VIPPoints().Count;
    // The bar measures all points against the next threshold, not the part gained since the
    // current level. With 100 points and the next level at 200, it is half full even if the
    // current level began at 100.
    vipBar->SetValue(static_cast<float>(points) / static_cast<float>(needed));
    vipBarLabel->SetText(Game_Common::Unit1OutOfUnit2(GlobalizationServiceFormatter::NumberToString(points),
                                                      GlobalizationServiceFormatter::NumberToString(needed)));
}

// Gathers the one-time rewards of the viewed level into cosmetics, countable items and a gym
// machine, then sets the names, the pictures and the claim state. It depends on the viewed level
// that View has stored, and also runs alone when the bonuses change.
void VIPScreen::ShowRewards() {
    const auto unclaimed = VIPController::GetUnclaimedVIPLevels();
    const bool isReached = VIPController::GetUserVIPLevel() >= currentlyViewedVIPLevel;
    const bool isClaimable = std::ranges::find(unclaimed, currentlyViewedVIPLevel) != unclaimed.end();
    std::vector<std::int32_t> assets;
    ItemIdCounts items;
    std::int16_t machine = 0;
    std::string clothesOrMachine;
    for (const auto& reward : VIPController::GetOneTimeRewards(currentlyViewedVIPLevel)) {
        if (reward->RewardType != VipRewardType::ClaimableRewards) clothesOrMachine = VipRewardData{reward}.Name();
        if (reward->RewardType == VipRewardType::CosmeticItem) assets = reward->GetValueAsAssets();
        ItemIdCountArrayExt::AddTo(items, reward->GetValueAsItems(VipRewardType::ClaimableRewards));
        for (const ItemIdCount& item : reward->GetValueAsItems(VipRewardType::GymItem))
            machine = item.ItemId;
    }
    // Skipped for a claimed level: its cosmetics are owned because of the claim itself, and the
    // screen goes on showing what the level gave. It has to come before the names and pictures,
    // which are made from both lists.
    if (!isReached || isClaimable) BundleContentDisplay::ReplaceOwned(assets, items);
    std::vector<std::string> names;
    if (machine != 0 || !assets.empty()) names.push_back(clothesOrMachine);
    std::ranges::sort(items, {}, &ItemIdCount::ItemId); // cash before credits, like the pictures
    for (const ItemIdCount& item : items)
        names.push_back(CurrencyData(item).GetLocalizedFullDescription(false));
    rewardNames->SetText(Text::Join(names, "\n"));
    rewards->ShowContent(assets, CurrencyDataCollection::Create(items));
    gymItem->Object().SetActive(machine != 0);
    if (machine != 0) gymItem->Show(machine);
    claimButton->SetActive(isClaimable);
    claimState->Object().SetActive(!isClaimable);
    // A level without the button is either claimed already or not reached yet, and the text tells
    // which.
    claimState->SetText(isReached ? std::string(Screens_VIP::Claimed)
                                  : Screens_VIP::UnlockedWhenReaching(std::to_string(currentlyViewedVIPLevel)));
    // The unclaimed levels are in ascending order, so the first and the last are enough to know
    // whether any lie on either side. With 2 and 5 unclaimed, level 3 shows both dots.
    previousLevelRedDot->SetActive(!unclaimed.empty() && unclaimed.front() < currentlyViewedVIPLevel);
    nextLevelRedDot->SetActive(!unclaimed.empty() && unclaimed.back() > currentlyViewedVIPLevel);
}

void VIPScreen::OnClaim() {
    const auto claimed = [this] {
        // Redraws first, so that the button below reflects the result of the claim. If the level
        // is still claimable, the button stays and the rewards don't pop.
        View(currentlyViewedVIPLevel);
        if (!claimButton->ActiveSelf()) rewards->Pop();
    };
    VIPController::ClaimVIPRewards(currentlyViewedVIPLevel, {this, claimed});
}

void VIPScreen::OnGoToStore() {
    OpenShopBundleScreens(ShopEntrance::Front);
}

}
