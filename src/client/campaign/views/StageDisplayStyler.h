#pragma once

#include "base/engine/Component.h"

namespace tolvex {

class CampaignFighterWrapper;
namespace ui {
class Label;
class Sprite;
}

// The badge of a campaign stage: higher stages have better frames and wings. Boss stages have flames.
class StageDisplayStyler : public Component {
public:
    void StyleDisplay(const CampaignFighterWrapper& opponent);

    DESCRIBED(StageDisplayStyler)

private:
    Ref<ui::Sprite> background, decor, bossSkull;
    Ref<SceneObject> bossFlames;
    Ref<ui::Label> stage;
};

}
