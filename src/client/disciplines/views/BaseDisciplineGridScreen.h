#pragma once

#include "base/ui/DropDownGrid.h"
#include "base/ui/ListView.h"
#include "base/ui/TweenAlpha.h"
#include "client/disciplines/DisciplinesController.h"
#include "client/disciplines/views/DisciplineLesson.h"
#include "client/disciplines/widgets/DisciplineDisplay.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/ProgressBarTweener.h"
#include "client/widgets/RealtimeTimer.h"

#include <span>

namespace tolvex {

// One of the player's cards in the grid, and its relation to the screen's fighter, if any.
struct GridCard {
    std::int64_t Id = 0;
    DisciplinePointer card;
    std::int64_t fighter = 0;
};
// The stats that the card improves now, one per line.
void ShowStats(const UserDiscipline& card, std::span<const Ref<ui::Label>> lines);

class DisciplineGridItem : public ui::RowOf<GridCard> {
public:
    DESCRIBED(DisciplineGridItem)

protected:
    void Fill(const GridCard& entry) override;

private:
    void ShowRest(const UserDiscipline& card);

    Ref<DisciplineDisplay> display;
    Ref<ui::Label> cardName;
    std::vector<Ref<ui::Label>> stats; // those unlocked by the card's level
    Ref<SceneObject> lock;
    Ref<SceneObject> worn;     // by the screen's fighter
    Ref<RealtimeTimer> usedBy; // or the remaining cooldown
    Ref<ProgressBarTweener> rest;
    DisciplineLesson lesson;
};

// All cards of the player, filtered and sorted. Cards keep their places while the player changes them; choosing an
// order sorts them again.
class BaseDisciplineGridScreen : public VekScreen {
public:
    void Open() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(BaseDisciplineGridScreen)

protected:
    enum class Order : bool { Kept, New };

    virtual void OnGridItemSelection(const DisciplinePointer& card) = 0;
    // The selected card is no longer visible.
    virtual void HandleSelectionLost() {}
    // A card has changed, or belongs to another fighter.
    virtual void HandleCardsChanged() {}
    // The fighter that the screen is about.
    virtual std::int64_t FighterId() const { return 0; }

    void UpdateGridData(Order order);
    void Select(std::int64_t cardId);
    // False when the card is not in the visible list.
    bool BringIntoView(std::int64_t cardId);
    DisciplinePointer Selected() const;

private:
    bool IsWanted(const UserDiscipline& card) const;
    void Sort(UserDisciplines::Cards& cards) const;
    void FollowCards() {
        UpdateGridData(Order::Kept);
        HandleCardsChanged();
    }
    void ReplaceIDInSortingList(std::int64_t oldId, std::int64_t newId);
    void FilterChosen(const ui::DropDownItemData&, bool byPlayer);
    void ShowAnew();

    Ref<ui::ListView> cards;
    Ref<ui::TweenAlpha> newOrder; // fades the cards in
    Ref<ui::Label> noCardFound;
    Ref<ui::DropDownGrid> typeFilter;
    Ref<ui::DropDownGrid> rarityFilter;
    Ref<ui::DropDownGrid> equippedFilter;
    Ref<ui::DropDownGrid> sorting;
    std::vector<std::int64_t> latestSortedIDs;
    bool isOrderKept = false; // the cards may no longer be in sorted order
};

}
