/*
 * Declares the perk screen together with its list rows and tier tabs. The rows and tabs only draw
 * their own state, while the screen holds the selection and decides what is shown.
 */
#pragma once

#include "base/ui/ListRow.h"
#include "client/player/ManagerPerksController.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/TabElement.h"

namespace tolvex {

class SingleCurrencyDisplay;
class TabsPanel;
namespace ui {
class Button;
class Label;
class ListView;
class ProgressBar;
class Sprite;
class Tween;
class Widget;
}

// A row in the list of perks, dimmed and covered while its tier is locked.
class ManagerPerkElement : public ui::RowOf<ManagerPerkData> {
public:
    DESCRIBED(ManagerPerkElement)

protected:
    void Fill(const ManagerPerkData& perk) override;
    // The screen stores this ID as its chosen perk and uses it to mark the row. It must not be 0,
    // which stands for no choice.
    std::int64_t IdOf(const ManagerPerkData& perk) const override { return perk.GrsiId(); }

private:
    Ref<ui::Sprite> perkPortrait;
    Ref<ui::Label> level;
    Ref<ui::ProgressBar> levels;
    Ref<SceneObject> lockedOverlay;
};

class ManagerPerkTab : public TabElement {
public:
    void SetLocked(bool locked);

    DESCRIBED(ManagerPerkTab)

private:
    // Its active state doubles as the memory of whether the tab was locked before.
    Ref<SceneObject> lock;
};

// The manager's permanent perks, tier by tier. Shows the selected perk and the effect of its next level.
class ManagerPerksScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;

    void OnUpgradeButtonClicked();
    void OnManagerPerkCurrencyInfo();

    DESCRIBED(ManagerPerksScreen)

private:
    void OnTabClicked(TabElement& tab);
    void ChoosePerk(ui::ListRow& row);
    void UpdateCoins(std::int64_t);
    void Show();
    void UpdateTierLockProgress();
    void ShowChosen();

    Ref<TabsPanel> tabs;
    Ref<ui::ListView> perks;
    Ref<SingleCurrencyDisplay> coins;
    Ref<SceneObject> lockedTier;
    Ref<ui::Label> tierProgressTitle;
    Ref<ui::Label> tierProgressValue;
    Ref<ui::ProgressBar> lockedTierBar;

    Ref<ui::Sprite> light;
    Ref<ui::Sprite> portrait;
    Ref<ui::Tween> upgraded; // plays after an upgrade
    Ref<ui::Label> perkName;
    Ref<ui::Label> perkDescription;
    Ref<ui::Label> currentValue;
    Ref<ui::Label> nextValue;
    Ref<SceneObject> arrow;
    Ref<SceneObject> atTop;
    Ref<ui::Button> upgrade;
    Ref<SingleCurrencyDisplay> price;
    Ref<SceneObject> noCurrencyTip;

    // Counts from 1, while the tab IDs count from 0.
    std::int32_t currentSelectedPerkTier = 1;
    // ID of the selected perk, or 0 to let Show pick the first one.
    std::int32_t chosen = 0;
    // Stays at -1 until the perk has been drawn, so that its first showing doesn't count as an
    // upgrade.
    std::int32_t shownLevel = -1; // of the selected perk
};

}
