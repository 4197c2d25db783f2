#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"
#include "client/hub/Places.h"
#include "client/screens/NotificationTypes.h"

#include <set>

namespace tolvex {

class Signpost;
class TutorialHighlight;
namespace ui {
class Widget;
}

// A building in the city. It is dark while its place is locked, and its sign shows the name and what waits inside.
class Building : public Component {
public:
    Event<Building&> onClick;

    tolvex::Place Place() const { return place; }
    void Refresh();
    void OnClickBuilding();

    // Highlights the building for a tutorial until the player touches it. `character`: portrait name of a character
    // beside it.
    void ShowUnlockGraphics(bool isShown, const std::string& character = {});
    // Dims the building while the champions are shown.
    void DisableBuildingForAnimation();

    void Created() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(Building)

private:
    void ShowAwake(bool isAwake);
    void HandleNews(NotificationTypes type, bool isNew);
    void ShowNews();

    tolvex::Place place = tolvex::Place::None;
    Ref<SceneObject> walls;
    Ref<SceneObject> asleep; // the same building without lights
    Ref<SceneObject> spotlights;
    Ref<Signpost> sign;
    std::set<NotificationTypes> waiting; // notifications inside, such as a reward
    Ref<ui::Widget> body;
    Ref<TutorialHighlight> unlockHighlight;
    std::string tutorialCharacter;
};

}
