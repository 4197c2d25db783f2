#include "client/campaign/CampaignFighterWrapper.h"

#include "shared/rules/CampaignHelper.h"
#include "texts/Fighters.h"

namespace tolvex {

// He belongs to no gym, so his stage stands in its place.
CampaignFighterWrapper::CampaignFighterWrapper(Record<CampaignFighter2SimpleDTO> given) : record(std::move(given)) {
    record->Association = ScriptLocalization::Screens_FighterInformation::CampaignFighterAssociation(record->Stage);
}

bool CampaignFighterWrapper::IsBoss() const {
    return CampaignHelper::IsBossStage(Stage());
}

std::string CampaignFighterWrapper::FighterName() const {
    return record->Info->FirstName + " " + record->Info->LastName;
}

}
