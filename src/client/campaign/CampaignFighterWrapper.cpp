#include "client/campaign/CampaignFighterWrapper.h"

#include "shared/data/Storage.h"
#include "shared/rules/CampaignHelper.h"
#include "shared/tables/CampaignFightRewardsGSI.h"

namespace tolvex {

bool CampaignFighterWrapper::IsBoss() const {
    return CampaignHelper::IsBossStage(Stage());
}

std::string CampaignFighterWrapper::FighterName() const {
    return record->Info->FirstName + " " + record->Info->LastName;
}

ItemIdCounts CampaignFighterWrapper::Rewards() const {
    const auto row = Storage::GetGrid<CampaignFightRewardsGSI>()->Get(static_cast<std::int16_t>(Stage()));
    return row ? row->GetScaledRewards({}) : ItemIdCounts();
}

}
