#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// A word that chat and names must not contain.
struct CurseWordGRSI : GridRowStorageItem {
    DESCRIBED(CurseWordGRSI)

    std::string Word;
};

class CurseWordGSI : public ShortStaticGSI<StorageKeyType::CurseWords, CurseWordGRSI> {};

}
