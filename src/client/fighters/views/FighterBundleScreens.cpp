#include "client/fighters/views/FighterBundleScreens.h"

#include "base/ui/Canvas.h"
#include "base/ui/ScrollView.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/views/FighterInformation.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/RedDotComponent.h"
#include "client/screens/views/TitleWithCross.h"
#include "client/widgets/TabsPanel.h"

#include <ranges>

namespace tolvex {

DESCRIBE(FighterBundleScreens) {
    d.Base<VekBundleScreens>().Field("bar", &FighterBundleScreens::bar);
}

void FighterBundleScreens::Shown() {
    VekBundleScreens::Shown();
    OnScreenChanged() += {this, &FighterBundleScreens::HandleScreenChanged};
}

void FighterBundleScreens::Hidden() {
    OnScreenChanged() -= {this, &FighterBundleScreens::HandleScreenChanged};
    if (TitleWithCross* const bar = ScreensManager::Instance().CurrentTitleWithCross())
        bar->ForgetCheck({this, &FighterBundleScreens::AskBeforeLeaving});
    VekBundleScreens::Hidden();
}

void FighterBundleScreens::HandleScreenChanged() {
    ShowTabs();
    const ScreensManager& screens = ScreensManager::Instance();
    TitleWithCross* const bar = screens.CurrentTitleWithCross();
    if (!bar || screens.CurrentBundle() != this) return;
    bar->SetCanToGoBackCheck({this, &FighterBundleScreens::AskBeforeLeaving});
    bar->SetCanCrossCloseCheck({this, &FighterBundleScreens::AskBeforeLeaving});
}

// One page after the other.
void FighterBundleScreens::AskBeforeLeaving(const Delegate<>& go) {
    Delegate<> next = go;
    for (const Ref<VekScreen>& screen : AllScreens() | std::views::reverse) {
        auto* const page = dynamic_cast<IUnfinishedPage*>(screen.Get());
        if (!page || !page->IsUnfinished()) continue;
        next = {screen.Get(), [this, page, place = screen->ScreenN(), next] {
                    if (place != CurrentScreenIndex()) SetCurrentScreen(place);
                    page->AskToLeave(next);
                }};
    }
    next();
}

void FighterBundleScreens::ShowTabs() {
    if (AllScreens().empty()) return;
    const auto* const first = dynamic_cast<const FighterInformation*>(AllScreens().front().Get());
    if (!Tabs()->IsInited()) {
        const FighterVisit visit = first ? first->Subject() : FighterVisit();
        std::vector<std::string> titles;
        for (const Ref<VekScreen>& page : AllScreens())
            titles.push_back(visit.TabOf(page->ScreenType()));
        ActivateTabs(titles);
        ui::Canvas::Get().Arrange();
    }
    if (first) {
        const FighterPointer& fighter = first->Subject().Introduced();
        const Delegate<const FighterInfo&> follow(this, &FighterBundleScreens::MarkSkills);
        fighter->OnFighterUpdated -= follow;
        fighter->OnFighterUpdated += follow;
        MarkSkills(*fighter);
    }
    bar->ResetPosition();
    if (const TabElement* const tab = Tabs()->GetTabByID(CurrentScreenIndex()))
        bar->ScrollTo(*tab->GetComponent<ui::Area>());
}

void FighterBundleScreens::MarkSkills(const FighterInfo& fighter) {
    for (const Ref<VekScreen>& screen : AllScreens())
        if (screen && screen->ScreenType() == VekScreen_Type::Fighter_Skills)
            Tabs()
                ->GetTabByID(screen->ScreenN())
                ->GetComponent<RedDotComponent>()
                ->RefreshNotificationShowState(FighterHelper::IsAllowedToShowUnassignedSkillsButton(fighter));
}

}
