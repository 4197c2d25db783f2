/*
 * Lets the player choose a past for a new fighter and derives their first skills from it. Open
 * builds the list from the presets and shows one of them. A press then shows another past or, for
 * the entry without a row, leads to the manual distribution of points. SkillsOf computes the
 * points both for the display and for the signing, so the two agree.
 */
#include "client/recruiting/views/ChooseFighterPathScreen.h"

#include "base/ui/Markup.h"
#include "client/foundation/ClientStorageConfig.h"
#include "client/foundation/FirstSteps.h"
#include "client/gym/Gym.h"
#include "client/recruiting/Screens.h"
#include "client/screens/ScreensManager.h"
#include "shared/data/Storage.h"
#include "shared/tables/CustomRecruitSkillsPresetsGSI.h"
#include "texts/Common.h"
#include "texts/Fighters.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ChooseFighterPathScreen, VekScreen) {
    FIELDS(paths, primarySkills, pathName, pathDescription, fighterName, figure);
    HANDLERS(OnPathSelected);
}

namespace {

// Gifted fighters have more points: the values of the chosen past are multiplied by a whole number.
RecruitableFighter::SkillPoints SkillsOf(const FighterPath& path, const RecruitableFighter& fighter) {
    // A copy, because the row is shared table data and the scaling below is meant for this fighter
    // alone.
    auto skills = path.row->SkillIdValue;
    std::int32_t sum = 0;
    for (const auto& [skill, points] : skills)
        sum += points;
    // The division rounds down: with 100 starting points and a preset sum of 30, the factor is 3
    // and the points add up to 90. A sum of 0 gives the factor 0 instead of a division by zero.
    if (fighter.IsBonusFighter)
        for (auto& [skill, points] : skills)
            points *= sum > 0 ? fighter.StartingSkillPoints / sum : 0;
    return skills;
}

// For beginners, preselects the past that makes the first fights easiest.
const FighterPath& FirstShown(const std::vector<FighterPath>& paths) {
    const auto easiest = static_cast<FighterRecruitBackground>(
        ClientStorageConfig::GetConfigValue<std::int32_t>(ClientConfigType::DefaultOnboardingSkillBackgroundID));
    const auto found = std::ranges::find(paths, easiest, &FighterPath::background);
    // The list must not be empty, since front() needs an element. A configured past that isn't in
    // the list also leads to the first entry.
    return IsOnboardingRunning() && found != paths.end() ? *found : paths.front();
}

// Without a partner, only strikes can be shown.
UI_Fighter_Moves MoveOf(FighterRecruitBackground background) {
    switch (background) {
    case FighterRecruitBackground::Taekwondo:
        return UI_Fighter_Moves::HIGHKICK;
    case FighterRecruitBackground::Kickboxing:
        return UI_Fighter_Moves::PUNCH;
    case FighterRecruitBackground::MuayThaiElbows:
        return UI_Fighter_Moves::ELBOW;
    case FighterRecruitBackground::MuayThaiKnees:
        return UI_Fighter_Moves::KNEE;
    default:
        return UI_Fighter_Moves::DUKESUP;
    }
}

}

void ChooseFighterPathScreen::Open() {
    SigningScreen::Open();
    paths->OnPressed += {this, &ChooseFighterPathScreen::OnPathPressed};
    std::vector<FighterPath> entries;
    for (const auto& [key, row] : Storage::GetGrid<CustomRecruitSkillsPresetsGSI>()->Values())
        entries.push_back({static_cast<FighterRecruitBackground>(key), row});
    // A copy, not a reference: push_back may move the elements to new memory, and the list then
    // takes over the whole vector.
    const FighterPath first = FirstShown(entries);
    // Only experienced players can assign points manually.
    if (Gym::Current()->AllFighters().Size() > 1) entries.push_back({});
    paths->Show(std::move(entries));
    fighterName->SetText(ui::Markup::Escape(Subject()->FullName()));
    figure->Show(Subject()->AppearanceData);
    // Must come after paths->Show, because it also selects a row in that list.
    Show(first);
}

void ChooseFighterPathScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Titles::ChooseBackground);
}

void ChooseFighterPathScreen::OnPathPressed(ui::ListRow& row) {
    const auto& path = paths->EntryAt<FighterPath>(row.Index());
    // The entry for manual points must not reach Show, which reads path.row without a test.
    if (path.row) return Show(path);
    ScreensManager::Instance().Open(Screens::Recruit_PointsDistribution, Subject());
}

void ChooseFighterPathScreen::Show(const FighterPath& path) {
    chosen = path;
    // The id is the background plus 1, as in FighterPathElement::IdOf: background 4 is chosen with
    // 5.
    paths->Choose(static_cast<std::int64_t>(path.background) + 1);
    pathName->SetText(path.row->Name());
    pathDescription->SetText(path.row->Description());
    if (auto* const moves = figure->Moves()) moves->DisplayMoves({MoveOf(path.background)});

    std::vector<PathSkill> skills;
    for (const auto& [skill, points] : SkillsOf(path, *Subject()))
        if (points > 0) skills.push_back({skill, points});
    std::ranges::stable_sort(skills, std::greater(), &PathSkill::points);
    // After the sorting, the first entry has the highest points. With 40 and 10 points, both
    // entries get 40 as most, so the second bar is a quarter full. Without entries the loop
    // doesn't run, and front() isn't reached.
    for (PathSkill& one : skills)
        one.most = skills.front().points;
    primarySkills->Clear();
    primarySkills->Show(std::move(skills));
}

void ChooseFighterPathScreen::OnPathSelected() {
    // The subject must carry both the past and its skills before Sign.
    Subject()->FighterBackground = chosen.background;
    Subject()->UpdateSkills(SkillsOf(chosen, *Subject()));
    Sign();
}

}
