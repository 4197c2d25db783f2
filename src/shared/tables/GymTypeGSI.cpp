#include "shared/tables/GymTypeGSI.h"

#include "base/core/Text.h"
#include "shared/tables/GymTierGSI.h"

namespace tolvex {

DESCRIBE(GymTypeGRSI) {
    d.Member(0, "LocKey", &GymTypeGRSI::LocKey)
        .Member(1, "OrderNumber", &GymTypeGRSI::OrderNumber)
        .Member(2, "Tier", &GymTypeGRSI::Tier)
        .Member(3, "Price", &GymTypeGRSI::Price)
        .Member(4, "CostPerMemberForGain", &GymTypeGRSI::CostPerMemberForGain)
        .Member(5, "PersonnelLimit", &GymTypeGRSI::PersonnelLimit)
        .Member(6, "SpaceLimit", &GymTypeGRSI::SpaceLimit)
        .Member(7, "GenerativeFloorspace", &GymTypeGRSI::GenerativeFloorspace);
}
GRID(GymTypeGSI);

RowPointer<GymTierGRSI> GymTypeGRSI::GymTierGRSI() const {
    return GetGrid<GymTierGSI>()->Get(Tier);
}

float GymTypeGRSI::MaxIncomePerHour() const {
    const auto tier = GymTierGRSI();
    return tier ? tier->CashCollectionPerMemberPerMinute * static_cast<float>(tier->MemberLimit) * 60 : 0;
}

std::string GymTypeGRSI::ModelName() const {
    std::u32string letters = Text::CodePoints(NameEN());
    std::erase_if(letters, Text::IsWhiteSpace);
    const std::string name = Text::Replace(Text::FromCodePoints(letters), "Gym", "");
    return Text::Replace(name, "gym", "") + "_v1";
}

ItemIdCounts GymGRSIExt::GetPrice(const GymTypeGRSI& gym, const PerkLevels& perkLevels) {
    const float discount = ManagerPerksHelper::GetPerkLevelModifier(perkLevels, ManagerPerks::perk_art_of_the_deal);
    return ItemIdCountArrayExt::MultiplyBy(gym.Price, 1 - discount);
}

}
