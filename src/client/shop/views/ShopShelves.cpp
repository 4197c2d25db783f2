/*
 * Fills three shop pages and the element for products with a daily payout. Each page's Populate
 * asks IAPController which products may be shown now, puts single products into fixed elements and
 * hands lists to the base class. Two local helpers keep the order uniform, one for products and
 * one for currencies. The holiday page also has a poster, which is filled on its own path: Init
 * requests the current events, and the answer arrives in ShowHoliday.
 */
#include "client/shop/views/ShopShelves.h"

#include "base/ui/Label.h"
#include "base/ui/Picture.h"
#include "client/events/GameEventController.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/shop/ShopBundlesHelper.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "shared/data/Storage.h"
#include "shared/tables/SubscriptionGSI.h"
#include "texts/Popups.h"
#include "texts/Shop.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(SubscriptionsStore, IAPStoreScreen) {
    FIELDS(pass, passPlus);
}

DESCRIBE(SubscriptionElement, IAPStoreElement) {
    FIELDS(durationLabel, days, initialReward, dailyReward, totalReward);
}

DESCRIBE(HolidayPackageScreen, IAPStoreScreen) {
    FIELDS(poster, eventBG, eventName, eventDescription);
}

DESCRIBE(StarterPackScreen, IAPStoreScreen) {
    FIELDS(starterPackElement, offerTimer);
}

namespace {

// Sold-out products go to the end.
void Sort(IAPController::List& products) {
    // The key is a pair, and false sorts before true: a sold-out product with SortOrder 1 gives
    // (true, 1) and lands behind an available one with SortOrder 9, which gives (false, 9). Equal
    // keys keep the order in which the products came.
    std::ranges::stable_sort(products, {}, [](const IAPPointer& product) {
        return std::pair(!product->AnyPurchasesRemaining(), product->Row().SortOrder);
    });
}

// Takes the list by value, so dropping the VIP points and sorting leave the caller's rewards as
// they were.
void Show(MultiCurrencyDisplay& display, ItemIdCounts items) {
    std::erase_if(items, [](const ItemIdCount& item) { return item.CurrencyType() == CurrencyType::VipPoints; });
    std::ranges::stable_sort(items, {}, &IAPHelper::IAPCurrencyTypeSorting);
    display.Init(items);
}

}

void SubscriptionsStore::Populate() {
    const IAPController& shop = IAPController::Get();
    IAPController::List products = shop.GetAvailableToShowIAPs(IapType::Subscription);
    // Without the ProfessionalLeague unlock the list stays empty, and both pass elements get null.
    const auto passes = UserController::UserUnlocks().IsUnlocked(Unlocks::ProfessionalLeague)
                            ? shop.GetAvailableToShowIAPs(IapType::SeasonalFightPass)
                            : IAPController::List();
    ShowElement(*pass, passes.empty() ? nullptr : passes.front());
    ShowElement(*passPlus, passes.size() > 1 ? passes[1] : nullptr);
    const IAPPointer noAds = shop.GetIAPById(IAPController::AdsRemoveIAPID);
    if (noAds && !IAPController::IsRemovedAdsPackageUnlocked()) products.push_back(noAds);
    ShowElements(products);
    // The passes join only after ShowElements, since they already have their own two elements.
    // Arrange then gets one sorted list with everything on the page.
    products.insert(products.end(), passes.begin(), passes.end());
    Sort(products);
    Arrange(products);
}

void SubscriptionElement::InitializeUI() {
    IAPStoreElement::InitializeUI();
    const auto row = Storage::GetGrid<SubscriptionGSI>()->First(&SubscriptionGRSI::IapId, IapData()->ID);
    const ItemIdCounts atOnce = IapData()->ContainedCurrencies();
    Show(*initialReward, atOnce);
    days->SetActive(row != nullptr);
    durationLabel->Object().SetActive(row != nullptr);
    // A product without a row in the table shows only what it gives at once; everything below
    // needs the row.
    if (!row) return;
    durationLabel->SetText(
        Screens_IAPStore_Subscriptions::DaysOfDuration(GlobalizationServiceFormatter::NumberToString(row->Duration)));
    Show(*dailyReward, row->DailyReward);
    ItemIdCounts total = atOnce;
    // Each entry is a copy, so multiplying it leaves the table's row unchanged. With 10 a day for
    // 30 days, 300 is added to what comes at once.
    for (ItemIdCount daily : row->DailyReward) {
        daily.Count *= row->Duration;
        ItemIdCountArrayExt::AddTo(total, ItemIdCounts{daily});
    }
    Show(*totalReward, total);
}

void HolidayPackageScreen::Init() {
    IAPStoreScreen::Init();
    GameEventController::Instance().GetCurrentGameEvents({this, &HolidayPackageScreen::ShowHoliday}, false);
}

// Ignores the flag and reads the running event itself. Without a holiday the poster is hidden and
// its old texts stay.
void HolidayPackageScreen::ShowHoliday(bool) {
    const auto holiday = GameEventController::Instance().GetOngoingGameEventData(GameEventType::Holiday);
    poster->SetActive(holiday != nullptr);
    if (!holiday) return;
    eventName->SetText(holiday->gameEventStorageData().Name());
    eventDescription->SetText(holiday->gameEventStorageData().ShortDescription());
    holiday->LoadSecondaryTexture({eventBG, &ui::Picture::SetTexture});
}

void HolidayPackageScreen::Populate() {
    IAPController::List products = IAPController::Get().GetAvailableToShowIAPs(IapType::Holiday);
    Sort(products);
    ShowElements(products);
}

void StarterPackScreen::Populate() {
    const auto packs = IAPController::Get().GetAvailableToShowIAPs(IapType::StarterPack);
    ShowElement(*starterPackElement, packs.empty() ? nullptr : packs.front());
    const DateTime end = ShopBundlesHelper::GetTabTimer(ShopTabsType::StarterPack);
    // A default DateTime stands for no end time, so there is nothing to count down to.
    if (end == DateTime()) return offerTimer->ClearAndHide();
    offerTimer->StartupNewCountdown(end, Screens_Popup_BonusFighter::OfferExpiresIn);
}

}
