/*
 * Keeps one text per ClientConfigTypes value; there is no numeric column beside it as in
 * ConfigGRSI.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/ClientConfigTypes.h"

namespace tolvex {

struct ClientConfigGRSI : GridRowStorageItem {
    DESCRIBED(ClientConfigGRSI)

    std::string Value;
};

class ClientConfigGSI : public EnumKeyGSI<StorageKeyType::ClientConfigs, ClientConfigTypes, ClientConfigGRSI> {};

}
