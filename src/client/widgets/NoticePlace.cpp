#include "client/widgets/NoticePlace.h"

#include "base/ui/Area.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/widgets/TabsPanel.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(NoticePlace, Component) {
    FIELDS(besideTabs, besideTitle, overTitle, belowBars);
}

namespace {

// Between the tabs in a page's title and the buttons at both ends. Negative without such tabs: the shop's, which are
// wider than the screen, have a row of their own below the title.
float RoomBesideTabs() {
    constexpr float buttons = 310; // with their gaps
    const VekBundleScreens* const bundle = ScreensManager::Instance().CurrentBundle();
    const TabsPanel* const tabs = bundle ? bundle->Tabs() : nullptr;
    if (!tabs || !tabs->Object().ActiveInHierarchy()) return -1;
    return ScreensManager::Instance().ActiveWidth() - buttons - tabs->TabsWidth();
}

}

void NoticePlace::Place() {
    const ScreensManager& screens = ScreensManager::Instance();
    const bool hasRoomBesideTitle = screens.ActiveWidth() > 1700;
    const float room = RoomBesideTabs();
    const Ref<SceneObject>& place = screens.CurrentScreenTypeIs(Screens::Main) ? belowBars
                                    : room >= 0                                ? besideTabs
                                    : hasRoomBesideTitle                       ? besideTitle
                                                                               : overTitle;
    for (const Ref<SceneObject>& other : {besideTabs, besideTitle, overTitle, belowBars})
        for (SceneObject* const notice : std::vector(other->Children()))
            if (other != place) notice->SetParent(place.Get());
    if (place != besideTabs || place->Children().empty()) return;
    constexpr float smallest = 0.65F;
    const float width = std::max(place->Children().front()->GetComponent<ui::Area>()->Width(), 1.F);
    const float scale = std::clamp(room / width, smallest, 1.F);
    place->SetLocalScale({scale, scale, 1});
}

}
