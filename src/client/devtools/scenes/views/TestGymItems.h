#pragma once

#include "base/engine/Component.h"
#include "client/fighters/FighterInfo.h"
#include "shared/tables/ItemGSI.h"

#include <utility>
#include <vector>

namespace tolvex {

namespace ui {
class Label;
}

// Shows all items of the table at once for comparison: a row for each family, a column for each tier, and decorations
// in a separate block. Items stand alone or with a training fighter. `ItemSizes.xls` in the data folder lists them.
class TestGymItems : public Component {
public:
    // Recreates the items of the current mode (static or animated); those of the other mode stay.
    void GenerateItem();
    void ChangeIsAnimated();
    // Opens the table.
    void OpenTable();

    void Started() override;

    DESCRIBED(TestGymItems)

private:
    Routine Generate();
    void OnGenerate(std::int16_t itemId, std::uint8_t trainingTypeId, int positionX, int positionY, bool displayInShop);
    void Place(SceneObject& made, std::int16_t itemId, float x, int positionY, bool displayInShop);
    int GetYPositionOfFamily(const std::string& name);
    void GenerateItemSizesXLSFile();
    void ShowMode();

    Ref<ui::Label> mode;
    Ref<ui::Label> amount;
    Ref<ui::Label> hint;
    Ref<SceneObject> eye; // start position of the camera

    // Sorted by family in table order, then by tier.
    std::vector<std::pair<std::int16_t, RowPointer<ItemGRSI>>> myValues;
    std::vector<std::string> myFamilyTypes; // in lower case; the index is the row
    std::vector<Ref<SceneObject>> myStaticItems;
    std::vector<Ref<SceneObject>> myAnimatedItems;
    FighterPointer trainee;
    RoutineHandle generating;
    bool shouldAnimate = false;
    int prevWidth = 0; // of the previous item
    int pass = 0;      // results of an earlier pass are discarded
};

}
