#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/QuestAction.h"

namespace tolvex {

// The data that all quests with this action share.
struct QuestActionGRSI : GridRowStorageItem {
    DESCRIBED(QuestActionGRSI)

    std::uint8_t NavigationId = 0; // no longer used
    std::uint8_t ActionId = 0;     // no longer used
    QuestAction Action{};

    // The instructions for the player.
    std::string InformationText() const { return Localise(Enumeration::Name(Action), "InformationText"); }
};

class QuestActionGSI : public EnumKeyGSI<StorageKeyType::QuestActions, QuestAction, QuestActionGRSI> {};

}
