#pragma once

#include "base/engine/Template.h"
#include "client/screens/views/TutorialArrow.h"
#include "client/screens/views/TutorialHighlight.h"

#include <string>

namespace tolvex {

// Creates and places small elements shared by screens, popups, bars and the tutorial.
class ScreenElementsHelper {
public:
    // Takes the short name below GUI/ScreenElements. Null if there is no such template.
    static SceneObject* GetObject(const std::string& resourceName, SceneObject& anchorObject);

    static TutorialHighlight* GetWidgetHighlight(ui::Widget& parent, const HighlightOptions& options = {});
    // For a target without a size of its own: the offsets are the size.
    static TutorialHighlight* GetTransformHighlight(SceneObject& parentTransform, Vector3 shiftingVector,
                                                    const HighlightOptions& options);
    static TutorialArrow* GetSwipingWidgetArrow(ui::Widget& page);
    static TutorialArrow* GetPointingWidgetArrow(ui::Widget& target);
};

}
