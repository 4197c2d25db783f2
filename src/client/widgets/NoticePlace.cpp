#include "client/widgets/NoticePlace.h"

#include "client/screens/Screens.h"
#include "client/screens/ScreensManager.h"

namespace tolvex {

DESCRIBE(NoticePlace) {
    d.Base<Component>()
        .Field("besideTitle", &NoticePlace::besideTitle)
        .Field("overTitle", &NoticePlace::overTitle)
        .Field("belowBars", &NoticePlace::belowBars);
}

void NoticePlace::Shown() {
    ScreensManager& screens = ScreensManager::Instance();
    screens.currentScreenChanged += {this, &NoticePlace::PlaceOn};
    if (const VekScreen* const screen = screens.CurrentScreen()) PlaceOn(screen->ScreenType());
}

void NoticePlace::Hidden() {
    ScreensManager::Instance().currentScreenChanged -= {this, &NoticePlace::PlaceOn};
}

void NoticePlace::PlaceOn(VekScreen_Type screen) {
    const bool hasRoomBesideTitle = ScreensManager::Instance().ActiveWidth() > 1700;
    const Ref<SceneObject>& place = screen == Screens::Main ? belowBars : hasRoomBesideTitle ? besideTitle : overTitle;
    for (const Ref<SceneObject>& other : {besideTitle, overTitle, belowBars})
        for (SceneObject* const notice : std::vector(other->Children()))
            if (other != place) notice->SetParent(place.Get());
}

}
