#pragma once

#include "client/shop/offers/OfferData.h"

#include <string>
#include <vector>

namespace tolvex {

struct OfferShowEntry {
    std::int32_t OfferIAPID = 0;
    DateTime LastOfferShowTime;

    DESCRIBED(OfferShowEntry)
};

// When the player saw each product of a kind.
struct OfferHandlerPrefsSaveData {
    std::vector<OfferShowEntry> ShowOffersData;

    TimeSpan GetTimeLeftToBeReady(std::int32_t offerIAPID, TimeSpan timeToPass) const;
    void AddEntry(std::int32_t offerIAPID, DateTime dateTime);

    DESCRIBED(OfferHandlerPrefsSaveData)
};

// The offers of one kind: whether it is their time, which one comes next, and how long each of them rests afterwards. What
// the player has seen is remembered on this device.
class OffersHandler : public Trackable {
public:
    OffersHandler();
    virtual ~OffersHandler() { EndLife(); }

    virtual IapType OfferType() const = 0;
    // Over the hub, without being asked for.
    virtual bool CanAutoProposeOfferPopups() const { return true; }
    virtual bool HasAnyAvailableOffer() const { return !isOffersExpired(); }
    virtual std::optional<DateTime> TimeUntilOffersExpire() const { return std::nullopt; }
    // Those that may come, in their order.
    virtual IAPController::List GetAvailableToShowIAPs() const;
    virtual bool CanShowPopupOffer() const;

    virtual TimeSpan OfferTypeShowCooldown() const { return {}; } // between two of this kind
    virtual TimeSpan OfferTypeStartShowingDelay() const;          // after the player's arrival
    virtual TimeSpan NotShowSameOfferPeriod() const;              // until the same product comes again

    // Shows the next one, at once or when nothing else is shown; false when there is none.
    bool ShowAvailablePopupOffer(bool useOverlayQueue);
    // This one, when nothing else is shown; whoever sees it is not shown it again for a while.
    void Propose(const IAPPointer& iap, bool useOverlayQueue = true);
    // The one that would come next.
    IAPPointer GetNextOfferToShow() const;
    std::size_t ShowOffersCount() const { return GetAvailableToShowIAPs().size(); }
    // Shows this one now.
    void ShowOfferPopup(const IAPPointer& iapData) const;

    TimeSpan GetTimeLeftToOfferReady(std::int32_t offerIAPID) const;
    double SecondsLeftToReadyToShow() const;
    // The player has just arrived.
    void ResetReadyToShowOfferTime();
    // Whatever was shown last.
    void SetReadyToShowOfferNow();

    // Since he came back to the game, of any kind.
    bool wasAnyOfferShownOnOpenedSession = false;

protected:
    virtual OfferPointer createOfferDataToShow(const IAPPointer& iapData) const = 0;
    virtual void ShowOfferPopup(const OfferPointer& offer) const;
    bool isEnoughTimePassedToStartShowingOffers() const;

private:
    bool isOffersExpired() const;
    std::string KeyOf(const char* what) const;
    DateTime LastShown() const;
    std::optional<std::size_t> FindNext(const IAPController::List& offers) const;
    void TakeTurn();

    DateTime offersStartShowingTime;
    OfferPointer currentlyShowingOffer; // until it is its turn
};

}
