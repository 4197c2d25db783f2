#pragma once

#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/fighters/FighterChoice.h"
#include "client/foundation/CountDownTimer.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class LeaguePay;

// A sortable list to choose a fighter from. Each screen type remembers its own order.
class FighterSelect : public VekScreen {
public:
    void SetSubject(const tolvex::Subject& given) override;
    void Open() override;
    void RefreshScreen() override;
    void Hidden() override;
    void Close() override;

    void SortFighters(FighterSelectSorting sorting);

    DESCRIBED(FighterSelect)

protected:
    virtual FighterChoice Choice() const { return choice; }
    virtual bool IsShown(const FighterInfo& /*fighter*/) const { return true; }
    virtual void FightersShown() {}
    void ShowFighters();
    Ref<ui::ListView> fighters;

private:
    std::vector<FighterPointer> Listed() const;
    bool IsForChampionship(const std::vector<FighterPointer>& listed) const; // whether a fight costs a ticket
    void Pressed(ui::ListRow& row);
    void EndChoice();
    void SortingChosen(const ui::DropDownItemData& value, bool byPlayer);

    FighterChoice choice;
    CountDownTimer end;
    FighterSelectSorting currentSorting = FighterSelectSorting::Unsorted;
    bool isSorted = false; // the rows keep their places until the player returns to the list
    Ref<ui::DropDownGrid> order;
    Ref<ui::Label> noFightersLabel;
    Ref<LeaguePay> leaguePay; // in lists of own fighters for fights and in the roster
};

}
