#pragma once

#include "base/engine/Template.h"
#include "client/widgets/TabElement.h"

#include <map>
#include <span>

namespace tolvex {

namespace ui {
class Area;
class ScrollView;
}

// A row of tabs, identified by ID. Reports a tap on a tab that isn't selected; the owner then selects it:
//   tabs->InitWithTitles(titles, {this, &ChatScreen::OnChannelTab}, 0);
//   void ChatScreen::OnChannelTab(TabElement& tab) { tabs->SetSelectedTab(&tab); … }
class TabsPanel : public Component {
public:
    // Does nothing if the tabs already exist.
    void InitWithTitles(std::span<const std::string> titlesList, const Delegate<TabElement&>& pressed,
                        int selectedTab = -1);
    bool IsInited() const { return isInited; }

    // Also scrolls to it.
    void SetSelectedTab(TabElement* tabElement);
    // For owners whose tabs change their size.
    void ScrollToSelectedTab() { scrollDue = true; }
    TabElement* CurrentSelectedTab() const { return currentSelectedTab.Get(); }
    TabElement* GetTabByID(int id) const;
    const std::map<int, Ref<TabElement>>& GetTabs() const { return tabsList; }
    // Adds or removes tabs at the end if the number of titles has changed.
    void UpdateTitles(std::span<const std::string> titles);
    // The width of all tabs together.
    float TabsWidth() const;

    void Shown() override { ScrollToSelectedTab(); }
    void LateFrame() override;

    DESCRIBED(TabsPanel)

private:
    void Add(TabElement& tab);
    void OnTabClick(TabElement& tab);
    void ShowTabsOnLeft() { ShowMore(false); }
    void ShowTabsOnRight() { ShowMore(true); }
    void ShowMore(bool onRight);
    bool HidesRedDot(bool onRight) const;
    // How far it is out of view on this side, beyond the few units that may be.
    float HiddenPart(const ui::Area& area, bool onRight) const;

    TemplateOf<TabElement> TabTemplate;
    Ref<ui::ScrollView> view;
    Ref<ui::Area> row;
    Ref<SceneObject> leftDot; // stands for the red dots that are out of view on this side
    Ref<SceneObject> rightDot;
    std::map<int, Ref<TabElement>> tabsList;
    Ref<TabElement> currentSelectedTab;
    Delegate<TabElement&> pressedCallback;
    bool isInited = false;
    bool scrollDue = false;
};

}
