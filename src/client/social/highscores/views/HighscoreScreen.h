#pragma once

#include "client/screens/views/VekScreen.h"
#include "client/social/highscores/Highscores.h"

namespace tolvex {

class AvatarDisplay;
namespace ui {
class DropDownGrid;
struct DropDownItemData;
class Label;
class ListView;
}

// A ranking, of which the player chooses the part that he wants to see. Who is at its top stands in the light beside it.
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
    // Gets his picture, and then says who he is by ShowLeader.
    virtual void LoadLeader(std::int64_t id) = 0;
    bool IsLeader(std::int64_t id) const;
    void ShowLeader(const std::string& name, const std::string& belongs);

    Ref<ui::ListView> rows;

private:
    void ShowFirst();
    void RegionChosen(const ui::DropDownItemData& item, bool byPlayer);
    bool MyFilterAvailable() const;

    Ref<ui::DropDownGrid> regionDropdown;
    Ref<ui::DropDownGrid> filterDropdown;
    Ref<SceneObject> leader; // hidden until his picture is there
    Ref<ui::Label> leaderName;
    Ref<ui::Label> leaderGym;
    std::int64_t leaderId = 0;
    UserRanks userRank;
    HighscoreFilter filter;
    std::uint8_t localRegion = 0;
};

// Of managers, whose faces everybody knows.
class ManagerRanking : public HighscoreScreen {
public:
    DESCRIBED(ManagerRanking)

protected:
    std::vector<ui::DropDownItemData> GetFilterDic() const override;
    void LoadLeader(std::int64_t id) override;

private:
    Ref<AvatarDisplay> leaderFace;
};

class HighScoreManager : public ManagerRanking {
public:
    void OnMyScoreClicked(); // what it is made of

    DESCRIBED(HighScoreManager)

protected:
    HighscoreType Type() const override { return HighscoreType::TopManagers; }
    std::string Title() const override;
};

class HighScoreGym : public ManagerRanking {
public:
    DESCRIBED(HighScoreGym)

protected:
    HighscoreType Type() const override { return HighscoreType::TopGyms; }
    std::string Title() const override;
};

// A way to each of the rankings.
class HighScoreIndex : public VekScreen {
public:
    void RefreshScreen() override;

    DESCRIBED(HighScoreIndex)
};

}
