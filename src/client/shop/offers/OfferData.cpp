/*
 * Supplies the localized texts for the kinds of offers that don't use the product's own, and
 * starts the purchase of an offered product.
 */
#include "client/shop/offers/OfferData.h"

#include "texts/Popups.h"
#include "texts/Shop.h"

namespace tolvex {

using namespace ScriptLocalization;

// The placement comes from the kind of offer, so one implementation serves them all. The result is
// whatever BuyProduct returns.
bool OfferData::MakePurchase() const {
    return IAPController::Get().BuyProduct(BundleData, PurchaseLocation::Popup, PurchasePlacement());
}

std::string StarterPackOfferData::Title() const {
    return Screens_IAPStore_StarterPack::Title;
}

std::string StarterPackOfferData::Description() const {
    return Screens_IAPStore_StarterPack::Description;
}

std::string HolidayDealOfferData::Description() const {
    return Screens_Popup::SpecialDealPopup_Main;
}

// The hub offers personal deals by their names.
std::string SpecialDealOfferData::Title() const {
    // Only products of the type SpecialDeal get the popup's general title. Others keep the name of
    // the product.
    return BundleData->Type() == IapType::SpecialDeal ? Screens_Popup::SpecialDealPopup_Title.Text()
                                                      : OfferData::Title();
}

std::string SpecialDealOfferData::Description() const {
    return Screens_Popup::SpecialDealPopup_Main;
}

std::string LevelUpDealOfferData::Title() const {
    return Screens_Popup_IAPPopup::Title;
}

std::string LevelUpDealOfferData::Description() const {
    return Screens_Popup_IAPPopup::Description;
}

}
