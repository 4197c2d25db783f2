#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "base/ui/Toggle.h"
#include "base/ui/Tween.h"
#include "client/fighters/TalentsController.h"
#include "client/screens/views/PopupPanel.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/SingleCurrencyDisplay.h"

#include <set>

namespace tolvex {

// A talent in a list. Locked ones are dark.
class TalentSelectionItem : public ui::RowOf<TalentData> {
public:
    DESCRIBED(TalentSelectionItem)

protected:
    void Fill(const TalentData& talent) override;

private:
    Ref<ui::Sprite> shine;
    Ref<ui::Sprite> icon;
    Ref<SceneObject> equipped;
    Ref<SceneObject> lock;
    Ref<SceneObject> newMark;
};

// All talents of a rarity, of which a fighter can use one, and a button to unlock more.
class TalentsCategoryScreen : public ScreenOf<TalentsVisit> {
public:
    void Open() override;
    void RefreshScreen() override;
    void Hidden() override;

    void RarityPressed();
    void OnTalentChosen();
    void OnTalentUnlocked();

    DESCRIBED(TalentsCategoryScreen)

private:
    const FighterPointer& Fighter() const { return Subject().fighter; }
    void FollowFighter(const FighterInfo&) { ShowTalents(); }
    void ShowTalents();
    void ShowChosen();
    const TalentData* Chosen() const;
    void HandleUnlocked(const std::vector<std::int16_t>& ids);

    TalentType rarity = TalentType::common;
    std::int16_t chosenId = 0;
    std::set<std::int16_t> newIds; // unlocked, but not viewed yet
    std::vector<Ref<ui::Toggle>> rarities;
    Ref<ui::ListView> talents;
    Ref<ui::Sprite> glow;
    Ref<ui::Sprite> icon;
    Ref<ui::Label> talentName;
    Ref<ui::Label> description;
    Ref<ui::Label> state;
    Ref<ui::Button> equip;
    Ref<SingleCurrencyDisplay> changeCost;
    Ref<ui::Button> unlock;
    Ref<SceneObject> firstUnlock;
    Ref<SingleCurrencyDisplay> unlockCost;
    Ref<SceneObject> free; // instead of a price
    Ref<ui::Label> allUnlocked;
    Ref<MultiCurrencyDisplay> currencies;
};

// A newly drawn talent, face down until it is tapped.
class UnlockableCard : public ui::RowOf<TalentData> {
public:
    void Reveal();

    DESCRIBED(UnlockableCard)

protected:
    void Fill(const TalentData& talent) override;

private:
    Ref<ui::Tween> appearing; // delayed, so that cards appear one after another
    Ref<SceneObject> back;
    Ref<ui::Sprite> backPicture;
    Ref<SceneObject> face;
    Ref<ui::Sprite> shine;
    Ref<ui::Sprite> icon;
    Ref<ui::Label> talentName;
    Ref<ui::Label> effect;
};

class TalentsUnlockedPopup : public PopupOf<std::vector<TalentData>> {
public:
    void Started() override;
    void Refresh() override;

    DESCRIBED(TalentsUnlockedPopup)

private:
    Ref<ui::Label> title;
    Ref<ui::ListView> cards;
    Ref<ui::Label> hint; // then describes the card that was turned over last
};

}
