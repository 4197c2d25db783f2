#include "shared/tables/IapGSI.h"

namespace tolvex {

DESCRIBE(IapGRSI) {
    d.Member(0, "LocKey", &IapGRSI::LocKey)
        .Member(1, "ProductId", &IapGRSI::ProductId)
        .Member(2, "Type", &IapGRSI::Type)
        .Member(3, "CountResetTime", &IapGRSI::CountResetTime)
        .Member(4, "AllowedPurchaseCount", &IapGRSI::AllowedPurchaseCount)
        .Member(5, "ReferencePriceUSD", &IapGRSI::ReferencePriceUSD)
        .Member(6, "StartTime", &IapGRSI::StartTime)
        .Member(7, "EndTime", &IapGRSI::EndTime)
        .Member(8, "AvailableDuration", &IapGRSI::AvailableDuration)
        .Member(9, "HiddenDuration", &IapGRSI::HiddenDuration)
        .Member(10, "IsRepeating", &IapGRSI::IsRepeating)
        .Member(11, "BackgroundImage", &IapGRSI::BackgroundImage)
        .Member(12, "ItemContents", &IapGRSI::ItemContents)
        .Member(13, "AssetContents", &IapGRSI::AssetContents)
        .Member(14, "GymItemContents", &IapGRSI::GymItemContents)
        .Member(15, "DiscountType", &IapGRSI::DiscountType)
        .Member(16, "DiscountValue", &IapGRSI::DiscountValue)
        .Member(17, "IsDisabled", &IapGRSI::IsDisabled)
        .Member(18, "SortOrder", &IapGRSI::SortOrder)
        .Member(19, "UnlocksContents", &IapGRSI::UnlocksContents)
        .Member(20, "ScaleResources", &IapGRSI::ScaleResources)
        .Member(21, "DisplayLocation", &IapGRSI::DisplayLocation)
        .Member(22, "EventId", &IapGRSI::EventId)
        .Member(23, "ColorCode", &IapGRSI::ColorCode)
        .Member(24, "DealPopupOrder", &IapGRSI::DealPopupOrder)
        .Member(25, "IsPopular", &IapGRSI::IsPopular)
        .Member(26, "PriceCredits", &IapGRSI::PriceCredits);
}
GRID(IapGSI);

}
