#pragma once

#include "base/ui/Sprite.h"

namespace tolvex {

// The blurred arena behind two fighters who are presented.
class ArenaStage : public Component {
public:
    void Started() override;

    DESCRIBED(ArenaStage)

private:
    Ref<ui::Sprite> arena;
};

}
