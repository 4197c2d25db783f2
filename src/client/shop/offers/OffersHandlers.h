#pragma once

#include "client/shop/offers/OffersHandler.h"

namespace tolvex {

// When a deal ends that the server has given the player for a while; nothing when it gave him none.
std::optional<DateTime> EndOfDeal(const IAPPointer& iap);

// What is special about the offers of each kind.

// Nobody is offered the starter pack at the moment.
class StarterPackOffersHandler final : public OffersHandler {
public:
    IapType OfferType() const override { return IapType::StarterPack; }
    bool HasAnyAvailableOffer() const override { return false; }
    IAPController::List GetAvailableToShowIAPs() const override;
    TimeSpan OfferTypeShowCooldown() const override;

protected:
    OfferPointer createOfferDataToShow(const IAPPointer& iapData) const override;
};

class HolidayPackOffersHandler final : public OffersHandler {
public:
    IapType OfferType() const override { return IapType::Holiday; }
    bool HasAnyAvailableOffer() const override { return TimeUntilOffersExpire().has_value(); }
    std::optional<DateTime> TimeUntilOffersExpire() const override;

protected:
    OfferPointer createOfferDataToShow(const IAPPointer& iapData) const override;
};

// Packs of the vault, once the manager's journey has begun.
class OTPOffersHandler final : public OffersHandler {
public:
    // The vault is open to new players.
    static bool OTPOfferStillAvaliable();

    IapType OfferType() const override { return IapType::OTP; }
    bool HasAnyAvailableOffer() const override;
    IAPController::List GetAvailableToShowIAPs() const override;
    bool CanShowPopupOffer() const override;
    TimeSpan OfferTypeStartShowingDelay() const override { return {}; }

protected:
    OfferPointer createOfferDataToShow(const IAPPointer& iapData) const override;
    void ShowOfferPopup(const OfferPointer& offer) const override;
};

// Follows the vault, for those to whom the server gives a deal of their own.
class DiscountedDealOffersHandler final : public OffersHandler {
public:
    IapType OfferType() const override { return IapType::DiscountDeal; }
    bool CanAutoProposeOfferPopups() const override;
    bool HasAnyAvailableOffer() const override;
    IAPController::List GetAvailableToShowIAPs() const override;
    TimeSpan OfferTypeStartShowingDelay() const override;
    TimeSpan NotShowSameOfferPeriod() const override { return {}; }

protected:
    OfferPointer createOfferDataToShow(const IAPPointer& iapData) const override;
};

// First what most players like, and then clothes.
class SpecialDealOffersHandler final : public OffersHandler {
public:
    IapType OfferType() const override { return IapType::SpecialDeal; }
    bool HasAnyAvailableOffer() const override;
    IAPController::List GetAvailableToShowIAPs() const override;
    bool CanShowPopupOffer() const override;
    TimeSpan OfferTypeStartShowingDelay() const override;

protected:
    OfferPointer createOfferDataToShow(const IAPPointer& iapData) const override;

private:
    IAPController::List GetOfferDeals() const;
    IAPController::List GetPopupOfferDeals() const;
    IAPController::List GetClothingDeals() const;
};

// After a training that has taken a fighter to his next level.
class LevelUpDealOffersHandler final : public OffersHandler {
public:
    IapType OfferType() const override { return IapType::LevelUpDeal; }
    bool CanAutoProposeOfferPopups() const override { return false; }
    bool HasAnyAvailableOffer() const override { return !GetAvailableToShowIAPs().empty(); }
    IAPController::List GetAvailableToShowIAPs() const override;

protected:
    OfferPointer createOfferDataToShow(const IAPPointer& iapData) const override;
};

// At the end of some chapters of the manager's journey, and from then on behind a button of the hub.
class MJOffersHandler final : public OffersHandler {
public:
    IapType OfferType() const override { return IapType::MJDeal; }
    bool CanAutoProposeOfferPopups() const override { return false; }
    bool HasAnyAvailableOffer() const override { return !GetAvailableToShowIAPs().empty(); }
    IAPController::List GetAvailableToShowIAPs() const override;
    TimeSpan OfferTypeStartShowingDelay() const override { return {}; }
    TimeSpan NotShowSameOfferPeriod() const override { return {}; }

protected:
    OfferPointer createOfferDataToShow(const IAPPointer& iapData) const override;
};

}
