/*
 * Shows one piece of equipment with its facts, price and number owned, and lets the player buy it
 * if it was opened from the shop. RefreshScreen looks the item up and fills everything in; the
 * other methods rely on the item it has found. A purchase goes from Purchase, usually through a
 * confirmation, to Buy and, once settled, to HandleBought, which refreshes the screen or returns
 * to the gym. The tutorial's guide can make the item free and point at the button.
 */
#include "client/gym/views/shop/ShopEquipmentItemInfo.h"

#include "base/core/Text.h"
#include "base/ui/Markup.h"
#include "client/device/audio/AudioManager.h"
#include "client/fighters/SkillData.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/Gym.h"
#include "client/gym/ItemGSIExt.h"
#include "client/gym/views/GymItem.h"
#include "client/gym/views/GymType.h"
#include "client/hub/Screens.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "shared/data/Storage.h"
#include "texts/Common.h"
#include "texts/Gym.h"
#include "texts/Popups.h"
#include "texts/Shop.h"
#include "texts/Tutorial.h"

#include <cmath>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ShopEquipmentItemInfo, VekScreen) {
    FIELDS(portrait, nameLabel, descriptionLabel, usableLabel, tierLabel, maxTierIndicator, currentlyOwnedLabel,
           equipmentFacts, maxSkillpointsLabel, timeReductionLabel, prestigeGenerationRateLabel, prestigeMaxCapLabel,
           gridSizeLabel, generationPowerLabel, generationPower, skillNames, trains, purchaseButtonParent,
           cantOwnMoreIndicator, priceDisplay, freeIndicator, purchase);
    HANDLERS(Purchase, ExplainPrestige);
}

namespace {

bool HasRoomFor(GridArea item) {
    GymType* const gym = GymType::Own();
    // Without an own gym, there is no grid to search, so no warning about space is given.
    if (!gym) return true; // unknown
    return !gym->Grid().FreeSpots(item.width, item.height).empty();
}

}

void ShopEquipmentItemInfo::RefreshScreen() {
    ChangeCrossPanelTitle({}, Subject().ViewedInShop ? Balance::IsShown : Balance::IsHidden);
    const auto table = Storage::GetGrid<ItemGSI>();
    item = table->Get(Subject().ItemID);
    // The labels keep their former content if the table doesn't know the item.
    if (!item) return;
    const auto number = [](double value) { return GlobalizationServiceFormatter::NumberToString(value); };
    portrait->ShowItem(Subject().ItemID);
    nameLabel->SetText(ui::Markup::Escape(item->DisplayName()));
    descriptionLabel->SetText(item->Description());
    const GridArea area = GymItem::SizeOf(Subject().ItemID);
    const std::string whyUseless = ShopGuide::WhyUseless(*item);
    // A reason why the item is useless takes precedence over missing space, and the grid is only
    // searched if there is no such reason and the item can be bought here.
    if (whyUseless.empty() && Subject().ViewedInShop && !HasRoomFor(area))
        usableLabel->SetText(Screens_Design::NoFreePlace); // the player can still buy it and store it
    else
        usableLabel->SetText(whyUseless);
    const bool hasTiers = table->MoreThanOneItemInGroup(*item);
    // Also true for an item without any tiers, hence the additional check of hasTiers for the
    // indicator below. The generation power further down is meant to appear for both kinds.
    const bool isAtTop = !table->GetNextUpgradeItem(*item);
    tierLabel->Object().SetActive(hasTiers);
    maxTierIndicator->SetActive(hasTiers && isAtTop);
    tierLabel->SetText(Screens_Shop_Facilities::ItemTierLimitValue(item->Tier));

    equipmentFacts->SetActive(!item->IsDecoration);
    const auto tier = item->TierGRSI();
    // An item without tier data shows 0 skill points.
    maxSkillpointsLabel->SetText(number(tier ? tier->MaxSkillPoints : 0));
    timeReductionLabel->SetText(GlobalizationServiceFormatter::PercentToString(item->TrainingTimeReduce / 100.0));
    // Hides the label's parent, so that everything grouped with the label disappears if the item
    // saves no time.
    timeReductionLabel->Object().Parent()->SetActive(item->TrainingTimeReduce > 0);
    prestigeGenerationRateLabel->SetText(
        GlobalizationServiceFormatter::NumberToString(item->GeneratePrestige, 1, true));
    const double vip = ItemGSIExt::CurrentPrestigeBonuses().Vip;
    // The bonus is a percentage on top of the limit, rounded down: a limit of 55 with a bonus of
    // 10 gives 5.5 + 55 = 60.5, shown as 60.
    prestigeMaxCapLabel->SetText(number(std::floor(vip / 100 * item->PrestigeLimit + item->PrestigeLimit)));
    gridSizeLabel->SetText(Game_Common::Unit1xUnit2(area.width, area.height));
    generationPower->SetActive(item->IsDecoration || isAtTop);
    generationPowerLabel->SetText(number(ItemGSIExt::GetItemGenerationPower(*item)));

    trains->SetActive(!item->TrainingTypeIds.empty());
    std::vector<std::string> names;
    // SkillData is only made to get the skill's name, so its second argument doesn't matter here.
    for (const std::uint8_t skill : item->TrainingTypeIds)
        names.push_back(SkillData(static_cast<AllSkillsEnum>(skill), 0).GetName());
    skillNames->SetText(Text::Join(names, " · "));
    priceDisplay->Init(ItemGSIExt::GetItemPrice(*item));
    priceDisplay->ValidateAmountAgainstUserCurrencies();
    ShowOwned();
    ShowGuide();
}

// Shows either the price or the free indicator. It is separate from RefreshScreen so that a step
// of the guide can update these parts without filling in the whole screen again.
void ShopEquipmentItemInfo::ShowGuide() {
    const ShopGuide guide = Guide();
    freeIndicator->SetActive(guide.IsFree);
    priceDisplay->Object().SetActive(!guide.IsFree);
    if (guide.IsNext) ShopGuide::PointAt(*this, purchase);
    if (ShopGuide::IsAt(ShopGuide::Buy))
        ShopGuide::ShowMessage(Tutorial_Unlocks_BaseSkills::Message_5, DialoguePosition::BottomLeft);
}

void ShopEquipmentItemInfo::ShowNavigation(const NavigationStep&) {
    ShowGuide();
}

void ShopEquipmentItemInfo::ShowOwned() {
    const int owned = ShopItem::CountOwned(*item);
    const bool isFull = !ShopItem::CanOwnMore(*item);
    // Decorations show a plain number; other equipment also shows the most one can own, as in 3
    // out of 5.
    currentlyOwnedLabel->SetText(item->IsDecoration ? Screens_Shop::OwnedAmount(owned)
                                                    : Screens_Shop::OwnedAmount(std::string(
                                                          Game_Common::Unit1OutOfUnit2(owned, ShopItem::MostOwned()))));
    currentlyOwnedLabel->SetColor(ui::Ink::Named(isFull && Subject().ViewedInShop ? "bad" : "text"));
    // In the shop, either this indicator or the purchase button is visible. Elsewhere, both are
    // hidden, as nothing can be bought there.
    cantOwnMoreIndicator->SetActive(isFull && Subject().ViewedInShop);
    purchaseButtonParent->SetActive(!isFull && Subject().ViewedInShop);
}

void ShopEquipmentItemInfo::ExplainPrestige() {
    PopupSystem::Instance().Show(Popups::PrestigeInfoPopup);
}

void ShopEquipmentItemInfo::Purchase() {
    // With nothing to pay, there is nothing to confirm. Otherwise, Buy only runs when the popup
    // calls it.
    if (Guide().IsFree || ItemGSIExt::GetItemPrice(*item).empty()) return Buy();
    PopupSystem::Instance().ShowConfirmationPopupWithCost(Screens_Popup::ConfirmPurchaseEquipment(item->DisplayName()),
                                                          {this, &ShopEquipmentItemInfo::Buy}, {},
                                                          ItemGSIExt::GetItemPrice(*item));
}

void ShopEquipmentItemInfo::Buy() {
    // Asks the guide again, because Buy may run some time after Purchase. A free item skips the
    // check of the balance, which would otherwise suggest the shop to a player who can't pay.
    if (Guide().IsFree ||
        UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen(ItemGSIExt::GetItemPrice(*item)))
        Gym::BuyGymItem(Subject().ItemID, {.settled = {this, &ShopEquipmentItemInfo::HandleBought}});
}

void ShopEquipmentItemInfo::HandleBought() {
    // The order of the conditions below matters: the tutorial only proceeds if this is its machine
    // and its trainer has been hired. If it does, the main screen opens and the success popup is
    // left out.
    AudioManager::Instance().PlaySound(UISound::ItemPurchased);
    // With its trainer and its machine, the lesson continues in the gym, where the player places the machine.
    if (Subject().ItemID == FeaturesTutorialController::GivenMachine &&
        Gym::Current()->HiredTrainers().Contains(FeaturesTutorialController::GivenTrainer) &&
        FeaturesTutorialController::ProceedToStepOnFeature(Unlocks::BaseSkills, ShopGuide::Over))
        return ScreensManager::Instance().OpenMainScreen();
    // Also updates the number owned, and replaces the button by the indicator if the limit has
    // been reached.
    RefreshScreen(); // the next one isn't free
    PopupSystem::Instance().Show(Popups::SuccessPopupWithRenderTexture, Subject().ItemID);
}

}
