/*
 * Declares a popup that lists worlds for the player to choose from, and the row that displays one
 * of them. Each row is filled from a ShownWorld, which pairs the world's data with two flags for
 * its display.
 */
#pragma once

#include "base/ui/ListRow.h"
#include "base/ui/Page.h"
#include "client/player/UserController.h"
#include "client/screens/views/PopupPanel.h"
#include "shared/messages/Account.h"

namespace tolvex {

namespace ui {
class Label;
class ListView;
}

struct ShownWorld {
    WorldDTO world;
    bool isCurrent = false;
    bool beginsGroup = false;
};

// The worlds where the player has a gym or can start one.
class WorldChoosePopup : public PopupPanel {
public:
    void Refresh() override;
    void Created() override;

    DESCRIBED(WorldChoosePopup)

private:
    void Load(ui::Page page);
    void HandleChosen(ui::ListRow& row);

    Ref<ui::ListView> worlds;
};

class WorldSelectItem : public ui::RowOf<ShownWorld> {
public:
    DESCRIBED(WorldSelectItem)

protected:
    void Fill(const ShownWorld& entry) override;
    // Rows are identified by the world alone, so two entries for the same world share an ID even
    // if their flags differ.
    std::int64_t IdOf(const ShownWorld& entry) const override { return entry.world.WorldId; }

private:
    Ref<ui::Label> serverGroupNameLabel;
    Ref<ui::Label> worldName;
    Ref<ui::Label> managerName;
    Ref<ui::Label> managerPoints;
    Ref<SceneObject> recommended;
    Ref<SceneObject> currentActive;
    Ref<SceneObject> progressSection;
};

}
