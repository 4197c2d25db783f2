#pragma once

#include "base/core/Event.h"

#include <cstdint>
#include <vector>

namespace tolvex::ui {

class Area;
class Panel;
class Widget;

// All visible areas: arranges them after the late-frame calls, and knows the order for drawing and touching.
class Canvas : public Trackable {
public:
    static Canvas& Get();
    Canvas();

    // Updates anchors, layouts and panels now, as in every frame.
    void Arrange();

    // Raised after the layout, for everything that depends on it.
    Event<> OnArranged;
    // Increases whenever an area was added, removed or resized.
    std::uint64_t Arrangements() const { return arrangements; }

    // Increases whenever the drawing order has changed.
    std::uint64_t DrawOrders() const { return drawOrders; }

    // Each area comes before those below it in the hierarchy.
    const std::vector<Area*>& Areas();
    // In drawing order, the topmost last.
    const std::vector<Widget*>& Widgets();

private:
    friend class Area;
    friend class Panel;
    friend class Widget;

    void Add(Area& area);
    void Remove(Area& area);
    bool IsOrdered() const;
    void AskForLayout(Area& area);
    void AreaChanged() {
        changed = true;
        ++arrangements;
    }
    void DepthChanged() { drawOrderDue = true; }

    void Finish();
    void Order();
    void OrderDrawing();

    std::vector<Area*> areas;
    std::vector<Widget*> widgets;
    std::uint64_t rearrangements = 0;
    std::uint64_t arrangements = 0;
    std::uint64_t drawOrders = 0;
    bool ordered = false;
    bool drawOrderDue = false;
    bool changed = false; // something has moved in this pass
};

}
