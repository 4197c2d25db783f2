#pragma once

#include "base/engine/Component.h"
#include "base/engine/ParticleEffect.h"
#include "base/ui/Label.h"
#include "base/ui/MultiTweener.h"
#include "base/ui/Sprite.h"
#include "base/ui/TweenPosition.h"
#include "base/ui/TweenScale.h"
#include "client/widgets/MultiCurrencyDisplay.h"

#include <optional>

namespace tolvex {

// An icon over something that has earned a reward. Reports taps, plays its final animation and disappears.
class CollectIcon : public Component {
public:
    static constexpr double EndLasts = 1.6;

    // Range of the rise time in seconds; random, so that icons don't move in sync.
    Vector2 pace{0.77F, 0.83F};

    Event<> TryCollectAction;

    void SetPicture(const std::string& sprite) { icon->SetSpriteName(sprite); }
    // Fill level from 0 to 1. The icon shines more as it fills; from half full, it pulses and banknotes fly out. Rare
    // rewards sparkle.
    void ShowFill(float fill, bool isRare);

    // Shows the amount flying up; 0 shows no amount.
    void PlaySuccessCollectEffects(std::int32_t collectedCount);
    void PlaySuccessCollectEffects(const ItemIdCounts& collected);

    void ListenToClick() { TryCollectAction(); }

    struct Way {
        Vector2 from;
        Vector2 to;
    };
    // The part of a pointer's way that lies on the icon, if any; in pixels.
    std::optional<Way> PartOnIcon(Way way) const;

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
