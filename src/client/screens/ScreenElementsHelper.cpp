#include "client/screens/ScreenElementsHelper.h"

#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "base/engine/Camera.h"
#include "base/ui/Bounds.h"
#include "base/ui/Container.h"
#include "base/ui/UIRoot.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/NavigationScreenElement.h"

#include <algorithm>
#include <cmath>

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

// How far [low, high] has to move to lie within [-half, half].
float Overhang(float low, float high, float half) {
    if (low < -half) return -half - low;
    return high > half ? half - high : 0;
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

SceneObject* ScreenElementsHelper::AddUnderDevelopmentLabel(SceneObject& screen) {
    SceneObject* label = GetObject("UnderDevelopment", screen);
    if (label) label->SetLocalPosition({0, 480, 0});
    return label;
}

bool ScreenElementsHelper::CheckIfAlive(std::span<const Ref<Component>> list) {
    return std::ranges::all_of(list, [](const Ref<Component>& component) { return static_cast<bool>(component); });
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

void ScreenElementsHelper::DisableGatingElements(const SceneObject& go) {
    for (NavigationScreenElement* element : go.GetComponentsInChildren<NavigationScreenElement>())
        element->DisableGatingInteraction();
}

void ScreenElementsHelper::RepositionWidgetContainer(std::initializer_list<Ref<ui::Container>> containers) {
    const auto* found = std::ranges::find_if(containers, [](const auto& held) { return static_cast<bool>(held); });
    if (found != containers.end()) (*found)->Reposition();
}

void ScreenElementsHelper::RepositionWidgetContainerDelayed(std::initializer_list<Ref<ui::Container>> containers) {
    const auto* found = std::ranges::find_if(containers, [](const auto& held) { return static_cast<bool>(held); });
    if (found != containers.end()) (*found)->RepositionLater();
}

int ScreenElementsHelper::ScreenHeight() {
    return ScreensManager::Instance().ActiveHeight();
}

int ScreenElementsHelper::ScreenWidth() {
    const Vector2 screen = Application::Get().screenSize;
    return screen.y > 0 ? static_cast<int>(screen.x / screen.y * static_cast<float>(ScreenHeight())) : 0;
}

Vector2 ScreenElementsHelper::GetPixelPos(Vector3 viewPortNormalizedValue, float fromMin, float fromMax,
                                          float screenEdgeMarginPercentage) {
    const int margin = static_cast<int>(screenEdgeMarginPercentage / 100 * static_cast<float>(ScreenHeight()));
    const auto halfWidth = static_cast<float>(ScreenWidth() / 2 - margin);
    const auto halfHeight = static_cast<float>(ScreenHeight() / 2 - margin);
    return {RemapRange(viewPortNormalizedValue.x, fromMin, fromMax, -halfWidth, halfWidth),
            RemapRange(viewPortNormalizedValue.y, fromMin, fromMax, -halfHeight, halfHeight)};
}

void ScreenElementsHelper::FitOnScreen(const Camera& cam, SceneObject& t, Inactive considerInactive) {
    const Rect bounds = ui::BoundsOf(t, nullptr, considerInactive).value_or(Rect{});
    const Vector2 place = GetPixelPos(cam.WorldToViewport(t.Position()), 0, 1, 0);
    const Vector2 shift{Overhang(bounds.x + place.x, bounds.Right() + place.x, static_cast<float>(ScreenWidth()) / 2),
                        Overhang(bounds.y + place.y, bounds.Top() + place.y, static_cast<float>(ScreenHeight()) / 2)};
    if (shift != Vector2{}) t.SetLocalPosition(t.LocalPosition() + Vector3(shift));
}

}
