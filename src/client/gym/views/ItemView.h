#pragma once

#include "base/ui/StudioView.h"

namespace tolvex {

// A live view of a gym item or a whole gym. It rotates slowly; the player can turn it.
class ItemView : public ui::StudioView {
public:
    void ShowItem(std::int16_t itemId);
    void ShowGym(std::uint8_t gymId);

    // Called by the template.
    void Turn();

    void LateFrame() override;

    DESCRIBED(ItemView)

private:
    void ShowTurning(SceneObject* model);

    float angle = 0;
    float speed = 0; // degrees per second
};

}
