/*
 * Shows a gladiator's skills in tabs and lets the player raise the chosen one for serum. The id in
 * chosen drives the page, with 0 for no choice: ShowSkills fills the list, picks the first skill
 * if needed, and ends in ShowChosen, which shows the next step and its price. Training goes
 * through GladiatorController, and its callback draws the page again. A countdown leads the player
 * away when the season ends.
 */
#include "client/gladiator/views/GladiatorFighterSkills.h"

#include "base/core/Process.h"
#include "base/ui/Clicks.h"
#include "base/ui/Markup.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/widgets/SkillsProgressBar.h"
#include "client/gladiator/Screens.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "shared/rules/GladiatorHelper.h"
#include "texts/Common.h"
#include "texts/Currencies.h"
#include "texts/Fighters.h"
#include "texts/Popups.h"
#include "texts/Training.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(GladiatorSkillListItem, ui::ListRow) {
    FIELDS(icon, skillName, points, bar);
}
DESCRIBE(GladiatorFighterSkills, VekScreen) {
    FIELDS(tabs, figure, nameLabel, level, healthLabel, userCurrencies, skills, nextStep, rise, skillLabel,
           oldValueLabel, newValueLabel, buttonLabel, price, train, seasonEnd);
    HANDLERS(OnSkillTab, TrainGladiatorSkill);
}

namespace {

std::string Number(std::int32_t value) {
    return GlobalizationServiceFormatter::NumberToString(value);
}

// Base stats are 0, attack skills 1 and all others 2. The numbers are positions in tabs, so both
// must keep the same order.
std::size_t TabOf(AllSkillsEnum skill) {
    return SkillData::IsBaseStat(skill) ? 0 : SkillData::IsAttackSkill(skill) ? 1 : 2;
}

// The price depends on the skill and not on its current value. The label, the button and the
// purchase check all use this function, so they agree.
ItemIdCounts PriceOf(std::int64_t skill) {
    return GladiatorHelper::GetUpgradeCost(GladiatorUpgradeType::Skill, static_cast<std::int32_t>(skill));
}

}

void GladiatorSkillListItem::Fill(const SkillData& skill) {
    const auto id = static_cast<std::uint8_t>(skill.Skill);
    icon->SetSpriteName("skills_icon_" + std::to_string(id));
    skillName->SetText(skill.GetName());
    skillName->SetColor(SkillsProgressBar::ColorOf(skill.Skill));
    points->SetText(Number(skill.Value));
    // The bar takes a fraction of the cap: 30 points with a cap of 120 give 0.25. The lower limit
    // of 1 avoids a division by zero for a skill without a cap.
    bar->SetValue(static_cast<float>(skill.Value) / static_cast<float>(std::max(GladiatorHelper::GetSkillCap(id), 1)));
    SkillsProgressBar::ShowKind(*bar, skill.Skill);
}

void GladiatorFighterSkills::Init() {
    ScreenOf::Init();
    GladiatorController::Instance().OnFighterDataUpdated += {this, &GladiatorFighterSkills::UpdateView};
    skills->OnPressed += {this, [this](ui::ListRow& row) {
                              // Must be set before ShowSkills, which marks the chosen row and
                              // fills the details from it.
                              chosen = row.Id();
                              ShowSkills();
                          }};
    userCurrencies->InitUserCurrencies(std::array{CurrencyType::GladiatorSerum}, {.tapForInfoPopup = true});
    // A changed balance can change the price's colour and the button's text, so they are drawn
    // again. Before the first choice there is nothing to update.
    const auto canAffordMore = [this](std::int64_t) {
        if (chosen != 0) ShowChosen();
    };
    UserController::UserEconomy().SubscribeToCurrencyNotifier(CurrencyType::GladiatorSerum, {this, canAffordMore});
}

void GladiatorFighterSkills::RefreshScreen() {
    NavigationBundlesHelper::ShowPageTitle(*this, Screens_FighterInformation::ViewYourSkills);
    figure->Show(Fighter()->GetAppearanceData());
    nameLabel->SetText(ui::Markup::Escape(Fighter()->GetFullName()));
    if (!GladiatorController::IsSeasonOn()) // the season ended while another page was open
        LeaveWhenSeasonEnds();
    else if (const auto end = GladiatorController::NextTurn())
        seasonEnd->StartupNewCountdown(*end + GladiatorController::AfterTurn, {},
                                       {{0, {this, &GladiatorFighterSkills::LeaveWhenSeasonEnds}}});
    ShowSkills();
}

void GladiatorFighterSkills::Hidden() {
    // Stops the countdown, which could otherwise announce the end of the season while another page
    // is open.
    seasonEnd->ClearAndHide();
    ScreenOf::Hidden();
}

void GladiatorFighterSkills::OnSkillTab() {
    // The old choice belongs to another tab; 0 makes ShowSkills pick the first skill of the new
    // one.
    chosen = 0;
    skills->Clear();
    ShowSkills();
}

void GladiatorFighterSkills::ShowSkills() {
    // The position of the first tab that is switched on: the third tab gives 2, which is compared
    // with TabOf.
    const auto shown = static_cast<std::size_t>(std::ranges::find_if(tabs, &ui::Toggle::Value) - tabs.begin());
    std::vector<SkillData> all;
    for (const FighterSkillDTO& skill : Fighter()->Skills())
        if (const auto id = static_cast<AllSkillsEnum>(skill.SkillId); TabOf(id) == shown)
            all.emplace_back(id, skill.SkillPoints);
    std::ranges::sort(all, {}, [](const SkillData& skill) { return SkillData::PlaceOf(skill.Skill); });
    // An existing choice is kept, so the same skill stays selected after training and the player
    // can go on with it.
    if (chosen == 0 && !all.empty()) chosen = static_cast<std::int64_t>(all.front().Skill);
    skills->Show(std::move(all));
    skills->Choose(chosen);
    level->SetText(Number(Fighter()->Level()));
    healthLabel->SetText(Number(Fighter()->fighterSimpleDTO()->MaxHealth));
    ShowChosen();
}

void GladiatorFighterSkills::ShowChosen() {
    const auto skill = static_cast<std::uint8_t>(chosen);
    const SkillData data(static_cast<AllSkillsEnum>(skill),
                         Fighter()->GetSkillValue(static_cast<AllSkillsEnum>(skill)));
    const std::int32_t cap = GladiatorHelper::GetSkillCap(skill);
    const std::int32_t step = GladiatorHelper::GetUpgradePoints(GladiatorUpgradeType::Skill, skill);
    const bool canRise = data.Value < cap;
    skillLabel->SetText(data.GetName());
    oldValueLabel->SetText(Number(data.Value));
    // At the cap there is no next step, so the preview and the button disappear together.
    nextStep->SetActive(canRise);
    train->SetActive(canRise);
    // The last step may be shorter than usual: a value of 98 with a step of 5 and a cap of 100
    // shows 100, not 103.
    newValueLabel->SetText(Number(std::min(data.Value + step, cap)));
    price->Init(PriceOf(chosen));
    price->ValidateAmountAgainstUserCurrencies();
    // Only the text changes when serum is short. The button stays usable, and the handler decides
    // what a press does.
    buttonLabel->SetText(UserController::UserEconomy().CanBuy(PriceOf(chosen)) ? Screens_MentalTraining::Upgrade
                                                                               : Screens_MentalTraining::GetResources);
}

void GladiatorFighterSkills::TrainGladiatorSkill() {
    // Checked again on the press, and no request is sent if the player can't pay.
    if (!UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen(PriceOf(chosen))) return;
    const auto trained = [this](bool worked) {
        Process::Get<ui::Clicks>().countsOnce = false; // players train many times in a row
        // Runs after a failure too, so the page matches the cached fighter in both cases; only the
        // animation needs success.
        ShowSkills();
        if (!worked) return;
        // Rewinds first, so the animation plays from its start even when the previous training
        // left it at the end.
        rise->ResetToBeginning();
        rise->PlayForward();
    };
    GladiatorController::Instance().TrainFighter(Fighter()->ID(), static_cast<std::uint8_t>(chosen), {this, trained});
}

// The gladiator can no longer be changed.
void GladiatorFighterSkills::LeaveWhenSeasonEnds() {
    const auto leave = [] { ScreensManager::Instance().OpenOrReturn(Screens::Gladiator_GladiatorScreen); };
    PopupSystem::Instance().ShowMessagePopup(Screens_Popups::GameEventEndedMessage(FeatureInformation_Gladiator::Name),
                                             {this, leave});
}

}
