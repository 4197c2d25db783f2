#include "client/campaign/CampaignFighterWrapper.h"

#include "shared/rules/CampaignHelper.h"

namespace tolvex {

bool CampaignFighterWrapper::IsBoss() const {
    return CampaignHelper::IsBossStage(Stage());
}

std::string CampaignFighterWrapper::FighterName() const {
    return record->Info->FirstName + " " + record->Info->LastName;
}

}
