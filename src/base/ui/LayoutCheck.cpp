#include "base/ui/LayoutCheck.h"

#include "base/ui/BBCodeProcessor.h"
#include "base/ui/Canvas.h"
#include "base/ui/Label.h"
#include "base/ui/ScrollView.h"
#include "base/ui/Sprite.h"
#include "base/ui/UICamera.h"

#include <algorithm>

namespace tolvex::ui {

namespace {

// Allowed overlap of letters with each other or with an edge, in units.
constexpr float Overhang = 3;

struct Written {
    Label* label;
    Rect area; // of the letters, in world coordinates
};

Rect AreaInWorld(const SceneObject& object, Rect local) {
    const Vector3 a = object.ToWorld({local.x, local.y});
    const Vector3 b = object.ToWorld({local.Right(), local.Top()});
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(b.x - a.x), std::abs(b.y - a.y)};
}

Rect AreaOfLetters(Label& label) {
    const Label::Print& print = label.Printed();
    constexpr float below = 0.2F; // share of the font size below the baseline
    constexpr float above = 0.72F;
    Vector2 least{1e9F, 1e9F};
    Vector2 most{-1e9F, -1e9F};
    for (std::size_t i = 0; i < print.lines.size(); ++i) {
        const Vector2 start = label.BaselineOf(i);
        least = {std::min(least.x, start.x), std::min(least.y, start.y - below * print.size)};
        most = {std::max(most.x, start.x + print.lines[i].width * print.size),
                std::max(most.y, start.y + above * print.size)};
    }
    return AreaInWorld(label.Object(), {least.x, least.y, most.x - least.x, most.y - least.y});
}

bool Contains(const Rect& outer, const Rect& inner) {
    return inner.x >= outer.x - Overhang && inner.y >= outer.y - Overhang &&
           inner.Right() <= outer.Right() + Overhang && inner.Top() <= outer.Top() + Overhang;
}

bool Overlap(const Rect& a, const Rect& b) {
    return std::min(a.Right(), b.Right()) - std::max(a.x, b.x) > Overhang &&
           std::min(a.Top(), b.Top()) - std::max(a.y, b.y) > Overhang;
}

// Text that is partly outside a list can be scrolled into view; all other text must not be clipped.
std::string FindCut(const Written& text) {
    for (const Area* area = text.label->ParentArea(); area; area = area->ParentArea()) {
        const auto* panel = area->AsPanel();
        if (!panel || !panel->Clips()) continue;
        Rect view = AreaInWorld(panel->Object(), panel->LocalRect());
        const auto* scroll = panel->GetComponent<ScrollView>();
        constexpr float endless = 1e6F;
        if (scroll && scroll->movement != ScrollMovement::Horizontal)
            view = {view.x, -endless, view.width, 2 * endless};
        if (scroll && scroll->movement != ScrollMovement::Vertical) view = {-endless, view.y, 2 * endless, view.height};
        if (!Contains(view, text.area)) return "is cut off by " + panel->Object().Name();
        if (scroll) return "";
    }
    const UICamera* camera = UICamera::For(text.label->Object().GetLayer());
    return camera && !Contains(camera->WorldRect(), text.area) ? "leaves the screen" : "";
}

// The part that the panels above don't clip.
Rect Seen(const Written& text) {
    Rect seen = text.area;
    for (const Area* area = text.label->ParentArea(); area; area = area->ParentArea()) {
        const auto* panel = area->AsPanel();
        if (!panel || !panel->Clips()) continue;
        const Rect view = AreaInWorld(panel->Object(), panel->LocalRect());
        const float left = std::max(seen.x, view.x), bottom = std::max(seen.y, view.y);
        seen = {left, bottom, std::min(seen.Right(), view.Right()) - left, std::min(seen.Top(), view.Top()) - bottom};
    }
    return seen;
}

// True if a widget between two texts hides the lower one.
bool IsCovered(const Written& lower, const Written& upper, const std::vector<Widget*>& widgets) {
    return std::ranges::any_of(widgets, [&](const Widget* widget) {
        return widget->Rank() > lower.label->Rank() && widget->Rank() < upper.label->Rank() &&
               dynamic_cast<const Sprite*>(widget) && widget->IsVisible() &&
               Contains(AreaInWorld(widget->Object(), widget->LocalRect()), lower.area);
    });
}

}

std::vector<std::string> FindUnreadableTexts(const SceneObject& root) {
    BBCodeProcessor::ProcessAll();
    Canvas::Get().Arrange();
    std::vector<std::string> faults;
    std::vector<Written> texts;
    const auto tell = [&](const Label& label, const std::string& what) {
        faults.push_back(label.Object().Name() + " \"" + label.PlainText() + "\" " + what);
    };
    for (Label* label : root.GetComponentsInChildren<Label>()) {
        if (label->PlainText().empty() || !label->IsVisible()) continue;
        const UICamera* camera = UICamera::For(label->Object().GetLayer());
        if (camera && !camera->orthographic) continue; // part of the 3D world, at any distance
        const Written text{label, AreaOfLetters(*label)};
        texts.push_back(text);
        if (label->Printed().isCut && label->Overflow() != TextOverflow::Ellipsis) tell(*label, "has no room");
        if (label->Printed().size * label->Object().Scale().y < Label::SmallestLegibleSize - 0.1F)
            tell(*label, "is too small");
        if (const std::string cut = FindCut(text); !cut.empty()) tell(*label, cut);
    }
    const std::vector<Widget*>& widgets = Canvas::Get().Widgets();
    std::ranges::sort(texts, {}, [](const Written& text) { return text.label->Rank(); });
    for (std::size_t i = 0; i < texts.size(); ++i)
        for (std::size_t j = i + 1; j < texts.size(); ++j)
            if (Overlap(Seen(texts[i]), Seen(texts[j])) && !IsCovered(texts[i], texts[j], widgets))
                tell(*texts[i].label, "lies under \"" + texts[j].label->PlainText() + "\"");
    return faults;
}

}
