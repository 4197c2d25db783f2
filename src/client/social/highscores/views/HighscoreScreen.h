#pragma once

#include "client/screens/views/VekScreen.h"
#include "client/social/highscores/Highscores.h"

namespace tolvex {

namespace ui {
class DropDownGrid;
struct DropDownItemData;
class ListView;
}

// A ranking, of which the player chooses the part that he wants to see.
class HighscoreScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;

    DESCRIBED(HighscoreScreen)

protected:
    virtual HighscoreType Type() const = 0;
    virtual std::string Title() const = 0;
    virtual std::vector<ui::DropDownItemData> GetFilterDic() const;
    // Ends with HandleRanks, which begins the list.
    virtual void Prepare();
    void HandleRanks(const UserRanks& ranks);
    const HighscoreFilter& Filter() const { return filter; }
    virtual void FilterChosen(const ui::DropDownItemData& item, bool byPlayer);
    virtual void Load(ui::Page page);
    void ShowList();

    Ref<ui::ListView> rows;

private:
    void RegionChosen(const ui::DropDownItemData& item, bool byPlayer);
    bool MyFilterAvailable() const;

    Ref<ui::DropDownGrid> regionDropdown;
    Ref<ui::DropDownGrid> filterDropdown;
    UserRanks userRank;
    HighscoreFilter filter;
    std::uint8_t localRegion = 0;
};

class HighScoreManager : public HighscoreScreen {
public:
    void OnMyScoreClicked(); // what it is made of

    DESCRIBED(HighScoreManager)

protected:
    HighscoreType Type() const override { return HighscoreType::TopManagers; }
    std::string Title() const override;
    std::vector<ui::DropDownItemData> GetFilterDic() const override;
};

class HighScoreGym : public HighscoreScreen {
public:
    DESCRIBED(HighScoreGym)

protected:
    HighscoreType Type() const override { return HighscoreType::TopGyms; }
    std::string Title() const override;
    std::vector<ui::DropDownItemData> GetFilterDic() const override;
};

// A way to each of the rankings.
class HighScoreIndex : public VekScreen {
public:
    void RefreshScreen() override;

    DESCRIBED(HighScoreIndex)
};

}
