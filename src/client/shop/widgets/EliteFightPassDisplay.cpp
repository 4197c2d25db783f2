/*
 * Shows the season's fight pass as a shop element and leads on to the pass screen. Two sources
 * feed it: ShowSeason takes the number and end from the event data, at the start and on each
 * update, while InitializeUI switches between the buy section and the overlay for owners.
 * OnViewContents opens the pass screen and, while the pass can still be bought, a summary popup as
 * well.
 */
#include "client/shop/widgets/EliteFightPassDisplay.h"

#include "base/ui/Label.h"
#include "client/events/GameEventController.h"
#include "client/events/Screens.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/widgets/RealtimeTimer.h"
#include "texts/Events.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(EliteFightPassDisplay, IAPStoreElement) {
    FIELDS(buyElitePassSection, alreadyBoughtOverlay);
    OPTIONAL_FIELDS(seasonEnd, seasonNumber);
    HANDLERS(OnViewContents);
}

// Takes the first pass on the list, or null when there is none.
IAPPointer EliteFightPassDisplay::FindProduct() {
    const auto passes = IAPController::Get().GetAvailableToShowIAPs(IapType::SeasonalFightPass);
    return passes.empty() ? nullptr : passes.front();
}

void EliteFightPassDisplay::Started() {
    GameEventController::Instance().OnGameEventsUpdated +=
        {this, [this](const GameEventController::Events&) { ShowSeason(); }};
    ShowSeason();
}

void EliteFightPassDisplay::ShowSeason() {
    auto& events = GameEventController::Instance();
    const auto season = events.GetOngoingGameEventData(GameEventType::SeasonalFightPass);
    // Without a running season, the last number and countdown stay as they are.
    if (!season) return;
    const std::int32_t number = events.GetCurrentCycleForEventType(GameEventType::SeasonalFightPass);
    // The number and the end are optional fields, so each is checked for null before use.
    if (seasonNumber)
        seasonNumber->SetText(
            Screens_SeasonalFightPass::SeasonFormatting(GlobalizationServiceFormatter::NumberToString(number)));
    if (seasonEnd) seasonEnd->StartupNewCountdown(season->EndDate(), Screens_SeasonalFightPass::SeasonEndsIn);
}

void EliteFightPassDisplay::InitializeUI() {
    IAPStoreElement::InitializeUI();
    // Ownership is read from the player's unlocks and not from the product, and exactly one of the
    // two parts is visible.
    const bool isBought = UserController::UserUnlocks().IsUnlocked(Unlocks::SeasonalFightPass);
    alreadyBoughtOverlay->SetActive(isBought);
    buyElitePassSection->SetActive(!isBought);
}

void EliteFightPassDisplay::OnViewContents() {
    auto& events = GameEventController::Instance();
    // A player who opens the pass here knows about the season.
    if (const auto season = events.GetOngoingGameEventData(GameEventType::SeasonalFightPass))
        GameEventController::SetSeenFightPassSeason(season->InstanceID());
    const IAPPointer pass = IapData();
    ScreensManager::Instance().Open(Screens::FightPass_FightPassScreen);
    // Only handed to the popup as its way to buy; nothing is bought at this point.
    const auto buy = [](const IAPPointer& iap) {
        IAPController::Get().BuyProduct(iap, PurchaseLocation::InStore, ReferrerPurchasePlacement::InStoreTap);
    };
    // Without a pass that can be bought, only the screen opens.
    if (pass && pass->CanBePurchased())
        PopupSystem::Instance().Show(Popups::FightPassSummaryPopup, FightPassOffer{pass, buy});
}

}
