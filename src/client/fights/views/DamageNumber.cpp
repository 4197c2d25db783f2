#include "client/fights/views/DamageNumber.h"

#include "texts/Fights.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(DamageNumber) {
    d.Base<Component>()
        .Field("number", &DamageNumber::number)
        .Field("combo", &DamageNumber::combo)
        .Field("pop", &DamageNumber::pop);
}

void DamageNumber::Show(const FightStep& step, Vector3 head, const AutoArenaCameraControl& cameras) {
    constexpr double life = 1.3;
    seenBy = &cameras;
    hitAt = head + Vector3(0, 0.22F, 0);
    number->SetText(std::to_string(static_cast<int>(step.Damage)));
    number->SetGradient(*Color::FromText("FFFFFF"), *Color::FromText(step.IsCrit() ? "FF2A1A" : "FF8A3C"));
    combo->SetText(step.IsCombo ? ScriptLocalization::Game_Fight::Combo.Text() : "");
    pop->from = Vector3(1, 1, 1) * (step.IsCrit() ? 2.6F : 1.7F);
    pop->ResetToBeginning();
    Frame();
    Object().DestroyAfter(life);
}

void DamageNumber::Frame() {
    if (!seenBy) return;
    const Vector3 seen = seenBy->View().WorldToViewport(hitAt);
    auto& area = *GetComponent<ui::Area>();
    const Ref<SceneObject> view(Object().Parent());
    area.SetAnchor(ui::Side::Left, {view, std::clamp(seen.x + 0.03F, 0.05F, 0.8F), 0});
    area.SetAnchor(ui::Side::Top, {view, std::clamp(seen.y + 0.05F, 0.4F, 0.84F), 0});
}

}
