#include "client/fighters/views/TacticsElements.h"

#include "base/ui/Ink.h"
#include "client/fighters/views/FighterTactics.h"
#include "client/language/GlobalizationServiceFormatter.h"

#include <cmath>

namespace tolvex {

DESCRIBE(TacticsSlider) {
    d.Base<ui::ListRow>()
        .Field("icon", &TacticsSlider::icon)
        .Field("name", &TacticsSlider::name)
        .Field("slider", &TacticsSlider::slider)
        .Field("number", &TacticsSlider::number)
        .Handler("OnValueChanged", &TacticsSlider::OnValueChanged);
}

void TacticsSlider::Started() {
    ui::ListRow::Started();
    slider->onThumbPress += {this, &TacticsSlider::HandleThumb};
}

// Whoever takes hold of a tactic reads about it, also while he leaves it as it is.
void TacticsSlider::HandleThumb(bool isHeld) {
    auto* const screen = Object().GetComponentInParent<FighterTactics>();
    if (!screen || tactic == 0) return;
    if (isHeld)
        screen->ShowTactic(tactic);
    else
        screen->ShowFree();
}

void TacticsSlider::Fill(const TacticLine& line) {
    tactic = line.Id;
    icon->SetSpriteName("Tactic_" + std::to_string(line.Id));
    name->SetText(line.name);
    ShowValue(line.value);
}

void TacticsSlider::ShowValue(std::uint8_t value) {
    shown = value;
    const float part = static_cast<float>(value) / 10;
    slider->SetValue(part, false);
    number->SetText(GlobalizationServiceFormatter::PercentToString(part));
    for (ui::Widget* const word : {static_cast<ui::Widget*>(number.Get()), static_cast<ui::Widget*>(name.Get())})
        word->SetColor(ui::Ink::Named(value > 0 ? "text" : "disabled"));
}

// No more than the other tactics of the place leave.
void TacticsSlider::OnValueChanged() {
    auto* const screen = Object().GetComponentInParent<FighterTactics>();
    const auto wished = static_cast<std::uint8_t>(std::lround(slider->Value() * 10));
    // A bar tells its first value too, even before there is a tactic.
    if (screen && tactic != 0 && wished != shown) ShowValue(screen->SetPoints(tactic, wished));
}

}
