#pragma once

#include "base/core/Event.h"

#include <cstdint>
#include <vector>

namespace tolvex::ui {

class Area;
class Panel;
class Widget;

// All areas in view: arranges them after the late-frame calls, and knows in which order they are drawn and touched.
class Canvas : public Trackable {
public:
    static Canvas& Get();
    Canvas();

    // Brings anchors, layouts and panels into place now, as every frame does.
    void Arrange();

    // After everything has taken its place; what must follow the layout listens here.
    Event<> OnArranged;
    // Grows whenever an area came, went or changed its size.
    std::uint64_t Arrangements() const { return arrangements; }

    // Grows whenever the order of drawing was found anew.
    std::uint64_t DrawOrders() const { return drawOrders; }

    // Each area stands before those below it.
    const std::vector<Area*>& Areas();
    // From the one that lies lowest to the one on top.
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
    bool changed = false; // something took another place in this pass
};

}
