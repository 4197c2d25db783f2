#pragma once

#include "base/engine/Template.h"
#include "client/widgets/TabElement.h"

#include <map>
#include <span>

namespace tolvex {

// A row of tabs, by their ids. It tells of a tap on a tab that is not the current one, and its owner selects it:
//   tabs->InitWithTitles(titles, {this, &ChatScreen::OnChannelTab}, 0);
//   void ChatScreen::OnChannelTab(TabElement& tab) { tabs->SetSelectedTab(&tab); … }
class TabsPanel : public Component {
public:
    // Does nothing when the tabs are there.
    void InitWithTitles(std::span<const std::string> titlesList, const Delegate<TabElement&>& pressed,
                        int selectedTab = -1);
    bool IsInited() const { return isInited; }

    void SetSelectedTab(TabElement* tabElement);
    TabElement* CurrentSelectedTab() const { return currentSelectedTab.Get(); }
    TabElement* GetTabByID(int id) const;
    const std::map<int, Ref<TabElement>>& GetTabs() const { return tabsList; }
    void UpdateTitles(std::span<const std::string> titles);

    DESCRIBED(TabsPanel)

private:
    void Add(TabElement& tab);
    void OnTabClick(TabElement& tab);

    TemplateOf<TabElement> TabTemplate;
    Ref<SceneObject> tabsGrid; // its own object when there is none
    std::map<int, Ref<TabElement>> tabsList;
    Ref<TabElement> currentSelectedTab;
    Delegate<TabElement&> pressedCallback;
    bool isInited = false;
};

}
