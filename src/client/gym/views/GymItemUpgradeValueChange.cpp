#include "client/gym/views/GymItemUpgradeValueChange.h"

#include "base/core/Format.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/widgets/UIstandardColors.h"

namespace tolvex {

DESCRIBE(GymItemUpgradeValueChange, Component) {
    FIELDS(abilityNameLabel, oldValueLabel, arrow, newValueLabel);
}

void GymItemUpgradeValueChange::Set(const std::string& name, double oldValue, double newValue,
                                    const std::string& format) {
    Object().SetActive(oldValue != newValue);
    const auto text = [&](double value) {
        return Format(format, GlobalizationServiceFormatter::NumberToString(value, 1));
    };
    abilityNameLabel->SetText(name);
    oldValueLabel->SetText(text(oldValue));
    newValueLabel->SetText(text(newValue));
    newValueLabel->SetColor(newValue >= oldValue ? UIstandardColors::AddGreen() : ui::Ink::Named("bad"));
}

void GymItemUpgradeValueChange::SetAlways(const std::string& name, double oldValue, double newValue) {
    Set(name, oldValue, newValue);
    const bool changes = oldValue != newValue;
    oldValueLabel->Object().SetActive(changes);
    arrow->SetActive(changes);
    if (changes) return;
    newValueLabel->SetColor(ui::Ink::Named("text"));
    Object().SetActive(true);
}

}
