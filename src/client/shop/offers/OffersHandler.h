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

// When the player last saw each product of a kind.
struct OfferHandlerPrefsSaveData {
    std::vector<OfferShowEntry> ShowOffersData;

    TimeSpan GetTimeLeftToBeReady(std::int32_t offerIAPID, TimeSpan timeToPass) const;
    void AddEntry(std::int32_t offerIAPID, DateTime dateTime);

    DESCRIBED(OfferHandlerPrefsSaveData)
};

// The offers of one kind: when they may appear, which one is next, and how long each pauses afterwards. What the player
// has seen is saved on this device.
class OffersHandler : public Trackable {
public:
    OffersHandler();
    virtual ~OffersHandler() { EndLife(); }

    virtual IapType OfferType() const = 0;
    // Whether offers may appear at the hub by themselves.
    virtual bool CanAutoProposeOfferPopups() const { return true; }
    virtual bool HasAnyAvailableOffer() const { return !isOffersExpired(); }
    virtual std::optional<DateTime> TimeUntilOffersExpire() const { return std::nullopt; }
    // The offers that may appear now, in order.
    virtual IAPController::List GetAvailableToShowIAPs() const;
    virtual bool CanShowPopupOffer() const;

    virtual TimeSpan OfferTypeShowCooldown() const { return {}; } // time between two offers of this kind
    virtual TimeSpan OfferTypeStartShowingDelay() const;          // time after the player's arrival
    virtual TimeSpan NotShowSameOfferPeriod() const;              // time until the same product may appear again

    // Shows the next offer, at once or when no other overlay is open; false when there is none.
    bool ShowAvailablePopupOffer(bool useOverlayQueue);
    // Shows this offer, at once or when no other overlay is open. It won't appear again by itself for a while.
    void Propose(const IAPPointer& iap, bool useOverlayQueue = true);
    // The next offer in turn.
    IAPPointer GetNextOfferToShow() const;
    std::size_t ShowOffersCount() const { return GetAvailableToShowIAPs().size(); }

    bool WasShown(std::int32_t offerIAPID) const;
    TimeSpan GetTimeLeftToOfferReady(std::int32_t offerIAPID) const;
    double SecondsLeftToReadyToShow() const;
    // Restarts the delay after the player's arrival.
    void ResetReadyToShowOfferTime();
    // Clears all delays and cooldowns.
    void SetReadyToShowOfferNow();

    // Since the player returned to the game, for any kind.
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
    OfferPointer currentlyShowingOffer; // waits for its turn in the overlay queue
};

}
