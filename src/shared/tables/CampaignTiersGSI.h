#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// A part of the campaign, from easy to hard.
struct CampaignTiersGRSI : GridRowStorageItem {
    DESCRIBED(CampaignTiersGRSI)

    std::string LocKey;
    std::int32_t ArenaId = 0; // the arena type of its fights

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }
};

class CampaignTiersGSI : public ByteStaticGSI<StorageKeyType::CampaignTiers, CampaignTiersGRSI> {};

}
