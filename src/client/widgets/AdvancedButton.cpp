#include "client/widgets/AdvancedButton.h"

#include "base/engine/ParticleEffect.h"
#include "base/engine/World.h"
#include "base/ui/TouchArea.h"
#include "base/ui/Tween.h"

namespace tolvex {

DESCRIBE(AdvancedButton) {
    d.Base<AnimatedButton>()
        .OptionalField("pressFeedback", &AdvancedButton::pressFeedback)
        .OptionalField("releaseFeedback", &AdvancedButton::releaseFeedback)
        .Field("coolDown", &AdvancedButton::coolDown)
        .Field("shouldAutomaticallyRelease", &AdvancedButton::shouldAutomaticallyRelease)
        .Handler("ManualRelease", &AdvancedButton::ManualRelease);
}

bool AdvancedButton::IsResting() const {
    return World::Current().GetTime().RealNow() < restsUntil;
}

void AdvancedButton::OnPress(bool down) {
    if (!Interactable() || (down && IsResting())) return;
    if (!down && !shouldAutomaticallyRelease) return;
    AnimatedButton::OnPress(down);
    if (pressFeedback) pressFeedback->Play(down);
}

void AdvancedButton::ManualRelease() {
    AnimatedButton::OnPress(false);
    if (pressFeedback) pressFeedback->PlayReverse();
}

void AdvancedButton::OnClick() {
    if (!Interactable() || IsResting()) return;
    restsUntil = World::Current().GetTime().RealNow() + coolDown;
    if (releaseFeedback) releaseFeedback->Play();
    AnimatedButton::OnClick();
}

// Whoever leaves it lets it go.
void AdvancedButton::OnHover(bool over) {
    if (!over && IsPressed()) ManualRelease();
    AnimatedButton::OnHover(over);
}

void AdvancedButton::Hidden() {
    AnimatedButton::Hidden();
    restsUntil = 0;
    if (pressFeedback) pressFeedback->Finish();
}

void AdvancedButton::SetVisible(bool visible) {
    GetComponent<ui::TouchArea>()->SetEnabled(visible);
    if (pop) pop->Play(visible);
}

}
