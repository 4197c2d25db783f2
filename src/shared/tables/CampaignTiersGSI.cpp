#include "shared/tables/CampaignTiersGSI.h"

namespace tolvex {

DESCRIBE(CampaignTiersGRSI) {
    d.Member(0, "LocKey", &CampaignTiersGRSI::LocKey).Member(1, "ArenaId", &CampaignTiersGRSI::ArenaId);
}
GRID(CampaignTiersGSI);

}
