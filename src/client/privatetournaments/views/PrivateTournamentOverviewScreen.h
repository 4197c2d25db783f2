/*
 * Declares the list of private tournaments and the rows it is made of. The screen holds the chosen
 * filter and rebuilds the list from the controller's data whenever that data or the filter
 * changes; a row turns one PrivateTournamentData into texts, colours and a portrait.
 */
#pragma once

#include "base/ui/DropDownGrid.h"
#include "base/ui/ListRow.h"
#include "base/ui/Page.h"
#include "client/privatetournaments/PrivateTournamentsController.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class FighterPortrait;
namespace ui {
class Button;
class Label;
class ListView;
}

// The numbers are used outside this type: the drop-down's option ids are cast to it, so changing a
// value here means changing the matching id in Open.
ENUMERATION(PrivateTounrnamentOverviewFilterType, std::int32_t, None = 0, Recruitment = 1, Ongoing = 2, Finished = 3);

// A tournament in the overview, with the player's fighter in it.
class PrivateTournamentOverviewElement : public ui::RowOf<PrivateTournamentData> {
public:
    DESCRIBED(PrivateTournamentOverviewElement)

protected:
    void Fill(const PrivateTournamentData& entry) override;
    std::int64_t IdOf(const PrivateTournamentData& entry) const override { return entry.Id(); }

private:
    Ref<ui::Label> tournamentName, tournamentStatus, nameLabel, hostLabel;
    Ref<FighterPortrait> portrait;
    Ref<SceneObject> mine;
};

// All known tournaments, the player's own first. The player can create one here.
class PrivateTournamentOverviewScreen : public VekScreen {
public:
    void Open() override;
    void RefreshScreen() override;
    void Hidden() override;

    void OnCreateTournament();

    DESCRIBED(PrivateTournamentOverviewScreen)

private:
    void Load(ui::Page page);
    void ShowTournaments();
    void FilterChosen(const ui::DropDownItemData& value, bool byPlayer);
    // Ignores which tournament changed and rebuilds the whole list, because a new state can alter
    // what passes the filter.
    void HandleChanged(std::int64_t) { ShowTournaments(); }
    void HandleDeleted(std::int64_t);
    void OnViewClicked(ui::ListRow& row);

    Ref<ui::ListView> tournaments;
    Ref<ui::DropDownGrid> filterDropDownGrid;
    Ref<ui::Label> notUnlockedYet, noTournamentsJoinedYet;
    Ref<ui::Button> createTournamentButton;
    // Starts at 0, which is None, so nothing is filtered out before a choice is made.
    PrivateTounrnamentOverviewFilterType currentFilterType{};
};

}
