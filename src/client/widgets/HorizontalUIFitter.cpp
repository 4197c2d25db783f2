/*
 * Breaks the children into rows, narrows the rows while their number stays the same, and places
 * them around the pivot. PreferredSize and Reposition both go through Balance, so measuring and
 * placing follow the same rules. Changes of structure, children or size set the due flag, which
 * Reposition clears.
 */
#include "client/widgets/HorizontalUIFitter.h"

#include "base/core/Culture.h"

#include <algorithm>
#include <limits>

namespace tolvex {

namespace {

constexpr float Tolerance = 0.5F; // prevents a new row because of rounding

}

DESCRIBE(HorizontalUIFitter, ui::Container) {
    FIELDS(maxWidth, gap, place);
}

bool HorizontalUIFitter::RunsFromRight() const {
    return Culture::Current().IsRightToLeft();
}

void HorizontalUIFitter::StructureChanged() {
    due = true;
    AskForLayout();
}

void HorizontalUIFitter::Resized() {
    Container::Resized();
    due = true;
}

std::vector<HorizontalUIFitter::Line> HorizontalUIFitter::Break(float widthLimit) const {
    std::vector<Line> lines;
    for (SceneObject* const child : GetChildList()) {
        const Rect rect = RectOfChild(*child);
        // A child wider than the limit still gets a row, and no row is ever left empty.
        if (lines.empty() || lines.back().size.x + gap.x + rect.width > widthLimit) lines.emplace_back();
        Line& line = lines.back();
        line.size.x += (line.children.empty() ? 0 : gap.x) + rect.width;
        line.size.y = std::max(line.size.y, rect.height);
        line.children.emplace_back(child, rect);
    }
    return lines;
}

// Makes the rows as narrow as possible without adding another one.
std::vector<HorizontalUIFitter::Line> HorizontalUIFitter::Balance(float widthLimit) const {
    std::vector<Line> lines = Break((maxWidth > 0 ? std::min(maxWidth, widthLimit) : widthLimit) + Tolerance);
    while (lines.size() > 1) {
        const float width = SizeOf(lines).x;
        // Asks for slightly less than the widest row. Four children of 100 with a gap of 10 and a
        // limit of 340 first give rows of 3 and 1, 320 wide. The next try gives 2 and 2, 210 wide.
        // The one after needs four rows and is dropped.
        std::vector<Line> narrower = Break(width - Tolerance);
        // The second condition ends the loop when a single wide child keeps the width from
        // shrinking.
        if (narrower.size() > lines.size() || SizeOf(narrower).x >= width) break;
        lines = std::move(narrower);
    }
    return lines;
}

Vector2 HorizontalUIFitter::SizeOf(const std::vector<Line>& lines) const {
    Vector2 size;
    for (const Line& line : lines)
        size = {std::max(size.x, line.size.x), size.y + (size.y > 0 ? gap.y : 0) + line.size.y};
    return size;
}

Vector2 HorizontalUIFitter::PreferredSize(float widthLimit) {
    return SizeOf(Balance(widthLimit));
}

void HorizontalUIFitter::Reposition() {
    due = false;
    const bool fromRight = RunsFromRight();
    // Without a width yet, only maxWidth can cause a second row.
    const std::vector<Line> lines = Balance(width > 0 ? width : std::numeric_limits<float>::infinity());
    const Vector2 content = SizeOf(lines);
    // Content wider than the area extends the room, so the free space of a row is never negative.
    const float room = std::max(width, content.x);
    const Vector2 part = ui::PlaceOf(Pivot());
    const float left = -room * part.x;
    float top = content.y * (1 - part.y);
    for (const Line& line : lines) {
        const float free = room - line.size.x;
        float x = left + (place == ui::StackPlace::Center ? free / 2 : place == ui::StackPlace::End ? free : 0);
        for (const auto& [child, rect] : line.children) {
            // Mirrors the place within the room: with left -150, room 300, x -150 and a width of
            // 100, the child starts at 50 and ends at the right edge, 150.
            const float side = fromRight ? 2 * left + room - x - rect.width : x;
            // Centers the child vertically in its row. Subtracting the rect's origin is needed
            // because it is measured from the child's own position.
            PlaceChild(*child, {side - rect.x, top - (line.size.y + rect.height) / 2 - rect.y});
            x += rect.width + gap.x;
        }
        top -= line.size.y + gap.y;
    }
    OnReposition.RaiseEach();
}

}
