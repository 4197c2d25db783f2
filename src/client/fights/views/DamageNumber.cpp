/*
 * Shows the damage of one strike beside the head that was hit. Show fills the labels, starts the
 * tween and stores the camera control and both head positions; Frame then anchors the area anew
 * from these. The positions aren't updated, so the number stays where the strike landed.
 */
#include "client/fights/views/DamageNumber.h"

#include "client/language/GlobalizationServiceFormatter.h"
#include "texts/Fights.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(DamageNumber, Component) {
    FIELDS(number, combo, pop);
}

void DamageNumber::Show(const FightStep& step, Vector3 head, Vector3 attackersHead,
                        const AutoArenaCameraControl& cameras) {
    constexpr double life = 1.3;
    seenBy = &cameras;
    hitHead = head;
    otherHead = attackersHead;
    number->SetText(GlobalizationServiceFormatter::NumberToString(static_cast<int>(step.Damage)));
    number->SetGradient(*Color::FromText("FFFFFF"), *Color::FromText(step.IsCrit() ? "FF2A1A" : "FF8A3C"));
    combo->SetText(step.IsCombo ? ScriptLocalization::Game_Fight::Combo.Text() : "");
    pop->from = Vector3(1, 1, 1) * (step.IsCrit() ? 2.6F : 1.7F);
    pop->ResetToBeginning();
    // Places the number now, since the area still has its old anchors.
    Frame();
    Object().DestroyAfter(life);
}

void DamageNumber::Frame() {
    if (!seenBy) return;
    constexpr float besideHead = 0.19F; // in metres, like the height
    constexpr float above = 0.22F;
    const Camera& camera = seenBy->View();
    const bool isLeft = camera.WorldToViewport(hitHead).x < camera.WorldToViewport(otherHead).x;
    // Uses the camera's own right, so that the number moves away from the attacker on the screen.
    const Vector3 aside = camera.Object().Rotation() * Vector3(1, 0, 0) * (isLeft ? -besideHead : besideHead);
    const Vector3 seen = camera.WorldToViewport(hitHead + aside + Vector3(0, above, 0));
    auto& area = *GetComponent<ui::Area>();
    const Ref<SceneObject> view(Object().Parent());
    // On the left, the text must end at the anchor, so it starts one printed width earlier.
    const float width = isLeft ? number->PrintedSize().x : 0;
    area.SetAnchor(ui::Side::Left, {view, std::clamp(seen.x, isLeft ? 0.2F : 0.05F, 0.8F), -width});
    area.SetAnchor(ui::Side::Top, {view, std::clamp(seen.y + 0.05F, 0.4F, 0.84F), 0});
}

}
