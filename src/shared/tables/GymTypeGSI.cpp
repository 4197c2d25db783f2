/*
 * Derives a gym's top income, model name and discounted price from its row; the income also needs
 * the row of its tier, looked up in the tier grid.
 */
#include "shared/tables/GymTypeGSI.h"

#include "base/core/Text.h"
#include "shared/tables/GymTierGSI.h"

namespace tolvex {

DESCRIBE(GymTypeGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, OrderNumber);
    MEMBER(2, Tier);
    MEMBER(3, Price);
    MEMBER(4, CostPerMemberForGain);
    MEMBER(5, PersonnelLimit);
    MEMBER(6, SpaceLimit);
    MEMBER(7, GenerativeFloorspace);
}
GRID(GymTypeGSI);

RowPointer<GymTierGRSI> GymTypeGRSI::GymTierGRSI() const {
    return GetGrid<GymTierGSI>()->Get(Tier);
}

float GymTypeGRSI::MaxIncomePerHour() const {
    const auto tier = GymTierGRSI();
    // For example, 0.5 per member and minute with 40 members gives 1200. Without a tier row the
    // income is 0.
    return tier ? tier->CashCollectionPerMemberPerMinute * static_cast<float>(tier->MemberLimit) * 60 : 0;
}

std::string GymTypeGRSI::ModelName() const {
    std::u32string letters = Text::CodePoints(NameEN());
    std::erase_if(letters, Text::IsWhiteSpace);
    // Whitespace is already gone, so "Boxing Gym" arrives here as "BoxingGym".
    const std::string name = Text::Replace(Text::FromCodePoints(letters), "Gym", "");
    return Text::Replace(name, "gym", "") + "_v1";
}

ItemIdCounts GymGRSIExt::GetPrice(const GymTypeGRSI& gym, const PerkLevels& perkLevels) {
    const float discount = ManagerPerksHelper::GetPerkLevelModifier(perkLevels, ManagerPerks::perk_art_of_the_deal);
    return ItemIdCountArrayExt::MultiplyBy(gym.Price, 1 - discount);
}

}
