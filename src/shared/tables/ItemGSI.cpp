#include "shared/tables/ItemGSI.h"

namespace tolvex {

DESCRIBE(ItemGRSI) {
    d.Member(0, "LocKey", &ItemGRSI::LocKey)
        .Member(1, "Tier", &ItemGRSI::Tier)
        .Member(2, "TrainingTimeReduce", &ItemGRSI::TrainingTimeReduce)
        .Member(3, "Price", &ItemGRSI::Price)
        .Member(4, "DisplayInShop", &ItemGRSI::DisplayInShop)
        .Member(5, "TrainingTypeIds", &ItemGRSI::TrainingTypeIds)
        .Member(6, "ItemCategoryId", &ItemGRSI::ItemCategoryId)
        .Member(7, "IsDecoration", &ItemGRSI::IsDecoration)
        .Member(8, "GeneratePrestige", &ItemGRSI::GeneratePrestige)
        .Member(9, "PrestigeLimit", &ItemGRSI::PrestigeLimit)
        .Member(10, "Name", &ItemGRSI::Name)
        .Member(11, "SubCategory", &ItemGRSI::SubCategory)
        .Member(12, "CashMultiplier", &ItemGRSI::CashMultiplier)
        .Member(13, "FocusPointsMultiplier", &ItemGRSI::FocusPointsMultiplier)
        .Member(14, "RerollTokensMultiplier", &ItemGRSI::RerollTokensMultiplier)
        .Member(15, "CommonDisciplinePointsMultiplier", &ItemGRSI::CommonDisciplinePointsMultiplier)
        .Member(16, "EpicDisciplinePointsMultiplier", &ItemGRSI::EpicDisciplinePointsMultiplier)
        .Member(17, "LegendaryDisciplinePointsMultiplier", &ItemGRSI::LegendaryDisciplinePointsMultiplier)
        .Member(18, "Size", &ItemGRSI::Size)
        .Member(19, "UpgradeMultiplier", &ItemGRSI::UpgradeMultiplier);
}
DESCRIBE(ItemGSI) {
    d.Member(1, "SellPercent", &ItemGSI::SellPercent).Member(2, "SellCurrencyId", &ItemGSI::SellCurrencyId);
}
GRID(ItemGSI);

}
