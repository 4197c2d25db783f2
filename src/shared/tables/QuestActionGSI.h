#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/QuestAction.h"

namespace tolvex {

// The destination for quests with this action.
struct QuestActionGRSI : GridRowStorageItem {
    DESCRIBED(QuestActionGRSI)

    std::uint8_t NavigationId = 0; // the screen
    std::uint8_t ActionId = 0;     // the action there
    QuestAction Action{};

    // The instructions for the player.
    std::string InformationText() const { return Localise(Enumeration::Name(Action), "InformationText"); }
};

class QuestActionGSI : public EnumKeyGSI<StorageKeyType::QuestActions, QuestAction, QuestActionGRSI> {};

}
