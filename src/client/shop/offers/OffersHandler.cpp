/*
 * Decides when an offer of one kind may pop up, which product comes next, and shows it. An offer
 * has to get past a delay since the handler started, a cooldown for its kind and a period for the
 * single product. The times and the last place in the rotation are kept in the player's
 * preferences. A chosen offer is recorded first and then either shown at once or held until the
 * shared overlay is free, when it is checked again.
 */
#include "client/shop/offers/OffersHandler.h"

#include "base/core/Process.h"
#include "base/core/ServerDateTime.h"
#include "client/foundation/ClientStorageConfig.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/partners/VekAnalytics.h"
#include "client/screens/OverlayHandler.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekScreen.h"
#include "client/shop/ShopHooks.h"

#include <algorithm>
#include <deque>

namespace tolvex {

DESCRIBE(OfferShowEntry) {
    FIELDS(OfferIAPID, LastOfferShowTime);
}
DESCRIBE(OfferHandlerPrefsSaveData) {
    FIELDS(ShowOffersData);
}

namespace {

// These are only the first parts of the keys. KeyOf adds the name of the offer type, so each kind
// has its own times and its own rotation. With changed keys, the values saved before would no
// longer be found.
constexpr const char* LastShownKey = "LastOfferTypeShowTimeKey";
constexpr const char* SeenKey = "OfferHandlerData";
constexpr const char* OrderKey = "DealShowOrder_";

TimeSpan Minutes(ClientConfigType type) {
    return TimeSpan::FromMinutes(ClientStorageConfig::GetConfigValue<std::int32_t>(type));
}

// Adds a minute, so that the period is certainly over.
DateTime BeforeA(TimeSpan period) {
    return CustomDate::ServerNow() - period - TimeSpan::FromMinutes(1);
}

// All kinds of offers share one overlay. Offers wait here while it is in use.
struct WaitingKinds : Trackable {
    std::deque<Delegate<>> turns;

    ~WaitingKinds() { EndLife(); }
    void Add(const Delegate<>& turn) {
        // A handler waits only once, however often it proposes something. The queue holds the call
        // and not the offer, so the turn shows whatever the handler holds by then.
        if (std::ranges::find(turns, turn) == turns.end()) turns.push_back(turn);
        Queue();
    }
    void Queue() { OverlayHandler::QueueOverlay(OverlayType::Offers, {this, &WaitingKinds::CallNext}); }
    // Players who have just closed a popup may be on their way to another page. Then the offer waits until they are
    // back.
    void CallNext() {
        constexpr float breath = 0.5F;
        Service::Get<IFrameHookService>().DelayInvoke(breath, {this, &WaitingKinds::ShowNext});
    }
    // The popup covers everything, so nothing has to wait for its end.
    void ShowNext() {
        // Giving the overlay back first means that each way out below leaves it free, and the
        // calls of Queue further down ask for it again.
        OverlayHandler::OverlayFinished(OverlayType::Offers);
        if (turns.empty()) return;
        if (!OverlayHandler::MayStart(OverlayType::Offers)) return Queue(); // a lesson has begun to speak
        const Delegate<> turn = turns.front();
        // Removed before the call. If the turn adds itself again, it would otherwise be taken for
        // a duplicate and then lost with this removal.
        turns.pop_front();
        turn();
        // Only one offer is shown per use of the overlay. The next one asks for it anew.
        if (!turns.empty()) Queue();
    }
};

}

TimeSpan OfferHandlerPrefsSaveData::GetTimeLeftToBeReady(std::int32_t offerIAPID, TimeSpan timeToPass) const {
    const auto entry = std::ranges::find(ShowOffersData, offerIAPID, &OfferShowEntry::OfferIAPID);
    // A product without an entry has not been offered yet, so there is nothing to wait for.
    if (entry == ShowOffersData.end()) return {};
    // With a period of 60 minutes, a product shown 20 minutes ago has 40 left. After 90 minutes
    // the difference is -30 and becomes zero. FindNext compares with exactly zero, so negative
    // values must not get out.
    return std::max(TimeSpan(), timeToPass - (CustomDate::ServerNow() - entry->LastOfferShowTime));
}

void OfferHandlerPrefsSaveData::AddEntry(std::int32_t offerIAPID, DateTime dateTime) {
    // Keeps one entry per product. The search for the time left stops at the first match and would
    // find the old time if that entry stayed.
    std::erase_if(ShowOffersData, [&](const OfferShowEntry& entry) { return entry.OfferIAPID == offerIAPID; });
    ShowOffersData.push_back({offerIAPID, dateTime});
}

// The delay before the first offer counts from here and isn't saved, so a new handler starts it
// again.
OffersHandler::OffersHandler() : offersStartShowingTime(CustomDate::ServerNow()) {}

std::string OffersHandler::KeyOf(const char* what) const {
    return what + Enumeration::Name(OfferType());
}

DateTime OffersHandler::LastShown() const {
    return UserPlayerPrefs::GetDateTime(KeyOf(LastShownKey), {});
}

bool OffersHandler::isOffersExpired() const {
    const auto end = TimeUntilOffersExpire();
    // Without an end time the offers don't expire.
    return end && ServerDateTime::TimeHasExpired(*end);
}

TimeSpan OffersHandler::OfferTypeStartShowingDelay() const {
    return Minutes(ClientConfigType::MinutesUntilShowingIAPPopup);
}

TimeSpan OffersHandler::NotShowSameOfferPeriod() const {
    return Minutes(ClientConfigType::NotShowSameOfferTimeMinutes);
}

bool OffersHandler::isEnoughTimePassedToStartShowingOffers() const {
    return CustomDate::ServerNow() - offersStartShowingTime >= OfferTypeStartShowingDelay();
}

// Checks the delay and the cooldown before it looks for offers. The period of each product isn't
// checked here, so ShowAvailablePopupOffer can still find nothing to show after this returns true.
bool OffersHandler::CanShowPopupOffer() const {
    return isEnoughTimePassedToStartShowingOffers() &&
           CustomDate::ServerNow() - LastShown() >= OfferTypeShowCooldown() && HasAnyAvailableOffer();
}

IAPController::List OffersHandler::GetAvailableToShowIAPs() const {
    auto products = IAPController::Get().GetAvailableToPurchaseIAPs(OfferType());
    // An order of zero or less keeps a product out of the popups. Orders 3, 0 and 1 leave the
    // products with 1 and 3, in that sequence.
    std::erase_if(products, [](const IAPPointer& iap) { return iap->Row().DealPopupOrder <= 0; });
    // The saved place of the rotation is an index into this list. A stable sort keeps products
    // with equal order in the sequence in which they came, so the index doesn't jump between them.
    std::ranges::stable_sort(products, {}, [](const IAPPointer& iap) { return iap->Row().DealPopupOrder; });
    return products;
}

// Offers take turns: searches from the one after the last shown.
std::optional<std::size_t> OffersHandler::FindNext(const IAPController::List& offers) const {
    const std::int32_t last = UserPlayerPrefs::GetInt(KeyOf(OrderKey), -1);
    // The list may have become shorter since the place was saved. A place outside it, or the -1
    // for none, starts the search at the front.
    const bool isInList = last >= 0 && last < static_cast<std::int32_t>(offers.size());
    const std::size_t first = isInList ? static_cast<std::size_t>(last) + 1 : 0;
    for (std::size_t i = 0; i < offers.size(); ++i) {
        // With four offers and 2 as the last place, this visits 3, 0, 1, 2, so the last one shown
        // is tried last. An empty list never gets here, which avoids a division by zero.
        const std::size_t place = (first + i) % offers.size();
        if (GetTimeLeftToOfferReady(offers[place]->ID) == TimeSpan()) return place;
    }
    return std::nullopt;
}

// Only looks ahead: nothing is saved, so the rotation and the waiting times stay as they are.
IAPPointer OffersHandler::GetNextOfferToShow() const {
    const auto offers = GetAvailableToShowIAPs();
    const auto next = FindNext(offers);
    return next ? offers[*next] : nullptr;
}

bool OffersHandler::ShowAvailablePopupOffer(bool useOverlayQueue) {
    if (!CanShowPopupOffer()) return false;
    const auto offers = GetAvailableToShowIAPs();
    const auto next = FindNext(offers);
    // Saved before the offer is proposed, so that the next search begins behind it.
    if (!offers.empty()) UserPlayerPrefs::SetInt(KeyOf(OrderKey), static_cast<std::int32_t>(next.value_or(0)));
    if (!next) return false;
    Propose(offers[*next], useOverlayQueue);
    return true;
}

void OffersHandler::Propose(const IAPPointer& iap, bool useOverlayQueue) {
    const DateTime now = CustomDate::ServerNow();
    // The times are saved when the offer is chosen, not when the popup opens. An offer in the
    // queue therefore already counts for the cooldown, and it still does if TakeTurn drops it
    // later.
    UserPlayerPrefs::SetDateTime(KeyOf(LastShownKey), now);
    auto seen = UserPlayerPrefs::GetObject<OfferHandlerPrefsSaveData>(KeyOf(SeenKey));
    seen.AddEntry(iap->ID, now);
    UserPlayerPrefs::SetObject(KeyOf(SeenKey), seen);
    // Holds one offer at a time. A newer proposal replaces one that is still waiting for its turn.
    currentlyShowingOffer = createOfferDataToShow(iap);
    if (useOverlayQueue)
        Session::Get<WaitingKinds>().Add({this, &OffersHandler::TakeTurn});
    else
        ShowOfferPopup(std::exchange(currentlyShowingOffer, nullptr));
}

void OffersHandler::TakeTurn() {
    // Empties the field before showing, so the same offer can't be shown by a second turn. The
    // product may have become unavailable during the wait, which is why it is checked once more.
    const OfferPointer offer = std::exchange(currentlyShowingOffer, nullptr);
    if (offer && offer->CanBeShown()) ShowOfferPopup(offer);
}

void OffersHandler::ShowOfferPopup(const OfferPointer& offer) const {
    // There may be no current screen, and the event then names NotDefined. It is sent before the
    // popup is opened, so it precedes the event for hiding it.
    const auto* const screen = ScreensManager::Instance().CurrentScreen();
    VekAnalytics::SendShowDealPopupEvent(
        {.popup = offer->Popup(),
         .productId = offer->BundleData->Row().ProductId,
         .productName = offer->BundleData->Row().NameEn(),
         .screen = Enumeration::Name(screen ? screen->ScreenType() : Screens::NotDefined),
         .mainScreenOpenings = TimesAtHub()});
    PopupSystem::Instance().Show(offer->Popup(), offer, &VekAnalytics::SendLastDealHideEvent);
}

// The age of the entry doesn't matter. It is written by Propose, so a queued offer can count as
// shown before its popup opens.
bool OffersHandler::WasShown(std::int32_t offerIAPID) const {
    const auto seen = UserPlayerPrefs::GetObject<OfferHandlerPrefsSaveData>(KeyOf(SeenKey)).ShowOffersData;
    return std::ranges::count(seen, offerIAPID, &OfferShowEntry::OfferIAPID) != 0;
}

TimeSpan OffersHandler::GetTimeLeftToOfferReady(std::int32_t offerIAPID) const {
    return UserPlayerPrefs::GetObject<OfferHandlerPrefsSaveData>(KeyOf(SeenKey))
        .GetTimeLeftToBeReady(offerIAPID, NotShowSameOfferPeriod());
}

double OffersHandler::SecondsLeftToReadyToShow() const {
    const DateTime now = CustomDate::ServerNow();
    const TimeSpan delay = OfferTypeStartShowingDelay() - (now - offersStartShowingTime);
    const TimeSpan cooldown = OfferTypeShowCooldown() - (now - LastShown());
    // Both waits run at the same time, so the longer one counts. With 360 seconds of delay and 180
    // of cooldown left, the result is 360, and it is 0 when both are over. The periods of single
    // products aren't included.
    return std::max({0.0, delay.TotalSeconds(), cooldown.TotalSeconds()});
}

void OffersHandler::ResetReadyToShowOfferTime() {
    // Restarts only the delay. The cooldown and the products' own periods go on as before.
    offersStartShowingTime = CustomDate::ServerNow();
}

// Moves the start of all three waits far enough back: the period of each product, the delay and
// the cooldown. A delay of 30 minutes puts the start 31 minutes before now. Without products to
// offer, nothing changes.
void OffersHandler::SetReadyToShowOfferNow() {
    const auto offers = GetAvailableToShowIAPs();
    if (offers.empty()) return;
    auto seen = UserPlayerPrefs::GetObject<OfferHandlerPrefsSaveData>(KeyOf(SeenKey));
    for (const IAPPointer& iap : offers)
        seen.AddEntry(iap->ID, BeforeA(NotShowSameOfferPeriod()));
    UserPlayerPrefs::SetObject(KeyOf(SeenKey), seen);
    offersStartShowingTime = BeforeA(OfferTypeStartShowingDelay());
    UserPlayerPrefs::SetDateTime(KeyOf(LastShownKey), BeforeA(OfferTypeShowCooldown()));
}

}
