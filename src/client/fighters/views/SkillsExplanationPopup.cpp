#include "client/fighters/views/SkillsExplanationPopup.h"

#include "client/fighters/MovesOfSkill.h"
#include "client/fighters/MovesShown.h"
#include "client/fighters/SkillData.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/screens/PopupSystem.h"

namespace tolvex {

DESCRIBE(SkillsExplanationPopup) {
    d.Base<PopupPanel>()
        .Field("preview", &SkillsExplanationPopup::preview)
        .Field("icon", &SkillsExplanationPopup::icon)
        .Field("name", &SkillsExplanationPopup::name)
        .Field("points", &SkillsExplanationPopup::points)
        .Field("description", &SkillsExplanationPopup::description)
        .Field("moves", &SkillsExplanationPopup::moves)
        .Field("noMoves", &SkillsExplanationPopup::noMoves)
        .Handler("OnMovesClicked", &SkillsExplanationPopup::OnMovesClicked);
}

void SkillsExplanationPopup::Refresh() {
    const SkillData skill(Subject().skill, Subject().fighter->GetSkillValue(Subject().skill));
    preview->DisplaySkill(Subject().fighter->GetAppearanceData(), skill.Skill);
    icon->SetSpriteName("skills_icon_" + std::to_string(static_cast<int>(skill.Skill)));
    name->SetText(skill.GetName());
    points->SetText(GlobalizationServiceFormatter::NumberToString(skill.Value));
    description->SetText(skill.GetDescription());
    const bool hasMoves = !MovesOfSkill(skill.Skill, skill.Value).empty();
    moves->SetActive(hasMoves);
    noMoves->SetActive(!hasMoves && !skill.IsBaseStat());
}

void SkillsExplanationPopup::OnMovesClicked() {
    PopupSystem::Instance().Show("FightMoveUnlockedDisplayPopup", MovesShown{Subject().skill, Subject().fighter});
}
}
