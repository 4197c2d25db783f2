#pragma once

#include "client/shop/offers/OffersHandler.h"

namespace tolvex {

// The end of a temporary deal that the server has given the player; nullopt without one.
std::optional<DateTime> EndOfDeal(const IAPPointer& iap);

// The differences between the kinds of offers.

// The starter pack isn't offered at the moment.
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

// Packs of the vault, after the start of the manager's journey.
class OTPOffersHandler final : public OffersHandler {
public:
    // Whether the vault is still open for this new player.
    static bool OTPOfferStillAvaliable();
    // During the A/B test the vault closes some days after the onboarding; otherwise it stays until it is empty.
    static bool IsVaultOver();

    IapType OfferType() const override { return IapType::OTP; }
    bool HasAnyAvailableOffer() const override;
    IAPController::List GetAvailableToShowIAPs() const override;
    bool CanShowPopupOffer() const override;
    TimeSpan OfferTypeStartShowingDelay() const override { return {}; }

protected:
    OfferPointer createOfferDataToShow(const IAPPointer& iapData) const override;
    void ShowOfferPopup(const OfferPointer& offer) const override;
};

// Starts after the vault has closed, for players with a personal deal from the server.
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

// Popular deals first, then clothes.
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

// Appears after a training that has raised a fighter's level.
class LevelUpDealOffersHandler final : public OffersHandler {
public:
    IapType OfferType() const override { return IapType::LevelUpDeal; }
    bool CanAutoProposeOfferPopups() const override { return false; }
    bool HasAnyAvailableOffer() const override { return !GetAvailableToShowIAPs().empty(); }
    IAPController::List GetAvailableToShowIAPs() const override;

protected:
    OfferPointer createOfferDataToShow(const IAPPointer& iapData) const override;
};

// Appears at the end of some chapters of the manager's journey, and stays available from a button at the hub.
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
