/*
 * Lists the offer handlers by pool size and, for a chosen one, writes out which conditions hold
 * its offers back. Refresh fills the list and returns to it, and a press on a row stores the
 * handler with its pool and next offer. A routine begun in Shown then renews the texts five times
 * a second. The pointer to the chosen handler selects the view: while it is null, only the list
 * and the general state are updated.
 */
#include "client/shop/views/OffersCoolDownInfoPopup.h"

#include "base/core/Format.h"
#include "base/ui/Label.h"
#include "client/player/AdminTools.h"
#include "client/screens/PopupSystem.h"
#include "client/shop/Screens.h"
#include "client/shop/offers/SpecialOffersController.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(OfferHandlerItem, ui::ListRow) {
    FIELDS(offerType, showingAt, count);
}

DESCRIBE(OffersCoolDownInfoPopup, PopupPanel) {
    FIELDS(state, generalData, offersGrid, details, offerDataItem);
    HANDLERS(ShowAll, ShowNextPressed);
}

DESCRIBE(OffersInfoButton, Component) {
    HANDLERS(OnClick);
}

namespace {

// A condition that blocks the offer is red.
std::string Line(bool isFine, const std::string& text) {
    return (isFine ? "[4CD964]" : "[FF5A5A]") + text + "[-]\n";
}

std::string YesOrNo(bool value) {
    return value ? "yes" : "no";
}

std::string Describe(const OffersHandler& handler, const IAPController::List& pool, const IAPPointer& next) {
    const bool proposes = handler.CanAutoProposeOfferPopups();
    const bool shows = handler.CanShowPopupOffer();
    const double wait = handler.SecondsLeftToReadyToShow();
    // The heading sums up the lines below: it is green only if both checks pass and there is a
    // next offer. Lines that pass a constant true are plain information and can't turn red.
    std::string text = Line(proposes && shows && next, Enumeration::Name(handler.OfferType())) +
                       Line(proposes, "CanAutoShowOffers on Main : " + YesOrNo(proposes)) +
                       Line(shows, "CanShowPopupOffer: " + YesOrNo(shows)) +
                       Line(true, "HasAnyAvailableOffer for Shop: " + YesOrNo(handler.HasAnyAvailableOffer())) +
                       Line(wait <= 0, "Ready To Show in : " + OfferHandlerItem::GetTimeString(wait)) +
                       Line(true, "Cooldown : " + handler.OfferTypeShowCooldown().ToText()) +
                       Line(true, "Same Offer Cooldown : " + handler.NotShowSameOfferPeriod().ToText()) +
                       Line(true, "Start Showing Delay : " + handler.OfferTypeStartShowingDelay().ToText());
    // An offer without an end never expires, so the zero in left is used only for an end that
    // exists. An end that has been reached gives the red "Expired".
    const auto end = handler.TimeUntilOffersExpire();
    const double left = end ? ServerDateTime::LeftUntil(*end).TotalSeconds() : 0;
    if (!end)
        text += Line(true, "Never expires");
    else
        text += left > 0 ? Line(true, "Expires in : " + OfferHandlerItem::GetTimeString(left)) : Line(false, "Expired");
    text += Line(next != nullptr, next ? "Next: " + next->Row().NameEn() : "No offer to show");
    for (const IAPPointer& iap : pool) {
        // Each product has its own waiting time besides that of its kind, so single rows can be
        // red under a green heading.
        const double ready = handler.GetTimeLeftToOfferReady(iap->ID).TotalSeconds();
        text += Line(ready <= 0, Format("{0}: {1} ({2}), {3}", iap->ID, iap->Row().NameEn(), iap->StoreProductID(),
                                        OfferHandlerItem::GetTimeString(ready)));
    }
    return text;
}

}

std::string OfferHandlerItem::GetTimeString(double totalSeconds) {
    // Negative times count as zero and fractions are cut off. 3725.9 becomes 3725, which gives 1
    // hour, 62 % 60 = 2 minutes and 5 seconds. Hours aren't split into days, so 90000 gives "25 h,
    // 0 m, 0 s".
    const auto all = static_cast<std::int64_t>(std::max(0.0, totalSeconds));
    const std::int64_t hours = all / 3600, minutes = all / 60 % 60, seconds = all % 60;
    if (hours > 0) return Format("{0} h, {1} m, {2} s", hours, minutes, seconds);
    if (minutes > 0) return Format("{0} m, {1} s", minutes, seconds);
    return seconds > 0 ? Format("{0} s", seconds) : "Ready Now";
}

void OfferHandlerItem::Fill(const OffersHandler* const& handler) {
    // The same three conditions as for the heading in Describe, so that the row and the details
    // agree.
    const bool isReady =
        handler->CanAutoProposeOfferPopups() && handler->CanShowPopupOffer() && handler->GetNextOfferToShow();
    offerType->SetText(Enumeration::Name(handler->OfferType()));
    offerType->SetColor(ui::Ink::Named(isReady ? "good" : "bad"));
    showingAt->SetText("Cooldown : " + GetTimeString(handler->SecondsLeftToReadyToShow()));
    count->SetText("Offers Pool Count: " + std::to_string(handler->ShowOffersCount()));
}

void OffersCoolDownInfoPopup::Started() {
    offersGrid->OnPressed += {this, &OffersCoolDownInfoPopup::HandleChosen};
}

void OffersCoolDownInfoPopup::Refresh() {
    std::vector<const OffersHandler*> handlers;
    // The rows and the chosen handler are plain pointers, so the controller's handlers must
    // outlive their use here.
    for (const auto& handler : SpecialOffersController::OfferHandlers())
        handlers.push_back(handler.get());
    // The largest pool comes first; handlers with equal counts keep the controller's order.
    std::ranges::stable_sort(handlers, std::ranges::greater(), &OffersHandler::ShowOffersCount);
    offersGrid->Show(handlers);
    ShowAll();
}

void OffersCoolDownInfoPopup::Shown() {
    StartRoutine(KeepUpToDate());
}

Routine OffersCoolDownInfoPopup::KeepUpToDate() {
    for (;;) {
        // Runs before the first wait, so the texts are filled as soon as the routine starts.
        UpdateValues();
        co_await RealSeconds(0.2);
    }
}

void OffersCoolDownInfoPopup::UpdateValues() {
    state->SetText(
        Format("{0}Server time: {1}\nAny offer: {2}", SpecialOffersController::StateDebugString(),
               CustomDate::ServerNow().ToText(),
               OfferHandlerItem::GetTimeString(SpecialOffersController::TimeToStartShowingOffers().TotalSeconds())));
    if (!shown) return offersGrid->Refresh();
    // A special deal keeps the offer found when its row was pressed, while other kinds are asked
    // again each time. The pool isn't fetched again for any kind, so its rows don't change places
    // five times a second.
    if (shown->OfferType() != IapType::SpecialDeal) next = shown->GetNextOfferToShow();
    offerDataItem->SetText(Describe(*shown, pool, next));
}

void OffersCoolDownInfoPopup::ShowAll() {
    // Null makes UpdateValues refresh the list again instead of the details.
    shown = nullptr;
    generalData->SetActive(true);
    details->SetActive(false);
}

void OffersCoolDownInfoPopup::HandleChosen(ui::ListRow& row) {
    shown = offersGrid->EntryAt<const OffersHandler*>(row.Index());
    pool = shown->GetAvailableToShowIAPs();
    next = shown->GetNextOfferToShow();
    generalData->SetActive(false);
    details->SetActive(true);
    // Fills the details at once, without waiting for the routine's next turn.
    UpdateValues();
}

void OffersCoolDownInfoPopup::ShowNextPressed() {
    Hide();
    // The special deals must be made ready before the controller tries to show an offer. The
    // handler chosen in the list plays no part in this.
    SpecialOffersController::SetReadyToShowOfferNow(IapType::SpecialDeal);
    SpecialOffersController::TryToShowOffer();
}

void OffersInfoButton::Started() {
    // Both conditions must hold. They are read only at the start, so a later change doesn't affect
    // the button here.
    Object().SetActive(AdminTools::AdminToolsAllowed(AdminTools::AdminToolsType::HiddenPanels) &&
                       SpecialOffersController::DebugOffersButtonActive());
}

void OffersInfoButton::OnClick() {
    PopupSystem::Instance().Show(Popups::OffersCoolDownInfoPopup);
}

}
