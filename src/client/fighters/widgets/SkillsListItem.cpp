#include "client/fighters/widgets/SkillsListItem.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/fighters/widgets/SkillsProgressBar.h"
#include "client/foundation/Constant.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/screens/ScreenElementsHelper.h"

namespace tolvex {

DESCRIBE(SkillsListItem) {
    d.Base<Component>()
        .Field("SkillNameLabel", &SkillsListItem::SkillNameLabel)
        .Field("SkillPoints", &SkillsListItem::SkillPoints)
        .Field("icon", &SkillsListItem::icon)
        .Field("progressBar", &SkillsListItem::progressBar);
}

void SkillsListItem::Init(const SkillData& skill, std::uint8_t fighterLevel, bool shouldAnimate) {
    skillData = skill;
    icon->SetSpriteName(Constant::SpriteName::skillSpritePrefix + std::to_string(static_cast<int>(skill.Skill)));
    SkillNameLabel->SetText(skill.GetName());
    SkillPoints->SetText(GlobalizationServiceFormatter::NumberToString(skill.Value));
    progressBar->Show(skill, fighterLevel, shouldAnimate);
}

void SkillsListItem::UpdateSkillpoints(std::int32_t amount, std::uint8_t fighterLevel) {
    if (!skillData) return;
    skillData->Value = amount;
    Init(SkillData(*skillData), fighterLevel);
}

void SkillsListItem::OverrideSkillpointsLabel(const std::string& text) {
    SkillPoints->SetText(text);
}

void SkillsListItem::ActivateTutorialLight() {
    if (!highLight)
        highLight = ScreenElementsHelper::GetWidgetHighlight(*GetComponent<ui::Widget>(), 25, 10, false,
                                                             HighlightColor::Orange);
}

void SkillsListItem::DeactivateTutorialLight() {
    if (highLight) highLight->Object().Destroy();
}

}
