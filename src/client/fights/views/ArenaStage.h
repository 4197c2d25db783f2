#pragma once

#include "base/ui/Sprite.h"

namespace tolvex {

// The arena out of focus, behind two who are presented.
class ArenaStage : public Component {
public:
    void Started() override;

    DESCRIBED(ArenaStage)

private:
    Ref<ui::Sprite> arena;
};

}
