/*
 * Celebrates a fighter's new level, and in a second popup explains the cap of the base stats. The
 * fighter already has the new level when the first popup opens, so everything about the old one is
 * worked out from the level below. Refresh sets up the old number, Show loads the fighter's
 * details, and Celebrate then plays the steps in order: the old level's bar fills, a flash brings
 * the new number through Reveal, and the lines from Gains appear one by one. Only after that does
 * the popup let itself be closed by a tap.
 */
#include "client/fighters/views/LevelUpPopup.h"

#include "base/ui/Markup.h"
#include "base/ui/TweenScale.h"
#include "client/device/UISound.h"
#include "client/device/audio/AudioManager.h"
#include "client/fighters/SkillData.h"
#include "client/fighters/TalentsController.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/views/CameraBlinder.h"
#include "client/training/MentalTrainingController.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/GameBalanceHandler.h"
#include "shared/tables/DisciplineFighterLeveGSI.h"
#include "shared/tables/StaminaLevelCapGSI.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Hub.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

std::string Number(std::int32_t value) {
    return GlobalizationServiceFormatter::NumberToString(value);
}

std::string Rounded(float value) {
    return Number(static_cast<std::int32_t>(std::lround(value)));
}

std::string Percent(float part) {
    return GlobalizationServiceFormatter::PercentToString(part);
}

// A level without a row in the table counts as 0.
std::int32_t MaxStamina(int level) {
    const auto row = Storage::GetGrid<StaminaLevelCapGSI>()->Get(static_cast<std::uint8_t>(level));
    return row ? row->MaxStamina : 0;
}

// Takes the highest slot count of the rows up to this level, so levels without a row of their own
// keep what was reached before. With 2 slots at level 1 and 3 at level 5, level 4 still gives 2.
std::int32_t CardSlots(int level) {
    std::int32_t slots = 0;
    for (const auto& [id, row] : Storage::GetGrid<DisciplineFighterLeveGSI>()->Values())
        if (row->FighterLevel <= level) slots = std::max(slots, row->DisciplineSlotCount);
    return slots;
}

}

DESCRIBE(LevelUpPopup, PopupPanel) {
    FIELDS(figure, number, occasion, fighterName, progress, brings, next);
    HANDLERS(Tapped);
}
DESCRIBE(BaseStatCapReachedPopup, PopupPanel) {
    FIELDS(levels, stats);
}

void LevelUpPopup::Refresh() {
    const int level = Subject()->Level();
    figure->Show(Subject()->GetAppearanceData());
    number->SetText(Number(level - 1));
    occasion->SetText(Screens_LevelUp::Occasion(Number(level - 1), Number(level)));
    fighterName->SetText(ui::Markup::Escape(Subject()->GetFullName()));
    brings->Clear();
    brings->Show(std::vector<GainLine>());
    next->SetActive(false);
}

void LevelUpPopup::Show() {
    PopupPanel::Show();
    if (const Gym* const gym = Gym::Current())
        VekAnalytics::SendLevelUpEvent(Subject()->Level(), gym->PlayerFightersLevelSum(), gym->HighestFighterLevel());
    // The health gained with a level depends on the fighter's condition.
    const auto celebrate = [this] {
        // The details may arrive after the popup was closed, and then nothing is played.
        if (Object().ActiveSelf()) StartRoutine(Celebrate());
    };
    // A failed load celebrates too, because otherwise the button would stay hidden and a tap could
    // not close the popup.
    Gym::LoadSingleAdditionalDTO(Subject(), {this, celebrate}, {this, [celebrate](std::int16_t) { celebrate(); }});
}

// The new number appears during the flash.
void LevelUpPopup::Reveal() {
    number->SetText(Number(Subject()->Level()));
    ui::TweenScale* const slam = ui::TweenScale::Begin(number->Object(), 0.3F, {1, 1, 1});
    slam->from = {1.6F, 1.6F, 1};
    slam->method = ui::TweenMethod::EaseOut;
    using enum UI_Fighter_Moves;
    if (AnimatorCommunicator* const moves = figure->Moves())
        moves->DisplayMovesOnce({IDLE_BREATHING, IDLE_INTIMIDATE, IDLE_BREATHING});
    const std::uint8_t level = Subject()->Level();
    const FighterSimpleDTO& record = *Subject()->fighterSimpleDTO();
    // The level's start follows from the highest sum of skills, but the bar runs to the current
    // sum. If the level starts at 200 and the sum is 230, it begins at 200 and moves by 30.
    const std::int32_t begin = FighterSkillHelper::GetFighterLevelRange(record.MaxSumSkills).FromSkillPoints;
    progress->AnimateToNewValue(begin, record.SumSkills - begin, level, level);
    AudioManager::Instance().PlaySound(UISound::Talent);
}

std::vector<GainLine> LevelUpPopup::Gains() const {
    const int level = Subject()->Level();
    const int before = level - 1;
    // The same condition goes into both health values, so their difference comes from the level
    // alone.
    const std::int32_t condition = Subject()->GetSkillValue(AllSkillsEnum::Condition);
    const std::int32_t stamina = Subject()->Stamina();
    const auto reward = ConfigHelper::GetInt(ConfigTypes::Level_up_stamina_reward);
    const auto statCap = [](int of) { return FighterSkillHelper::GetBaseStatCap(static_cast<std::uint8_t>(of)); };
    const auto mindCap = [](int of) {
        return MentalTrainingController::GetMaxAbilitiesLevelCap(static_cast<std::uint8_t>(of));
    };
    const auto counted = [](const char* icon, const std::string& word, auto from, auto to) {
        return GainLine::Counted(icon, word, static_cast<float>(from), static_cast<float>(to), &Rounded);
    };
    // The increase is multiplied by the level: at 0.02 per level, reaching level 5 counts from
    // 0.08 to 0.10.
    const float damage = GameBalanceHandler::GetFighterLevelUpDamageIncrease();
    std::vector<GainLine> lines{counted("Health", Game_Skills::health,
                                        GameBalanceHandler::GetFighterMaxHealth(before, condition),
                                        GameBalanceHandler::GetFighterMaxHealth(level, condition)),
                                GainLine::Counted("Fight", Screens_LevelUp::Damage, damage * static_cast<float>(before),
                                                  damage * static_cast<float>(level), &Percent),
                                counted("Strength", Screens_LevelUp::BaseStats, statCap(before), statCap(level)),
                                counted("Energy", Screens_LevelUp::StaminaCap, MaxStamina(before), MaxStamina(level)),
                                counted("Energy", Screens_LevelUp::Stamina, std::max(stamina - reward, 0), stamina)};
    if (mindCap(before) < mindCap(level))
        lines.push_back(counted("Brain", Screens_LevelUp::Mind, mindCap(before), mindCap(level)));
    const UserUnlocks& unlocks = UserController::UserUnlocks();
    const std::string talents = TalentsController::GetTalentTypeName(static_cast<std::uint8_t>(level));
    // A level without a talent name adds no line. The empty old value makes the row hide its
    // arrow.
    if (!talents.empty() && unlocks.IsUnlocked(Unlocks::Talents))
        lines.push_back({"Star", Screens_LevelUp::NewTalentSlot, "", talents});
    if (CardSlots(level) > CardSlots(before) && unlocks.IsUnlocked(Unlocks::Disciplines))
        lines.push_back({"Cards", Screens_Main::Cards, Number(CardSlots(before)), Number(CardSlots(level))});
    return lines;
}

// Completes the level that the fighter had before.
void LevelUpPopup::FillOldLevel() {
    const auto before = static_cast<std::uint8_t>(Subject()->Level() - 1);
    // The bar starts at the last known highest sum if that lies within the old level, and
    // otherwise at the level's beginning. For a level from 100 to 200, a sum of 150 gives a start
    // at 150 and a move by 50, while 80, 210 or no known sum give the full way from 100.
    const std::int32_t end = FighterSkillHelper::GetMaxSkillPointsForLevel(before);
    const std::int32_t begin = FighterSkillHelper::GetFighterLevelRange(end - 1).FromSkillPoints;
    const std::int32_t had = Subject()->LastMaxSumSkills.value_or(begin);
    const std::int32_t from = had < end ? std::max(had, begin) : begin;
    progress->AnimateToNewValue(from, end - from, before, before);
}

Routine LevelUpPopup::Celebrate() {
    FillOldLevel();
    co_await Seconds(1.4);
    CameraBlinder::Instance().Blind({this, &LevelUpPopup::Reveal}, {1, 1, 1, 1}, {.onSpeed = 12, .offSpeed = 3});
    co_await Seconds(0.7);
    std::vector<GainLine> shown;
    for (GainLine& gain : Gains()) {
        shown.push_back(std::move(gain));
        // The whole list is shown again for each new line; rows already there go on counting,
        // since their word and new value are unchanged.
        brings->Show(shown);
        co_await Seconds(0.28);
    }
    next->SetActive(true);
}

void LevelUpPopup::Tapped() {
    // Taps during the celebration do nothing.
    if (next->ActiveSelf()) Hide();
}

void BaseStatCapReachedPopup::Refresh() {
    const std::uint8_t level = Subject()->Level();
    const auto cap = [](int of) { return FighterSkillHelper::GetBaseStatCap(static_cast<std::uint8_t>(of)); };
    levels->SetText(
        Screens_LevelUp::CapOfLevels(Number(level), Number(cap(level)), Number(level + 1), Number(cap(level + 1))));
    std::size_t shown = 0;
    for (const FighterSkillDTO& skill : Subject()->Skills()) {
        const SkillData stat(static_cast<AllSkillsEnum>(skill.SkillId), skill.SkillPoints);
        // Only base stats use up a display, so they fill the displays without gaps, and those
        // beyond the last display are left out.
        if (stat.IsBaseStat() && shown < stats.size()) stats[shown++]->Init(stat, level);
    }
}

}
