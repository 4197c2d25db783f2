#include "client/social/highscores/views/HighscoreScreen.h"

#include "base/core/Text.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/ListView.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/screens/NavigationPanelHelper.h"
#include "client/screens/PopupSystem.h"
#include "client/social/profiles/ManagerController.h"
#include "shared/data/Storage.h"
#include "shared/tables/NationalityGSI.h"
#include "shared/tables/RegionGSI.h"
#include "texts/Common.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

std::string IdOf(HighscoreFilter::Kind kind) {
    return std::to_string(static_cast<int>(kind));
}

std::uint8_t NumberOf(const ui::DropDownItemData& item) {
    return static_cast<std::uint8_t>(std::stoi(item.id));
}

// Everywhere, each region by its name, and the player's own country.
std::vector<ui::DropDownItemData> RegionItems(const NationalityGRSI& country) {
    std::vector<ui::DropDownItemData> regions;
    for (const auto& [id, region] : Storage::GetGrid<RegionGSI>()->Values())
        regions.push_back({std::to_string(id), region->Name()});
    std::ranges::sort(regions, {}, &ui::DropDownItemData::text);
    regions.insert(regions.begin(), {std::to_string(HighscoreFilter::Anywhere), Game_Common::region_global});
    regions.push_back({std::to_string(HighscoreFilter::Country), country.Name()});
    return regions;
}

}

DESCRIBE(HighscoreScreen) {
    d.Base<VekScreen>()
        .Field("regionDropdown", &HighscoreScreen::regionDropdown)
        .Field("filterDropdown", &HighscoreScreen::filterDropdown)
        .Field("rows", &HighscoreScreen::rows);
}
DESCRIBE(HighScoreManager) {
    d.Base<HighscoreScreen>().Handler("OnMyScoreClicked", &HighScoreManager::OnMyScoreClicked);
}
DESCRIBE(HighScoreGym) {
    d.Base<HighscoreScreen>();
}
DESCRIBE(HighScoreIndex) {
    d.Base<VekScreen>();
}

void HighscoreScreen::Init() {
    VekScreen::Init();
    Prepare();
}

void HighscoreScreen::Prepare() {
    Highscores::LoadRanks(Type(), {this, &HighscoreScreen::HandleRanks});
}

void HighscoreScreen::RefreshScreen() {
    NavigationPanelHelper::ChangeCrossPanelTitle(Title(), false);
}

std::vector<ui::DropDownItemData> HighscoreScreen::GetFilterDic() const {
    using enum HighscoreFilter::Kind;
    return {{IdOf(TopRanks), Screens_Common::topRanks},
            {IdOf(YourRank), Screens_Common::yourRank},
            {IdOf(Friends), Screens_Titles::friends}};
}

void HighscoreScreen::HandleRanks(const UserRanks& ranks) {
    userRank = ranks;
    const auto country =
        Storage::GetGrid<NationalityGSI>()->Get(static_cast<std::uint8_t>(UserController::User()->NationalityID));
    if (!country) return;
    localRegion = country->RegionId;
    regionDropdown->Init(RegionItems(*country), {this, &HighscoreScreen::RegionChosen});
    filterDropdown->Init(GetFilterDic(), {this, &HighscoreScreen::FilterChosen});
    ShowList();
}

// One's own place is only told for the whole world, one's own region and one's own country.
bool HighscoreScreen::MyFilterAvailable() const {
    return filter.region == HighscoreFilter::Anywhere || filter.region == HighscoreFilter::Country ||
           filter.region == localRegion;
}

void HighscoreScreen::RegionChosen(const ui::DropDownItemData& item, bool byPlayer) {
    filter.region = NumberOf(item);
    const bool fits = filter.kind == HighscoreFilter::Kind::Friends ? filter.region == HighscoreFilter::Anywhere
                                                                    : MyFilterAvailable();
    if (!fits) {
        filter.kind = HighscoreFilter::Kind::TopRanks;
        filterDropdown->ExternalSelection(IdOf(filter.kind));
    }
    if (byPlayer) ShowList();
}

void HighscoreScreen::FilterChosen(const ui::DropDownItemData& item, bool byPlayer) {
    filter.kind = static_cast<HighscoreFilter::Kind>(NumberOf(item));
    const bool isOfAll = filter.kind == HighscoreFilter::Kind::TopRanks;
    if (!isOfAll && (!MyFilterAvailable() || filter.kind == HighscoreFilter::Kind::Friends)) {
        filter.region = HighscoreFilter::Anywhere;
        regionDropdown->ExternalSelection(std::to_string(filter.region));
    }
    regionDropdown->Object().SetActive(isOfAll);
    if (byPlayer) ShowList();
}

void HighscoreScreen::ShowList() {
    rows->Clear();
    rows->Show({this, &HighscoreScreen::Load});
}

void HighscoreScreen::Load(ui::Page page) {
    Highscores::Load(Type(), filter, userRank, page);
}

namespace {

std::vector<ui::DropDownItemData> WithoutFriends(std::vector<ui::DropDownItemData> filters) {
    filters.pop_back();
    return filters;
}

}

void HighScoreManager::OnMyScoreClicked() {
    ManagerController::GetManagerScoreSummary({});
}
std::string HighScoreManager::Title() const {
    return Screens_Titles::TopPoints;
}
std::vector<ui::DropDownItemData> HighScoreManager::GetFilterDic() const {
    return WithoutFriends(HighscoreScreen::GetFilterDic());
}

std::string HighScoreGym::Title() const {
    return Screens_Titles::TopPrestige;
}
std::vector<ui::DropDownItemData> HighScoreGym::GetFilterDic() const {
    return WithoutFriends(HighscoreScreen::GetFilterDic());
}

void HighScoreIndex::RefreshScreen() {
    NavigationPanelHelper::ChangeCrossPanelTitle(Screens_Titles::highScore, false, false);
}

}
