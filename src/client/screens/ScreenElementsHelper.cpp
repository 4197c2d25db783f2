/*
 * Makes tutorial highlights and arrows from templates and sets them up for their target. Every
 * request goes through GetObject, which makes a new object under the given parent, and Place then
 * picks the component from it. Highlights are placed under the root of the user interface and
 * learn their target through Init, while arrows are placed under the widget itself. Nothing here
 * remembers what was made, so the caller has to keep the result to remove it later.
 */
#include "client/screens/ScreenElementsHelper.h"

#include "base/ui/Widget.h"
#include "client/screens/ScreensManager.h"

namespace tolvex {

namespace {

// Null if the template is missing or has no T, so callers need just one test before the setup.
template<class T>
T* Place(const std::string& name, SceneObject& parent) {
    SceneObject* made = ScreenElementsHelper::GetObject(name, parent);
    return made ? made->GetComponent<T>() : nullptr;
}

TutorialHighlight* MakeHighlight(HighlightColor color) {
    return Place<TutorialHighlight>(color == HighlightColor::Orange ? "TutorialHighlightOrange" : "TutorialHighlight",
                                    ScreensManager::Instance().uiRoot());
}

}

SceneObject* ScreenElementsHelper::GetObject(const std::string& resourceName, SceneObject& anchorObject) {
    const auto found = Template::Get("GUI/ScreenElements/" + resourceName);
    return found ? found->Make(&anchorObject) : nullptr;
}

TutorialHighlight* ScreenElementsHelper::GetWidgetHighlight(ui::Widget& parent, const HighlightOptions& options) {
    TutorialHighlight* highlight = MakeHighlight(options.highlightColor);
    if (highlight) highlight->Init(parent, options);
    return highlight;
}

TutorialHighlight* ScreenElementsHelper::GetTransformHighlight(SceneObject& parentTransform, Vector3 shiftingVector,
                                                               const HighlightOptions& options) {
    TutorialHighlight* highlight = MakeHighlight(options.highlightColor);
    if (highlight) highlight->Init(parentTransform, options, shiftingVector);
    return highlight;
}

TutorialArrow* ScreenElementsHelper::GetSwipingWidgetArrow(ui::Widget& page) {
    auto* arrow = Place<TutorialArrow>("TutorialSwipe", page.Object());
    if (arrow) arrow->ShowSwipe(page);
    return arrow;
}

TutorialArrow* ScreenElementsHelper::GetPointingWidgetArrow(ui::Widget& target) {
    auto* arrow = Place<TutorialArrow>("TutorialArrow", target.Object());
    if (arrow) arrow->PointAt(target);
    return arrow;
}

}
