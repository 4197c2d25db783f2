#include "client/fighters/views/SkillsExplanationPopup.h"

#include "base/ui/Ink.h"
#include "client/fighters/SkillData.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "texts/Fighters.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(MoveItemElement) {
    d.Base<ui::ListRow>()
        .Field("name", &MoveItemElement::name)
        .Field("state", &MoveItemElement::state)
        .Field("check", &MoveItemElement::check);
}
DESCRIBE(SkillsExplanationPopup) {
    d.Base<PopupPanel>()
        .Field("icon", &SkillsExplanationPopup::icon)
        .Field("name", &SkillsExplanationPopup::name)
        .Field("points", &SkillsExplanationPopup::points)
        .Field("description", &SkillsExplanationPopup::description)
        .Field("moves", &SkillsExplanationPopup::moves)
        .Field("noMoves", &SkillsExplanationPopup::noMoves);
}

void MoveItemElement::Fill(const MoveLine& move) {
    name->SetText(move.name);
    name->SetColor(ui::Ink::Named(move.isLearned ? "text" : "secondary"));
    check->Object().SetActive(move.isLearned);
    if (move.isNew)
        state->SetText(Screens_MoveList::NewMove);
    else if (move.isLearned)
        state->SetText(Screens_MoveList::Unlocked);
    else
        state->SetText(Screens_MoveList::UnlocksAt(GlobalizationServiceFormatter::NumberToString(move.needed)));
    state->SetColor(ui::Ink::Named(move.isNew ? "accent" : "secondary"));
}

void SkillsExplanationPopup::Refresh() {
    const SkillData skill(Subject().skill, Subject().fighter->GetSkillValue(Subject().skill));
    icon->SetSpriteName("skills_icon_" + std::to_string(static_cast<int>(skill.Skill)));
    name->SetText(skill.GetName());
    points->SetText(GlobalizationServiceFormatter::NumberToString(skill.Value));
    description->SetText(skill.GetDescription());
    std::vector<MoveLine> lines = MovesOfSkill(skill.Skill, skill.Value, Subject().before);
    noMoves->SetActive(lines.empty() && !skill.IsBaseStat());
    moves->Object().SetActive(!lines.empty());
    moves->Clear();
    moves->Show(std::move(lines));
}

}
