/*
 * Fills one entry of a skill list with the icon, name, points and bar for a fighter's level.
 */
#include "client/fighters/widgets/SkillsListItem.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/fighters/widgets/SkillsProgressBar.h"
#include "client/foundation/Constant.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "texts/Common.h"

namespace tolvex {

DESCRIBE(SkillsListItem, Component) {
    FIELDS(SkillNameLabel, SkillPoints, icon, progressBar);
}

void SkillsListItem::Init(const SkillData& skill, std::uint8_t fighterLevel) {
    icon->SetSpriteName(Constant::SpriteName::skillSpritePrefix + std::to_string(static_cast<int>(skill.Skill)));
    SkillNameLabel->SetText(skill.GetName());
    // The text counts up to the current cap, but the bar up to the highest trainable value: 60 of
    // 60 fills just 0.75 if that maximum is 80.
    SkillPoints->SetText(ScriptLocalization::Game_Common::Unit1OutOfUnit2(
        GlobalizationServiceFormatter::NumberToString(skill.Value),
        GlobalizationServiceFormatter::NumberToString(skill.CurrentCap(fighterLevel))));
    progressBar->Show(skill, fighterLevel);
}

}
