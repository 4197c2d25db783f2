#include "client/widgets/TabsPanel.h"

#include "base/ui/ScrollView.h"
#include "client/widgets/MoreContentIndicator.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace tolvex {

DESCRIBE(TabsPanel, Component) {
    FIELDS(TabTemplate, view, row, leftDot, rightDot);
    HANDLERS(ShowTabsOnLeft, ShowTabsOnRight);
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
    ScrollToSelectedTab();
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
        Add(*TabTemplate.Make(&row->Object()));
    while (tabsList.size() > titles.size()) {
        if (TabElement* const last = tabsList.rbegin()->second.Get()) last->Object().Destroy();
        tabsList.erase(std::prev(tabsList.end()));
    }
    for (std::size_t i = 0; i < titles.size(); ++i)
        if (TabElement* const tab = GetTabByID(static_cast<int>(i))) tab->ChangeTitle(titles[i]);
}

float TabsPanel::TabsWidth() const {
    return row->Width();
}

void TabsPanel::LateFrame() {
    if (std::exchange(scrollDue, false) && currentSelectedTab)
        view->ScrollTo(*currentSelectedTab->GetComponent<ui::Area>());
    leftDot->SetActive(HidesRedDot(false));
    rightDot->SetActive(HidesRedDot(true));
}

float TabsPanel::HiddenPart(const ui::Area& area, bool onRight) const {
    const Rect own = area.LocalRect();
    const float edge = view->Object().ToLocal(area.Object().ToWorld({onRight ? own.Right() : own.x, 0, 0})).x;
    const float hidden = onRight ? edge - view->View().Right() : view->View().x - edge;
    return hidden - GetComponent<MoreContentIndicator>()->treshold;
}

bool TabsPanel::HidesRedDot(bool onRight) const {
    return std::ranges::any_of(tabsList, [&](const auto& entry) {
        const ui::Area* const dot = entry.second ? entry.second->ShownRedDot() : nullptr;
        return dot && HiddenPart(*dot, onRight) > 0;
    });
}

// Scrolls to the nearest tab that is out of view on this side.
void TabsPanel::ShowMore(bool onRight) {
    const ui::Area* nearest = nullptr;
    for (const auto& [id, tab] : tabsList) {
        const auto* const area = tab ? tab->GetComponent<ui::Area>() : nullptr;
        const float hidden = area ? HiddenPart(*area, onRight) : 0;
        if (hidden > 0 && (!nearest || hidden < HiddenPart(*nearest, onRight))) nearest = area;
    }
    if (nearest) view->ScrollTo(*nearest);
}

}
