/*
 * Explains a skill in a popup and lets the player switch between skills in a list. Refresh shows
 * the list and selects the subject's skill; a press on a row ends in the same OnElementSelected,
 * so both ways fill the widgets alike. That method keeps the skill in `shown`, which
 * OnMovesClicked hands to the moves popup with the fighter.
 */
#include "client/fighters/views/SkillsExplanationPopup.h"

#include "base/ui/Ink.h"
#include "client/fighters/MovesOfSkill.h"
#include "client/fighters/MovesShown.h"
#include "client/fighters/Screens.h"
#include "client/fighters/SkillData.h"
#include "client/fighters/widgets/SkillsProgressBar.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/screens/PopupSystem.h"

namespace tolvex {

DESCRIBE(SkillsExplanationElement, ui::ListRow) {
    FIELDS(icon);
}
DESCRIBE(SkillsExplanationPopup, PopupPanel) {
    FIELDS(elements, preview, icon, name, points, description, moves, noMoves);
    HANDLERS(OnMovesClicked);
}

void SkillsExplanationElement::Fill(const AllSkillsEnum& skill) {
    icon->SetSpriteName("skills_icon_" + std::to_string(static_cast<int>(skill)));
}

void SkillsExplanationElement::ShowChosen(bool isChosen) {
    icon->SetColor(ui::Ink::Named(isChosen ? "ground" : "secondary"));
}

void SkillsExplanationPopup::Started() {
    PopupPanel::Started();
    elements->OnPressed +=
        {this, [this](ui::ListRow& row) { OnElementSelected(elements->EntryAt<AllSkillsEnum>(row.Index())); }};
}

void SkillsExplanationPopup::Refresh() {
    // With no skills to choose from, the list is hidden and just the subject's skill is explained.
    elements->Object().SetActive(!Subject().all.empty());
    elements->Show(Subject().all);
    OnElementSelected(Subject().skill);
}

void SkillsExplanationPopup::OnElementSelected(AllSkillsEnum selected) {
    shown = selected;
    // Matches the row by the enum's number, which is also what IdOf returns.
    elements->Choose(static_cast<std::int64_t>(shown));
    const SkillData skill(shown, Subject().fighter->GetSkillValue(shown));
    preview->DisplaySkill(Subject().fighter->GetAppearanceData(), skill.Skill);
    icon->SetSpriteName("skills_icon_" + std::to_string(static_cast<int>(skill.Skill)));
    name->SetText(skill.GetName());
    name->SetColor(SkillsProgressBar::ColorOf(skill.Skill));
    points->SetText(GlobalizationServiceFormatter::NumberToString(skill.Value));
    description->SetText(skill.GetDescription());
    // Depends on the fighter's value in the skill, not just on the skill.
    const bool hasMoves = !MovesOfSkill(skill.Skill, skill.Value).empty();
    moves->SetActive(hasMoves);
    // A base stat without moves shows neither object.
    noMoves->SetActive(!hasMoves && !skill.IsBaseStat());
}

void SkillsExplanationPopup::OnMovesClicked() {
    PopupSystem::Instance().Show(Popups::FightMoveUnlockedDisplayPopup, MovesShown{shown, Subject().fighter});
}

}
