/*
 * Chooses which kind of offer appears and keeps the pause between offers of all kinds. The turn,
 * the time of the last offer and the handlers belong to the player's session; the developers'
 * switches belong to the process. TryToShowOffer is the automatic path: it waits for the shared
 * pause and asks the handlers in turn. ShowOfferNow, ShowDealNow and Open skip that pause but
 * restart it after showing something, and they leave the turn and the session flag alone.
 */
#include "client/shop/offers/SpecialOffersController.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/foundation/ClientStorageConfig.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/player/GameLookups.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/quests/QuestHooks.h"
#include "client/shop/offers/OffersHandlers.h"
#include "client/training/TrainingHooks.h"

#include <algorithm>
#include <array>

namespace tolvex {

namespace {

constexpr const char* LastOfferKey = "LastAnyOfferShowTimeKey";

// For developers.
struct OfferTools {
    bool isButtonActive = false;
    bool areOffersWanted = true;
};

// The offers for the current player.
class Offers : public Trackable {
public:
    Offers() {
        // Returning to the game starts a new session for the flag, so kinds that allow one offer
        // per session may appear again. Without the hook service the flag is never cleared this
        // way.
        if (auto* const hooks = Service::TryGet<IFrameHookService>())
            hooks->onApplicationResumed += {this, [this] { MarkShown(false); }};
    }
    ~Offers() { EndLife(); }

    // In the order in which they take turns.
    const std::array<std::unique_ptr<OffersHandler>, 7> handlers{
        std::make_unique<StarterPackOffersHandler>(), std::make_unique<HolidayPackOffersHandler>(),
        std::make_unique<OTPOffersHandler>(),         std::make_unique<DiscountedDealOffersHandler>(),
        std::make_unique<SpecialDealOffersHandler>(), std::make_unique<LevelUpDealOffersHandler>(),
        std::make_unique<MJOffersHandler>()};
    // Place in handlers where the next search begins. It must stay below their number, because
    // StateDebugString uses it as an index unchecked.
    std::size_t startShowingOfferTypeIndex = 0;
    // Read from the saved prefs, so the pause continues after a restart.
    DateTime lastOfferRequestDateTime = UserPlayerPrefs::GetDateTime(LastOfferKey, {});

    // Each handler has its own copy of the flag and reads only that one, so all of them must be
    // set together.
    void MarkShown(bool wasShown) {
        for (const auto& handler : handlers)
            handler->wasAnyOfferShownOnOpenedSession = wasShown;
    }
    // Changes the value in memory and the saved one together. ResetShowingOfferCooldown changes
    // only the one in memory.
    void SetLastOffer(DateTime time) {
        lastOfferRequestDateTime = time;
        UserPlayerPrefs::SetDateTime(LastOfferKey, time);
    }
};

TimeSpan ShowOffersCooldown() {
    return TimeSpan::FromMinutes(
        ClientStorageConfig::GetConfigValue<std::int32_t>(ClientConfigType::MinutesGlobalCooldownShowingIAPPopup));
}

// Also false while a tutorial is running, even for a player who finished the onboarding earlier.
bool IsOnboardingDone() {
    const UserInfo* const user = UserController::User();
    return user && user->OnboardCompletionTime && !IsTutorialRunning();
}

bool AreOffersWanted() {
    return Process::Get<OfferTools>().areOffersWanted &&
           ClientStorageConfig::GetConfigValue<std::int32_t>(ClientConfigType::ShowSpecialDealsPopupOnMain) != 0;
}

// The conditions that hold for automatic and requested offers alike. The pause is left to
// CanShowPopupOffers, so that ShowOfferNow and ShowDealNow can do without it.
bool MayOffer() {
    return Util::IAPSAllowed() && IsOnboardingDone() && AreOffersWanted();
}

bool CanShowPopupOffers() {
    return MayOffer() && SpecialOffersController::TimeToStartShowingOffers() <= TimeSpan();
}

}

FILL_HOOK(ResetOfferTimes, &SpecialOffersController::ResetReadyToShowOfferTime);
// TryToShowOffer passes over the level-up kind, which doesn't propose itself, so it needs this
// direct call.
FILL_HOOK(OfferAfterLevelUp, [] { SpecialOffersController::ShowOfferNow(IapType::LevelUpDeal); });

// The result only views the array in the session's Offers object. Don't keep it beyond the
// session.
SpecialOffersController::Handlers SpecialOffersController::OfferHandlers() {
    return Session::Get<Offers>().handlers;
}

OffersHandler* SpecialOffersController::GetOfferHandler(IapType iapType) {
    const Handlers handlers = OfferHandlers();
    const auto found = std::ranges::find(handlers, iapType, &OffersHandler::OfferType);
    return found == handlers.end() ? nullptr : found->get();
}

bool SpecialOffersController::HasAvailableOffer(IapType iapType) {
    const OffersHandler* const handler = GetOfferHandler(iapType);
    return handler && handler->HasAnyAvailableOffer();
}

bool SpecialOffersController::TryToShowOffer() {
    if (!CanShowPopupOffers()) return false;
    Log::i("Trying to show offer", LogGroup::IAPOffer);
    auto& offers = Session::Get<Offers>();
    const std::size_t count = offers.handlers.size();
    for (std::size_t i = 0; i < count; ++i) {
        // Goes once around all kinds: with 7 handlers and a start at 5, the order is 5, 6, 0, 1,
        // 2, 3, 4.
        const std::size_t place = (offers.startShowingOfferTypeIndex + i) % count;
        OffersHandler& handler = *offers.handlers[place];
        // ShowAvailablePopupOffer already shows the offer when it succeeds, so it has to be the
        // last condition.
        if (!handler.CanAutoProposeOfferPopups() || !handler.ShowAvailablePopupOffer(true)) continue;
        Log::i(Format("Showing offer type: {0}", handler.OfferType()), LogGroup::IAPOffer);
        // The kind after this one goes first next time; after the last, at place 6, it is place 0
        // again.
        offers.startShowingOfferTypeIndex = (place + 1) % count;
        offers.SetLastOffer(CustomDate::ServerNow());
        offers.MarkShown(true);
        return true;
    }
    Log::i("No offer to show", LogGroup::IAPOffer);
    // After a round without success, the next search starts from the first kind again.
    offers.startShowingOfferTypeIndex = 0;
    return false;
}

void SpecialOffersController::ShowOfferNow(IapType iapType) {
    OffersHandler* const handler = GetOfferHandler(iapType);
    if (!handler || !MayOffer()) return;
    // Has to come before the attempt, since the kind's own delays could otherwise stop it. The
    // shared pause restarts only if something was shown.
    handler->SetReadyToShowOfferNow();
    if (handler->ShowAvailablePopupOffer(true)) ResetShowingOfferCooldown();
}

bool SpecialOffersController::ShowDealNow(std::int32_t iapId) {
    const IAPPointer iap = IAPController::Get().GetIAPById(iapId);
    const auto end = iap ? EndOfDeal(iap) : std::nullopt;
    // EndOfDeal also returns ends that have passed, so the time is checked here. A product without
    // a personal deal stops here as well.
    if (!end || ServerDateTime::TimeHasExpired(*end) || !MayOffer()) return false;
    OffersHandler* const handler = GetOfferHandler(iap->Type());
    // WasShown makes repeated calls for the same deal harmless: once it has been shown, they
    // return false.
    if (!handler || handler->WasShown(iapId) || !iap->CanBePurchased()) return false;
    handler->Propose(iap);
    ResetShowingOfferCooldown();
    return true;
}

void SpecialOffersController::SetReadyToShowOfferNow(IapType iapType) {
    auto& offers = Session::Get<Offers>();
    // Moves the last offer back just beyond the pause. With a pause of 30 minutes at 12:00 it
    // becomes 11:29, so the time left is 30 - 31 = -1 minute and the next attempt may go ahead.
    offers.SetLastOffer(CustomDate::ServerNow() - ShowOffersCooldown() - TimeSpan::FromMinutes(1));
    const auto found = std::ranges::find(offers.handlers, iapType, &OffersHandler::OfferType);
    // A kind without a handler gives the first turn to place 0.
    offers.startShowingOfferTypeIndex =
        found == offers.handlers.end() ? 0 : static_cast<std::size_t>(found - offers.handlers.begin());
    if (found != offers.handlers.end()) (*found)->SetReadyToShowOfferNow();
}

void SpecialOffersController::ResetReadyToShowOfferTime() {
    for (const auto& handler : OfferHandlers())
        handler->ResetReadyToShowOfferTime();
}

void SpecialOffersController::ResetShowingOfferCooldown() {
    Session::Get<Offers>().lastOfferRequestDateTime = CustomDate::ServerNow();
}

// Zero or less means that the pause is over. With a pause of 30 minutes and an offer 12 minutes
// ago, 18 minutes remain.
TimeSpan SpecialOffersController::TimeToStartShowingOffers() {
    return ShowOffersCooldown() - (CustomDate::ServerNow() - Session::Get<Offers>().lastOfferRequestDateTime);
}

// The player asked for this product, so neither MayOffer nor the pause is checked, and the popup
// doesn't wait for other overlays. An unknown ID does nothing.
void SpecialOffersController::Open(std::int32_t iapId) {
    const IAPPointer iap = IAPController::Get().GetIAPById(iapId);
    if (!iap) return;
    // Products without their own handler are offered as special deals.
    OffersHandler* const own = GetOfferHandler(iap->Type());
    (own ? own : GetOfferHandler(IapType::SpecialDeal))->Propose(iap, false);
    ResetShowingOfferCooldown();
}

// The last line names the kind that is asked first next time, which isn't necessarily the one that
// will appear.
std::string SpecialOffersController::StateDebugString() {
    const auto& offers = Session::Get<Offers>();
    return Format("IAPSAllowed: {0}\nOnboardingDone: {1}\nOffersAllowedFromConfig: {2}\n"
                  "Time Enough Passed from last show: {3}\nNext prio offers handler: {4}\n",
                  Util::IAPSAllowed(), IsOnboardingDone(), AreOffersWanted(), TimeToStartShowingOffers() <= TimeSpan(),
                  offers.handlers[offers.startShowingOfferTypeIndex]->OfferType());
}

// Returns a reference, so the caller can both read and change the switch.
bool& SpecialOffersController::DebugOffersButtonActive() {
    return Process::Get<OfferTools>().isButtonActive;
}

void SpecialOffersController::SetOffersWanted(bool wanted) {
    Process::Get<OfferTools>().areOffersWanted = wanted;
}

}
