/*
 * Fills the rows of two lists: the pasts that a recruit can have, and the skills that come with
 * one of them. A past without a table row appears as the manual option, with its own text and
 * icon.
 */
#include "client/recruiting/views/FighterPathElement.h"

#include "base/core/Format.h"
#include "client/foundation/Constant.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "shared/data/Storage.h"
#include "shared/tables/CustomRecruitSkillsPresetsGSI.h"
#include "shared/tables/SkillGSI.h"
#include "texts/Recruiting.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FighterPathElement, ui::ListRow) {
    FIELDS(pathName, fightStyleSprite);
}

DESCRIBE(FighterPathPrimarySkill, ui::ListRow) {
    FIELDS(skillName, skillPoints, skillIcon, bar);
}

void FighterPathElement::Fill(const FighterPath& path) {
    pathName->SetText(path.row ? path.row->Name() : std::string(Screens_Recruitment::CustomPath));
    fightStyleSprite->SetSpriteName(
        path.row ? Format(Constant::SpriteName::FightStyleSpriteName, static_cast<int>(path.background)) : "Edit");
}

void FighterPathElement::ShowChosen(bool isChosen) {
    const auto color = ui::Ink::Named(isChosen ? "ground" : "text");
    pathName->SetColor(color);
    fightStyleSprite->SetColor(color);
}

void FighterPathPrimarySkill::Fill(const PathSkill& entry) {
    // If the table has no such skill, only the name stays empty; points, icon and bar are still
    // filled.
    const auto row = Storage::GetGrid<SkillGSI>()->Get(entry.skill);
    skillName->SetText(row ? row->ShortName() : std::string());
    skillPoints->SetText(GlobalizationServiceFormatter::NumberToString(entry.points));
    skillIcon->SetSpriteName(Constant::SpriteName::skillSpritePrefix + std::to_string(entry.skill));
    // Without the casts, the integer division would give 0 for 10 of 40 points instead of 0.25.
    bar->SetValue(static_cast<float>(entry.points) / static_cast<float>(entry.most));
}

}
