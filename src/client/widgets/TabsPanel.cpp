#include "client/widgets/TabsPanel.h"

#include <iterator>

namespace tolvex {

DESCRIBE(TabsPanel, Component) {
    FIELDS(TabTemplate);
}

void TabsPanel::InitWithTitles(std::span<const std::string> titlesList, const Delegate<TabElement&>& pressed,
                               int selectedTab) {
    if (isInited) return;
    isInited = true;
    pressedCallback = pressed;
    UpdateTitles(titlesList);
    SetSelectedTab(GetTabByID(selectedTab));
}

void TabsPanel::Add(TabElement& tab) {
    const int id = static_cast<int>(tabsList.size());
    tab.Init(id, {this, &TabsPanel::OnTabClick});
    tabsList[id] = &tab;
}

void TabsPanel::OnTabClick(TabElement& tab) {
    if (currentSelectedTab != &tab) pressedCallback(tab);
}

// Inactive tabs stay inactive.
void TabsPanel::SetSelectedTab(TabElement* tabElement) {
    currentSelectedTab = tabElement;
    if (!tabElement) return;
    for (const auto& [id, tab] : tabsList)
        if (tab == tabElement)
            tab->SetState(TabElementState::selected);
        else if (tab && tab->CurrentState() == TabElementState::selected)
            tab->SetState(TabElementState::normal);
}

TabElement* TabsPanel::GetTabByID(int id) const {
    const auto found = tabsList.find(id);
    return found == tabsList.end() ? nullptr : found->second.Get();
}

void TabsPanel::UpdateTitles(std::span<const std::string> titles) {
    while (tabsList.size() < titles.size())
        Add(*TabTemplate.Make(&Object()));
    while (tabsList.size() > titles.size()) {
        if (TabElement* const last = tabsList.rbegin()->second.Get()) last->Object().Destroy();
        tabsList.erase(std::prev(tabsList.end()));
    }
    for (std::size_t i = 0; i < titles.size(); ++i)
        if (TabElement* const tab = GetTabByID(static_cast<int>(i))) tab->ChangeTitle(titles[i]);
}

}
