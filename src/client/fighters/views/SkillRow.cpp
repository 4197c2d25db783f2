/*
 * Shows a skill in a list row and passes steps up or down to the screen that contains it. Fill
 * remembers the skill so that OnStep can name it to FighterSkills; in a list outside that screen,
 * steps do nothing.
 */
#include "client/fighters/views/SkillRow.h"

#include "base/ui/Ink.h"
#include "client/fighters/views/FighterSkills.h"
#include "client/language/GlobalizationServiceFormatter.h"

namespace tolvex {

DESCRIBE(SkillRow) {
    d.Base<ui::ListRow>()
        .Field("icon", &SkillRow::icon)
        .Field("name", &SkillRow::name)
        .Field("bar", &SkillRow::bar)
        .Field("number", &SkillRow::number)
        .Field("less", &SkillRow::less)
        .Field("more", &SkillRow::more)
        .Field("minus", &SkillRow::minus)
        .Field("plus", &SkillRow::plus)
        .Handler("Less", &SkillRow::Less)
        .Handler("More", &SkillRow::More);
}

void SkillRow::Fill(const SkillLine& line) {
    skill = line.skill;
    const std::string sign = "skills_icon_" + std::to_string(static_cast<int>(skill));
    // The lock is checked first, so a secret skill doesn't show its own icon. The zero value of
    // the enum is drawn as health.
    icon->SetSpriteName(line.isLocked ? "Locked" : skill == AllSkillsEnum{} ? "Health" : sign);
    name->SetText(line.name);
    bar->SetValue(line.before);
    bar->SetExtraValue(line.part);
    number->SetText(line.isLocked ? "" : GlobalizationServiceFormatter::NumberToString(line.value));
    // Points being given raise part above before, such as 0.5 over 0.4, and colour the number.
    number->SetColor(ui::Ink::Named(line.part > line.before ? "accent" : "text"));
    less->Object().SetActive(line.takesPoints);
    more->Object().SetActive(line.takesPoints);
    minus->SetColor(ui::Ink::Named(line.canTake ? "text" : "strongLine"));
    plus->SetColor(ui::Ink::Named(line.canGive ? "text" : "strongLine"));
}

void SkillRow::OnStep(std::int32_t points) {
    if (auto* const screen = Object().GetComponentInParent<FighterSkills>()) screen->Give(skill, points);
}

}
