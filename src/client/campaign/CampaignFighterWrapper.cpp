/*
 * Wraps the server's record of a campaign opponent and prepares it for display.
 */
#include "client/campaign/CampaignFighterWrapper.h"

#include "shared/rules/CampaignHelper.h"
#include "texts/Fighters.h"

namespace tolvex {

// Campaign opponents have no gym, so their stage is shown instead.
CampaignFighterWrapper::CampaignFighterWrapper(Record<CampaignFighter2SimpleDTO> given) : record(std::move(given)) {
    // This reads the member, as `given` has been moved from. The record must not be null, since it
    // is dereferenced here without a check.
    record->Association = ScriptLocalization::Screens_FighterInformation::CampaignFighterAssociation(record->Stage);
}

bool CampaignFighterWrapper::IsBoss() const {
    return CampaignHelper::IsBossStage(Stage());
}

std::string CampaignFighterWrapper::FighterName() const {
    return record->Info->FullName();
}

}
