/*
 * Lets the player browse perks by tier and buy levels with team challenge coins. Show redraws the
 * list, the tab locks and the tier progress, then hands over to ShowChosen for the details of the
 * selected perk. Perk updates from the controller lead to Show, while a change of coins needs only
 * ShowChosen. The tier, the chosen perk and the level last shown tie these steps together. An
 * upgrade is only requested here; its result is drawn when the controller reports new perks.
 */
#include "client/quests/views/ManagerPerksScreen.h"

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Sprite.h"
#include "base/ui/TweenScale.h"
#include "client/device/audio/AudioManager.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/CurrencyInfoPopup.h"
#include "client/widgets/Screens.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "client/widgets/TabsPanel.h"
#include "shared/data/Storage.h"
#include "shared/tables/ManagerPerksTiersGSI.h"
#include "texts/Common.h"
#include "texts/Gym.h"
#include "texts/Popups.h"
#include "texts/Quests.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;
using Formatter = GlobalizationServiceFormatter;

DESCRIBE(ManagerPerkElement, ui::ListRow) {
    FIELDS(perkPortrait, level, levels, lockedOverlay);
}
DESCRIBE(ManagerPerkTab, TabElement) {
    FIELDS(lock);
}
DESCRIBE(ManagerPerksScreen, VekScreen) {
    FIELDS(tabs, perks, coins, lockedTier, tierProgressTitle, tierProgressValue, lockedTierBar, light, portrait,
           upgraded, perkName, perkDescription, currentValue, nextValue, arrow, atTop, upgrade, price, noCurrencyTip);
    HANDLERS(OnUpgradeButtonClicked, OnManagerPerkCurrencyInfo);
}

namespace {

ManagerPerksController& Controller() {
    return ManagerPerksController::Instance();
}

// Filters a list of its own, so the controller's perks stay complete. The result is empty if the
// tier has no perks.
std::vector<ManagerPerkData> PerksOfTier(std::int32_t tier) {
    std::vector<ManagerPerkData> perks = Controller().Perks();
    std::erase_if(perks, [tier](const ManagerPerkData& perk) { return perk.Tier() != tier; });
    return perks;
}

// The color of the frames around the tier's perks: silver, violet and gold.
const char* ColorOfTier(std::int32_t tier) {
    return tier == 1 ? "common" : tier == 2 ? "epic" : "legendary";
}

// The sign depends on the kind of perk, not on the value: the same amount gets a minus for a
// reduction and the localized increase text otherwise.
std::string BonusText(const ManagerPerkData& perk, float value) {
    const std::string amount =
        perk.ValueIsPercentage() ? Formatter::PercentToString(value, 2) : Formatter::NumberToString(value);
    return perk.IsReduction() ? "−" + amount : Game_Common::UnitIncrease(amount);
}

}

void ManagerPerkElement::Fill(const ManagerPerkData& perk) {
    const bool isOpen = Controller().IsTierUnlocked(perk.Tier());
    perkPortrait->SetSpriteName(perk.PortraitName());
    perkPortrait->SetAlpha(isOpen ? 1 : 0.4F);
    level->SetText(Game_Common::Unit1OutOfUnit2(Formatter::NumberToString(perk.Level()),
                                                Formatter::NumberToString(perk.MaxLevel())));
    // Divides as floats to get a fraction for the bar: level 2 of 5 gives 0.4. The maximum level
    // must not be zero.
    levels->SetValue(static_cast<float>(perk.Level()) / static_cast<float>(perk.MaxLevel()));
    lockedOverlay->SetActive(!isOpen);
}

// Plays an animation if the tier unlocks while it is visible.
void ManagerPerkTab::SetLocked(bool locked) {
    // Must be read before SetActive below, which would make the old state of the lock unreadable
    // and the animation would never play.
    const bool opens = lock->ActiveSelf() && !locked;
    lock->SetActive(locked);
    if (!opens) return;
    // Starts enlarged at 1.3 and settles at normal size within 0.6 seconds.
    Object().SetLocalScale({1.3F, 1.3F, 1});
    ui::TweenScale::Begin(Object(), 0.6F, {1, 1, 1})->method = ui::TweenMethod::Overshoot;
}

void ManagerPerksScreen::Init() {
    VekScreen::Init();
    perks->OnPressed += {this, &ManagerPerksScreen::ChoosePerk};
    // This is also how a bought level reaches the screen.
    Controller().OnPerksUpdated += {this, &ManagerPerksScreen::Show};
    UserController::UserEconomy().SubscribeToCurrencyNotifier(CurrencyType::TeamChallengeCoin,
                                                              {this, &ManagerPerksScreen::UpdateCoins});
    std::vector<std::string> tiers;
    // Tabs are numbered from 0 and a tier is taken as tab ID + 1, so the rows must come in tier
    // order, starting with 1.
    for (const auto& [tier, row] : Storage::GetGrid<ManagerPerksTiersGSI>()->Values())
        tiers.push_back(Game_Item::tier(Formatter::NumberToString(tier)));
    tabs->InitWithTitles(tiers, {this, &ManagerPerksScreen::OnTabClicked}, 0);
    // The tip can appear only here, when the player has no coins. Later updates just hide it.
    noCurrencyTip->SetActive(UserController::UserEconomy().TeamChallengeCoins().Count == 0);
}

void ManagerPerksScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_ManagerPerks::Title, Balance::IsShown);
    UpdateCoins({});
    Show();
}

// The amount passed in is ignored and the balance is read from the economy, which is why
// RefreshScreen can pass an empty value.
void ManagerPerksScreen::UpdateCoins(std::int64_t) {
    coins->ShowUserCurrency(CurrencyType::TeamChallengeCoin);
    if (UserController::UserEconomy().TeamChallengeCoins().Count > 0) noCurrencyTip->SetActive(false);
    // The price has to be checked against the new balance.
    ShowChosen();
}

void ManagerPerksScreen::OnTabClicked(TabElement& tab) {
    tabs->SetSelectedTab(&tab);
    currentSelectedPerkTier = tab.ID() + 1;
    // Zero means that nothing is chosen, so Show picks the first perk of the new tier.
    chosen = 0;
    perks->Clear();
    Show();
}

void ManagerPerksScreen::ChoosePerk(ui::ListRow& row) {
    if (row.Id() == chosen) return;
    chosen = static_cast<std::int32_t>(row.Id());
    // Forgets the level of the previous perk. Otherwise, going from a perk at level 1 to one at
    // level 3 would look like an upgrade and play its effect.
    shownLevel = -1;
    ShowChosen();
}

void ManagerPerksScreen::Show() {
    auto ofTier = PerksOfTier(currentSelectedPerkTier);
    // Leaves the screen as it is when the tier has no perks, and protects front() below.
    if (ofTier.empty()) return;
    // A perk that is already chosen stays chosen when an update redraws the list.
    if (chosen == 0) {
        chosen = ofTier.front().GrsiId();
        shownLevel = -1;
    }
    // The list is moved away here, so the first perk must be read before this.
    perks->Show(std::move(ofTier));
    for (const auto& [id, tab] : tabs->GetTabs())
        tab->GetComponent<ManagerPerkTab>()->SetLocked(!Controller().IsTierUnlocked(id + 1));
    UpdateTierLockProgress();
    ShowChosen();
}

void ManagerPerksScreen::UpdateTierLockProgress() {
    const std::int32_t tier = currentSelectedPerkTier;
    const bool isLocked = !Controller().IsTierUnlocked(tier);
    lockedTier->SetActive(isLocked);
    if (!isLocked) return;
    // A tier opens through points in the tier below it: for tier 2, those in tier 1 are counted.
    // With 30 of 40 points the bar stands at 0.75.
    const std::int32_t spent = Controller().GetTotalPerkPointsInTier(tier - 1);
    const std::int32_t needed = ManagerPerksController::PointsToUnlockPerkTier(tier);
    tierProgressTitle->SetText(Screens_ManagerPerks::UnlockTierProgress(Formatter::NumberToString(tier - 1)));
    tierProgressValue->SetText(
        Game_Common::Unit1OutOfUnit2(Formatter::NumberToString(spent), Formatter::NumberToString(needed)));
    lockedTierBar->SetValue(static_cast<float>(spent) / static_cast<float>(needed));
}

void ManagerPerksScreen::ShowChosen() {
    // Without data for the chosen perk, the details stay unchanged.
    const ManagerPerkData* const perk = Controller().GetPerkData(static_cast<ManagerPerks>(chosen));
    if (!perk) return;
    perks->Choose(chosen);
    // Takes the color of the tier but keeps the light's own alpha.
    light->SetColor(ui::Ink::Named(ColorOfTier(perk->Tier())).WithAlpha(light->Alpha()));
    portrait->SetSpriteName(perk->PortraitName());
    perkName->SetText(perk->WrappedGrsi()->Name());
    perkDescription->SetText(perk->WrappedGrsi()->Description());
    currentValue->SetText(BonusText(*perk, perk->GetTotalBonusValue()));
    nextValue->SetText(BonusText(*perk, perk->GetUpgradedTotalBonusValue()));
    nextValue->Object().SetActive(!perk->IsAtTop());
    arrow->SetActive(!perk->IsAtTop());
    atTop->SetActive(perk->IsAtTop());
    upgrade->Object().SetActive(!perk->IsAtTop());
    // Also enables the button again after a purchase has disabled it.
    upgrade->SetInteractable(Controller().IsTierUnlocked(perk->Tier()));
    // The first cost is read even at the top level, where the button is hidden, so the list of
    // costs must not be empty.
    price->Init(perk->GetPerkUpgradeCost().front());
    price->ValidateAmountAgainstUserCurrencies();
    // Plays only when the same perk has risen since it was last drawn, for example from 2 to 3. A
    // change of coins leaves the level equal and stays silent, and so does a newly chosen perk,
    // with shownLevel at -1.
    if (shownLevel >= 0 && perk->Level() > shownLevel) {
        AudioManager::Instance().PlaySound(UISound::QuestCollected);
        upgraded->SetFactor(0);
        upgraded->PlayForward();
    }
    shownLevel = perk->Level();
}

// Disabled until the response, so that a double tap buys only one level.
void ManagerPerksScreen::OnUpgradeButtonClicked() {
    const ManagerPerkData* const perk = Controller().GetPerkData(static_cast<ManagerPerks>(chosen));
    if (!perk || perk->IsAtTop()) return;
    // Returns before the button is disabled, so the player can try again after getting more coins.
    if (!UserController::UserEconomy().CanBuy(perk->GetPerkUpgradeCost()))
        return CurrencyInfoPopup::ShowMissing(CurrencyType::TeamChallengeCoin,
                                              Screens_Popup::NotEnoughManagerPerkPoints);
    upgrade->SetInteractable(false);
    Controller().AddOrUpdateManagerPerk(static_cast<ManagerPerks>(chosen));
}

void ManagerPerksScreen::OnManagerPerkCurrencyInfo() {
    noCurrencyTip->SetActive(false);
    PopupSystem::Instance().Show(Popups::CurrencyInfoPopup, CurrencyType::TeamChallengeCoin);
}

}
