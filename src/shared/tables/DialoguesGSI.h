/*
 * Declares dialogue lines; the row stores only a key and the speaker's id, and Line() looks up the
 * text.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct DialoguesGRSI : GridRowStorageItem {
    DESCRIBED(DialoguesGRSI)

    std::string LocKey;
    std::int16_t CharacterId = 0; // the speaker

    std::string Line() const { return Localise(LocKey, "Line"); }
};

class DialoguesGSI : public IntStaticGSI<StorageKeyType::Dialogues, DialoguesGRSI> {};

}
