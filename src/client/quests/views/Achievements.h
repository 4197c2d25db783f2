#pragma once

#include "client/screens/views/VekScreen.h"

namespace tolvex {

namespace ui {
class ListRow;
class ListView;
}

// What a player does again and again, and how far he is.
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
