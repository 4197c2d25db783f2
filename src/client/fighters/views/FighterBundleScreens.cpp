#include "client/fighters/views/FighterBundleScreens.h"

#include "base/ui/Canvas.h"
#include "base/ui/ScrollView.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/PageScreens.h"
#include "client/fighters/views/FighterInformation.h"
#include "client/screens/views/RedDotComponent.h"
#include "client/widgets/TabsPanel.h"

namespace tolvex {

DESCRIBE(FighterBundleScreens) {
    d.Base<VekBundleScreens>().Field("bar", &FighterBundleScreens::bar);
}

void FighterBundleScreens::Shown() {
    VekBundleScreens::Shown();
    OnScreenChanged() += {this, &FighterBundleScreens::ShowTabs};
}

void FighterBundleScreens::Hidden() {
    OnScreenChanged() -= {this, &FighterBundleScreens::ShowTabs};
    VekBundleScreens::Hidden();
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
        if (screen && screen->ScreenType() == Screens::Fighter_Skills)
            Tabs()
                ->GetTabByID(screen->ScreenN())
                ->GetComponent<RedDotComponent>()
                ->RefreshNotificationShowState(FighterHelper::IsAllowedToShowUnassignedSkillsButton(fighter));
}

}
