/*
 * Shows a sortable list of fighters and reports the one the player picks. A FighterChoice drives
 * it: it can supply the source of fighters, the title, the text for an empty list, a time limit
 * and the callbacks. Open loads the saved sorting before the base class opens the page,
 * RefreshScreen subscribes to gym updates, and each update runs ShowFighters again. The flag
 * isSorted separates a fresh listing, which is fully sorted, from an update, which keeps the rows
 * where they are.
 */
#include "client/fighters/views/FighterSelect.h"

#include "client/arena/ArenaFightersPrefs.h"
#include "client/fighters/FighterOrder.h"
#include "client/fighters/views/LeaguePay.h"
#include "client/gym/Gym.h"
#include "client/training/FighterStatus.h"
#include "texts/Fighters.h"
#include "texts/Recruiting.h"

#include <algorithm>
#include <array>
#include <utility>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FighterSelect, VekScreen) {
    FIELDS(fighters, order, noFightersLabel, leaguePay);
}

// A subject that holds no choice leaves the earlier one in place.
void FighterSelect::SetSubject(const tolvex::Subject& given) {
    if (const auto wanted = given.As<std::optional<FighterChoice>>()) choice = *wanted;
}

void FighterSelect::Open() {
    fighters->OnPressed += {this, &FighterSelect::Pressed};
    currentSorting = FighterOrder::Saved(ScreenType(), Choice().mode);
    std::vector<ui::DropDownItemData> orders;
    // The enum's number, written as text, serves as the item's ID; SortingChosen turns it back
    // into the enum.
    const auto add = [&](FighterSelectSorting sorting, const std::string& text) {
        orders.push_back({std::to_string(static_cast<int>(sorting)), text});
    };
    add(FighterSelectSorting::BySkillPointsDescending, Screens_FighterSelect::StrongestFirst);
    add(FighterSelectSorting::BySkillPointsAscending, Screens_FighterSelect::WeakestFirst);
    // The resource sortings compare tickets in the championship and stamina elsewhere, so their
    // labels differ too.
    const bool byTickets = IsForChampionship(Listed());
    add(FighterSelectSorting::ByResourcesDescending,
        byTickets ? Screens_FighterSelect::MostTicketsFirst : Screens_FighterSelect::MostStaminaFirst);
    add(FighterSelectSorting::ByResourcesAscending,
        byTickets ? Screens_FighterSelect::FewestTicketsFirst : Screens_FighterSelect::LeastStaminaFirst);
    add(FighterSelectSorting::ByTrophyCountDescending, Screens_FighterSelect::HighestDivisionFirst);
    add(FighterSelectSorting::ByTrophyCountAscending, Screens_FighterSelect::LowestDivisionFirst);
    add(FighterSelectSorting::ByWeightclassAscending, Screens_FighterSelect::LightestFirst);
    add(FighterSelectSorting::ByWeightclassDescending, Screens_FighterSelect::HeaviestFirst);
    order->Init(std::move(orders), {this, &FighterSelect::SortingChosen},
                std::to_string(static_cast<int>(currentSorting)));
    VekScreen::Open(); // last, because it shows the fighters in this order
}

void FighterSelect::RefreshScreen() {
    const FighterChoice now = Choice();
    ChangeCrossPanelTitle(now.title);
    // A friend's fighters don't come from the player's gym, so an empty gym doesn't matter in that
    // mode.
    const bool hasNobody =
        now.mode != FighterSelectMode::OpponentSelectionFriend && Gym::Current()->OwnedFighters().empty();
    // An empty gym outranks the choice's own text, and the general text is the last resort. This
    // only sets the words; ShowFighters decides whether the label is visible.
    noFightersLabel->SetText(hasNobody               ? Screens_FighterSelect::NoFighters.Text()
                             : now.whenEmpty.empty() ? Screens_Roster::Nobody.Text()
                                                     : now.whenEmpty);
    using enum FighterSelectMode;
    constexpr std::array ofOwnFighters{Roster, FighterSelectUnranked, FighterSelectRanked};
    const bool showsPay = std::ranges::count(ofOwnFighters, now.mode) > 0;
    leaguePay->Object().SetActive(showsPay);
    if (showsPay) leaguePay->Init();
    const Delegate<> follow(this, &FighterSelect::ShowFighters);
    Gym& gym = *Gym::Current();
    // Removing the delegate first keeps a single subscription when the page is refreshed
    // repeatedly; otherwise one update would redraw the list several times.
    gym.OnFighterUpdated -= follow;
    gym.OnFighterUpdated += follow;
    // Makes the next ShowFighters use the full sort. That call sets the flag, so later gym updates
    // keep the order on screen.
    isSorted = false;
    ShowFighters();
    if (now.until) end.Start(*now.until, {this, &FighterSelect::EndChoice});
}

// The time may run out while the page is inactive, and then nothing is reported. A choice that
// sets until must also set onTimeUp.
void FighterSelect::EndChoice() {
    if (ActiveAndEnabled()) Choice().onTimeUp();
}

void FighterSelect::Hidden() {
    // Ends the subscription made in RefreshScreen. The gym may already be gone, hence the null
    // check.
    if (Gym* const gym = Gym::Current()) gym->OnFighterUpdated -= {this, &FighterSelect::ShowFighters};
    VekScreen::Hidden();
}

// A division change is marked as new until the player has seen the fighter in a list.
void FighterSelect::Close() {
    // Listed() may ask the gym for its fighters, so the gym is checked first. Fighters from other
    // gyms are skipped.
    if (Gym::Current())
        for (const FighterPointer& fighter : Listed())
            if (fighter->IsInMyGym())
                ArenaFightersPrefs::Instance().MarkRosterLastSeenDivisionAsSeen(fighter->ID(), fighter->Division());
    VekScreen::Close();
}

namespace {

// Sorts by championship tickets; fighters with the same number keep their order by strength.
void SortByTickets(std::vector<FighterPointer>& fighters, FighterSelectSorting sorting) {
    // Other sortings match neither condition and leave the order alone. With tickets A 3, B 5, C
    // 3, descending gives B, A, C: A stays ahead of C because the sort is stable.
    if (sorting == FighterSelectSorting::ByResourcesDescending)
        std::ranges::stable_sort(fighters, std::greater(), &FighterInfo::GrandChampionTickets);
    if (sorting == FighterSelectSorting::ByResourcesAscending)
        std::ranges::stable_sort(fighters, std::less(), &FighterInfo::GrandChampionTickets);
}

}

// Filters a copy, so erasing here doesn't change the gym's own list. The result isn't sorted yet.
std::vector<FighterPointer> FighterSelect::Listed() const {
    const FighterChoice now = Choice();
    auto listed = now.fighters ? now.fighters() : Gym::Current()->OwnedFighters();
    std::erase_if(listed, [this](const FighterPointer& fighter) { return !IsShown(*fighter); });
    return listed;
}

// One fighter in the highest division is enough; an empty list gives false.
bool FighterSelect::IsForChampionship(const std::vector<FighterPointer>& listed) const {
    return Choice().mode == FighterSelectMode::FighterSelectRanked &&
           std::ranges::any_of(listed, [](const auto& fighter) { return fighter->IsHighestDivision(); });
}

void FighterSelect::ShowFighters() {
    const FighterChoice now = Choice();
    std::vector<FighterSelectElementData> entries;
    auto sorted = FighterOrder::Sorted(Listed(), currentSorting);
    if (IsForChampionship(sorted)) SortByTickets(sorted, currentSorting);
    // False sorts before true, so fighters with unassigned points move to the end while both
    // groups keep their inner order. If A and C have points left and B has none, A, B, C becomes
    // B, A, C.
    if (now.warnsOfPoints) std::ranges::stable_sort(sorted, std::less(), &FighterInfo::HasUnassignedSkillpoints);
    // Moves the pointers out, so sorted must not be used after this loop.
    for (FighterPointer& fighter : sorted)
        entries.push_back({std::move(fighter), now.mode, now.warnsOfPoints});
    // A press may collect the fighter's training, which makes them stronger.
    if (std::exchange(isSorted, true))
        fighters->KeepOrder(entries, [](const FighterSelectElementData& entry) { return entry.Fighter->ID(); });
    // Has to come before Show, which takes the entries away by move.
    noFightersLabel->Object().SetActive(entries.empty());
    FightersShown();
    fighters->Show(std::move(entries));
}

void FighterSelect::SortFighters(FighterSelectSorting sorting) {
    currentSorting = sorting;
    FighterOrder::Save(ScreenType(), Choice().mode, sorting);
    // isSorted is still true here, so ShowFighters will call KeepOrder. Clearing first drops the
    // old rows, whose order would otherwise win over the new sorting.
    fighters->Clear();
    ShowFighters();
}

// Only a choice by the player is applied and saved, not a value set by code. An ID that isn't a
// number counts as 0.
void FighterSelect::SortingChosen(const ui::DropDownItemData& value, bool byPlayer) {
    if (byPlayer) SortFighters(static_cast<FighterSelectSorting>(value.IdAs<int>().value_or(0)));
}

void FighterSelect::Pressed(ui::ListRow& row) {
    const FighterPointer fighter = fighters->EntryAt<FighterSelectElementData>(row.Index()).Fighter;
    const FighterChoice now = Choice();
    // A fighter who was just freed is highlighted; another tap selects them.
    const auto freed = [this, id = fighter->ID()](bool isFree) { fighters->Choose(isFree ? id : 0); };
    // Removes the highlight left by an earlier press before this fighter is checked.
    fighters->Choose(0);
    // With ignoresActivity the check isn't run at all. Otherwise a busy fighter ends the press
    // here, and onChosen has to wait for another tap even if the check then frees them.
    if (!now.ignoresActivity && !FighterIsFreeCheck(fighter, FighterAction::Fight, {this, freed})) return;
    now.onChosen(fighter);
}

}
