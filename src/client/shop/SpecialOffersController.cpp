/*
 * Picks one product at a time to offer over the main screen and remembers when it did.
 * TryToShowOffer checks the general conditions, then walks the kinds from the one whose turn it is
 * until Offers::Show finds a product and queues an overlay. The popup opens later, in TakeTurn,
 * which checks the product again. The turn and the starting time live in the session's Offers
 * object, while the times of past offers are kept in the player's preferences.
 */
#include "client/shop/SpecialOffersController.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/foundation/ClientStorageConfig.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/GameLookups.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/screens/OverlayHandler.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekScreen.h"
#include "client/shop/KeyPackBreakdownController.h"
#include "client/shop/ShopBundlesHelper.h"
#include "client/shop/ShopHooks.h"
#include "client/training/TrainingHooks.h"

#include <algorithm>

namespace tolvex {

namespace {

// Shared by all kinds: the time at which an offer was last queued, whether or not its popup opened
// afterwards.
constexpr const char* LastOfferKey = "LastAnyOfferShowTimeKey";

TimeSpan Minutes(ClientConfigType type) {
    return TimeSpan::FromMinutes(ClientStorageConfig::GetConfigValue<std::int32_t>(type));
}

// A product that was never shown gets the default time, which has to lie far in the past: it then
// passes the cooldown and comes before those already shown.
DateTime LastShown(std::int32_t iapId) {
    return UserPlayerPrefs::GetDateTime("OfferShown_" + std::to_string(iapId), {});
}

bool HasPassed(DateTime since, TimeSpan time) {
    return CustomDate::ServerNow() - since >= time;
}

// An empty time span asks only whether onboarding is complete. Without a user, or during a
// tutorial, the answer is no.
bool IsOnboardedSince(TimeSpan time) {
    const UserInfo* const user = UserController::User();
    return user && user->OnboardCompletionTime && !IsTutorialRunning() && HasPassed(*user->OnboardCompletionTime, time);
}

bool IsVaultForNewPlayers() {
    return ShopBundlesHelper::IsShopTabEnabled(ShopTabsType::OneTimePurchase);
}

// Those that the table puts forward, in its order.
IAPController::List FromTable(IapType type) {
    auto products = IAPController::Get().GetAvailableToPurchaseIAPs(type);
    // An order of zero or less keeps a product out of the popups. Orders 3, 0 and 1 become 1 and
    // 3, and equal ones keep the controller's order.
    std::erase_if(products, [](const IAPPointer& iap) { return iap->Row().DealPopupOrder <= 0; });
    std::ranges::stable_sort(products, {}, [](const IAPPointer& iap) { return iap->Row().DealPopupOrder; });
    return products;
}

IAPController::List FromServer(IapType type) {
    IAPController::List products;
    // Deals that have expired or whose product is unknown are dropped. Whether the rest can be
    // bought is checked in TakeTurn.
    for (const auto& deal : UserController::UserBonuses().GetTempDeals(type))
        if (!ServerDateTime::TimeHasExpired(deal.DealExpirationTime))
            if (const IAPPointer iap = IAPController::Get().GetIAPById(deal.IapId)) products.push_back(iap);
    return products;
}

// No value means that no end is known for the product.
std::optional<DateTime> EndOf(const IAPPointer& iap) {
    if (iap->Type() == IapType::Holiday) return ShopBundlesHelper::HolidayEnd();
    for (const auto& deal : UserController::UserBonuses().TemporaryDeals())
        if (deal.IapId == iap->ID) return deal.DealExpirationTime;
    return std::nullopt;
}

// The kinds that come by themselves, in the order of their turns.
struct OfferKind {
    IapType type;
    bool (*isOpen)();
};
// Offers::nextKind is an index into this array, so its order is the order of turns. OTP and
// DiscountDeal exclude each other, as the latter needs the vault to be closed. LevelUpDeal is
// absent and comes only through ShowOfferNow.
constexpr OfferKind kinds[] = {
    {IapType::StarterPack, [] { return IsStarterPackOffered(); }},
    {IapType::Holiday, [] { return ShopBundlesHelper::HolidayEnd().has_value(); }},
    {IapType::OTP, &IsVaultForNewPlayers},
    {IapType::DiscountDeal,
     [] { return CohortsABTestingController::IsIndividualOffersActive() && !IsVaultForNewPlayers(); }},
    {IapType::SpecialDeal, [] { return IsOnboardedSince(TimeSpan::FromDays(2)); }},
    {IapType::TempDeal, [] { return true; }}};

// Of this player.
class Offers : public Trackable {
public:
    // Runs before the members are destroyed, because a queued overlay may still refer to this
    // object.
    ~Offers() { EndLife(); }

    DateTime begins = CustomDate::ServerNow(); // a while after this the first one comes
    std::size_t nextKind = 0;

    // True means that an offer is queued, not that the player has seen it.
    bool Show(IapType type) {
        auto offers = SpecialOffersController::FindOffers(type);
        std::erase_if(offers, [](const IAPPointer& iap) {
            return !HasPassed(LastShown(iap->ID), Minutes(ClientConfigType::NotShowSameOfferTimeMinutes));
        });
        if (offers.empty()) return false;
        // Takes the product shown longest ago: of 10:00 and 09:00, the one from 09:00. On a tie
        // the first wins, so new products come in the order of FindOffers. The list must not be
        // empty here, since the result is dereferenced.
        current = *std::ranges::min_element(offers, {}, [](const IAPPointer& iap) { return LastShown(iap->ID); });
        OverlayHandler::QueueOverlay(OverlayType::Offers, {this, &Offers::TakeTurn});
        return true;
    }
    static void Open(const IAPPointer& iap) {
        // When the key pack popup takes the product, neither the general popup nor its analytics
        // event follows.
        if (KeyPackBreakdownController::Get().TryShowPopupForIap(iap)) return;
        const std::string popup = iap->Type() == IapType::DiscountDeal ? "DealsPackPopup" : "SpecialDealPopup";
        const auto* const screen = ScreensManager::Instance().CurrentScreen();
        VekAnalytics::SendShowDealPopupEvent(
            {.popup = popup,
             .productId = iap->Row().ProductId,
             .productName = iap->Row().NameEn(),
             .screen = Enumeration::Name(screen ? screen->ScreenType() : VekScreen_Type::NotDefined)});
        PopupSystem::Instance().Show(popup, OfferData{iap, EndOf(iap)}, &VekAnalytics::SendLastDealHideEvent);
    }

private:
    // Its popup lies over everything, so nothing has to wait for its end.
    void TakeTurn() {
        // Emptying the field makes a second queued turn find nothing instead of repeating the
        // offer.
        const IAPPointer offered = std::exchange(current, nullptr);
        OverlayHandler::OverlayFinished(OverlayType::Offers);
        // The product may have been bought or withdrawn while the overlay waited. The turn has
        // already been finished above, so leaving here doesn't block the queue, and the product's
        // own cooldown doesn't start.
        if (!offered || !offered->CanBePurchased()) return;
        UserPlayerPrefs::SetDateTime("OfferShown_" + std::to_string(offered->ID), CustomDate::ServerNow());
        Open(offered);
    }

    IAPPointer current;
};

// Two waits must both be over: one since the session's starting time, one since the last offer of
// whatever kind. With a start at 12:00 and a wait of 5 minutes, nothing comes before 12:05.
bool IsMomentForOffers() {
    return Util::IAPSAllowed() && IsOnboardedSince({}) &&
           ClientStorageConfig::GetConfigValue<std::int32_t>(ClientConfigType::ShowSpecialDealsPopupOnMain) != 0 &&
           HasPassed(Session::Get<Offers>().begins, Minutes(ClientConfigType::MinutesUntilShowingIAPPopup)) &&
           HasPassed(UserPlayerPrefs::GetDateTime(LastOfferKey, {}),
                     Minutes(ClientConfigType::MinutesGlobalCooldownShowingIAPPopup));
}

}

FILL_HOOK(ResetOfferTimes, &SpecialOffersController::ResetReadyToShowOfferTime);
// TryToShowOffer doesn't look at the store itself, so this check keeps offers back until prices
// are loaded.
FILL_HOOK(ShowOffer, [] {
    if (IAPController::Get().IsStoreReady()) SpecialOffersController::TryToShowOffer();
});
FILL_HOOK(OpenOffer, &SpecialOffersController::Open);
FILL_HOOK(OfferAfterTraining, [] { SpecialOffersController::ShowOfferNow(IapType::LevelUpDeal); });

IAPController::List SpecialOffersController::FindOffers(IapType iapType) {
    using enum IapType;
    // Starter packs are taken as they are, without regard to DealPopupOrder.
    if (iapType == StarterPack) return IAPController::Get().GetAvailableToPurchaseIAPs(StarterPack);
    const bool isInTable = iapType == Holiday || iapType == OTP || iapType == SpecialDeal;
    return isInTable ? FromTable(iapType) : FromServer(iapType);
}

bool SpecialOffersController::TryToShowOffer() {
    if (!IsMomentForOffers()) return false;
    auto& offers = Session::Get<Offers>();
    for (std::size_t i = 0; i < std::size(kinds); ++i) {
        // Wraps around, so each kind is tried at most once. Starting at 4 of 6, the order is 4, 5,
        // 0, 1, 2, 3; if 0 has an offer, i is 2 and the next turn starts at 1.
        const OfferKind& kind = kinds[(offers.nextKind + i) % std::size(kinds)];
        // The condition has to come first, because Show queues the offer as soon as it finds one.
        if (!kind.isOpen() || !offers.Show(kind.type)) continue;
        Log::i("Showing offer type: " + Enumeration::Name(kind.type), LogGroup::IAPOffer);
        offers.nextKind = (offers.nextKind + i + 1) % std::size(kinds);
        UserPlayerPrefs::SetDateTime(LastOfferKey, CustomDate::ServerNow());
        return true;
    }
    return false;
}

// Skips the waits and the turns, but not the cooldown of the single product. Storing the time also
// delays the next automatic offer.
void SpecialOffersController::ShowOfferNow(IapType iapType) {
    if (IsOnboardedSince({}) && Session::Get<Offers>().Show(iapType)) UserPlayerPrefs::SetDateTime(LastOfferKey, CustomDate::ServerNow());
}

// Shows nothing itself: it clears both waits, so that the next TryToShowOffer starts with this
// kind. A kind without a turn of its own, such as LevelUpDeal, leads to the first entry.
void SpecialOffersController::SetReadyToShowOfferNow(IapType iapType) {
    auto& offers = Session::Get<Offers>();
    offers.begins = {};
    const auto kind = std::ranges::find(kinds, iapType, &OfferKind::type);
    offers.nextKind = kind == std::end(kinds) ? 0 : static_cast<std::size_t>(kind - std::begin(kinds));
    UserPlayerPrefs::DeleteKey(LastOfferKey);
}

void SpecialOffersController::ResetReadyToShowOfferTime() {
    Session::Get<Offers>().begins = CustomDate::ServerNow();
}

// Opens at once, without the queue, and leaves the cooldowns untouched. An unknown ID does
// nothing.
void SpecialOffersController::Open(std::int32_t iapId) {
    if (const IAPPointer iap = IAPController::Get().GetIAPById(iapId)) Offers::Open(iap);
}

std::string SpecialOffersController::StateDebugString() {
    const auto& offers = Session::Get<Offers>();
    std::string text = Format("IAPSAllowed: {0}\nOnboardingDone: {1}\nOffersAllowedFromConfig: {2}\nFirst after: {3}\n",
                              Util::IAPSAllowed(), IsOnboardedSince({}),
                              ClientStorageConfig::GetConfigValue<std::int32_t>(ClientConfigType::ShowSpecialDealsPopupOnMain) != 0,
                              (offers.begins + Minutes(ClientConfigType::MinutesUntilShowingIAPPopup)).ToText());
    // The numbers are taken before the cooldown of single products, so a kind can have products
    // here and still show none.
    for (const OfferKind& kind : kinds)
        text += Format("{0}: {1}, {2} to show\n", Enumeration::Name(kind.type), kind.isOpen() ? "open" : "closed",
                       FindOffers(kind.type).size());
    return text;
}

}
