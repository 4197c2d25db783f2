#pragma once

#include "base/engine/Component.h"
#include "base/engine/Math.h"

#include <map>
#include <vector>

namespace tolvex {

class GymBoughtItem;
class GymType;

// The cells of a gym's floor, for the player who furnishes it: free ones, and taken ones in the colour of what stands there.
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
    std::vector<Cell> cells;            // as they are drawn
    std::map<std::int16_t, Cell> kinds; // by row
};

}
