#include "client/shop/widgets/SpecialDealStar.h"

#include "base/ui/Label.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "texts/Shop.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(SpecialDealStar) {
    d.Base<Component>()
        .Field("what", &SpecialDealStar::what)
        .Field("ofValue", &SpecialDealStar::ofValue)
        .Field("sign", &SpecialDealStar::sign)
        .Field("best", &SpecialDealStar::best);
}

void SpecialDealStar::Init(IapDiscountType dealType, double value) {
    using enum IapDiscountType;
    const std::string number = GlobalizationServiceFormatter::NumberToString(value, 1);
    std::string text;
    switch (dealType) {
    case Discount:
    case DiscountAndBestValue:
        text = GlobalizationServiceFormatter::PercentToString(-value / 100, 1);
        break;
    case ValueMultiplied:
    case ValueMultipliedAndBestValue:
        text = Screens_Shop::SpecialDealBundle_ValueMultiplier(number);
        break;
    case ValueAddedAndPercentage:
        text = Screens_Shop::SpecialDealBundle_ValueAddedPercentage(number);
        break;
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
