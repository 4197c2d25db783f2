#pragma once

#include "shared/messages/Fights.h"

namespace tolvex {

// A fight of the past, to be looked at: ScreensManager::Instance().Open(Screens::Fight_HistoryFightInfo, fight).
struct HistoryFight {
    Record<FightHistoryDTO> entry;
    bool isVisit = false; // in the history of another player's fighter
};

}
