#pragma once

#include "base/ui/Sprite.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

// Stamina of a walking fighter, in five steps. It shines when full.
class WorldStaminaCircle : public Component {
public:
    void Init(const FighterPointer& fighter);
    void UpdateFill(float fill);

    DESCRIBED(WorldStaminaCircle)

private:
    void UpdateStamina();

    FighterPointer target;
    Ref<ui::Sprite> fillCircle;
    Ref<SceneObject> particles;
};

}
