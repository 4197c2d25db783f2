#include "shared/tables/PromotionGSI.h"

namespace tolvex {

DESCRIBE(PromotionGRSI) {
    d.Member(0, "LocKey", &PromotionGRSI::LocKey)
        .Member(1, "Enabled", &PromotionGRSI::Enabled)
        .Member(2, "StartTime", &PromotionGRSI::StartTime)
        .Member(3, "EndTime", &PromotionGRSI::EndTime)
        .Member(4, "BackgroundImage", &PromotionGRSI::BackgroundImage)
        .Member(5, "ItemContents", &PromotionGRSI::ItemContents)
        .Member(6, "AssetContents", &PromotionGRSI::AssetContents);
}
GRID(PromotionGSI);

}
