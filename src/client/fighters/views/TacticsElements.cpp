#include "client/fighters/views/TacticsElements.h"

#include "base/ui/Ink.h"
#include "client/fighters/views/FighterTactics.h"
#include "client/language/GlobalizationServiceFormatter.h"

#include <cmath>

namespace tolvex {

DESCRIBE(TacticsSlider, ui::ListRow) {
    FIELDS(light, icon, name, slider, number);
    HANDLERS(OnValueChanged);
}

void TacticsSlider::Started() {
    ui::ListRow::Started();
    slider->onThumbPress += {this, &TacticsSlider::HandleThumb};
}

// Touching a slider shows its tactic's description, even if the value doesn't change.
void TacticsSlider::HandleThumb(bool isHeld) {
    auto* const screen = Object().GetComponentInParent<FighterTactics>();
    if (!screen || tactic == 0) return;
    isThumbHeld = isHeld;
    LightUp(isHeld ? "accent" : "clear");
    if (isHeld)
        screen->ShowTactic(tactic);
    else
        screen->ShowFree();
}

void TacticsSlider::LightUp(const char* ink) {
    const Color color = ui::Ink::Named(ink);
    light->SetColor(color.WithAlpha(color.a * 0.3F));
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
    slider->SetValueSilently(part);
    number->SetText(GlobalizationServiceFormatter::PercentToString(part));
    for (ui::Widget* const word : {static_cast<ui::Widget*>(number.Get()), static_cast<ui::Widget*>(name.Get())})
        word->SetColor(ui::Ink::Named(value > 0 ? "text" : "disabled"));
}

// Limits the value to the points that the other tactics of this place leave.
void TacticsSlider::OnValueChanged() {
    auto* const screen = Object().GetComponentInParent<FighterTactics>();
    const auto wished = static_cast<std::uint8_t>(std::lround(slider->Value() * 10));
    // The slider also reports its initial value, even before a tactic is set.
    if (!screen || tactic == 0 || wished == shown) return;
    const std::uint8_t set = screen->SetPoints(tactic, wished);
    ShowValue(set);
    if (isThumbHeld) LightUp(set == wished ? "accent" : "bad");
}

}
