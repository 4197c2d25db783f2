/*
 * Draws one tab of the customization screen: an icon, the price of the changes made there, and
 * colours that show whether it is chosen. NameOf gives the title for the same categories, which
 * the screen uses in its header.
 */
#include "client/appearance/views/CustomizationTab.h"

#include "client/appearance/widgets/AssetPicture.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/widgets/CurrencyTypeIconHelper.h"
#include "texts/Fighters.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(CustomizationTab, ui::ListRow) {
    FIELDS(icon, price, currency, amount);
}

std::string CustomizationTab::NameOf(std::optional<AssetEntryType> type) {
    // EnterAnimation stands in for a missing type. It has no case here, so it falls to the default
    // and gives the title for name and home.
    switch (type.value_or(AssetEntryType::EnterAnimation)) {
    case AssetEntryType::Hair:
        return Screens_CharacterCustomization::Hairs;
    case AssetEntryType::Beard:
        return Screens_CharacterCustomization::Beards;
    case AssetEntryType::Shirt:
        return Screens_CharacterCustomization::Shirts;
    case AssetEntryType::Pants:
        return Screens_CharacterCustomization::Pants;
    case AssetEntryType::Gloves:
        return Screens_CharacterCustomization::Gloves;
    case AssetEntryType::Tattoo1:
        return Screens_CharacterCustomization::Tattoos;
    default:
        return Screens_CharacterCustomization::BasicInfo;
    }
}

void CustomizationTab::Fill(const CustomizationKind& kind) {
    icon->SetSpriteName(AssetPicture::SignOf(kind.type));
    price->SetActive(!kind.price.empty());
    // Must come before the lines below, because front() needs at least one entry. Those lines show
    // the first currency of the price.
    if (kind.price.empty()) return;
    currency->SetSpriteName(CurrencyTypeIconHelper::GetSpriteName(kind.price.front().CurrencyType()));
    amount->SetText(GlobalizationServiceFormatter::NumberToString(kind.price.front().Count));
}

void CustomizationTab::ShowChosen(bool isChosen) {
    const auto color = ui::Ink::Named(isChosen ? "ground" : "text");
    icon->SetColor(color);
    amount->SetColor(color);
}

}
