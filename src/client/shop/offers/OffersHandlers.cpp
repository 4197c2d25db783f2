/*
 * Gives each kind of offer its candidates, its conditions and the data object for its popup, on
 * top of what the base handler does. Candidates come from the shop's own lists or, through
 * FromServer, from the player's temporary deals. The handler's list says what may appear now,
 * while HasAnyAvailableOffer answers the looser question of whether the kind has anything at all,
 * so the two can differ. The chosen product then goes to createOfferDataToShow, which attaches an
 * end time: EndOfDeal for personal deals, the handler's own for the rest. The A/B test for
 * individual offers switches several kinds at once.
 */
#include "client/shop/offers/OffersHandlers.h"

#include "base/core/Collections.h"
#include "base/core/Text.h"
#include "base/core/ValueText.h"
#include "client/foundation/ClientStorageConfig.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/shop/KeyPackBreakdownController.h"
#include "client/shop/ShopBundlesHelper.h"
#include "shared/rules/ConfigHelper.h"

#include <algorithm>

namespace tolvex {

namespace {

// Counted from the end of the player's onboarding, in SpecialDealOffersHandler::CanShowPopupOffer.
constexpr double DaysBeforeSpecialDeals = 2;

// The personal deals that the server gives this player, sorted by end time.
IAPController::List FromServer(IapType type) {
    UserBonuses::Deals deals = UserController::UserBonuses().GetTempDeals(type);
    // Callers rely on this order: MJOffersHandler keeps just the first product. Deals with equal
    // end times stay in the order they came.
    std::ranges::stable_sort(deals, {}, &UserBonuses::TemporaryDeal::DealExpirationTime);
    IAPController::List products;
    // Skips deals whose product is unknown or whose end has passed, so the result may be empty
    // even when the player has deals.
    for (const auto& deal : deals)
        if (const IAPPointer iap = IAPController::Get().GetIAPById(deal.IapId);
            iap && !ServerDateTime::TimeHasExpired(deal.DealExpirationTime))
            products.push_back(iap);
    return products;
}

// Pieces that can't be read as a number are skipped: "12,x,40" gives 12 and 40. Without the config
// value the list is empty, and then no deal counts as popular.
std::vector<std::int32_t> PopularDeals() {
    std::vector<std::int32_t> ids;
    if (const auto* const text =
            ClientStorageConfig::GetConfigStringValue(ClientConfigType::PopularSpecialDealIDsForOfferPopup))
        for (const std::string_view id : Text::Split(*text, ','))
            if (const auto number = ReadText<std::int32_t>(id)) ids.push_back(*number);
    return ids;
}

// Reads the config list again on each call, so a changed value counts at once. The product must
// not be null.
bool IsPopular(const IAPPointer& iap) {
    return std::ranges::count(PopularDeals(), iap->ID) != 0;
}

}

// Takes the first deal with this product's ID and doesn't check whether it is over. A caller that
// needs a running deal must compare the end with the server's time itself.
std::optional<DateTime> EndOfDeal(const IAPPointer& iap) {
    const auto& deals = UserController::UserBonuses().TemporaryDeals();
    const auto deal = std::ranges::find(deals, iap->ID, &UserBonuses::TemporaryDeal::IapId);
    return deal == deals.end() ? std::nullopt : std::optional(deal->DealExpirationTime);
}

IAPController::List StarterPackOffersHandler::GetAvailableToShowIAPs() const {
    return IAPController::Get().GetAvailableToPurchaseIAPs(IapType::StarterPack);
}

TimeSpan StarterPackOffersHandler::OfferTypeShowCooldown() const {
    return TimeSpan::FromMinutes(
        ClientStorageConfig::GetConfigValue<std::int32_t>(ClientConfigType::MinutesStarterPackPopupCooldown));
}

OfferPointer StarterPackOffersHandler::createOfferDataToShow(const IAPPointer& iapData) const {
    return std::make_shared<StarterPackOfferData>(iapData, TimeUntilOffersExpire());
}

std::optional<DateTime> HolidayPackOffersHandler::TimeUntilOffersExpire() const {
    return ShopBundlesHelper::HolidayEnd();
}

OfferPointer HolidayPackOffersHandler::createOfferDataToShow(const IAPPointer& iapData) const {
    return std::make_shared<HolidayDealOfferData>(iapData, TimeUntilOffersExpire());
}

bool OTPOffersHandler::OTPOfferStillAvaliable() {
    const DateTime end = ShopBundlesHelper::OTPTimerReset();
    // A default DateTime means that there is no end time, and gives false. During the A/B test,
    // IsVaultOver then reports the vault as closed.
    return end != DateTime() && !ServerDateTime::TimeHasExpired(end);
}

bool OTPOffersHandler::IsVaultOver() {
    return CohortsABTestingController::IsIndividualOffersActive() && !OTPOfferStillAvaliable();
}

// A key chest that can be opened counts even after the vault has closed. Packs count only while it
// is open.
bool OTPOffersHandler::HasAnyAvailableOffer() const {
    return ShopBundlesHelper::CanOpenKeyChest() ||
           (!IsVaultOver() && IAPController::Get().HasAvailablePurchaseIAPS(IapType::OTP));
}

// Only the first pack. It doesn't open by itself if only its paid step is left.
IAPController::List OTPOffersHandler::GetAvailableToShowIAPs() const {
    // The cut comes before the filter, so a first pack with only its paid step left gives an empty
    // list, even if the second pack still has a free step. The minimum keeps resize from growing
    // an empty list, which would add a null product.
    auto packs = OffersHandler::GetAvailableToShowIAPs();
    packs.resize(std::min<std::size_t>(packs.size(), 1));
    std::erase_if(
        packs, [](const IAPPointer& pack) { return !KeyPackBreakdownController::Get().HasStepWithoutPurchase(pack); });
    return packs;
}

// At most one automatic offer per session: the flag is set for all kinds when any of them has
// shown one through TryToShowOffer.
bool OTPOffersHandler::CanShowPopupOffer() const {
    return !wasAnyOfferShownOnOpenedSession && ManagerJourneyController::CurrentChapter() &&
           ManagerJourneyController::IsFirstChapterCompleted() && !IsVaultOver() && OffersHandler::CanShowPopupOffer();
}

OfferPointer OTPOffersHandler::createOfferDataToShow(const IAPPointer& iapData) const {
    return std::make_shared<OTPOfferData>(iapData, TimeUntilOffersExpire());
}

// If the pack can be claimed step by step, opens its path instead.
void OTPOffersHandler::ShowOfferPopup(const OfferPointer& offer) const {
    if (!KeyPackBreakdownController::Get().TryShowPopupForIap(offer->BundleData)) OffersHandler::ShowOfferPopup(offer);
}

// IsVaultOver is true only during the A/B test, so outside the test these deals never appear by
// themselves.
bool DiscountedDealOffersHandler::CanAutoProposeOfferPopups() const {
    return OTPOffersHandler::IsVaultOver();
}

bool DiscountedDealOffersHandler::HasAnyAvailableOffer() const {
    return !FromServer(IapType::DiscountDeal).empty();
}

IAPController::List DiscountedDealOffersHandler::GetAvailableToShowIAPs() const {
    // The start delay is checked in the list itself, so ShowOffersCount is 0 until it has passed,
    // while HasAnyAvailableOffer ignores it. The check for an empty list must stay ahead of
    // min_element, whose result is dereferenced.
    auto deals = FromServer(IapType::DiscountDeal);
    if (deals.empty() || !isEnoughTimePassedToStartShowingOffers()) return {};
    // The lowest deal ID wins, not the earliest end. With equal IDs, min_element takes the first,
    // which is the one that ends sooner.
    return {*std::ranges::min_element(deals, {}, [](const IAPPointer& iap) { return iap->GetTempDealID(); })};
}

TimeSpan DiscountedDealOffersHandler::OfferTypeStartShowingDelay() const {
    return ConfigHelper::GetTimeSpan(ConfigTypes::discount_popup_startup_cooldown);
}

OfferPointer DiscountedDealOffersHandler::createOfferDataToShow(const IAPPointer& iapData) const {
    return std::make_shared<DiscountDealOfferData>(iapData, EndOfDeal(iapData));
}

// The popular deals among those the base handler allows. Empty during the A/B test, so that only
// clothing deals remain as candidates.
IAPController::List SpecialDealOffersHandler::GetOfferDeals() const {
    if (CohortsABTestingController::IsIndividualOffersActive()) return {};
    auto deals = OffersHandler::GetAvailableToShowIAPs();
    std::erase_if(deals, [](const IAPPointer& deal) { return !IsPopular(deal); });
    return deals;
}

IAPController::List SpecialDealOffersHandler::GetPopupOfferDeals() const {
    auto deals = GetOfferDeals();
    // Keeps a product only if its remaining pause is exactly zero.
    std::erase_if(deals, [this](const IAPPointer& deal) { return GetTimeLeftToOfferReady(deal->ID) != TimeSpan(); });
    return deals;
}

// In the second half of the day, the daily deals have too little time left.
IAPController::List SpecialDealOffersHandler::GetClothingDeals() const {
    // At 11:00 UTC 13 hours are left and daily deals count; at 13:00 only 11 are left and they
    // don't. Exactly 12 hours still counts. Weekly and monthly deals ignore the time of day.
    const bool isEarly = ServerDateTime::LeftUntil(ServerDateTime::UtcBeginOfNextDay()).TotalHours() >= 12;
    auto deals = OffersHandler::GetAvailableToShowIAPs();
    std::erase_if(deals, [&](const IAPPointer& deal) {
        using enum IapDisplayLocation;
        const IapDisplayLocation place = deal->Row().DisplayLocation;
        const bool isOnSale = place == Weekly || place == Monthly || (place == Daily && isEarly);
        return !deal->ContainsAssetsOnPurchase() || !isOnSale;
    });
    return deals;
}

IAPController::List SpecialDealOffersHandler::GetAvailableToShowIAPs() const {
    // Popular deals are left out once any offer has appeared in this session. Clothing deals fill
    // in when there is no popular one, but only after the start delay, which this method doesn't
    // check for popular deals.
    auto deals = wasAnyOfferShownOnOpenedSession ? IAPController::List() : GetPopupOfferDeals();
    if (deals.empty() && isEnoughTimePassedToStartShowingOffers()) deals = GetClothingDeals();
    // The order changes from call to call, so two calls can't be expected to put the same deal
    // first.
    ArrayExtensions::Shuffle(deals);
    return deals;
}

// Ignores pauses, the session flag, the display location and the time of day, so it can be true
// while GetAvailableToShowIAPs is empty.
bool SpecialDealOffersHandler::HasAnyAvailableOffer() const {
    const auto sold = IAPController::Get().GetAvailableToPurchaseIAPs(IapType::SpecialDeal);
    return !GetOfferDeals().empty() || std::ranges::any_of(sold, &IAPData::ContainsAssetsOnPurchase);
}

// A player who finished the onboarding on Monday at 10:00 qualifies from Wednesday at 10:00, if
// the first chapter is completed too. Without a user or a completion time the answer is false.
bool SpecialDealOffersHandler::CanShowPopupOffer() const {
    const UserInfo* const user = UserController::User();
    return user && user->OnboardCompletionTime &&
           CustomDate::ServerNow() - *user->OnboardCompletionTime >= TimeSpan::FromDays(DaysBeforeSpecialDeals) &&
           ManagerJourneyController::IsFirstChapterCompleted() && OffersHandler::CanShowPopupOffer();
}

// No delay while a popular deal is ready. The answer is worked out anew each time, so the usual
// delay applies again once those deals are pausing.
TimeSpan SpecialDealOffersHandler::OfferTypeStartShowingDelay() const {
    return GetPopupOfferDeals().empty() ? OffersHandler::OfferTypeStartShowingDelay() : TimeSpan();
}

OfferPointer SpecialDealOffersHandler::createOfferDataToShow(const IAPPointer& iapData) const {
    // Must match the condition in GetOfferDeals, so that a popular deal gets its own kind of
    // popup. This handler sets no common end, so such a popup has no end time; the others take
    // theirs from the personal deal, if there is one.
    if (!CohortsABTestingController::IsIndividualOffersActive() && IsPopular(iapData))
        return std::make_shared<DealsOfferData>(iapData, TimeUntilOffersExpire());
    return std::make_shared<SpecialDealOfferData>(iapData, EndOfDeal(iapData));
}

IAPController::List LevelUpDealOffersHandler::GetAvailableToShowIAPs() const {
    return FromServer(IapType::LevelUpDeal);
}

OfferPointer LevelUpDealOffersHandler::createOfferDataToShow(const IAPPointer& iapData) const {
    return std::make_shared<LevelUpDealOfferData>(iapData, EndOfDeal(iapData));
}

IAPController::List MJOffersHandler::GetAvailableToShowIAPs() const {
    auto deals = FromServer(IapType::MJDeal);
    // Keeps the deal that ends first, thanks to the order from FromServer.
    deals.resize(std::min<std::size_t>(deals.size(), 1));
    return deals;
}

OfferPointer MJOffersHandler::createOfferDataToShow(const IAPPointer& iapData) const {
    return std::make_shared<MJDealOfferData>(iapData, EndOfDeal(iapData));
}

}
