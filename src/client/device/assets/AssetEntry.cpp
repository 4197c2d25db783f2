/*
 * Answers questions about one asset: its price for this player, whom it fits and its variants.
 * Prices are worked out at each call, so they follow the current perk levels.
 */
#include "client/device/assets/AssetEntry.h"

#include "base/core/Text.h"
#include "shared/rules/LooksHelper.h"

namespace tolvex {

std::int32_t AssetEntry::CashPrice() const {
    return LooksHelper::CashPrice(BaseCashPrice, CurrentManagerPerkLevels());
}

ItemIdCounts AssetEntry::TotalPrice() const {
    ItemIdCounts price{{CurrencyType::Credits, CreditPrice},
                       {CurrencyType::Cash, CashPrice()},
                       {CurrencyType::Prestige, PrestigePrice}};
    // Drops currencies that cost nothing; a free asset gives an empty list.
    std::erase_if(price, [](const ItemIdCount& part) { return part.Count == 0; });
    return price;
}

bool AssetEntry::IsGenderCompatible(bool isMale) const {
    return IsGenderCompatible(isMale ? AssetGenderCompatibility::MaleOnly : AssetGenderCompatibility::FemaleOnly);
}

bool AssetEntry::IsGenderCompatible(AssetGenderCompatibility gender) const {
    // Asking for All matches just the entries that fit everyone.
    return GenderCompatibility == AssetGenderCompatibility::All || GenderCompatibility == gender;
}

const AssetVariant* AssetEntry::FindVariant(std::string_view name) const {
    // The keys are in lower case, so the name must be too.
    const auto found = AssetVariantsNames.find(Text::ToLower(name));
    return found == AssetVariantsNames.end() ? nullptr : found->second;
}

}
