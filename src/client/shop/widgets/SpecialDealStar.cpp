/*
 * Turns a discount type and its value into the text and marks of a deal label. Init sets all parts
 * anew on each call, so the label can be reused, and it hides the whole object if there is neither
 * a text nor a best-deal mark.
 */
#include "client/shop/widgets/SpecialDealStar.h"

#include "base/ui/Label.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "texts/Shop.h"

#include <cmath>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(SpecialDealStar, Component) {
    FIELDS(what, ofValue, sign, best);
}

void SpecialDealStar::Init(IapDiscountType dealType, double value) {
    using enum IapDiscountType;
    const std::string number = GlobalizationServiceFormatter::NumberToString(value, 1);
    std::string text;
    switch (dealType) {
    case Discount:
    case DiscountAndBestValue:
        // Where the formatter cuts off decimals, it also drops the space that some languages write before the sign.
        text = GlobalizationServiceFormatter::PercentToString(-value / 100, value == std::round(value) ? 0 : 1);
        break;
    case ValueMultiplied:
    case ValueMultipliedAndBestValue:
        text = Screens_Shop::SpecialDealBundle_ValueMultiplier(number);
        break;
    case ValueAddedAndPercentage:
        text = Screens_Shop::SpecialDealBundle_ValueAddedPercentage(number);
        break;
    // BestValue also ends here without a text, so sign and best are both shown for it.
    default:
        break;
    }
    const bool isBest =
        dealType == BestValue || dealType == DiscountAndBestValue || dealType == ValueMultipliedAndBestValue;
    Object().SetActive(isBest || !text.empty());
    what->SetText(text);
    ofValue->SetActive(dealType == ValueMultiplied || dealType == ValueMultipliedAndBestValue ||
                       dealType == ValueAddedAndPercentage);
    sign->SetActive(text.empty());
    best->SetActive(isBest);
}

}
