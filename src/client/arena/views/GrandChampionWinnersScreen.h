#pragma once

#include "base/ui/ListRow.h"
#include "client/arena/GrandChampionship.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class FighterPortrait;
namespace ui {
class Label;
class ListView;
}

// A weight class and who has won it; nobody, when it had no champion.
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
};

// The champions of a season, one in each weight class.
class GrandChampionWinnersScreen : public ScreenOf<GrandChampionWinners> {
public:
    void Init() override;
    void RefreshScreen() override;
    void Close() override;

    DESCRIBED(GrandChampionWinnersScreen)

private:
    Ref<ui::Label> title;
    Ref<ui::ListView> champions;
};

}
