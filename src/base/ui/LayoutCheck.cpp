#include "base/ui/LayoutCheck.h"

#include "base/ui/BBCodeProcessor.h"
#include "base/ui/Button.h"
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

// The part of something in this area that the panels above don't clip.
Rect Seen(const Area& thing, Rect seen) {
    for (const Area* area = thing.ParentArea(); area; area = area->ParentArea()) {
        const auto* panel = area->AsPanel();
        if (!panel || !panel->Clips()) continue;
        const Rect view = AreaInWorld(panel->Object(), panel->LocalRect());
        const float left = std::max(seen.x, view.x), bottom = std::max(seen.y, view.y);
        seen = {left, bottom, std::min(seen.Right(), view.Right()) - left, std::min(seen.Top(), view.Top()) - bottom};
    }
    return seen;
}

// True if a widget between the text and the other thing keeps them apart.
bool IsCovered(const Written& text, const Area& other, const std::vector<Widget*>& widgets) {
    const auto [lower, upper] = std::minmax(text.label->Rank(), other.Rank());
    return std::ranges::any_of(widgets, [&](const Widget* widget) {
        return widget->Rank() > lower && widget->Rank() < upper && dynamic_cast<const Sprite*>(widget) &&
               widget->IsVisible() && Contains(AreaInWorld(widget->Object(), widget->LocalRect()), text.area);
    });
}

bool IsWithin(const SceneObject* object, const SceneObject& whole) {
    while (object && object != &whole)
        object = object->Parent();
    return object != nullptr;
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
        // Long names may end with dots, but the game's own words may not.
        if (label->Printed().isCut && (label->Overflow() != TextOverflow::Ellipsis || label->HasTerm()))
            tell(*label, "has no room");
        if (label->Printed().size * label->Object().Scale().y < Label::SmallestLegibleSize - 0.1F)
            tell(*label, "is too small");
        if (const std::string cut = FindCut(text); !cut.empty()) tell(*label, cut);
    }
    const std::vector<Widget*>& widgets = Canvas::Get().Widgets();
    std::ranges::sort(texts, {}, [](const Written& text) { return text.label->Rank(); });
    for (std::size_t i = 0; i < texts.size(); ++i)
        for (std::size_t j = i + 1; j < texts.size(); ++j)
            if (Overlap(Seen(*texts[i].label, texts[i].area), Seen(*texts[j].label, texts[j].area)) &&
                !IsCovered(texts[i], *texts[j].label, widgets))
                tell(*texts[i].label, "lies under \"" + texts[j].label->PlainText() + "\"");
    // Texts that are entirely on a button may belong to it.
    for (const Button* button : root.GetComponentsInChildren<Button>()) {
        const auto* area = button->GetComponent<Area>();
        if (!area || !area->IsVisible()) continue;
        const Rect seen = Seen(*area, AreaInWorld(area->Object(), area->LocalRect()));
        for (const Written& text : texts)
            if (Overlap(Seen(*text.label, text.area), seen) && !Contains(seen, text.area) &&
                !IsWithin(&text.label->Object(), button->Object()) && !IsCovered(text, *area, widgets))
                tell(*text.label, "lies partly on the button " + button->Object().Name());
    }
    return faults;
}

}
