/*
 * Numbers the text key and the arena of a campaign tier.
 */
#include "shared/tables/CampaignTiersGSI.h"

namespace tolvex {

DESCRIBE(CampaignTiersGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, ArenaId);
}
GRID(CampaignTiersGSI);

}
