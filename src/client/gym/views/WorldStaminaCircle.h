#pragma once

#include "base/ui/Sprite.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

// Over a fighter who strolls through the gym: how much strength he has to train, in five steps. It shines when it is full.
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
