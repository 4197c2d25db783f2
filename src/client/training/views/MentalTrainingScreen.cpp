/*
 * Lets the player raise a fighter's mental abilities, take the upgrades back while a free reset is
 * open, and buy focus points. RefreshScreen fills in the fighter and calls Load; its answer leads
 * to ShowAbilities, which draws the list and ends in ShowChosen for the details of the chosen
 * ability. Later changes to money, events or the fighter come back to the same methods. Levels,
 * caps and prices aren't stored here but asked for on each drawing. The screen itself keeps only
 * the chosen ability and busy, which holds off a second request while one is running.
 */
#include "client/training/views/MentalTrainingScreen.h"

#include "base/core/ServerDateTime.h"
#include "base/ui/Markup.h"
#include "client/events/GameEventController.h"
#include "client/foundation/PopupHooks.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/GladiatorHooks.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/training/MentalTrainingController.h"
#include "client/training/views/FighterAbilityElement.h"
#include "client/widgets/GenericRewardPopup.h"
#include "shared/data/Storage.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/GladiatorHelper.h"
#include "shared/tables/FighterAbilitiesGSI.h"
#include "texts/Common.h"
#include "texts/Popups.h"
#include "texts/Training.h"

#include <algorithm>
#include <array>
#include <utility>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr double SecondsAfterMidnight = 10; // margin until the server surely sells again

std::string Percent(std::int32_t ability, std::int32_t level) {
    return Game_Common::Percentage(
        GlobalizationServiceFormatter::NumberToString(MentalTrainingController::GetLevelBonus(ability, level), 1));
}

}

DESCRIBE(MentalTrainingScreen, VekScreen) {
    FIELDS(figure, fighterName, abilities, nextLevel, abilityName, oldValue, newValue, price, limit, upgrade,
           upgradeText, userCurrencies, buy, purchasesLeft, purchasesTimer, reset, resetTimer);
    HANDLERS(Upgrade, ResetFighterMentalTrainingPoints, OnBuyFocusPointButton);
}

// Opening and closing

void MentalTrainingScreen::SetSubject(const tolvex::Subject& given) {
    const auto visit = given.As<std::optional<FighterVisit>>();
    // The fallback needs at least one owned fighter.
    ScreenOf::SetSubject(visit ? *visit : FighterVisit{.fighter = Gym::Current()->OwnedFighters().front()});
}

void MentalTrainingScreen::Init() {
    ScreenOf::Init();
    abilities->OnPressed += {this, &MentalTrainingScreen::Choose};
    nextLevel->SetActive(false); // until the fighter's abilities are loaded
    upgrade->SetActive(false);
    // Updates are ignored while the screen isn't active; RefreshScreen does a Load of its own.
    Fighter()->OnDtoUpdated += {this, [this](const FighterInfo&) {
                                    if (ActiveAndEnabled()) Load();
                                }};
    using enum CurrencyType;
    for (const CurrencyType money : {QiPoints, Cash, GladiatorSerum})
        UserController::UserEconomy().SubscribeToCurrencyNotifier(money,
                                                                  {this, [this](std::int64_t) { ShowPrices(); }});
    GameEventController::Instance().OnGameEventsUpdated +=
        {this, [this](const GameEventController::Events&) { ShowPrices(); }};
}

// The player may be able to afford other upgrades now, or an event has changed the prices.
void MentalTrainingScreen::ShowPrices() {
    // An empty list means that the abilities haven't been loaded yet. Drawing then would show each
    // level as 0 and reveal the upgrade button that Init has hidden.
    if (abilities->Count() > 0) ShowAbilities();
}

void MentalTrainingScreen::RefreshScreen() {
    // Focus points are of no use to a gladiator, who pays with serum, and a team member's fighter
    // can't be trained from here.
    const bool canBuyPoints = !IsGladiator() && !IsOnlyLookedAt();
    NavigationBundlesHelper::ShowPageTitle(*this, Screens_MentalTraining::Title,
                                           canBuyPoints ? Balance::IsShown : Balance::IsHidden);
    figure->Show(Fighter()->GetAppearanceData());
    fighterName->SetText(ui::Markup::Escape(Fighter()->GetFullName()));
    using enum CurrencyType;
    userCurrencies->InitUserCurrencies(std::array{IsGladiator() ? GladiatorSerum : QiPoints},
                                       {.tapForInfoPopup = true});
    userCurrencies->Object().SetActive(!IsOnlyLookedAt());
    buy->SetActive(canBuyPoints);
    if (!IsGladiator()) ShowPurchases();
    Load();
}

void MentalTrainingScreen::Load() {
    const std::int64_t id = Fighter()->ID();
    // The span refers to the local id, so it is valid only until this method returns.
    MentalTrainingController::RequestFighterAbilities(std::span(&id, 1), {this, &MentalTrainingScreen::HandleLoaded});
}

void MentalTrainingScreen::Shown() {
    VekScreen::Shown();
    // Paired with the removal in Hidden, so that purchases are followed only while the screen is
    // shown. The subscriptions made in Init aren't removed there.
    UserBonuses::OnUpdated() += {this, &MentalTrainingScreen::HandlePurchase};
}

void MentalTrainingScreen::Hidden() {
    UserBonuses::OnUpdated() -= {this, &MentalTrainingScreen::HandlePurchase};
    VekScreen::Hidden();
}

// Also one on another device.
void MentalTrainingScreen::HandlePurchase() {
    if (!IsGladiator()) ShowPurchases();
}

void MentalTrainingScreen::HandleLoaded(bool success) {
    // A failed first load leaves nothing to show, so the screen closes. If a later one fails, the
    // list is drawn again from what is already known.
    if (!success && abilities->Count() == 0) return OnBack();
    ShowAbilities();
    ShowReset();
}

// Display

std::int32_t MentalTrainingScreen::Level(std::int32_t ability) const {
    // A level that isn't known counts as 0, as if nothing had been learned.
    return MentalTrainingController::GetAbilityLevel(Fighter()->ID(), ability).value_or(0);
}

std::int32_t MentalTrainingScreen::Cap(std::int32_t ability) const {
    return MentalTrainingController::GetAbilityMaxedCap(Fighter()->Level(), ability, IsGladiator());
}

// A gladiator's price depends on the ability alone, the price for others also on the level to be
// reached: at level 4, it is that of level 5. The result may be empty, so callers must check it or
// supply a default.
std::optional<ItemIdCounts> MentalTrainingScreen::PriceOf(std::int32_t ability) const {
    return IsGladiator() ? GladiatorHelper::GetUpgradeCost(GladiatorUpgradeType::MentalTraining, ability)
                         : MentalTrainingController::GetUpgradeAbilityCost(ability, Level(ability) + 1);
}

// One upgrade can add several levels, but never goes beyond the cap: from level 9 with an increase
// of 5 and a cap of 12, it reaches 12.
std::int32_t MentalTrainingScreen::LevelAfter() const {
    return std::min(Level(chosen) + MentalTrainingController::GetAbilityIncreaseAmount(chosen, IsGladiator()),
                    Cap(chosen));
}

void MentalTrainingScreen::ShowAbilities() {
    std::vector<FighterAbility> shown;
    for (const std::int32_t id : Storage::GetGrid<FighterAbilitiesGSI>()->GetFighterAbilities()) {
        FighterAbility ability{
            .Id = id, .level = Level(id), .cap = Cap(id), .most = MentalTrainingController::GetMaxAbilityLevel(id)};
        const auto cost = PriceOf(id);
        // The price is tested before it is read, because there may be none. An ability at its cap
        // isn't affordable, however much money there is.
        ability.isAffordable =
            !IsOnlyLookedAt() && ability.level < ability.cap && cost && UserController::UserEconomy().CanBuy(*cost);
        // From here on, no higher fighter level can raise a cap, so opensAt stays 0.
        const bool isAtTop = IsGladiator() || Fighter()->Level() >= FighterSkillHelper::GetMaxLevel();
        ability.isMaxedOut = isAtTop && ability.level >= ability.most;
        // The cap stops the fighter, but a higher fighter level will lift it. With an ability at
        // 4, a cap of 4 and a maximum of 10, a fighter at level 6 gets opensAt 7.
        if (!isAtTop && !IsOnlyLookedAt() && ability.level >= ability.cap && ability.level < ability.most)
            ability.opensAt = Fighter()->Level() + 1;
        shown.push_back(ability);
    }
    // Zero stands for no choice yet, and the first ability is taken. Any later choice survives a
    // new drawing. This must come before the move below, which gives the list away.
    if (chosen == 0 && !shown.empty()) chosen = shown.front().Id;
    abilities->Show(std::move(shown));
    abilities->Choose(chosen);
    ShowChosen();
}

void MentalTrainingScreen::Choose(ui::ListRow& row) {
    chosen = static_cast<std::int32_t>(row.Id());
    abilities->Choose(chosen);
    ShowChosen();
}

// Shows either the next level with its price or the reason why there is none. For a fighter who is
// only looked at, both are hidden and just the present bonus remains.
void MentalTrainingScreen::ShowChosen() {
    const std::int32_t level = Level(chosen);
    const bool canRise = level < Cap(chosen) && !IsOnlyLookedAt();
    abilityName->SetText(Storage::GetGrid<FighterAbilitiesGSI>()->Get(chosen)->Name());
    oldValue->SetText(Percent(chosen, level));
    nextLevel->SetActive(canRise);
    upgrade->SetActive(canRise);
    limit->Object().SetActive(!canRise && !IsOnlyLookedAt());
    // Below the overall maximum, the fighter's level is the obstacle: an ability at 3 with a cap
    // of 3 and a maximum of 10 names level 6 to a fighter at level 5.
    limit->SetText(level < MentalTrainingController::GetMaxAbilityLevel(chosen)
                       ? std::string(Screens_MentalTraining::OpensWithLevel(Fighter()->Level() + 1))
                       : std::string(Game_Common::MaxLevel));
    // The rest describes the next level, which doesn't exist here.
    if (!canRise) return;
    newValue->SetText(Percent(chosen, LevelAfter()));
    const ItemIdCounts cost = PriceOf(chosen).value_or(ItemIdCounts());
    price->Init(cost);
    price->ValidateAmountAgainstUserCurrencies();
    // The button can be pressed in both cases. Its text follows the same test as Upgrade, which
    // turns to GetResources if the price is too high.
    upgradeText->SetText(UserController::UserEconomy().CanBuy(cost) ? Screens_MentalTraining::Upgrade
                                                                    : Screens_MentalTraining::GetResources);
}

void MentalTrainingScreen::ShowPurchases() {
    // The number of purchases left and the countdown exclude each other: with 2 left only the
    // number is visible, with 0 only the timer. The countdown is given this method to call, so the
    // number is then read again.
    const std::int32_t left = MentalTrainingController::GetAvailableFocusPointsPurchases();
    purchasesLeft->Object().SetActive(left > 0);
    purchasesTimer->Object().SetActive(left < 1);
    purchasesLeft->SetText(Screens_Popup_JoinGrandDivisonPopup::PurchasesLeft(std::max(left, 0)));
    if (left < 1)
        purchasesTimer->StartupNewCountdown(
            ServerDateTime::UtcBeginOfNextDay().DateTime + TimeSpan::FromSeconds(SecondsAfterMidnight),
            Screens_MentalTraining::ResetsIn, {{0, {this, &MentalTrainingScreen::ShowPurchases}}});
}

bool MentalTrainingScreen::HasFreeReset() const {
    return !IsOnlyLookedAt() &&
           MentalTrainingController::IsFighterHasMentalTrainingReset(
               Fighter()->ID(), Fighter()->Level(), Fighter()->fighterSimpleDTO()->FreeFighterMentalResetExpireDate);
}

// Also handed to the countdown, so that the button disappears when the reset has expired. The
// expiry date is optional and is read only after HasFreeReset has agreed.
void MentalTrainingScreen::ShowReset() {
    reset->SetActive(HasFreeReset());
    if (!HasFreeReset()) return;
    resetTimer->StartupNewCountdown(
        CustomDate::ToDateTime(*Fighter()->fighterSimpleDTO()->FreeFighterMentalResetExpireDate),
        Screens_MentalTraining::AvaliableFor, {{0, {this, &MentalTrainingScreen::ShowReset}}});
}

// Upgrades

void MentalTrainingScreen::Upgrade() {
    // The order matters: first no other request may be running, then the price must be affordable,
    // and only then is the player asked to give up an open reset for the upgrade.
    if (!busy.expired()) return;
    if (!UserController::UserEconomy().CanBuy(PriceOf(chosen).value_or(ItemIdCounts()))) return GetResources();
    if (!HasFreeReset()) return SendUpgrade();
    PopupSystem::Instance().ShowConfirmationPopup(Screens_MentalTraining::WarningRemovingResetOptionPopup,
                                                  {this, &MentalTrainingScreen::SendUpgrade});
}

void MentalTrainingScreen::SendUpgrade() {
    const auto cover = PopupSystem::Instance().CoverWithLoading();
    // busy only observes the cover. The callback owns a copy, so the cover stays up and busy stays
    // alive until the callback is released. Whatever the answer, the screen is drawn again from
    // the current data.
    busy = cover;
    MentalTrainingController::UpgradeFighterAbility(chosen, Fighter()->ID(), {this, [this, cover](bool) {
                                                                                  ShowAbilities();
                                                                                  ShowReset();
                                                                              }});
}

// Resets

void MentalTrainingScreen::ResetFighterMentalTrainingPoints() {
    if (!busy.expired()) return;
    const auto cover = PopupSystem::Instance().CoverWithLoading();
    busy = cover;
    // The refund is asked for first, so that the player sees what comes back before agreeing. The
    // reset itself is sent only from the confirmation.
    const auto ask = [this](const ItemIdCounts& refund) {
        PopupSystem::Instance().ShowConfirmationPopupWithCost(Screens_MentalTraining::ConfirmResetFocusPointsPopup,
                                                              {this, &MentalTrainingScreen::SendReset}, {}, refund,
                                                              Balance::IsHidden);
    };
    // The cover goes along with the request, because the local copy ends with this method.
    MentalTrainingController::AskForRefund(Fighter()->ID(), {this, ask}, cover);
}

void MentalTrainingScreen::SendReset() {
    // Tested again, because the reset can expire while the confirmation is open.
    if (!HasFreeReset()) return PopupSystem::Instance().ShowMessagePopup(Screens_MentalTraining::ResetTimerExpired);
    const auto cover = PopupSystem::Instance().CoverWithLoading();
    busy = cover;
    // Both callbacks hold the cover. The second does nothing else, so busy expires only when both
    // have been released.
    MentalTrainingController::ResetFighterMentalTrainingPoints(
        Fighter()->ID(), {this, [this, cover](const CurrencyDataCollection& refund) { HandleReset(refund); }},
        {this, [cover] {}});
}

void MentalTrainingScreen::HandleReset(const CurrencyDataCollection& refund) {
    // The levels and the reset button are brought up to date first, then the refund appears on top
    // with one item for each currency.
    ShowAbilities();
    ShowReset();
    ReceivedReward received{.closesByItself = true, .secondsToRead = 3};
    for (const auto& amount : refund.AllCurrencies())
        received.items.emplace_back(amount->CurrencyType, amount->Count());
    PopupSystem::Instance().Show(Popups::GenericRewardPopup, received);
}

// Focus points

// Sells the day's focus points here; after that, only the shop has some.
void MentalTrainingScreen::GetResources() {
    // Must come first, because the purchases below bring focus points, which don't pay for a
    // gladiator's upgrade.
    if (IsGladiator()) return ShowWaysToGladiatorSerum();
    if (MentalTrainingController::GetAvailableFocusPointsPurchases() > 0) return OnBuyFocusPointButton();
    OpenShopBundleScreens(ShopEntrance::Front);
}

void MentalTrainingScreen::OnBuyFocusPointButton() {
    // GetResources has already tested this, but the button leads here directly.
    if (MentalTrainingController::GetAvailableFocusPointsPurchases() < 1)
        return PopupSystem::Instance().ShowMessagePopup(Screens_Popup_BuyFocusPoint::MaxFocusPointsPurchasedReached);
    const std::int32_t points = MentalTrainingController::FocusPointRewardAmount().Count;
    PopupSystem::Instance().ShowConfirmationPopupWithCost(Screens_Popup_BuyFocusPoint::ConfirmBuyingFocusPoint(points),
                                                          {this, &MentalTrainingScreen::BuyFocusPoints}, {},
                                                          MentalTrainingController::FocusPointPurchaseCost());
}

void MentalTrainingScreen::BuyFocusPoints() {
    // Cost and balance are checked on confirmation, since either can have changed while the popup
    // was open.
    const ItemIdCounts cost{MentalTrainingController::FocusPointPurchaseCost()};
    if (!UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen(cost)) return;
    // A purchase changes both the number left for the day and which abilities are affordable, so
    // both are drawn again, even after a failure.
    MentalTrainingController::BuyFocusPoint({this, [this](bool) {
                                                 ShowPurchases();
                                                 ShowAbilities();
                                             }});
}

}
