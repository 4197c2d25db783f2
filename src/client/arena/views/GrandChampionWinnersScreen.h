#pragma once

#include "base/ui/ListRow.h"
#include "client/arena/GrandChampionship.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class FighterPortrait;
class TeamTag;
namespace ui {
class Label;
class ListView;
}

// A weight class and its champion; null if there was none.
struct ChampionOfClass {
    std::uint8_t weightClass = 0;
    Record<GcWinnerDTO> winner;
};

class GCWinnerFighterInfo : public ui::RowOf<ChampionOfClass> {
public:
    DESCRIBED(GCWinnerFighterInfo)

protected:
    void Fill(const ChampionOfClass& champion) override;
    std::int64_t IdOf(const ChampionOfClass& champion) const override { return champion.weightClass; }

private:
    Ref<FighterPortrait> fighterPortrait;
    Ref<ui::Label> fighterName, weightClass, managerName, beltCount, noFighterLabel;
    Ref<TeamTag> teamTag;
};

// The champions of a season, one per weight class. A tap on a champion opens their manager.
class GrandChampionWinnersScreen : public ScreenOf<GrandChampionWinners> {
public:
    void Init() override;
    void RefreshScreen() override;
    void Close() override;

    DESCRIBED(GrandChampionWinnersScreen)

private:
    void ShowManagerProfile(ui::ListRow& row);

    Ref<ui::Label> title;
    Ref<ui::ListView> champions;
};

}
