#pragma once

#include "base/engine/Component.h"
#include "base/engine/Math.h"

#include <map>
#include <vector>

namespace tolvex {

class GymBoughtItem;
class GymType;

// Shows floor cells while the player arranges the gym: free ones, and taken ones in the colour of their item.
class GymFloorPlan : public Component {
public:
    void Created() override;
    void LateFrame() override;

    DESCRIBED(GymFloorPlan)

private:
    enum class Cell : char { Outside, Free, Equipment, Decoration, EliteEquipment };

    std::vector<Cell> CellsNow();
    Cell KindOf(const GymBoughtItem& item);
    void Draw();

    Ref<GymType> gym;
    std::vector<Cell> cells;            // as currently drawn
    std::map<std::int16_t, Cell> kinds; // by item table row
};

}
