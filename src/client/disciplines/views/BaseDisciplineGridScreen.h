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

// A card of the player among others, and how it stands to a fighter whom a screen may be about.
struct GridCard {
    std::int64_t Id = 0;
    DisciplinePointer card;
    std::int64_t fighter = 0;
};
// What it makes better by now, a line for each.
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
    std::vector<Ref<ui::Label>> stats; // those that its level has opened
    Ref<SceneObject> lock;
    Ref<SceneObject> worn; // by the fighter whom the screen is about
    Ref<RealtimeTimer> usedBy; // or how long it still rests
    Ref<ProgressBarTweener> rest;
    DisciplineLesson lesson;
};

// All cards of the player, or those that he wants to see, in the order that he likes. While he works on them each keeps its
// place; he sorts them anew by choosing an order.
class BaseDisciplineGridScreen : public VekScreen {
public:
    void Open() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(BaseDisciplineGridScreen)

protected:
    enum class Order : bool { Kept, New };

    virtual void OnGridItemSelection(const DisciplinePointer& card) = 0;
    // The card that was chosen is not seen any more.
    virtual void HandleSelectionLost() {}
    // One of them is another now, or belongs to another fighter.
    virtual void HandleCardsChanged() {}
    // Whose screen it is.
    virtual std::int64_t FighterId() const { return 0; }

    void UpdateGridData(Order order);
    void Select(std::int64_t cardId);
    // False when it is not among those that are seen.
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
    Ref<ui::TweenAlpha> newOrder; // brings them in
    Ref<ui::Label> noCardFound;
    Ref<ui::DropDownGrid> typeFilter;
    Ref<ui::DropDownGrid> rarityFilter;
    Ref<ui::DropDownGrid> equippedFilter;
    Ref<ui::DropDownGrid> sorting;
    std::vector<std::int64_t> latestSortedIDs;
    bool isOrderKept = false; // so the cards may no longer lie as they would if they were sorted
};

}
