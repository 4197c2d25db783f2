#pragma once

#include "base/engine/Template.h"
#include "shared/enums/Unlocks.h"

#include <vector>

namespace tolvex {

namespace ui {
class Label;
class Sprite;
}

// Unlocked features: their pictures, then their names. Hidden if there are none.
class MultiUnlockDisplay : public Component {
public:
    void Init(std::vector<Unlocks> unlocks);

    DESCRIBED(MultiUnlockDisplay)

private:
    Ref<ui::Label> unlockLabel;
    Ref<SceneObject> spriteGrid;
    TemplateOf<ui::Sprite> unlockSprite;
    std::vector<Ref<ui::Sprite>> unlockSprites;
};

}
