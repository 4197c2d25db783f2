/*
 * Keeps the visible areas in hierarchy order, lays them out each frame and derives the order in
 * which widgets are drawn. Adding or removing an area only marks the list as unordered; the next
 * reader or layout pass rebuilds it. The world's layout event runs Finish, which arranges until
 * the layout settles or the pass limit is reached, then raises OnArranged and lets the cameras
 * paint. OrderDrawing relies on the panel links that Order sets, so Order must run first.
 */
#include "base/ui/Canvas.h"

#include "base/core/Guarded.h"
#include "base/core/Process.h"
#include "base/engine/Stage.h"
#include "base/engine/World.h"
#include "base/ui/Container.h"
#include "base/ui/Panel.h"
#include "base/ui/Pointers.h"
#include "base/ui/UICamera.h"
#include "base/ui/UIRoot.h"
#include "base/ui/Widget.h"

#include <algorithm>
#include <unordered_map>

namespace tolvex::ui {

namespace {

// Layouts and anchors may depend on each other; after this many passes, remaining changes wait for the next frame.
constexpr int MostPasses = 4;

using AreasByObject = std::unordered_map<const SceneObject*, std::vector<Area*>>;

AreasByObject ByObject(const std::vector<Area*>& areas) {
    AreasByObject found;
    found.reserve(areas.size());
    for (Area* area : areas)
        found[&area->Object()].push_back(area);
    return found;
}

// The objects with areas that aren't below others, or the roots of their user interfaces.
std::vector<const SceneObject*> TopsOf(const std::vector<Area*>& areas, const AreasByObject& byObject) {
    std::vector<const SceneObject*> tops;
    for (const Area* area : areas) {
        const SceneObject* above = area->Object().Parent();
        while (above && !byObject.contains(above))
            above = above->Parent();
        if (above) continue;
        const UIRoot* const root = area->Root();
        // Starting at the shared root rather than at each area keeps the sibling order of the
        // hierarchy, even if the root's own object has no area.
        const SceneObject* const top = root ? &root->Object() : &area->Object();
        if (std::ranges::find(tops, top) == tops.end()) tops.push_back(top);
    }
    return tops;
}

}

Canvas& Canvas::Get() {
    return Process::Get<Canvas>();
}

Canvas::Canvas() {
    World::Current().OnLayout += {this, &Canvas::Finish};
    Pointers::Get();
}

void Canvas::Add(Area& area) {
    area.place = areas.size();
    areas.push_back(&area);
    ordered = false;
}

void Canvas::Remove(Area& area) {
    // The slot is only emptied, because erasing it would shift the places of later areas and upset
    // a running loop in Arrange. Order drops the empty slots.
    areas[area.place] = nullptr;
    area.canvas = nullptr;
    area.above = nullptr;
    ordered = false;
}

bool Canvas::IsOrdered() const {
    // Comparing the world's counter can also make the list stale when no area was added or
    // removed.
    return ordered && rearrangements == World::Current().Rearrangements();
}

const std::vector<Area*>& Canvas::Areas() {
    if (!IsOrdered()) Order();
    return areas;
}

const std::vector<Widget*>& Canvas::Widgets() {
    if (!IsOrdered()) Order();
    if (drawOrderDue) OrderDrawing();
    return widgets;
}

void Canvas::Order() {
    std::erase(areas, nullptr);
    AreasByObject found = ByObject(areas);
    const std::vector<const SceneObject*> tops = TopsOf(areas, found);
    areas.clear();
    const auto visit = [&](const auto& self, const SceneObject& object, Area* above) -> void {
        if (!object.ActiveInHierarchy()) return;
        if (const auto here = found.find(&object); here != found.end()) {
            // If an object has a panel and a widget, the panel comes first.
            std::ranges::stable_partition(here->second, [](Area* area) { return area->AsPanel() != nullptr; });
            for (Area* area : here->second) {
                auto* panel = area->AsPanel();
                area->above = above;
                // A panel belongs to itself; another area takes the panel of the area above it, or
                // null if there is none.
                area->panel = panel ? panel : above ? above->panel : nullptr;
                area->canvas = this;
                area->place = areas.size();
                areas.push_back(area);
                above = area;
            }
        }
        for (const SceneObject* child : object.Children())
            self(self, *child, above);
    };
    for (const SceneObject* top : tops)
        visit(visit, *top, nullptr);

    ordered = true;
    ++arrangements;
    rearrangements = World::Current().Rearrangements();
    drawOrderDue = true;
    for (Area* area : areas)
        if (auto* container = area->AsContainer()) container->StructureChanged();
}

void Canvas::OrderDrawing() {
    drawOrderDue = false;
    ++drawOrders;
    struct Item {
        int depth;
        Widget* widget;
        Panel* panel;
    };
    // The areas of each panel. Panels with their own depth, and areas without a panel, are separate groups.
    std::unordered_map<Panel*, std::vector<Item>> groups;
    struct Group {
        int depth;
        Panel* panel;
    };
    // The group without a panel has depth 0 and is entered first, so the stable sort keeps it
    // below panels whose own depth is also 0.
    std::vector<Group> tops{{0, nullptr}};

    for (Area* area : areas) {
        if (area->panel != area) {
            auto* widget = static_cast<Widget*>(area);
            groups[area->panel].push_back({widget->Depth(), widget, nullptr});
        } else if (area->panel->HasOwnDepth()) {
            tops.push_back({area->panel->Depth(), area->panel});
        } else {
            // A panel without its own depth is sorted as one item of depth 0, so its widgets stay
            // together between the negative and positive depths of the panel around it.
            groups[area->above ? area->above->panel : nullptr].push_back({0, nullptr, area->panel});
        }
    }

    widgets.clear();
    const auto flatten = [&](const auto& self, Panel* panel) -> void {
        // Panels get even ranks and widgets odd ones. With three widgets listed so far, the last
        // has rank 5, a panel starting now gets 6 and its first widget 7.
        if (panel) panel->rank = 2 * widgets.size();
        // The recursion may add groups, but references to elements of an unordered_map survive
        // that.
        std::vector<Item>& items = groups[panel];
        std::ranges::stable_sort(items, {}, &Item::depth);
        for (const Item& item : items) {
            if (item.widget) {
                item.widget->rank = 2 * widgets.size() + 1;
                widgets.push_back(item.widget);
            } else {
                self(self, item.panel);
            }
        }
    };
    std::ranges::stable_sort(tops, {}, &Group::depth);
    for (const Group& top : tops)
        flatten(flatten, top.panel);
}

void Canvas::AskForLayout(Area& area) {
    // The request climbs only through containers whose ChildChanged returns true; a plain widget
    // in between ends it.
    for (Area* above = &area; above; above = above->ParentArea()) {
        auto* container = above->AsContainer();
        if (!container || !container->ChildChanged()) return;
    }
}

void Canvas::Arrange() {
    for (int pass = 0; pass < MostPasses; ++pass) {
        if (!IsOrdered()) Order();
        // Reset before the pass, so that only changes made during it cause another one.
        changed = false;
        // Handlers of a size change may show or hide other areas.
        for (std::size_t i = 0; i < areas.size(); ++i)
            if (areas[i]) Guarded("the layout of a widget", [&] { areas[i]->Arrange(); });
        if (!changed && IsOrdered()) break;
    }
    if (!IsOrdered()) Order();
    if (drawOrderDue) OrderDrawing();
}

void Canvas::Finish() {
    Arrange();
    // New rows may change their size or fill other lists as they start.
    for (int pass = 0; pass < MostPasses && World::Current().StartNewComponents(); ++pass)
        Arrange();
    OnArranged.RaiseEach();
    // Without a device the layout and its event still run, but nothing is painted.
    if (!Stage::Get().device) return;
    for (UICamera* camera : UICamera::All())
        camera->Paint();
}

}
