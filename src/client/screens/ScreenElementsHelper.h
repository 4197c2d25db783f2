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

    static TutorialHighlight* GetWidgetHighlight(ui::Widget& parent, int widthOffset, int heightOffset, bool zoomEffect,
                                                 HighlightColor highlightColor);
    static TutorialHighlight* GetTransformHighlight(SceneObject& parentTransform, Vector3 shiftingVector,
                                                    int widthOffset, int heightOffset, bool zoomEffect,
                                                    HighlightColor highlightColor);
    static TutorialArrow* GetSwipingWidgetArrow(ui::Widget& page);
    static TutorialArrow* GetPointingWidgetArrow(ui::Widget& target);
};

}
