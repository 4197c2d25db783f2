#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/social/highscores/views/HighscoreScreen.h"

namespace tolvex {

class FighterFigure;
namespace ui {
class ListRow;
}

// The best fighters of a weight class, with the first one shown in large. With a fighter as subject, it begins with
// their class.
class HighScoreFighter : public ScreenOf<std::optional<FighterPointer>, HighscoreScreen> {
public:
    void OpenFighterRewardInfo();

    DESCRIBED(HighScoreFighter)

protected:
    void Prepare() override;
    HighscoreType Type() const override { return HighscoreType::TopFighters; }
    std::string Title() const override;
    void Load(ui::Page page) override;
    void LoadLeader(std::int64_t id) override;
    void FilterChosen(const ui::DropDownItemData& item, bool byPlayer) override;

private:
    void WeightclassChosen(const ui::DropDownItemData& item, bool byPlayer);
    void ElementPressed(ui::ListRow& row);

    static constexpr std::uint8_t usualClass = 4;

    Ref<ui::DropDownGrid> weightClassDropdown;
    Ref<FighterFigure> figure;
    std::uint8_t currentWeightClass = usualClass;
};

}
