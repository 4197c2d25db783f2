/*
 * Lists the gyms and opens the details of the one that is pressed. RefreshScreen passes the gym
 * IDs to the list, and FacilityDataElement::Fill builds a GymOffer from each ID to choose between
 * the owned, locked and for-sale looks.
 */
#include "client/gym/views/shop/ShopGyms.h"

#include "base/core/Text.h"
#include "client/gym/GymOffer.h"
#include "client/gym/Screens.h"
#include "client/hub/Screens.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserGymData.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "texts/Common.h"
#include "texts/Gym.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(Shop_Gyms, VekScreen) {
    FIELDS(popularityCount, gyms);
    HANDLERS(OnTapPrestigeInfo);
}

void Shop_Gyms::Init() {
    VekScreen::Init();
    gyms->OnPressed += {this, &Shop_Gyms::OnGymPressed};
}

void Shop_Gyms::RefreshScreen() {
    ChangeCrossPanelTitle(Game_Common::Gyms, Balance::IsShown);
    popularityCount->SetText(
        GlobalizationServiceFormatter::NumberToString(UserController::UserEconomy().Prestige().Count));
    const std::vector<std::uint8_t> all = GymOffer::All();
    // Must be read before Show fills the list. On later refreshes the list already has rows, so
    // the player's scroll position is left alone.
    const bool isFirst = gyms->Count() == 0;
    gyms->Show(all);
    // Starts at the player's current gym.
    const auto home = std::ranges::find_if(all, [](std::uint8_t gym) { return GymOffer(gym).IsCurrent(); });
    // With gyms {2, 5, 9} and 5 as the current one, this goes to row 1. Without a current gym the
    // list stays where it is.
    if (isFirst && home != all.end()) gyms->GoTo(static_cast<int>(home - all.begin()), 0.5F);
}

void Shop_Gyms::OnTapPrestigeInfo() {
    PopupSystem::Instance().Show(Popups::PrestigeInfoPopup);
}

void Shop_Gyms::OnGymPressed(ui::ListRow& row) {
    ScreensManager::Instance().Open(Screens::Shop_Item_FacilityInfo, gyms->EntryAt<std::uint8_t>(row.Index()));
}

DESCRIBE(FacilityDataElement, ui::ListRow) {
    FIELDS(prerenderSprite, gymName, tier, ownedActiveLabel, requirements, lockedPart, isNew, priceDisplay);
}

void FacilityDataElement::Fill(const std::uint8_t& gym) {
    const GymOffer offer(gym);
    const bool isForSale = !offer.IsOwned() && !offer.IsLocked();
    prerenderSprite->SetSpriteName("GymPreRenders_" + std::to_string(gym));
    prerenderSprite->SetAlpha(offer.IsLocked() ? 0.45F : 1);
    // A locked gym keeps its name and tier hidden, but its picture stays visible, just fainter.
    gymName->SetText(offer.IsLocked() ? std::string(Game_Common::locked) : offer.Row()->Name());
    tier->Object().SetActive(!offer.IsLocked());
    tier->ShowGymTier(offer.Row()->Tier);
    ownedActiveLabel->Object().SetActive(offer.IsOwned());
    ownedActiveLabel->SetText(offer.IsCurrent() ? Game_Gym::active : Game_Gym::owned);
    lockedPart->SetActive(offer.IsLocked());
    requirements->SetText(Text::Join(offer.Requirements(), "\n"));
    // A gym for sale counts as new only above the player's highest tier, so another one of the
    // same tier gets no mark.
    isNew->SetActive(isForSale && offer.Row()->Tier > UserController::UserGymData()->HighestGymTier());
    // Locked gyms show their price here too, unlike on the info screen.
    priceDisplay->Object().SetActive(!offer.IsOwned());
    // The price of an owned gym is hidden, so there is none to fill in.
    if (offer.IsOwned()) return;
    priceDisplay->Init(offer.Price());
    priceDisplay->ValidateAmountAgainstUserCurrencies();
}

}
