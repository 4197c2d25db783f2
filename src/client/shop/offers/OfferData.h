/*
 * Describes an offer as a product together with its texts, its popup and the placement reported
 * with a purchase. The base class takes the texts from the product, and each kind of offer
 * overrides only what differs. OffersHandler checks CanBeShown when a waiting offer gets its turn,
 * then opens the popup named by Popup and passes the offer to it.
 */
#pragma once

#include "client/shop/IAPController.h"

#include <optional>

namespace tolvex {

// A product that the game offers by itself, with a text for the occasion and maybe a time limit.
class OfferData {
public:
    // The product must not be null, since the methods below use it without a check.
    OfferData(IAPPointer bundleData, std::optional<DateTime> dealExpirationTime)
        : BundleData(std::move(bundleData)), DealExpirationTime(dealExpirationTime) {}
    virtual ~OfferData() = default;

    // Both fields are constant, so an offer can be shared through OfferPointer without one holder
    // changing it for another. It also means that an offer can't be assigned to.
    const IAPPointer BundleData;
    // Empty for an offer without a time limit. CanBeShown doesn't look at it and asks only the
    // product.
    const std::optional<DateTime> DealExpirationTime;

    virtual std::string Title() const { return BundleData->Name(); }
    virtual std::string Description() const { return BundleData->Description(); }
    // Has no default, so each new kind of offer must choose the placement that MakePurchase hands
    // to the shop.
    virtual ReferrerPurchasePlacement PurchasePlacement() const = 0;
    // The popup for this offer.
    virtual const char* Popup() const { return "SpecialDealPopup"; }

    // The answer can change while an offer waits, for example when the product is bought
    // elsewhere, so ask right before showing it.
    bool CanBeShown() const { return BundleData->CanBePurchased(); }
    bool MakePurchase() const;
};
using OfferPointer = std::shared_ptr<const OfferData>;

struct StarterPackOfferData final : OfferData {
    using OfferData::OfferData;
    std::string Title() const override;
    std::string Description() const override;
    ReferrerPurchasePlacement PurchasePlacement() const override { return ReferrerPurchasePlacement::SpecialDealTimer; }
};

// The button opens the shop's holiday packages.
struct HolidayDealOfferData final : OfferData {
    using OfferData::OfferData;
    // Uses the same text as SpecialDealOfferData, while the title remains the product's name.
    std::string Description() const override;
    ReferrerPurchasePlacement PurchasePlacement() const override { return ReferrerPurchasePlacement::SpecialDealTimer; }
};

struct SpecialDealOfferData final : OfferData {
    using OfferData::OfferData;
    // Depends on the product's type, unlike the fixed titles of the starter pack and the level-up
    // deal.
    std::string Title() const override;
    std::string Description() const override;
    ReferrerPurchasePlacement PurchasePlacement() const override { return ReferrerPurchasePlacement::SpecialDealTimer; }
};

struct LevelUpDealOfferData final : OfferData {
    using OfferData::OfferData;
    std::string Title() const override;
    std::string Description() const override;
    // This placement sets purchases after a level-up apart from those of the other deals, although
    // the popup is the same default one.
    ReferrerPurchasePlacement PurchasePlacement() const override { return ReferrerPurchasePlacement::FighterLevelUp; }
};

// The most popular deals.
struct DealsOfferData final : OfferData {
    using OfferData::OfferData;
    ReferrerPurchasePlacement PurchasePlacement() const override { return ReferrerPurchasePlacement::DealsPackPopup; }
    const char* Popup() const override { return "DealsPackPopup"; }
};

// Shares its popup with DealsOfferData. Only the placement differs, so the popup's name alone
// doesn't tell the two kinds apart.
struct DiscountDealOfferData final : OfferData {
    using OfferData::OfferData;
    ReferrerPurchasePlacement PurchasePlacement() const override { return ReferrerPurchasePlacement::Undefined; }
    const char* Popup() const override { return "DealsPackPopup"; }
};

// A pack of the vault, including its key.
struct OTPOfferData final : OfferData {
    using OfferData::OfferData;
    ReferrerPurchasePlacement PurchasePlacement() const override { return ReferrerPurchasePlacement::OTPPackPopup; }
    const char* Popup() const override { return "OTPPackPopup"; }
};

// Offered by a character of the manager's journey.
struct MJDealOfferData final : OfferData {
    using OfferData::OfferData;
    static constexpr std::size_t CharacterTextureIndex = 0;
    static constexpr std::size_t StoreIconTextureIndex = 1;
    ReferrerPurchasePlacement PurchasePlacement() const override { return ReferrerPurchasePlacement::OTPPackPopup; }
    // Replaces the default popup, while the title and description still come from the product.
    const char* Popup() const override { return "MJDealPopup"; }
};

}
