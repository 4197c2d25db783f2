/*
 * Runs the rankings: it fetches the player's own ranks, fills the two filter dropdowns, loads the
 * list page by page and shows the leader beside it. RefreshScreen starts this through Prepare, and
 * HandleRanks then opens the list. The region and the kind of list depend on each other, so a
 * choice in one dropdown may correct the other before the list is loaded. Each change of the rows
 * leads to ShowFirst, which asks the subclass for the leader's picture; answers that come too late
 * are dropped by comparing ids.
 */
#include "client/social/highscores/views/HighscoreScreen.h"

#include "base/core/Text.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Markup.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/screens/PopupSystem.h"
#include "client/social/profiles/ManagerController.h"
#include "client/widgets/AvatarDisplay.h"
#include "shared/data/Storage.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/tables/NationalityGSI.h"
#include "shared/tables/RegionGSI.h"
#include "texts/Common.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

std::string IdOf(HighscoreFilter::Kind kind) {
    // The dropdown ids are the enum's values as text, which FilterChosen turns back with Number.
    return std::to_string(static_cast<int>(kind));
}

std::uint8_t Number(const ui::DropDownItemData& item) {
    // Expects an id that starts with a number from 0 to 255: std::stoi throws on other text, and
    // the cast keeps just the low eight bits.
    return static_cast<std::uint8_t>(std::stoi(item.id));
}

// The whole world, each region by name, and the player's country.
std::vector<ui::DropDownItemData> RegionItems(const NationalityGRSI& country) {
    std::vector<ui::DropDownItemData> regions;
    for (const auto& [id, region] : Storage::GetGrid<RegionGSI>()->Values())
        regions.push_back({std::to_string(id), region->Name()});
    // Sorted before the world and the country are added, so these stay first and last whatever
    // their names are.
    regions = ui::SortedByText(std::move(regions));
    regions.insert(regions.begin(), {std::to_string(HighscoreFilter::Anywhere), Game_Common::region_global});
    regions.push_back({std::to_string(HighscoreFilter::Country), country.Name()});
    return regions;
}

}

DESCRIBE(HighscoreScreen, VekScreen) {
    FIELDS(regionDropdown, filterDropdown, rows, leader, leaderName, leaderGym);
}
DESCRIBE(ManagerRanking, HighscoreScreen) {
    FIELDS(leaderFace);
}
DESCRIBE(HighScoreManager, ManagerRanking) {
    HANDLERS(OnMyScoreClicked);
}
DESCRIBE(HighScoreGym, ManagerRanking) {}
DESCRIBE(HighScoreIndex, VekScreen) {}

void HighscoreScreen::Init() {
    VekScreen::Init();
    rows->OnChanged += {this, &HighscoreScreen::ShowFirst};
}

void HighscoreScreen::Prepare() {
    // The ranks are needed before the list, because Load hands them on with each page.
    Highscores::LoadRanks(Type(), {this, &HighscoreScreen::HandleRanks}, {this, &HighscoreScreen::CloseAfterError});
}

void HighscoreScreen::RefreshScreen() {
    // Goes before the title, since Prepare may set what the title names, such as the weight class
    // in the fighter ranking.
    if (!isReady) Prepare();
    ChangeCrossPanelTitle(Title());
    // Asks again for a leader whose picture hasn't arrived; one who is already visible stays as
    // they are.
    if (leaderId != 0) ShowFirst();
}

std::vector<ui::DropDownItemData> HighscoreScreen::GetFilterDic() const {
    using enum HighscoreFilter::Kind;
    return {{IdOf(TopRanks), Screens_Common::topRanks},
            {IdOf(YourRank), Screens_Common::yourRank},
            {IdOf(Friends), Screens_Titles::friends}};
}

void HighscoreScreen::HandleRanks(const UserRanks& ranks) {
    isReady = true;
    userRank = ranks;
    const auto country =
        Storage::GetGrid<NationalityGSI>()->Get(static_cast<std::uint8_t>(UserController::User()->NationalityID));
    if (!country) return;
    // Must be known before a filter is chosen, since MyFilterAvailable compares with it.
    localRegion = country->RegionId;
    regionDropdown->Init(RegionItems(*country), {this, &HighscoreScreen::RegionChosen});
    filterDropdown->Init(GetFilterDic(), {this, &HighscoreScreen::FilterChosen});
    ShowList();
}

// The server only sends the player's rank for the world, their own region and their own country.
bool HighscoreScreen::MyFilterAvailable() const {
    // For a player from region 3, the world, their country and region 3 pass, while region 5
    // doesn't.
    return filter.region == HighscoreFilter::Anywhere || filter.region == HighscoreFilter::Country ||
           filter.region == localRegion;
}

void HighscoreScreen::RegionChosen(const ui::DropDownItemData& item, bool byPlayer) {
    filter.region = Number(item);
    // Friends are listed for the whole world alone, the player's own rank wherever the server
    // sends one. If the new region doesn't fit, the kind goes back to the top ranks, which exist
    // for each region.
    const bool fits = filter.kind == HighscoreFilter::Kind::Friends ? filter.region == HighscoreFilter::Anywhere
                                                                    : MyFilterAvailable();
    if (!fits) {
        filter.kind = HighscoreFilter::Kind::TopRanks;
        filterDropdown->ExternalSelection(IdOf(filter.kind));
    }
    if (byPlayer) ShowList();
}

void HighscoreScreen::FilterChosen(const ui::DropDownItemData& item, bool byPlayer) {
    filter.kind = static_cast<HighscoreFilter::Kind>(Number(item));
    const bool isOfAll = filter.kind == HighscoreFilter::Kind::TopRanks;
    // Friends move the region to the world. The player's own rank does so just when the region has
    // none: their own region stays, a foreign one is replaced. The field is changed before the
    // dropdown is told, so a callback from it would find values that fit.
    if (!isOfAll && (!MyFilterAvailable() || filter.kind == HighscoreFilter::Kind::Friends)) {
        filter.region = HighscoreFilter::Anywhere;
        regionDropdown->ExternalSelection(std::to_string(filter.region));
    }
    regionDropdown->Object().SetActive(isOfAll);
    if (byPlayer) ShowList();
}

void HighscoreScreen::ShowList() {
    rows->Clear();
    // The list gets its pages through Load, which reads the filter at each call, so both parts of
    // the filter must be settled by now.
    rows->Show({this, &HighscoreScreen::Load});
}

void HighscoreScreen::Load(ui::Page page) {
    Highscores::Load(Type(), filter, userRank, page);
}

// Shows the leader, except for the list around the player's own rank, which doesn't begin at the top.
void HighscoreScreen::ShowFirst() {
    const bool hasTop = rows->Count() > 0 && filter.kind != HighscoreFilter::Kind::YourRank;
    // An id of 0 means that there is no leader to show.
    const std::int64_t first = hasTop ? rows->EntryAt<HighscoreDTO>(0).Id : 0;
    // A leader who is still hidden is loaded again, because their picture may have failed to come.
    if (first == leaderId && leader->ActiveSelf()) return;
    // Stored before the request, since the answer is checked against it. If the leader changes
    // from 7 to 9, a late answer for 7 is ignored.
    leaderId = first;
    leader->SetActive(false);
    if (first != 0) LoadLeader(first);
}

bool HighscoreScreen::IsLeader(std::int64_t id) const {
    // The count is tested as well, because a subclass may read row 0 right after this.
    return id == leaderId && rows->Count() > 0;
}

void HighscoreScreen::ShowLeader(const std::string& name, const std::string& belongs) {
    leader->SetActive(true);
    leaderName->SetText(ui::Markup::Escape(name));
    leaderGym->SetText(ui::Markup::Escape(belongs));
}

std::vector<ui::DropDownItemData> ManagerRanking::GetFilterDic() const {
    std::vector<ui::DropDownItemData> filters = HighscoreScreen::GetFilterDic();
    // Relies on the base putting friends last.
    filters.pop_back(); // no filter for friends
    return filters;
}

void ManagerRanking::LoadLeader(std::int64_t id) {
    // Checks the id that was asked for, as the leader may have changed meanwhile. The id is taken
    // as a user id for gyms too. A failed request is silent and leaves the leader hidden.
    const auto answered = [this, id](const ManagerProfileInfoResponse& response) {
        if (response.ManagerProfileInfos.empty() || !IsLeader(id)) return;
        const ManagerProfileInfoDTO& manager = *response.ManagerProfileInfos.front();
        leaderFace->SetTexture(manager.SelectedAvatarId, false);
        ShowLeader(manager.ManagerName, manager.GymName);
    };
    Ask(Operations::ManagerProfileInfoOp, {.UserId = id}, {.answered = {this, answered}, .failure = Failure::IsSilent});
}

void HighScoreManager::OnMyScoreClicked() {
    ManagerController::GetManagerScoreSummary({});
}
std::string HighScoreManager::Title() const {
    return Screens_Titles::TopPoints;
}

std::string HighScoreGym::Title() const {
    return Screens_Titles::TopPrestige;
}

void HighScoreIndex::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Titles::highScore);
}

}
