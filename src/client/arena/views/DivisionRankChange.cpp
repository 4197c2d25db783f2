/*
 * Plays a fighter's change of rank after a fight as a list in which one row passes its neighbours.
 * Show keeps the list and the closing callback, then asks FighterRanks for the new rating. The
 * answer goes to Move, which ranks a copy of the list again, sets the title and starts the
 * animation if the rank differs. That routine ends in Hide, which runs the callback. A smaller
 * Rank is the better one throughout.
 */
#include "client/arena/views/DivisionRankChange.h"

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Markup.h"
#include "base/ui/Sprite.h"
#include "client/arena/FighterRanks.h"
#include "client/arena/LeagueDivisionController.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "texts/Arena.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(RandomFighterRankElement, ui::ListRow) {
    FIELDS(rank, name, score, mine);
}
DESCRIBE(DivisionRankChange, Component) {
    FIELDS(grid, rankChangeTitle, currentDivisionName, nextDivisionName, currentDivisionIcon, nextDivisionIcon,
           promotionSection);
    HANDLERS(Hide);
}

namespace {

// Gives an iterator so that Move can also write the entry's Points. It is end() when the list has
// no owned fighter; Show tests for that, and Move and the routine rely on the test.
auto Own(DivisionNeighbours::List& ranks) {
    return std::ranges::find(ranks, FighterInRandomRankList::OwnedFighter, &FighterRankDivisionData::FighterInRankList);
}

}

void RandomFighterRankElement::Fill(const FighterRankDivisionData& entry) {
    const bool isOwn = entry.FighterInRankList == FighterInRandomRankList::OwnedFighter;
    rank->SetText(GlobalizationServiceFormatter::NumberToString(entry.Rank));
    name->SetText(ui::Markup::Escape(entry.FirstName + " " + entry.LastName));
    score->SetText(GlobalizationServiceFormatter::NumberToString(entry.Points));
    mine->SetActive(isOwn);
    for (const Ref<ui::Label>& label : {rank, name, score})
        label->SetColor(ui::Ink::Named(isOwn ? "onAccent" : "text"));
}

void DivisionRankChange::Show(DivisionNeighbours::List fighterFakeRanksData, const FighterPointer& ownedFighter,
                              const Delegate<>& closed) {
    ranks = std::move(fighterFakeRanksData);
    onClose = closed;
    // Move needs the own row. onClose is already set at this point, so the caller still gets its
    // callback when nothing can be shown.
    if (Own(ranks) == ranks.end()) return Hide();
    Object().SetActive(true);
    FighterRanks::Instance().GetFighterRank(ownedFighter->ID(), {this, [this, ownedFighter](const RankDTO& rank) {
                                                                     Move(ownedFighter, rank.RestrictedWeightRating);
                                                                 }});
}

void DivisionRankChange::Hide() {
    Object().SetActive(false);
    // The member is emptied before the callback runs, so a callback that calls Show again keeps
    // the new onClose it sets there.
    std::exchange(onClose, {})();
}

// Going from 5 to 3 is RankUp and from 3 to 5 RankDown. A promotion needs both rank 1 and enough
// points: 3 to 1 with reachesNextDivision is RankPromotion, 3 to 2 is still RankUp. Rank 1 cannot
// be improved, so staying there counts as a rise.
FighterDivisionRankState DivisionRankChange::StateOf(std::int32_t oldRank, std::int32_t newRank,
                                                     bool reachesNextDivision) {
    if (oldRank == 1 || newRank < oldRank)
        return reachesNextDivision && std::min(oldRank, newRank) == 1 ? FighterDivisionRankState::RankPromotion
                                                                      : FighterDivisionRankState::RankUp;
    return oldRank == newRank ? FighterDivisionRankState::NoChange : FighterDivisionRankState::RankDown;
}

void DivisionRankChange::Move(const FighterPointer& fighter, std::int32_t newPoints) {
    constexpr std::int32_t showElementsMarginAmount = 4, nearTheTop = 5;
    const std::int32_t oldRank = Own(ranks)->Rank;
    const auto next = LeagueDivisionController::GetNextDivision(Own(ranks)->Points);
    // The new points go into a copy, because ranks must keep the old order for the first picture
    // and the start of the animation.
    auto after = ranks;
    Own(after)->Points = newPoints;
    after = DivisionNeighbours::UpdateDivisionRanks(std::move(after), ranks.front().Rank - 1);
    const std::int32_t newRank = Own(after)->Rank;
    // Keeps the rows from four above the better rank to four below the worse one: for 12 to 9
    // these are ranks 5 to 16. Both lists are cut with the same limits, so places in them
    // correspond.
    const auto near = [&](const DivisionNeighbours::List& all) {
        DivisionNeighbours::List shown;
        std::ranges::copy_if(all, std::back_inserter(shown), [&](const FighterRankDivisionData& one) {
            return one.Rank >= std::min(oldRank, newRank) - showElementsMarginAmount &&
                   one.Rank <= std::max(oldRank, newRank) + showElementsMarginAmount;
        });
        return shown;
    };

    const auto state = StateOf(oldRank, newRank, next && next->second->Trophies <= newPoints);
    using namespace Screens_DivisionRankChange;
    rankChangeTitle->SetText(state == FighterDivisionRankState::RankPromotion ? DivisionPromotion
                             : state == FighterDivisionRankState::RankUp      ? RankUp
                             : state == FighterDivisionRankState::RankDown    ? RankDown
                                                                              : NoChange);
    rankChangeTitle->SetColor(ui::Ink::Named(state == FighterDivisionRankState::RankDown   ? "bad"
                                             : state == FighterDivisionRankState::NoChange ? "text"
                                                                                           : "good"));
    const auto division = fighter->CurrentDivisionData();
    const auto above = division ? LeagueDivisionController::GetNextDivision(division->Trophies) : std::nullopt;
    // The own row always lies in the window, so front() exists. If the list reaches that far up, a
    // better rank of 8 starts the window at 4 and shows the section, while 9 starts it at 5 and
    // does not.
    promotionSection->SetActive(above && near(ranks).front().Rank < nearTheTop);
    if (above) {
        currentDivisionName->SetText(division->Name());
        currentDivisionIcon->SetSpriteName(LeagueDivisionController::GetDivisionIconSpriteName(*division));
        nextDivisionName->SetText(above->second->Name());
        nextDivisionIcon->SetSpriteName(LeagueDivisionController::GetDivisionIconSpriteName(*above->second));
    }
    grid->Show(near(ranks));
    if (oldRank != newRank) StartRoutine(AnimateRankChange(near(ranks), near(after)));
}

// The lists are taken by value because the routine goes on after Move has returned and its
// temporaries are gone.
Routine DivisionRankChange::AnimateRankChange(DivisionNeighbours::List before, DivisionNeighbours::List after) {
    constexpr double look = 0.8, end = 1.5, step = 0.12;
    const auto place = [](DivisionNeighbours::List& all) { return static_cast<int>(Own(all) - all.begin()); };
    grid->GoTo(place(before), 0.5F);
    co_await RealSeconds(look);
    // The fighter passes the others one by one.
    for (int at = place(before), to = place(after); at != to;) {
        const int passed = at + (to > at ? 1 : -1);
        // The rows change places, then their Rank values change back, so that numbers stay with
        // the position. With A at 6 and the fighter at 7, the first swap gives 7, 6 and the second
        // 6, 7, now with the fighter at 6.
        std::swap(before[static_cast<std::size_t>(at)], before[static_cast<std::size_t>(passed)]);
        std::swap(before[static_cast<std::size_t>(at)].Rank, before[static_cast<std::size_t>(passed)].Rank);
        at = passed;
        grid->Show(before);
        grid->GoTo(at, 0.5F);
        co_await RealSeconds(step);
    }
    // Until here the moving row carried its old points; this list has the new ones.
    grid->Show(after);
    co_await RealSeconds(end);
    Hide();
}

}
