#pragma once

#include "base/engine/Component.h"
#include "base/ui/Label.h"
#include "base/ui/MultiTweener.h"

namespace tolvex {

// Something to collect, over the thing that has earned it. It tells when it is tapped, plays its end and goes.
class CollectIcon : public Component {
public:
    static constexpr double EndLasts = 1.6;

    Event<> TryCollectAction;

    // The amount flies up from it; 0 for what is no amount.
    void PlaySuccessCollectEffects(std::int32_t collectedCount);

    void ListenToClick() { TryCollectAction(); }

    DESCRIBED(CollectIcon)

private:
    Ref<SceneObject> showNode;
    Ref<ui::Label> howMuch;
    Ref<ui::MultiTweener> ending;
};

}
