#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/QuestAction.h"

namespace tolvex {

// Where a quest with this action leads.
struct QuestActionGRSI : GridRowStorageItem {
    DESCRIBED(QuestActionGRSI)

    std::uint8_t NavigationId = 0; // the screen
    std::uint8_t ActionId = 0;     // what to do there
    QuestAction Action{};

    // What the player is told to do.
    std::string InformationText() const { return Localise(Enumeration::Name(Action), "InformationText"); }
};

class QuestActionGSI : public EnumKeyGSI<StorageKeyType::QuestActions, QuestAction, QuestActionGRSI> {};

}
