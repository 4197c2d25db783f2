#include "client/shop/views/OffersCoolDownInfoPopup.h"

#include "base/ui/Label.h"
#include "client/player/AdminTools.h"
#include "client/screens/PopupSystem.h"
#include "client/shop/SpecialOffersController.h"

namespace tolvex {

DESCRIBE(OffersCoolDownInfoPopup) {
    d.Base<PopupPanel>()
        .Field("state", &OffersCoolDownInfoPopup::state)
        .Handler("ShowNextPressed", &OffersCoolDownInfoPopup::ShowNextPressed);
}

DESCRIBE(OffersInfoButton) {
    d.Base<Component>().Handler("OnClick", &OffersInfoButton::OnClick);
}

void OffersCoolDownInfoPopup::Refresh() {
    state->SetText(SpecialOffersController::StateDebugString());
}

void OffersCoolDownInfoPopup::ShowNextPressed() {
    Hide();
    SpecialOffersController::SetReadyToShowOfferNow(IapType::SpecialDeal);
    SpecialOffersController::TryToShowOffer();
}

void OffersInfoButton::Started() {
    Object().SetActive(AdminTools::AdminToolsAllowed(AdminTools::AdminToolsType::HiddenPanels));
}

void OffersInfoButton::OnClick() {
    PopupSystem::Instance().Show("OffersCoolDownInfoPopup");
}

}
