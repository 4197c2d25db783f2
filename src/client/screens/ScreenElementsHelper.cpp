#include "client/screens/ScreenElementsHelper.h"

#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "base/ui/UIRoot.h"
#include "base/ui/Widget.h"
#include "client/screens/ScreensManager.h"

#include <algorithm>

namespace tolvex {

namespace {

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

TutorialHighlight* ScreenElementsHelper::GetWidgetHighlight(ui::Widget& parent, int widthOffset, int heightOffset,
                                                            bool zoomEffect, HighlightColor highlightColor) {
    TutorialHighlight* highlight = MakeHighlight(highlightColor);
    if (highlight) highlight->Init(parent, zoomEffect, widthOffset, heightOffset);
    return highlight;
}

TutorialHighlight* ScreenElementsHelper::GetTransformHighlight(SceneObject& parentTransform, Vector3 shiftingVector,
                                                               int widthOffset, int heightOffset, bool zoomEffect,
                                                               HighlightColor highlightColor) {
    TutorialHighlight* highlight = MakeHighlight(highlightColor);
    if (highlight) highlight->Init(parentTransform, zoomEffect, widthOffset, heightOffset, shiftingVector);
    return highlight;
}

TutorialArrow* ScreenElementsHelper::GetSwipingWidgetArrow(ui::Widget& parent, float offset, ArrowDirections direction,
                                                           float scale, bool swipe) {
    auto* arrow = Place<TutorialArrow>(swipe ? "TutorialSwipe" : "TutorialArrow", parent.Object());
    if (arrow) arrow->AttachToScreenEdge(parent, offset, direction, scale);
    return arrow;
}

TutorialArrow* ScreenElementsHelper::GetPointingWidgetArrow(ui::Widget& parent, bool includeChildren, float offset,
                                                            ArrowDirections direction, float scale) {
    auto* arrow = Place<TutorialArrow>("TutorialArrow", parent.Object());
    if (arrow) arrow->AttachToWidget(parent, includeChildren, offset, direction, scale);
    return arrow;
}

bool ScreenElementsHelper::IsElementHighlighted(const Ref<ui::Widget>& elementWidget) {
    if (elementWidget) return elementWidget->Object().GetComponentInChildren<TutorialHighlight>() != nullptr;
    Log::e("Couldn't find target highlighted element");
    return false;
}

bool ScreenElementsHelper::IsElementHighlighted(std::span<const Ref<ui::Widget>> elementWidgets) {
    return std::ranges::any_of(elementWidgets,
                               [](const Ref<ui::Widget>& widget) { return IsElementHighlighted(widget); });
}

int ScreenElementsHelper::ScreenHeight() {
    return ScreensManager::Instance().ActiveHeight();
}

int ScreenElementsHelper::ScreenWidth() {
    const Vector2 screen = Application::Get().screenSize;
    return screen.y > 0 ? static_cast<int>(screen.x / screen.y * static_cast<float>(ScreenHeight())) : 0;
}

}
