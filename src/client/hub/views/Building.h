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

// A house of the city. It is dark while its place is shut, and its sign tells what waits there.
class Building : public Component {
public:
    Event<Building&> onClick;

    tolvex::Place Place() const { return place; }
    void Refresh();
    void OnClickBuilding();

    // A lesson points at it until the player has touched it. Perhaps a character stands by; the name of his portrait.
    void ShowUnlockGraphics(bool isShown, const std::string& character = {});
    // While the champions are shown everything else stands back.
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
    Ref<SceneObject> asleep; // the same house without a light
    Ref<SceneObject> spotlights;
    Ref<Signpost> sign;
    std::set<NotificationTypes> waiting; // inside, such as a reward
    Ref<ui::Widget> body;
    Ref<TutorialHighlight> unlockHighlight;
    std::string tutorialCharacter;
};

}
