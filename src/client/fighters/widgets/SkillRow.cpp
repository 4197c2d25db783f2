/*
 * Turns a skill into a line of display data and shows that line in a list row. All shares in a
 * line are relative to the same maximum, which lets Fill compare the value, the value before and
 * the limit directly. The row keeps the skill and the delegate of its latest line, and its buttons
 * send signed steps through that delegate.
 */
#include "client/fighters/widgets/SkillRow.h"

#include "base/ui/Ink.h"
#include "client/fighters/widgets/SkillsProgressBar.h"
#include "client/foundation/Constant.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/widgets/ProgressBarTweener.h"

#include <algorithm>
#include <utility>

namespace tolvex {

DESCRIBE(SkillRow, ui::ListRow) {
    FIELDS(icon, name, bar, filling, limit, number, less, more, minus, plus);
    HANDLERS(Less, More);
}

SkillLine SkillLine::Of(const SkillData& skill, const DistributionData& points, const Give& give) {
    const std::uint8_t level = points.CurrentFighterLevel();
    // With a maximum of 80, a value of 60 is 0.75, 40 points before are 0.5, and a cap of 70 is
    // 0.875. The maximum is at least 1 to avoid dividing by zero.
    const auto partOf = [most = std::max(skill.MaxTrainableSkillPointsOnThisLevel(level), 1)](std::int32_t value) {
        return static_cast<float>(value) / static_cast<float>(most);
    };
    // A base stat gets an empty delegate, which hides its buttons and its limit in Fill.
    return {.skill = skill.Skill,
            .name = skill.GetName(),
            .value = skill.Value,
            .part = partOf(skill.Value),
            .before = partOf(points.InitialValue(skill.Skill)),
            .reach = partOf(skill.CurrentCap(level)),
            .give = skill.IsBaseStat() ? Give() : give,
            .canGive = points.CanGive(skill.Skill),
            .canTake = points.CanTake(skill.Skill)};
}

void SkillRow::Fill(const SkillLine& line) {
    constexpr float fillTime = 0.6F;
    // Tells whether the row now shows another skill, in which case the bar fills from 0 and not
    // from where it stands.
    const bool isOther = std::exchange(skill, line.skill) != line.skill;
    give = line.give;
    const std::string sign = Constant::SpriteName::skillSpritePrefix + std::to_string(static_cast<int>(skill));
    // Being locked comes before the skill, so a locked line never shows the skill's own icon.
    icon->SetSpriteName(line.isLocked ? "Locked" : skill == AllSkillsEnum{} ? "Health" : sign);
    name->SetText(line.name);
    // Animates when the row appears or points were added.
    if (std::exchange(filledTo, line.before) != line.before || isOther)
        filling->TweenToValue(isOther ? 0 : bar->Value(), line.before, fillTime);
    // The extra value is the new total, not the difference: 0.75 with 0.5 before passes 0.75.
    bar->SetExtraValue(line.part > line.before ? line.part : 0);
    SkillsProgressBar::ShowKind(*bar, skill);
    limit->Object().SetActive(give && line.reach < 1);
    limit->SetValue(1 - std::max(line.reach, line.part)); // the fighter keeps the points above the limit
    number->SetText(line.isLocked ? "" : GlobalizationServiceFormatter::NumberToString(line.value));
    number->SetColor(ui::Ink::Named(line.part > line.before ? "accent" : "text"));
    less->Object().SetActive(static_cast<bool>(give));
    more->Object().SetActive(static_cast<bool>(give));
    // Only the sign is dimmed here when a step isn't possible; the button stays visible.
    minus->SetColor(ui::Ink::Named(line.canTake ? "text" : "strongLine"));
    plus->SetColor(ui::Ink::Named(line.canGive ? "text" : "strongLine"));
}

}
