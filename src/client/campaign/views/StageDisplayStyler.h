#pragma once

#include "base/engine/Component.h"

namespace tolvex {

class CampaignFighterWrapper;
namespace ui {
class Label;
class Sprite;
}

// A step of the campaign as a badge: the higher it is, the nobler are its frame and its wings. Before a boss it burns.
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
