#include "shared/tables/WeightClassGSI.h"

namespace tolvex {

DESCRIBE(WeightClassGRSI) {
    d.Member(0, "LocKey", &WeightClassGRSI::LocKey)
        .Member(1, "MaxWeight", &WeightClassGRSI::MaxWeight)
        .Member(2, "GenderGroupId", &WeightClassGRSI::GenderGroupId)
        .Member(3, "GenerateInOnboarding", &WeightClassGRSI::GenerateInOnboarding)
        .Member(4, "SpeedModifier", &WeightClassGRSI::SpeedModifier)
        .Member(5, "CampaignPrerenderAsset", &WeightClassGRSI::CampaignPrerenderAsset);
}
GRID(WeightClassGSI);

}
