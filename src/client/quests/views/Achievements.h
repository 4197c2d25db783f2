/*
 * A screen around one list: Init connects its row presses, Shown subscribes to quest updates, and
 * RefreshTable fills it for both refreshes.
 */
#pragma once

#include "client/screens/views/VekScreen.h"

namespace tolvex {

namespace ui {
class ListRow;
class ListView;
}

// The player's achievements and the progress in each.
class Achievements : public VekScreen {
public:
    void Init() override;
    void Shown() override;
    void RefreshScreen() override;

    DESCRIBED(Achievements)

private:
    void RefreshTable();
    void HandlePressed(ui::ListRow& row);

    Ref<ui::ListView> achievements;
};

}
