#pragma once

#include "base/engine/Component.h"
#include "base/engine/Math.h"

#include <vector>

namespace tolvex {

class GymType;

// The cells of a gym's floor, for the player who furnishes it: free ones, and taken ones in the colour of what stands there.
class GymFloorPlan : public Component {
public:
    void Created() override;
    void LateFrame() override;

    DESCRIBED(GymFloorPlan)

private:
    enum class Cell : char { Outside, Free, Equipment, Decoration, EliteEquipment };

    std::vector<Cell> CellsNow() const;
    void Draw();

    Ref<GymType> gym;
    std::vector<Cell> cells; // as they are drawn
};

}
