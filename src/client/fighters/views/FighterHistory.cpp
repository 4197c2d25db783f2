/*
 * Shows past fights in a list that loads page by page, either for one fighter or for all of the
 * player's. FightsList sends the requests, applies the category filter and opens a pressed fight,
 * while its two subclasses decide whose fights are wanted and which count as new. Load turns the
 * answer into entries that know the fighter they are told for, and FighterScheduleElements draws
 * each entry from that fighter's side. The filter must be set before the list is shown, since Load
 * reads it.
 */
#include "client/fighters/views/FighterHistory.h"

#include "base/core/CustomDate.h"
#include "base/core/Format.h"
#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "client/arena/LeagueDivisionController.h"
#include "client/fighters/CharacterName.h"
#include "client/fighters/views/FighterBundleScreens.h"
#include "client/fights/HistoryFight.h"
#include "client/fights/Screens.h"
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/player/DisplayTexts.h"
#include "client/player/GameLookups.h"
#include "client/screens/ScreensManager.h"
#include "shared/messages/Operations.h"
#include "texts/Common.h"
#include "texts/Fighters.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// Written when the list of all fighters closes and read by IsNew.
constexpr const char* lastChecked = Constant::PlayerPref::PlayerPrefsLastCheckedHistoryString;
constexpr const char* unseenEvents = Constant::PlayerPref::PlayerPrefsUnseenHistoryEventsString;

// The filter's choices in the order of the menu; None stands for no filter. The index isn't
// checked, so callers must stay below kindCount.
std::pair<FightCategory, std::string> KindsInHistory(int index) {
    const std::pair<FightCategory, std::string> kinds[] = {
        {FightCategory::None, Screens_FighterHistory::None},
        {FightCategory::QuickFightUnranked, Screens_FighterHistory::QuickFight},
        {FightCategory::QuickFightRanked, Screens_FighterHistory::Arena},
        {FightCategory::FightClub, Screens_FighterHistory::FightClub},
        {FightCategory::OfficialTournament, Screens_FighterHistory::Tournament},
        {FightCategory::TeamVsTeam, Screens_FighterHistory::TeamVsTeam},
        {FightCategory::PrivateTournament, Screens_FighterHistory::PrivateTournament}};
    return kinds[index];
}
// Must match the rows of the table above, because Open walks through indexes 0 to 6.
constexpr int kindCount = 7;

// The icon for a fight's category; empty if there is none.
std::string SignOf(const FightHistoryDTO& fight) {
    switch (fight.FightCategory) {
    case FightCategory::QuickFightRanked: {
        // The last division in the list is taken as the highest. Both fighters must be in it for
        // the grand champion sign; one alone still gives the ordinary sign.
        const std::int32_t highest = LeagueDivisionController::LeagueDivisions().back().first;
        return fight.RedDivision == highest && fight.BlueDivision == highest ? "historyGrandChampion"
                                                                             : "historyQuickSmall";
    }
    case FightCategory::QuickFightFriendly:
        return "OpponentType_FriendlyFight_Small";
    case FightCategory::QuickFightUnranked:
        return "OpponentType_QuickFight_Small";
    case FightCategory::Campaign:
        return "historyCampaignSmall";
    case FightCategory::GymVsGym:
        return "historyGvsgSmall";
    case FightCategory::FightClub:
        return "fightclub_icon_Small";
    case FightCategory::OfficialTournament:
        return "Belt_icon_small";
    case FightCategory::TeamVsTeam:
        return "TVT_History";
    case FightCategory::PrivateTournament:
        return "historyPrivateTournament";
    default:
        return "";
    }
}

}

DESCRIBE(FighterScheduleElements, ui::ListRow) {
    FIELDS(result, opponent, kindSign, kind, method, when, rankChange, newMark);
}
DESCRIBE(FightsList, VekScreen) {
    FIELDS(fights, fightCategoryFilterDropdown);
}
DESCRIBE(FighterHistory, FightsList) {}
DESCRIBE(AllFightersHistory, FightsList) {}

void FighterScheduleElements::Fill(const FightOfFighter& entry) {
    const FightHistoryDTO& fight = *entry.fight;
    const bool isRed = fight.RedId == entry.fighterId;
    // The position is the number of the result: 0 draw, 1 win, 2 loss. An undecided boss fight is
    // shown like a draw, whatever its winner field says.
    constexpr std::pair<const char*, const char*> outcomes[] = {
        {"Icon_Draw", "accent"}, {"Icon_Win", "good"}, {"Icon_Lost", "bad"}};
    const auto& [sign, color] = outcomes[fight.IsUndecidedBossFight() ? 0 : fight.OwnerWon(entry.fighterId)];
    result->SetSpriteName(sign);
    newMark->Object().SetActive(entry.isNew);
    newMark->SetColor(ui::Ink::Named(color));
    const auto& [own, other] =
        isRed ? std::tie(fight.RedName, fight.BlueName) : std::tie(fight.BlueName, fight.RedName);
    const std::string character = CharacterName(isRed ? fight.BlueId : fight.RedId);
    // A rival without a character name keeps the name stored with the fight.
    const std::string& rival = character.empty() ? other : character;
    // In the list of all fighters the own name is added, as the rival alone wouldn't tell who
    // fought.
    opponent->SetText(
        ui::Markup::Escape(entry.isOneOfMany ? Format(Culture::Current(), "{0} – {1}", own, rival) : rival));
    const bool isFriendly = fight.FightCategory == FightCategory::QuickFightFriendly; // the name already says so
    const std::string weight =
        isFriendly ? "" : Util::GetFightTypeHistoryString(fight.FightCategory, fight.WeightClass);
    std::string about = Util::GetDisplayName(fight.FightCategory);
    // Empty parts are skipped, so no separator is left without a text after it.
    for (const std::string& more : {weight, ui::Markup::Escape(fight.OpponentManagerName)})
        if (!more.empty()) about += " · " + more;
    kind->SetText(about);
    const std::string categorySign = SignOf(fight);
    kindSign->Object().SetActive(!categorySign.empty());
    kindSign->SetSpriteName(categorySign);
    method->SetText(fight.IsUndecidedBossFight() ? "" : Util::GetFightResultString(fight.WinTypeId));
    const TimeSpan passed = CustomDate::ServerNow() - CustomDate::ToDateTime(fight.Date);
    // At least one second, so a fight that has just ended, or a date slightly ahead of the clock,
    // doesn't give zero or a negative time.
    when->SetText(Util::IntToTimeString(std::max(TimeSpanExtensions::TotalSecondsInt(passed), 1), 2));
    ShowRankChange(entry, isRed);
}

void FighterScheduleElements::ShowRankChange(const FightOfFighter& entry, bool isRed) {
    const double change = isRed ? entry.fight->RedRankDifference : entry.fight->BlueRankDifference;
    // Rounded before the test for zero, so a change that would read as 0 is hidden. A change of
    // 0.4 becomes 0 and disappears; -12.6 becomes -13 and is shown as a decrease of 13 in the bad
    // colour. Changes of other players' fighters stay hidden too.
    const auto points = static_cast<std::int32_t>(std::nearbyint(static_cast<float>(change)));
    rankChange->Object().SetActive(points != 0 && Gym::Current()->IsFighterOwned(entry.fighterId));
    const std::string number = GlobalizationServiceFormatter::NumberToString(std::abs(points));
    rankChange->SetText(points > 0 ? Game_Common::UnitIncrease(number) : Game_Common::UnitDecrease(number));
    rankChange->SetColor(ui::Ink::Named(points > 0 ? "good" : "bad"));
}

void FightsList::Open() {
    VekScreen::Open();
    fights->OnPressed += {this, &FightsList::FightPressed};
    fightCategoryFilterDropdown->Object().SetActive(!HasFixedKind());
    // Set before the list is shown, so the first request already asks for this category; the menu
    // that could change it is hidden.
    if (HasFixedKind()) kind = FightCategory::Gladiator;
    std::vector<ui::DropDownItemData> kinds;
    for (int i = 0; i < kindCount; ++i) {
        auto [category, name] = KindsInHistory(i);
        kinds.push_back({std::to_string(static_cast<int>(category)), std::move(name)});
    }
    fightCategoryFilterDropdown->Init(std::move(kinds), {this, &FightsList::KindChosen});
    fights->Show({this, &FightsList::Load});
}

void FightsList::KindChosen(const ui::DropDownItemData& chosen, bool byPlayer) {
    // Choices the menu makes by itself must not clear and reload the list.
    if (!byPlayer) return;
    // The id is the category's number as written in Open. None becomes an empty optional, so the
    // request then names no category.
    const auto category = static_cast<FightCategory>(chosen.IdAs<int>().value_or(0));
    kind = category == FightCategory::None ? std::nullopt : std::optional(category);
    fights->Clear();
    fights->Show({this, &FightsList::Load});
}

void FightsList::Load(ui::Page page) {
    FightHistoryRequest request;
    request.FighterId = FighterId();
    request.SkipIndex = static_cast<std::int16_t>(page.from);
    // The count travels in one byte: 300 wanted entries are asked for as 255, not cut to 44.
    request.TakeCount = static_cast<std::uint8_t>(std::min(page.count, 255));
    request.FightCategory = kind;
    const auto received = [this, page](const FightHistoryResponse& response) {
        std::vector<FightOfFighter> entries;
        for (const auto& fight : response.Fights) {
            const auto& own = response.FighterIds;
            // Finds the own side when no single fighter was asked for. Red is tested first, so a
            // fight between two own fighters is told for the red one. With a single fighter, that
            // fighter's id is used instead.
            const bool isRed = std::ranges::find(own, fight->RedId) != own.end();
            entries.push_back(
                {fight, FighterId().value_or(isRed ? fight->RedId : fight->BlueId), IsNew(*fight), !FighterId()});
        }
        // Reset once an answer has arrived, so a failed request leaves the unseen count as it was.
        if (!FighterId()) UserPlayerPrefs::SetInt(unseenEvents, 0);
        page.Add(std::move(entries));
    };
    Ask(Operations::FightHistoryOp, request,
        {.answered = {this, received}, .failure = Failure::IsSilent}); // the list offers to try again
}

void FightsList::FightPressed(ui::ListRow& row) {
    ScreensManager::Instance().Open(
        Screens::Fight_HistoryFightInfo,
        HistoryFight{.entry = fights->EntryAt<FightOfFighter>(row.Index()).fight, .isVisit = IsVisit()});
}

void FighterHistory::RefreshScreen() {
    NavigationBundlesHelper::ShowPageTitle(*this, ui::Markup::Escape(Subject().Introduced()->GetFullName()));
}

bool FighterHistory::FeedMessageAllowed(EFeedEventType type) const {
    return !Subject().IsBeforeFight() || Util::FeedMessageAllowedDuringFight(type);
}

void AllFightersHistory::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Titles::history);
}

void AllFightersHistory::Close() {
    VekScreen::Close();
    // Saved on closing rather than opening; otherwise pages loaded later in the same visit would
    // lose their new marks.
    UserPlayerPrefs::SetDateTime(lastChecked, CustomDate::ServerNow());
}

bool AllFightersHistory::IsNew(const FightHistoryDTO& fight) const {
    // A player without a stored date gets the default one, and then no fight counts as new instead
    // of all of them.
    const DateTime last = UserPlayerPrefs::GetDateTime(lastChecked, DateTime());
    return last > DateTime() && last < CustomDate::ToDateTime(fight.Date);
}

}
