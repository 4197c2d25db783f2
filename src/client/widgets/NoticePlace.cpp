#include "client/widgets/NoticePlace.h"

#include "base/ui/Area.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/widgets/TabsPanel.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(NoticePlace) {
    d.Base<Component>()
        .Field("besideTabs", &NoticePlace::besideTabs)
        .Field("besideTitle", &NoticePlace::besideTitle)
        .Field("overTitle", &NoticePlace::overTitle)
        .Field("belowBars", &NoticePlace::belowBars);
}

void NoticePlace::Place() {
    const ScreensManager& screens = ScreensManager::Instance();
    const VekBundleScreens* const bundle = screens.CurrentBundle();
    const TabsPanel* const tabs = bundle ? bundle->Tabs() : nullptr;
    const bool hasRoomBesideTitle = screens.ActiveWidth() > 1700;
    const Ref<SceneObject>& place = screens.CurrentScreenTypeIs(Screens::Main)   ? belowBars
                                    : tabs && tabs->Object().ActiveInHierarchy() ? besideTabs
                                    : hasRoomBesideTitle                         ? besideTitle
                                                                                 : overTitle;
    for (const Ref<SceneObject>& other : {besideTabs, besideTitle, overTitle, belowBars})
        for (SceneObject* const notice : std::vector(other->Children()))
            if (other != place) notice->SetParent(place.Get());
    if (place != besideTabs || place->Children().empty()) return;
    constexpr float buttons = 310; // at both ends of the tabs, with their gaps
    constexpr float smallest = 0.65F;
    const float room = screens.ActiveWidth() - buttons - tabs->GetComponent<ui::Area>()->Width();
    const float width = std::max(place->Children().front()->GetComponent<ui::Area>()->Width(), 1.F);
    const float scale = std::clamp(room / width, smallest, 1.F);
    place->SetLocalScale({scale, scale, 1});
}

}
