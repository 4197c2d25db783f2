#pragma once

#include "base/engine/Component.h"
#include "base/engine/ParticleEffect.h"
#include "base/ui/Label.h"
#include "base/ui/MultiTweener.h"
#include "base/ui/Sprite.h"
#include "base/ui/TweenPosition.h"
#include "base/ui/TweenScale.h"
#include "client/widgets/MultiCurrencyDisplay.h"

namespace tolvex {

// Something to collect, over the thing that has earned it. It tells when it is tapped, plays its end and goes.
class CollectIcon : public Component {
public:
    static constexpr double EndLasts = 1.6;

    // Seconds in which it rises, from and to; no two keep step.
    Vector2 pace{0.77F, 0.83F};

    Event<> TryCollectAction;

    void SetPicture(const std::string& sprite) { icon->SetSpriteName(sprite); }
    // Of what fills up, from 0 to 1: the fuller it is, the more it shines, and from the half on it beats and notes flutter
    // out of it. What is rare sparkles.
    void ShowFill(float fill, bool isRare);

    // The amount flies up from it; 0 for what is no amount.
    void PlaySuccessCollectEffects(std::int32_t collectedCount);
    void PlaySuccessCollectEffects(const ItemIdCounts& collected);

    void ListenToClick() { TryCollectAction(); }

    void Started() override;

    DESCRIBED(CollectIcon)

private:
    void End();

    Ref<SceneObject> showNode;
    Ref<ui::Sprite> icon;
    Ref<ui::Sprite> glow;
    Ref<ui::TweenScale> pulse;
    Ref<ui::TweenPosition> bobbing;
    Ref<ParticleEffect> cash;
    Ref<ParticleEffect> sparks;
    Ref<ui::Label> howMuch;
    Ref<MultiCurrencyDisplay> collectedDisplay;
    Ref<ui::MultiTweener> ending;
};

}
