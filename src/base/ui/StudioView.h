#pragma once

#include "base/engine/Studio.h"
#include "base/ui/Picture.h"

#include <optional>

namespace tolvex::ui {

// Shows a person or object in a separate studio. It is only drawn while it is visible, and is destroyed with this
// widget:
//
//   figure->Show(Template::Get("Fighters/Man")->Make());
class StudioView : public Picture {
public:
    std::string studio = "Studio/Figure";

    // Replaces the previous model. Without one, the picture is empty.
    void Show(SceneObject* model);
    SceneObject* Model() const { return place ? place->Model() : nullptr; }
    // For moving its camera and lamps. Null until a model is shown.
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
