/*
 * Shows the player's cards as a filtered, sorted grid that derived screens build on.
 * UpdateGridData() is the centre: it takes the owned cards, drops those that the filters exclude,
 * puts the rest in order and hands them to the list, whose rows draw themselves in Fill().
 * Choosing a filter or an order sorts anew, while changes to the cards keep the places remembered
 * in latestSortedIDs. The screen listens to the collection only between Shown() and Hidden().
 */
#include "client/disciplines/views/BaseDisciplineGridScreen.h"

#include "base/core/Culture.h"
#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "client/player/UserController.h"
#include "shared/data/Storage.h"
#include "shared/tables/DisciplineGSI.h"
#include "shared/tables/DisciplineRarityGSI.h"
#include "texts/Common.h"
#include "texts/Disciplines.h"

#include <algorithm>
#include <tuple>
#include <unordered_map>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(DisciplineGridItem, ui::ListRow) {
    FIELDS(display, cardName, stats, lock, worn, usedBy, rest);
}
DESCRIBE(BaseDisciplineGridScreen, VekScreen) {
    FIELDS(cards, newOrder, noCardFound, typeFilter, rarityFilter, equippedFilter, sorting);
}

namespace {

// These values are the ids of the drop-down entries and are read back by ChoiceOf(). The first of
// each enum is 0, the value used when nothing is chosen.
enum Sorting : std::uint8_t { ByLevel, ByRarity, ByType };
enum Wearing : std::uint8_t { Any, Worn, Free };

// Returns 0 when nothing is chosen or the id is not a number that fits. In the filters 0 means no
// restriction, in the sorting list it means ByLevel.
std::uint8_t ChoiceOf(const Ref<ui::DropDownGrid>& list) {
    const ui::DropDownItemData* const chosen = list->GetSelectedValue();
    return chosen ? chosen->IdAs<std::uint8_t>().value_or(0) : 0;
}

}

void DisciplineGridItem::Fill(const GridCard& entry) {
    const UserDiscipline& card = *entry.card;
    display->Display(card);
    cardName->SetText(card.GetDisciplineTypeName());
    ShowStats(card, stats);
    lock->SetActive(card.MassRecycleLocked);
    // A screen without a fighter passes 0; the check keeps that from matching a card whose
    // FighterID is 0.
    worn->SetActive(entry.fighter != 0 && card.FighterID == entry.fighter);
    if (DisciplineLesson::Step() == DisciplineLesson::Choosing && card.Id == DisciplineLesson::Card())
        lesson.Light(*display->GetComponent<ui::Widget>());
    else
        lesson.Hide();
    // The usedBy label serves two purposes, and the rest comes before the wearer. Each branch sets
    // or clears it, so no text from an earlier fill remains.
    const FighterPointer wearer = DisciplinesController::WearerOf(card);
    rest->Object().SetActive(card.IsDormant());
    if (card.IsDormant())
        ShowRest(card);
    else if (wearer)
        usedBy->OverrideLabelText(ui::Markup::Escape(wearer->GetFullName()));
    else
        usedBy->ClearAndHide();
}

// The number comes first, so that the word is cut off when there is no room for both.
void ShowStats(const UserDiscipline& card, std::span<const Ref<ui::Label>> lines) {
    for (std::size_t i = 0; i < lines.size(); ++i) {
        // Stats are keyed from 1 by the level that opens them, so line i shows key i + 1. A level
        // 3 card fills the lines for keys 1, 2 and 3 and hides the others.
        const auto stat = card.DisciplineStats.find(static_cast<std::int32_t>(i + 1));
        const bool isOpen = stat != card.DisciplineStats.end() && stat->first <= card.Level;
        lines[i]->Object().SetActive(isOpen);
        if (!isOpen) continue;
        lines[i]->SetText(
            Game_Common::twoItems(stat->second.GetStatValueString(), stat->second.GetStatNameString(true)));
        lines[i]->SetColor(ui::Ink::Named(stat->second.IsMaxedOut() ? "accent" : "text"));
    }
}

// Call this only for a dormant card: DormantUntil is dereferenced without a check.
void DisciplineGridItem::ShowRest(const UserDiscipline& card) {
    const auto words = [](const std::string& time) -> std::string {
        return Screens_DisciplinesEquipScreen::Sleeps(time);
    };
    const auto end = [this] {
        usedBy->ClearAndHide();
        rest->Object().SetActive(false);
    };
    // The countdown runs three seconds past DormantUntil, and only then are the label and the bar
    // hidden.
    usedBy->StartupNewCountdownWithCustomPrefixFormat(*card.DormantUntil + TimeSpan::FromSeconds(3), {this, words},
                                                      {{0, {this, end}}});
    const auto left = static_cast<float>(card.GetRemainingDormantSeconds());
    // Taking the larger value keeps the bar's start from falling below 0 when more time is left
    // than DormantSeconds says. With 3600 seconds in total and 900 left, the bar starts at 0.75
    // and reaches 1 after 900 seconds.
    const auto all = std::max(static_cast<float>(card.DormantSeconds), left);
    rest->TweenToValue(1 - left / all, 1, left);
}

void BaseDisciplineGridScreen::Open() {
    VekScreen::Open();
    const ui::DropDownGrid::Changed chosen(this, &BaseDisciplineGridScreen::FilterChosen);
    std::vector<ui::DropDownItemData> types;
    for (const auto& [key, row] : Storage::GetGrid<DisciplineGSI>()->Values())
        types.push_back({std::to_string(key), row->Name()});
    types = ui::SortedByText(std::move(types));
    // Added after sorting, so that the entry for all types stays on top whatever its translation.
    types.insert(types.begin(), {"0", Screens_BaseDisciplineGridScreen::DefaultDisciplineFilter});
    typeFilter->Init(std::move(types), chosen);
    std::vector<ui::DropDownItemData> rarities{{"0", Screens_BaseDisciplineGridScreen::DefaultRarityFilter}};
    for (const auto& [key, row] : Storage::GetGrid<DisciplineRarityGSI>()->Values())
        rarities.push_back({std::to_string(key), row->Name()});
    rarityFilter->Init(std::move(rarities), chosen);
    equippedFilter->Init({{std::to_string(Any), Screens_DisciplinesGridScreen_Filter::AnyStatus},
                          {std::to_string(Worn), Screens_DisciplinesGridScreen_Filter::Equipped},
                          {std::to_string(Free), Screens_DisciplinesGridScreen_Filter::NotEquipped}},
                         chosen);
    sorting->Init({{std::to_string(ByLevel), Screens_BaseDisciplineGridScreen::TierSortOption},
                   {std::to_string(ByRarity), Screens_BaseDisciplineGridScreen::RaritySortOption},
                   {std::to_string(ByType), Screens_BaseDisciplineGridScreen::TypeSortOption}},
                  chosen);
    // Choosing the current entry again is not a change, but it restores the sorted order if the
    // last update only kept the places.
    for (const auto& list : {typeFilter, rarityFilter, equippedFilter, sorting})
        list->OnChosenAgain += {this, [this] {
                                    if (isOrderKept) ShowAnew();
                                }};
    cards->OnPressed += {this, [this](ui::ListRow& row) {
                             // The card is looked up by id when it is pressed, so a row whose card
                             // is gone does nothing.
                             if (const auto card = UserController::UserDisciplines().GetDiscipline(row.Id()))
                                 OnGridItemSelection(card);
                         }};
}

void BaseDisciplineGridScreen::Shown() {
    VekScreen::Shown();
    const Delegate<> follow(this, &BaseDisciplineGridScreen::FollowCards);
    UserController::UserDisciplines().OnDisciplinesUpdated += follow;
    UserController::UserDisciplines().OnDisciplineReplaced += {this, &BaseDisciplineGridScreen::ReplaceIDInSortingList};
    DisciplinesController::OnEquippedDisciplinesChanged() += follow;
}

void BaseDisciplineGridScreen::Hidden() {
    // It has to name the same object and method as the delegate in Shown(), or the subscription
    // would stay.
    const Delegate<> follow(this, &BaseDisciplineGridScreen::FollowCards);
    // The user data may already be gone when the screen is hidden; then there is no collection to
    // unsubscribe from.
    if (UserController::HasUserData()) {
        UserDisciplines& collection = UserController::UserDisciplines();
        collection.OnDisciplinesUpdated -= follow;
        collection.OnDisciplineReplaced -= {this, &BaseDisciplineGridScreen::ReplaceIDInSortingList};
    }
    DisciplinesController::OnEquippedDisciplinesChanged() -= follow;
    VekScreen::Hidden();
}

void BaseDisciplineGridScreen::FilterChosen(const ui::DropDownItemData&, bool byPlayer) {
    // Changes that don't come from the player are ignored, so setting up the lists doesn't sort
    // and fade in the cards.
    if (byPlayer) ShowAnew();
}

void BaseDisciplineGridScreen::ShowAnew() {
    cards->Clear();
    UpdateGridData(Order::New);
}

bool BaseDisciplineGridScreen::IsWanted(const UserDiscipline& card) const {
    const std::uint8_t type = ChoiceOf(typeFilter);
    const std::uint8_t rarity = ChoiceOf(rarityFilter);
    const std::uint8_t wearing = ChoiceOf(equippedFilter);
    return (type == 0 || card.DisciplineId == type) &&
           (rarity == 0 || card.Rarity == static_cast<DisciplineRarity>(rarity)) &&
           (wearing == Any || card.IsEquipped() == (wearing == Worn));
}

// Names are sorted once: there may be thousands of cards.
void BaseDisciplineGridScreen::Sort(UserDisciplines::Cards& wanted) const {
    std::vector<std::pair<std::string, std::int32_t>> names;
    for (const auto& [key, row] : Storage::GetGrid<DisciplineGSI>()->Values())
        names.emplace_back(row->Name(), key);
    std::ranges::stable_sort(
        names, [](const auto& a, const auto& b) { return Culture::Current().Compare(a.first, b.first) < 0; });
    // Maps each type to its position in the alphabet of the current language. If the names sort as
    // key 7, then key 2, the places are 7 to 0 and 2 to 1.
    std::unordered_map<std::int32_t, std::size_t> places;
    for (const auto& [name, key] : names)
        places.emplace(key, places.size());
    const std::uint8_t order = ChoiceOf(sorting);
    // Levels and rarities compare b with a, so high values come first; type names run forwards. By
    // level, a tie is settled by rarity, then by type name, and finally unequipped cards precede
    // equipped ones. By type, the level and rarity settle ties within a type.
    std::ranges::stable_sort(wanted, [&](const DisciplinePointer& a, const DisciplinePointer& b) {
        const auto levels = std::tie(b->Level, b->Rarity) <=> std::tie(a->Level, a->Rarity);
        const auto rarities = std::tie(b->Rarity, b->Level) <=> std::tie(a->Rarity, a->Level);
        const auto types = places[a->DisciplineId] <=> places[b->DisciplineId];
        const auto first = order == ByType ? types : order == ByRarity ? rarities : levels;
        const auto second = order == ByType ? levels : types;
        if (first != 0) return first < 0;
        return second != 0 ? second < 0 : a->IsEquipped() < b->IsEquipped();
    });
}

void BaseDisciplineGridScreen::UpdateGridData(Order order) {
    isOrderKept = order == Order::Kept;
    const UserDisciplines::Cards owned = UserController::UserDisciplines().GetUserOwnedDisciplines();
    UserDisciplines::Cards wanted = owned;
    std::erase_if(wanted, [&](const DisciplinePointer& card) { return !IsWanted(*card); });
    if (order == Order::New) {
        Sort(wanted);
    } else {
        // New cards come first.
        std::unordered_map<std::int64_t, int> places;
        // Known places start at 1, which leaves 0 for cards that weren't in the list, including
        // those a filter had hidden. With 7, 3 remembered and 3, 9, 7 wanted, the result is 9, 7,
        // 3. The stable sort keeps several new cards in the collection's order.
        for (const std::int64_t id : latestSortedIDs)
            places.emplace(id, static_cast<int>(places.size()) + 1);
        std::ranges::stable_sort(wanted, {}, [&](const DisciplinePointer& card) {
            const auto place = places.find(card->Id);
            return place == places.end() ? 0 : place->second;
        });
    }
    // Cleared only now, since the kept order above is built from it.
    latestSortedIDs.clear();
    std::vector<GridCard> entries;
    for (const DisciplinePointer& card : wanted) {
        latestSortedIDs.push_back(card->Id);
        entries.push_back({card->Id, card, FighterId()});
    }
    noCardFound->Object().SetActive(wanted.empty());
    noCardFound->SetText(owned.empty() ? Screens_BaseDisciplineGridScreen::YouDoNotHaveAnyCard
                                       : Screens_DisciplinesGridScreen::NothingInFilter);
    cards->Show(std::move(entries));
    if (order == Order::New) {
        newOrder->SetAndApply(0);
        newOrder->PlayForward();
    }
    // The selected card may have been recycled or filtered out. The choice is reset before the
    // hook runs, so an override no longer finds the old card selected.
    if (cards->Chosen() != 0 && std::ranges::find(latestSortedIDs, cards->Chosen()) == latestSortedIDs.end()) {
        cards->Choose(0);
        HandleSelectionLost();
    }
}

void BaseDisciplineGridScreen::Select(std::int64_t cardId) {
    cards->Choose(cardId);
    // Scrolls only if no current row shows the card, so that the list doesn't jump when the player
    // selects something already in view.
    if (std::ranges::none_of(cards->Rows(), [&](const auto& row) { return row->Id() == cardId; }))
        BringIntoView(cardId);
}

bool BaseDisciplineGridScreen::BringIntoView(std::int64_t cardId) {
    const auto place = std::ranges::find(latestSortedIDs, cardId);
    if (place == latestSortedIDs.end()) return false;
    cards->GoTo(static_cast<int>(place - latestSortedIDs.begin()), 0.5F);
    return true;
}

DisciplinePointer BaseDisciplineGridScreen::Selected() const {
    return UserController::UserDisciplines().GetDiscipline(cards->Chosen());
}

// A replaced card takes over the place and the selection of the old one. This has to happen before
// the next update with Order::Kept, which would otherwise put the card first as a new one and
// report the selection as lost.
void BaseDisciplineGridScreen::ReplaceIDInSortingList(std::int64_t oldId, std::int64_t newId) {
    std::ranges::replace(latestSortedIDs, oldId, newId);
    if (cards->Chosen() == oldId) cards->Choose(newId);
}

}
