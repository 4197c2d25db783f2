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

// All items of the table at once, to compare them: a row for each family, a column for each tier, decorations in a block
// beside them. They stand alone, or with somebody who trains there. `ItemSizes.xls` in the data folder lists them.
class TestGymItems : public Component {
public:
    // Makes those anew that are shown in the present way; the others stay beside them.
    void GenerateItem();
    void ChangeIsAnimated();
    // Where the table lies.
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
    Ref<SceneObject> eye; // that the camera flies from

    // By family in the order of the table, and then by tier.
    std::vector<std::pair<std::int16_t, RowPointer<ItemGRSI>>> myValues;
    std::vector<std::string> myFamilyTypes; // in lower case; each one's place is its row
    std::vector<Ref<SceneObject>> myStaticItems;
    std::vector<Ref<SceneObject>> myAnimatedItems;
    FighterPointer trainee;
    RoutineHandle generating;
    bool shouldAnimate = false;
    int prevWidth = 0; // of the item that came last
    int pass = 0;      // what an earlier one still brings is too late
};

}
