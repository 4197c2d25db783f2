/*
 * Gives a fighter's pages their tabs, marks the skills page while points wait, and leaves the
 * pages when an own fighter is no longer in the gym. The visited fighter is read from the first
 * page. Page changes lead to ShowTabs, and gym updates to CheckRoster, which schedules Leave.
 */
#include "client/fighters/views/FighterBundleScreens.h"

#include "base/ui/Markup.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/PageScreens.h"
#include "client/gym/Gym.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/RedDotComponent.h"
#include "client/widgets/IndicatorGrid.h"
#include "client/widgets/TabsPanel.h"
#include "texts/Popups.h"

namespace tolvex {

DESCRIBE(FighterBundleScreens, VekBundleScreens) {}

void FighterBundleScreens::Shown() {
    VekBundleScreens::Shown();
    OnScreenChanged() += {this, &FighterBundleScreens::ShowTabs};
    if (Gym* const gym = Gym::Current()) gym->OnFighterUpdated += {this, &FighterBundleScreens::CheckRoster};
}

void FighterBundleScreens::Hidden() {
    OnScreenChanged() -= {this, &FighterBundleScreens::ShowTabs};
    if (Gym* const gym = Gym::Current()) gym->OnFighterUpdated -= {this, &FighterBundleScreens::CheckRoster};
    VekBundleScreens::Hidden();
}

void FighterBundleScreens::ReturnTo() {
    VekBundleScreens::ReturnTo();
    // Gym updates aren't followed between Hidden and Shown, so a fighter let go in that time is
    // noticed here.
    CheckRoster();
}

const FighterVisit& FighterBundleScreens::Visit() const {
    static const FighterVisit none;
    // Without pages, or with a first page of another kind, the result is an empty visit. Callers
    // therefore test its fighter before use.
    const auto* const first =
        AllScreens().empty() ? nullptr : dynamic_cast<const ScreenOf<FighterVisit>*>(AllScreens().front().Get());
    return first ? first->Subject() : none;
}

void FighterBundleScreens::CheckRoster() {
    const Delegate<> leave(this, &FighterBundleScreens::Leave);
    const bool isGone = Visit().fighter && Visit().IsOwn() && !Visit().fighter->IsInMyGym();
    // Leaving is put off, so the pages don't close in the middle of the update event. Several
    // updates in a row still schedule one Leave, which keeps the message from appearing twice.
    if (isGone && !IsCallPending(leave)) CallLater(leave, 0);
}

void FighterBundleScreens::Leave() {
    // Read before the pages close, because the visit belongs to the first page.
    const std::string name = ui::Markup::Escape(Visit().fighter->FirstName());
    ScreensManager::Instance().OpenPreviousBundleScreen();
    PopupSystem::Instance().ShowMessagePopup(ScriptLocalization::Screens_Popup::fighters_removed(name));
}

void FighterBundleScreens::ShowTabs() {
    if (AllScreens().empty()) return;
    if (!Tabs()->IsInited()) {
        std::vector<std::string> titles;
        for (const Ref<VekScreen>& page : AllScreens())
            titles.push_back(Visit().TitleOf(page->ScreenType()));
        ActivateTabs(titles);
        PutTabsIntoTitle();
    }
    if (const FighterPointer& fighter = Visit().fighter; fighter && Visit().IsOwn()) {
        const Delegate<const FighterInfo&> follow(this, &FighterBundleScreens::MarkSkills);
        // Runs at each page change; removing first keeps a single subscription.
        fighter->OnFighterUpdated -= follow;
        fighter->OnFighterUpdated += follow;
        MarkSkills(*fighter);
    }
}

void FighterBundleScreens::MarkSkills(const FighterInfo& fighter) {
    const bool hasPoints = FighterHelper::IsAllowedToShowUnassignedSkillsButton(fighter);
    for (const Ref<VekScreen>& screen : AllScreens()) {
        if (!screen || screen->ScreenType() != Screens::Fighter_Skills) continue;
        const int page = screen->ScreenN();
        Tabs()->GetTabByID(page)->GetComponent<RedDotComponent>()->RefreshNotificationShowState(hasPoints);
        // The arrow is marked while the skills page lies further right: with skills on page 2, the
        // dot shows on pages 0 and 1 but not on 2.
        if (Indicators()) Indicators()->RightArrowRedDot().SetActive(hasPoints && CurrentScreenIndex() < page);
    }
}

}
