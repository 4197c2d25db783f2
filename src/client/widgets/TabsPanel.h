#pragma once

#include "base/engine/Template.h"
#include "client/widgets/TabElement.h"

#include <map>
#include <span>

namespace tolvex {

// A row of tabs, identified by ID. Reports a tap on a tab that isn't selected; the owner then selects it:
//   tabs->InitWithTitles(titles, {this, &ChatScreen::OnChannelTab}, 0);
//   void ChatScreen::OnChannelTab(TabElement& tab) { tabs->SetSelectedTab(&tab); … }
class TabsPanel : public Component {
public:
    // Does nothing if the tabs already exist.
    void InitWithTitles(std::span<const std::string> titlesList, const Delegate<TabElement&>& pressed,
                        int selectedTab = -1);
    bool IsInited() const { return isInited; }

    void SetSelectedTab(TabElement* tabElement);
    TabElement* CurrentSelectedTab() const { return currentSelectedTab.Get(); }
    TabElement* GetTabByID(int id) const;
    const std::map<int, Ref<TabElement>>& GetTabs() const { return tabsList; }
    // Adds or removes tabs at the end if the number of titles has changed.
    void UpdateTitles(std::span<const std::string> titles);

    DESCRIBED(TabsPanel)

private:
    void Add(TabElement& tab);
    void OnTabClick(TabElement& tab);

    TemplateOf<TabElement> TabTemplate;
    std::map<int, Ref<TabElement>> tabsList;
    Ref<TabElement> currentSelectedTab;
    Delegate<TabElement&> pressedCallback;
    bool isInited = false;
};

}
