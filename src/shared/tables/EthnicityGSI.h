/*
 * Declares the table of ethnicities, whose rows limit the skin types of their fighters and look up
 * both name and description through one LocKey.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct EthnicityGRSI : GridRowStorageItem {
    DESCRIBED(EthnicityGRSI)

    std::string LocKey;
    std::vector<std::uint8_t> SkinTypes; // possible skin types of its fighters

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }
};

class EthnicityGSI : public ByteStaticGSI<StorageKeyType::Ethnicities, EthnicityGRSI> {};

}
