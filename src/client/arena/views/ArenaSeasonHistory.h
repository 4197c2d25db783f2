#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

struct FightHistoryDTO;
class RealtimeTimer;
namespace ui {
class ListRow;
class ListView;
}

// The fights of a fighter in this season of the arena, the newest first.
class ArenaSeasonHistory : public ScreenOf<FighterPointer> {
public:
    void Init() override;
    void RefreshScreen() override;

    DESCRIBED(ArenaSeasonHistory)

private:
    void Show(std::vector<Record<FightHistoryDTO>> history);
    void ShowNextFight();
    void HandlePressed(ui::ListRow& row);

    Ref<ui::ListView> fights;
    Ref<SceneObject> noHistory;
    Ref<RealtimeTimer> nextFight;
};

}
