#pragma once

#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/fighters/FighterChoice.h"
#include "client/foundation/CountDownTimer.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class LeaguePay;

// A list of fighters to choose one from, in the order that the player likes. Every screen type keeps an order of its own.
class FighterSelect : public VekScreen {
public:
    void Take(const tolvex::Subject& given) override;
    void Open() override;
    void RefreshScreen() override;
    void Hidden() override;
    void Close() override;

    void SortFighters(FighterSelectSorting sorting);
    static std::vector<FighterPointer> Sorted(std::vector<FighterPointer> fighters, FighterSelectSorting sorting);

    DESCRIBED(FighterSelect)

protected:
    virtual FighterChoice Choice() const { return choice; }
    virtual bool IsShown(const FighterInfo& /*fighter*/) const { return true; }
    virtual void FightersShown() {}
    void ShowFighters();
    Ref<ui::ListView> fighters;

private:
    std::vector<FighterPointer> Listed() const;
    bool IsForChampionship(const std::vector<FighterPointer>& listed) const; // where a fight takes a ticket
    void Pressed(ui::ListRow& row);
    void EndChoice();
    void SortingChosen(const ui::DropDownItemData& value, bool byPlayer);
    std::string SortingKey() const;

    FighterChoice choice;
    CountDownTimer end;
    FighterSelectSorting currentSorting = FighterSelectSorting::Unsorted;
    Ref<ui::DropDownGrid> order;
    Ref<ui::Label> noFightersLabel;
    Ref<LeaguePay> leaguePay; // in the league, and where all fighters are
};

}
