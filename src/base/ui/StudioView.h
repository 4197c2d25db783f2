#pragma once

#include "base/engine/Studio.h"
#include "base/ui/Picture.h"

#include <optional>

namespace tolvex::ui {

// Shows somebody alive, or something, in a studio of its own. It is drawn each frame in which it is in view, and all of it
// ends with this widget:
//   figure->Show(Template::Get("Fighters/Man")->Make());
class StudioView : public Picture {
public:
    std::string studio = "Studio/Figure";

    // Takes the place of what it showed.
    void Show(SceneObject* model);
    SceneObject* Model() const { return place ? place->Model() : nullptr; }
    // To move its camera and lamps. Null until something is shown.
    Studio* Place() { return place ? &*place : nullptr; }

    void Shown() override;
    void Hidden() override;
    void LateFrame() override;
    void Destroyed() override;

    DESCRIBED(StudioView)

private:
    std::optional<Studio> place;
};

}
