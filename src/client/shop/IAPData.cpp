/*
 * Combines a product's table row, the platform store's answer and the player's remaining purchases
 * into what the shop can show and sell. UpdateWithProductData asks the store for the product and
 * its purchase status, reduces both to one PurchaseState and raises OnUpdate; the remaining count
 * arrives separately through UpdatePurchaseData. Queries such as CanBePurchased and PriceDisplay
 * store nothing and work from the row, count and state at the time of the call. Products that cost
 * no money are never looked up in the store.
 */
#include "client/shop/IAPData.h"

#include "base/core/Format.h"
#include "base/core/ServerDateTime.h"
#include "base/core/Texts.h"
#include "client/foundation/Constant.h"
#include "client/foundation/Service.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/GameLookups.h"
#include "client/player/UserController.h"
#include "client/player/UserCustomizationAssets.h"
#include "client/player/UserGymData.h"
#include "client/player/UserInfo.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/shop/IIAPService.h"
#include "shared/data/Storage.h"
#include "shared/tables/SubscriptionGSI.h"
#include "shared/tables/TempDealGSI.h"
#include "texts/Common.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr const char* StoreProductsPrefix = "com.tolvex.hollowgrip.";

bool IsEditor() {
    return Constant::Platform().currentPlatform == TargetPlatform::Editor;
}

// Any status other than PurchasePending and Deferred gives Available, so it doesn't block another
// purchase by itself. The remaining count does that in CanBePurchased.
PurchaseState StateOf(PurchaseStatus status) {
    if (status == PurchaseStatus::PurchasePending) return PurchaseState::Pending;
    return status == PurchaseStatus::Deferred ? PurchaseState::Deffered : PurchaseState::Available;
}

// The feature that players need before they can use the currency. Others are only sold to those who have it.
Unlocks FeatureOf(CurrencyType currency) {
    using enum CurrencyType;
    switch (currency) {
    case TournamentTicket:
        return Unlocks::FightClub;
    case DisciplineRerollTokens:
    case DisciplineCommonKnowledgeScrolls:
    case DisciplineLegendaryKnowledgeScrolls:
        return Unlocks::Disciplines;
    default:
        return Unlocks::None;
    }
}

}

// Outside the editor "hlgp2_tier5" becomes "com.tolvex.hollowgrip.hlgp2_tier5". An empty ID stays
// empty, so that a product without a store ID doesn't turn into the bare prefix.
std::string IAPStoreProducts::StoreIdOf(const std::string& productId) {
    return IsEditor() || productId.empty() ? productId : StoreProductsPrefix + productId;
}

std::vector<ExpectedProduct> IAPStoreProducts::GetStoreExpectedProducts() {
    struct Family {
        const char* name;
        int first = 0; // 0 for a single product
        int last = 0;
    };
    // The numbers of a family rise in steps of one, so x8, x10, x12 and x16 need entries of their
    // own beside the range from x2 to x6.
    static constexpr Family families[] = {{"fistful_of_credits"},
                                          {"pile_of_credits"},
                                          {"truck_wheel_of_credits"},
                                          {"credit_mountain"},
                                          {"tier15"},
                                          {"tier13"},
                                          {"tier18"},
                                          {"bundle_fighterlevelup_1"},
                                          {"otp_screen1_1"},
                                          {"otp_screen1_1_x", 2, 6},
                                          {"otp_screen1_1_x8"},
                                          {"otp_screen1_1_x10"},
                                          {"otp_screen1_1_x12"},
                                          {"otp_screen1_1_x16"},
                                          {"otp_screen1_2"},
                                          {"otp_screen1_3"},
                                          {"daily_stamina"},
                                          {"tier3"},
                                          {"tier6"},
                                          {"tier4"},
                                          {"tier5"},
                                          {"daily_fctickets"},
                                          {"tier16"},
                                          {"tier50"},
                                          {"tier14"},
                                          {"tier60"},
                                          {"tier7"},
                                          {"tier55"},
                                          {"tier20"},
                                          {"tier32"},
                                          {"tier80"},
                                          {"timed_daily_", 1, 28},
                                          {"timed_bidaily_", 1, 14},
                                          {"timed_monthly_", 1, 12},
                                          {"tier42"},
                                          {"holiday_", 3, 6},
                                          {"christmas_", 1, 7},
                                          {"starter_pack"},
                                          {"ads_remove"},
                                          {"seasonal_fightpass_", 1, 2},
                                          {"manager_journey_", 1, 6},
                                          {"fight_club_", 1, 2},
                                          {"stamina_drink_", 1, 4},
                                          {"reroll_token_", 1, 2},
                                          {"focus_point_", 1, 3},
                                          {"cash_", 1, 4},
                                          {"scroll_", 1, 4},
                                          {"tier14_1"}};
    std::vector<ExpectedProduct> products;
    // A single product has first and last at 0, so the inner loop runs once and adds no number:
    // "hlgp2_tier15". The entry {"holiday_", 3, 6} gives four products, "hlgp2_holiday_3" to
    // "hlgp2_holiday_6".
    for (const auto& [name, first, last] : families)
        for (int number = first; number <= last; ++number)
            products.push_back({StoreIdOf(std::string("hlgp2_") + name + (first == 0 ? "" : std::to_string(number)))});
    return products;
}

// The id must have a row in the table, because the row is used at once. The count starts at the
// full limit until UpdatePurchaseData brings the player's own. Products that cost no money are set
// to Available here, since UpdateWithProductData returns early while the store isn't ready and
// would leave them Unavailable.
IAPData::IAPData(std::int32_t id) : ID(id), row(Storage::GetGrid<IapGSI>()->Get(id)) {
    CountRemaining = row->AllowedPurchaseCount;
    if (CanGetWithNoCash()) CurrentPurchaseState = PurchaseState::Available;
    UpdateWithProductData();
}

std::string IAPData::StoreProductID() const {
    return IAPStoreProducts::StoreIdOf(row->ProductId);
}

// Computed at each call, because the amounts scale with the campaign coins earned and the highest
// gym tier. Without gym data the tier counts as 0.
ItemIdCounts IAPData::ContainedCurrencies() const {
    const UserGymData* const gym = UserController::UserGymData();
    return row->GetScaledResources(Util::AmountOfEarnedCampaignCoins(), gym ? gym->HighestGymTier() : 0);
}

// Takes the first entry of the currency and doesn't add up later ones. 0 means that the product
// has none.
std::int32_t IAPData::CountOf(CurrencyType currency) const {
    for (const ItemIdCount& item : ContainedCurrencies())
        if (item.CurrencyType() == currency) return item.Count;
    return 0;
}

// A subscription's daily reward counts as content too; it is added to a local list, not to the
// row. Each currency that is useful only later adds its name and a separator, and the text of the
// last one ends the line: two of them give "A · B · when".
std::string IAPData::WhenUseful() const {
    ItemIdCounts contents = ContainedCurrencies();
    if (const auto subscription = Storage::GetGrid<SubscriptionGSI>()->First(&SubscriptionGRSI::IapId, ID))
        ItemIdCountArrayExt::AddTo(contents, subscription->DailyReward);
    std::string names;
    std::string when;
    for (const ItemIdCount& item : contents) {
        const std::string later = ManagerJourneyController::WhenUseful(FeatureOf(item.CurrencyType()));
        if (later.empty()) continue;
        names += Texts::Get("Currencies/Name/" + std::to_string(item.ItemId)) + " · ";
        when = later;
    }
    return names + when;
}

// With three pictures, index 5 gives the one at index 2. The check for an empty list has to come
// first, because size() - 1 would wrap around to a huge number.
std::string IAPData::GetIAPGraphic(std::size_t index) const {
    const auto& images = row->BackgroundImage;
    return images.empty() ? "" : images[std::min(index, images.size() - 1)];
}

// Outside the editor, a product for credits gets the text Unavailable, since StoreProduct has
// nothing for it. Its price comes from InGameCurrencyPrice.
std::string IAPData::PriceDisplay() const {
    if (IsFree()) return Game_Common::Free;
    if (IsEditor()) return Format("{0}$", row->ReferencePriceUSD);
    const auto product = StoreProduct();
    return product && product->availableToPurchase && product->localization ? product->localization->priceString
                                                                            : Game_Common::Unavailable;
}

bool IAPData::IsOngoing() const {
    // Before the user data is there, no piece counts as owned.
    const auto owns = [](std::int32_t piece) {
        return UserController::HasUserData() && UserController::UserCustomizationAssets().IsUnlocked(piece);
    };
    // After a purchase the player owns the clothes, but still sees when the next offer comes.
    return row->IsOngoing() && (!AnyPurchasesRemaining() || row->IsNewTo(owns));
}

// The count is checked again here, because IsOngoing stays true for a product on sale that has no
// purchases left.
bool IAPData::CanBePurchased() const {
    return IsOngoing() && AnyPurchasesRemaining() && CurrentPurchaseState == PurchaseState::Available;
}

// StateOf never gives Processing, so that state can only be set from outside the class.
bool IAPData::IsOnItsWay() const {
    return CurrentPurchaseState == PurchaseState::Pending || CurrentPurchaseState == PurchaseState::Processing ||
           CurrentPurchaseState == PurchaseState::Deffered;
}

// An onboarding that ended on 1 March and a lock of three days give 4 March. Without a lock the
// result is the present server time, so it moves with each call.
std::optional<DateTime> IAPData::WhenReadyToBuy() const {
    const UserInfo* const user = UserController::User();
    if (!user || !user->OnboardCompletionTime) return std::nullopt;
    const auto locked = row->InitiallyLockedDuration();
    return locked ? *user->OnboardCompletionTime + *locked : CustomDate::ServerNow();
}

bool IAPData::ReadyToBuy() const {
    const auto when = WhenReadyToBuy();
    return when && ServerDateTime::TimeHasExpired(*when);
}

// If several deals list the product, the first one in the table's order wins.
std::int32_t IAPData::GetTempDealID() const {
    for (const auto& [key, deal] : Storage::GetGrid<TempDealGSI>()->Values())
        if (std::ranges::find(deal->IapIds, ID) != deal->IapIds.end()) return static_cast<std::int32_t>(key);
    return 0;
}

// nullopt has three possible reasons: there is no store service, the product costs no money, or
// the store doesn't return it.
std::optional<TolvexProduct> IAPData::StoreProduct() const {
    const auto* const store = Service::TryGet<IIAPService>();
    return store && !CanGetWithNoCash() ? store->GetProduct(StoreProductID()) : std::nullopt;
}

// While the store isn't ready, the earlier state stays and no event is raised.
void IAPData::UpdateWithProductData() {
    auto* const store = Service::TryGet<IIAPService>();
    if (!store || !store->IsReady()) return;
    // This state holds if the store doesn't offer the product: one for money can't be bought then,
    // the others still can.
    PurchaseState state = CanGetWithNoCash() ? PurchaseState::Available : PurchaseState::Unavailable;
    if (const auto product = StoreProduct(); product && product->availableToPurchase) {
        const auto status = store->GetPurchaseStatus(*product);
        state = status ? StateOf(*status) : PurchaseState::Available;
    }
    UpdatePurchaseStatus(state);
    // Raised even if the state is the same, because other store data such as the price may have
    // changed. After a change of state the listeners are therefore called twice.
    OnUpdate.RaiseEach(*this);
}

// If the table no longer has the product, the old row stays, so row is never replaced by null and
// those who hold this object can still read it.
void IAPData::UpdateWithStorageChanges() {
    if (auto changed = Storage::GetGrid<IapGSI>()->Get(ID)) row = std::move(changed);
    UpdateWithProductData();
}

// Both values are set before the event, so listeners never see a new count with an old reset time.
void IAPData::UpdatePurchaseData(std::int32_t countRemaining, DateTime nextReset) {
    CountRemaining = countRemaining;
    NextReset = nextReset;
    OnUpdate.RaiseEach(*this);
}

// The new state is stored before the listeners run. Going from Available to Pending raises the
// event; Pending to Pending doesn't.
void IAPData::UpdatePurchaseStatus(PurchaseState state) {
    if (std::exchange(CurrentPurchaseState, state) != state) OnUpdate.RaiseEach(*this);
}

void IAPData::UpdatePurchaseStatus(PurchaseStatus status) {
    UpdatePurchaseStatus(StateOf(status));
}

std::string IAPData::ToString() const {
    return Format("ID:{0} Type:{1} StoreProductID:{2} CurrentPurchaseState:{3} IsOngoing:{4} IsFree:{5} "
                  "RemainToPurchase:{6} NextReset:{7} CanBePurchased:{8}",
                  ID, Type(), StoreProductID(), CurrentPurchaseState, IsOngoing(), IsFree(), CountRemaining,
                  NextReset.ToText(), CanBePurchased());
}

}
