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

// A ranking with filters. Its leader is shown beside the list.
class HighscoreScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;

    DESCRIBED(HighscoreScreen)

protected:
    virtual HighscoreType Type() const = 0;
    virtual std::string Title() const = 0;
    virtual std::vector<ui::DropDownItemData> GetFilterDic() const;
    // Must end with HandleRanks, which starts the list.
    virtual void Prepare();
    void HandleRanks(const UserRanks& ranks);
    const HighscoreFilter& Filter() const { return filter; }
    virtual void FilterChosen(const ui::DropDownItemData& item, bool byPlayer);
    virtual void Load(ui::Page page);
    void ShowList();
    // Loads the leader's picture, then calls ShowLeader.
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
    Ref<SceneObject> leader; // hidden until the picture is loaded
    Ref<ui::Label> leaderName;
    Ref<ui::Label> leaderGym;
    std::int64_t leaderId = 0;
    bool isReady = false;
    UserRanks userRank;
    HighscoreFilter filter;
    std::uint8_t localRegion = 0;
};

// A ranking of managers, whose portraits are public.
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
    void OnMyScoreClicked(); // shows how the score is calculated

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

// Buttons for all rankings.
class HighScoreIndex : public VekScreen {
public:
    void RefreshScreen() override;

    DESCRIBED(HighScoreIndex)
};

}
