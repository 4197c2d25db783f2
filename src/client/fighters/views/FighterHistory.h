#pragma once

#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "client/fighters/FightOfFighter.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/screens/views/VekScreen.h"
#include "shared/messages/Fights.h"

namespace tolvex {

class FighterScheduleElements : public ui::RowOf<FightOfFighter> {
public:
    DESCRIBED(FighterScheduleElements)

protected:
    void Fill(const FightOfFighter& entry) override;
    std::int64_t IdOf(const FightOfFighter& entry) const override { return entry.fight->Id; }

private:
    void ShowRankChange(const FightOfFighter& entry, bool isRed);

    Ref<ui::Sprite> result;
    Ref<ui::Label> opponent;
    Ref<ui::Sprite> kindSign;
    Ref<ui::Label> kind;
    Ref<ui::Label> method;
    Ref<ui::Label> when;
    Ref<ui::Label> rankChange;
    Ref<ui::Sprite> newMark; // has the colour of the result
};

// Past fights, latest first, optionally filtered by category.
class FightsList : public VekScreen {
public:
    void Open() override;

    DESCRIBED(FightsList)

protected:
    // The fighter whose fights are shown; nothing for all of the player's fighters.
    virtual std::optional<std::int64_t> FighterId() const = 0;
    virtual bool IsNew(const FightHistoryDTO&) const { return false; }
    virtual bool HasFixedKind() const { return false; }
    virtual bool IsVisit() const { return false; } // another player's fighter

    Ref<ui::ListView> fights;

private:
    void Load(ui::Page page);
    void KindChosen(const ui::DropDownItemData& chosen, bool byPlayer);
    void FightPressed(ui::ListRow& row);

    std::optional<FightCategory> kind;
    Ref<ui::DropDownGrid> fightCategoryFilterDropdown;
};

// One fighter's fights, shown among their other pages.
class FighterHistory : public ScreenOf<FighterVisit, FightsList> {
public:
    void RefreshScreen() override;
    bool FeedMessageAllowed(EFeedEventType type) const override;

    DESCRIBED(FighterHistory)

protected:
    std::optional<std::int64_t> FighterId() const override { return Subject().Introduced()->ID(); }
    bool HasFixedKind() const override { return Subject().kind == InfoBundleType::GLADIATOR; }
    bool IsVisit() const override { return Subject().kind == InfoBundleType::VISITPLAYER; }
};

// Fights of all the player's fighters, including those while the player was away.
class AllFightersHistory : public FightsList {
public:
    void RefreshScreen() override;
    void Close() override;

    DESCRIBED(AllFightersHistory)

protected:
    std::optional<std::int64_t> FighterId() const override { return std::nullopt; }
    bool IsNew(const FightHistoryDTO& fight) const override;
};

}
