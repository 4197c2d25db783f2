/*
 * Ranks the fighters of one weight class by adding a class dropdown to the filters of the shared
 * ranking screen. The current class is kept in one field, which the title, the dropdown and the
 * request for the list read. When the player picks another class, the title and the list are
 * renewed, and the base screen then asks for the figure of whoever comes first.
 */
#include "client/social/highscores/views/HighScoreFighter.h"

#include "base/ui/DropDownGrid.h"
#include "base/ui/ListView.h"
#include "client/appearance/FighterFigure.h"
#include "client/arena/Screens.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/Screens.h"
#include "client/gym/Gym.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "shared/data/Storage.h"
#include "shared/enums/GameEventType.h"
#include "shared/tables/WeightClassGSI.h"
#include "texts/Common.h"

namespace tolvex {

DESCRIBE(HighScoreFighter, HighscoreScreen) {
    FIELDS(weightClassDropdown, figure);
    HANDLERS(OpenFighterRewardInfo);
}

// The list comes in one response, so the player's rank isn't needed first.
void HighScoreFighter::Prepare() {
    // Has to come before the dropdown and HandleRanks, which both start from this class.
    if (Subject()) currentWeightClass = (*Subject())->WeightclassID();
    std::vector<ui::DropDownItemData> classes;
    for (const auto& [id, row] : Storage::GetGrid<WeightClassGSI>()->Values())
        classes.push_back({std::to_string(id), row->Name()});
    weightClassDropdown->Init(std::move(classes), {this, &HighScoreFighter::WeightclassChosen},
                              std::to_string(currentWeightClass));
    rows->OnPressed += {this, &HighScoreFighter::ElementPressed};
    HandleRanks({});
}

std::string HighScoreFighter::Title() const {
    return ScriptLocalization::Screens_Titles::bestFighter(FighterHelper::WeightClassString(currentWeightClass));
}

void HighScoreFighter::Load(ui::Page page) {
    // As the first response holds the whole list, a later offset such as 50 gets an empty page at
    // once, without a request.
    if (page.from == 0)
        Highscores::LoadFighters(currentWeightClass, Filter(), page);
    else
        page.Add(std::vector<HighscoreDTO>());
}

void HighScoreFighter::FilterChosen(const ui::DropDownItemData& item, bool byPlayer) {
    // The base goes first, because it stores the kind that the next line reads. Hiding the
    // dropdown for friends leaves the chosen class as it was.
    HighscoreScreen::FilterChosen(item, byPlayer);
    weightClassDropdown->Object().SetActive(Filter().kind != HighscoreFilter::Kind::Friends);
}

void HighScoreFighter::WeightclassChosen(const ui::DropDownItemData& item, bool byPlayer) {
    // An id that can't be read gives class 4. A choice made by code is stored too, but doesn't
    // reload anything.
    currentWeightClass = item.IdAs<std::uint8_t>().value_or(usualClass);
    if (!byPlayer) return;
    RefreshScreen();
    ShowList();
}

void HighScoreFighter::ElementPressed(ui::ListRow& row) {
    ScreensManager::Instance().Open(Screens::Fighter_Profile, row.Id());
}

void HighScoreFighter::LoadLeader(std::int64_t id) {
    // The answer may come after another list was chosen, so it is dropped unless its fighter is
    // still the leader. That check also ensures that row 0 exists, which supplies the names.
    const auto loaded = [this](const std::vector<FighterPointer>& found) {
        const FighterPointer fighter = found.empty() ? nullptr : found.front();
        if (!fighter || !IsLeader(fighter->ID())) return;
        const auto& entry = rows->EntryAt<HighscoreDTO>(0);
        ShowLeader(entry.Name, entry.ManagerName);
        figure->Show(AppearanceData(fighter->ID(), *fighter->fighterSimpleDTO()->Info));
    };
    GymFighters::BatchLoadFightersSimpleData({id}, {this, loaded});
}

void HighScoreFighter::OpenFighterRewardInfo() {
    PopupSystem::Instance().Show(Popups::FighterRewardInfo, GameEventType::ChampionshipDivision);
}

}
