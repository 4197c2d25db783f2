#pragma once

#include "base/ui/ListRow.h"
#include "client/arena/LeagueDivisionController.h"
#include "client/fighters/FightOfFighter.h"
#include "client/fighters/FighterInfo.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class RealtimeTimer;
namespace ui {
class Label;
class ListView;
class Page;
class Sprite;
}

// A fight and the point that it earned. A draw earns none.
class ArenaHistoryItem : public ui::RowOf<FightOfFighter> {
public:
    DESCRIBED(ArenaHistoryItem)

protected:
    void Fill(const FightOfFighter& entry) override;
    std::int64_t IdOf(const FightOfFighter& entry) const override { return entry.fight->Id; }

private:
    Ref<ui::Sprite> result;
    Ref<ui::Label> opponent, when, title, method, points;
};

// A fighter's fights in this arena season, the newest first.
class ArenaSeasonHistory : public ScreenOf<FighterPointer> {
public:
    void Init() override;
    void RefreshScreen() override;

    DESCRIBED(ArenaSeasonHistory)

private:
    void Load(ui::Page page);
    void ShowNextFight(const LeagueDivisionController::Group& group);
    void HandlePressed(ui::ListRow& row);

    Ref<ui::ListView> fights;
    Ref<SceneObject> noHistory;
    Ref<RealtimeTimer> nextFight;
};

}
