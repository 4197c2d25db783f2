#pragma once

#include "base/ui/StudioView.h"

namespace tolvex {

// An item of the gym, or a whole gym, live: it turns slowly, or as the player's finger wants.
class ItemView : public ui::StudioView {
public:
    void ShowItem(std::int16_t itemId);
    void ShowGym(std::uint8_t gymId);

    // From the template.
    void Turn();

    void LateFrame() override;

    DESCRIBED(ItemView)

private:
    void ShowTurning(SceneObject* model);

    float angle = 0;
    float speed = 0; // degrees a second
};

}
