/*
 * Lays out children in one line, where Along, Across and Join let the same code serve rows and
 * columns. Changes to children or size set due, and Reposition does the work: it settles the
 * stack's own size, measures the children, shares out the space and places them. PreferredSize
 * uses the same Measure, so the size that a stack asks for agrees with its later layout. In a row
 * that is too narrow, Measure takes space from the padding and then from the texts.
 */
#include "base/ui/Stack.h"

#include "base/core/Culture.h"
#include "base/ui/Column.h"
#include "base/ui/Label.h"
#include "base/ui/RestingScale.h"
#include "base/ui/Row.h"

#include <algorithm>
#include <limits>
#include <numeric>

namespace tolvex::ui {

namespace {

constexpr float SoftPadding = 0.6F;

}

DESCRIBE(Stack, Container) {
    FIELDS(align, place, gap, padding, keepsSides);
}
DESCRIBE(Row, Stack) {}
DESCRIBE(Column, Stack) {}

void Stack::Created() {
    Container::Created();
    const auto held = [this](Side side) { return static_cast<bool>(GetAnchor(side).target); };
    // The stack hugs its content along an axis that has neither a size nor anchors on both sides.
    // This is decided once here, since width and height may change later.
    hugsWidth = width == 0 && !(held(Side::Left) && held(Side::Right));
    hugsHeight = height == 0 && !(held(Side::Bottom) && held(Side::Top));
}

// A stack sets the size of the stacks in it.
bool Stack::IsFittedByParent() const {
    // The nearest area must be a stack and also the direct parent object. With another object in
    // between, this stack sizes itself.
    return !IsAnchored() && dynamic_cast<const Stack*>(ParentArea()) && &ParentArea()->Object() == Object().Parent();
}

bool Stack::RunsFromRight() const {
    return !keepsSides && Culture::Current().IsRightToLeft();
}

void Stack::StructureChanged() {
    // Compares with the children of the last layout, including their order, so an unchanged list
    // costs no new layout.
    if (std::ranges::equal(GetChildList(), arranged, [](SceneObject* now, const auto& then) { return then == now; }))
        return;
    due = true;
    AskForLayout();
}

bool Stack::ChildChanged() {
    // Reposition itself moves and resizes children. Without this check, those changes would mark
    // the stack as due again.
    if (placing) return false;
    return due = true;
}

void Stack::SizeGiven(Given given) {
    // A size that is given from outside ends hugging on that axis; this method can't turn it on
    // again.
    hugsWidth = hugsWidth && !given.width;
    hugsHeight = hugsHeight && !given.height;
}

void Stack::Resized() {
    Container::Resized();
    due = true;
}

// Shrinks texts in proportion if the width is too small. Those that may end in an ellipsis give up to half of their
// width first.
template<class F>
void Stack::Squeeze(std::vector<Child>& children, float missing, F measure) {
    std::vector<Child*> soft, dotted;
    for (Child& child : children) {
        if (child.grow > 0 || child.size.x <= 0) continue;
        // Tries half the width on a copy to learn whether the child can become narrower at all.
        // Pictures of a fixed size, for example, would stay out of the list.
        Child tried = child;
        measure(tried, child.size.x / 2);
        if (tried.size.x >= child.size.x) continue;
        soft.push_back(&child);
        const auto* label = dynamic_cast<const Label*>(child.area);
        if (label && label->Overflow() == TextOverflow::Ellipsis) dotted.push_back(&child);
    }
    const auto give = [&](const std::vector<Child*>& givers, float most) {
        float giving = 0;
        for (const Child* child : givers)
            giving += child->size.x;
        // All givers lose the same share: if 60 is missing, texts of 100 and 200 each lose a
        // fifth, which is 20 and 40.
        const float part = std::min(missing / giving, most);
        for (Child* child : givers) {
            // Counts what the child really gave up, because measuring may return another width
            // than the one asked for.
            missing -= child->size.x;
            measure(*child, child->size.x * (1 - part));
            missing += child->size.x;
        }
    };
    constexpr float rounding = 0.1F;
    if (!dotted.empty()) give(dotted, 0.5F);
    if (!soft.empty() && missing > rounding) give(soft, 1);
}

// The sizes of all children for this width of the stack.
Stack::Measured Stack::Measure(float widthLimit) const {
    const float inner = std::max(widthLimit - 2 * padding.x, 0.F);
    Measured measured{{}, padding.x};
    std::vector<Child>& children = measured.children;
    for (SceneObject* object : GetChildList()) {
        auto* area = object->GetComponent<Area>();
        if (!area || area->IsAnchored() || !TakesRoom(*area)) continue;
        const auto* widget = area->AsWidget();
        children.push_back({object, area, {}, widget ? widget->grow : 0});
    }
    // The max keeps the unsigned subtraction from wrapping around when there are no children.
    const float gaps = gap * static_cast<float>(std::max<std::size_t>(children.size(), 1) - 1);
    const auto measure = [](Child& child, float limit) {
        const auto* widget = child.area->AsWidget();
        const Vector3 scale = RestingScale(*child.object);
        // Limits are in the stack's units, but a child measures itself unscaled. At scale 0.5, a
        // limit of 100 becomes 200, and the result is halved again.
        const float ownLimit = scale.x > 0 ? limit / scale.x : limit;
        child.size = widget && widget->excludeMe ? Vector2{} : PreferredSizeOf(*child.area, ownLimit) * scale.XY();
    };
    if (!isRow) {
        for (Child& child : children) {
            measure(child, inner);
            // A stack that hugs its width measures with an infinite limit, which must not become a
            // child's width.
            if (align == StackAlign::Stretch && std::isfinite(inner)) child.size.x = inner;
        }
        return measured;
    }
    // Growing children share the remaining space.
    float free = inner - gaps;
    float shares = 0;
    float wanted = 0;
    for (Child& child : children) {
        shares += child.grow;
        if (child.grow > 0) continue;
        measure(child, std::numeric_limits<float>::infinity());
        wanted += child.size.x;
    }
    // If the row is too narrow, its padding shrinks first, then the texts.
    if (shares == 0 && wanted > free) {
        // Both sides give the same amount, so the row gains twice as much. If 16 is missing and
        // the padding is 20, each side gives 8, where 12 would be the most.
        const float given = std::min((wanted - free) / 2, padding.x * SoftPadding);
        measured.padding -= given;
        free += 2 * given;
    }
    if (wanted > free) Squeeze(children, wanted - std::max(free, 0.F), measure);
    for (const Child& child : children)
        if (child.grow <= 0) free -= child.size.x;
    for (Child& child : children) {
        if (child.grow <= 0) continue;
        // With 90 left, children that grow by 1 and 2 get 30 and 60. They are measured last
        // because the others must have their final widths first.
        const float share = std::max(free, 0.F) * child.grow / shares;
        measure(child, share);
        if (std::isfinite(share)) child.size.x = share;
    }
    return measured;
}

Vector2 Stack::PreferredSize(float widthLimit) {
    const float limit = hugsWidth ? widthLimit : std::min(width, widthLimit);
    Vector2 content;
    const auto [children, paddingX] = Measure(limit);
    for (const Child& child : children) {
        const float along = Along(content) + Along(child.size);
        content = Join(along, std::max(Across(content), Across(child.size)));
    }
    if (!children.empty()) content += Join(gap * static_cast<float>(children.size() - 1), 0);
    content += Vector2{paddingX, padding.y} * 2;
    return {hugsWidth ? content.x : width, hugsHeight ? content.y : height};
}

// Growing children share the remaining space. If there is too little, they shrink before all others, the largest most.
void Stack::ShareRoom(std::vector<Child>& children, float free, bool isRow) {
    float shares = 0;
    float giving = 0;
    const auto lengthOf = [isRow](Child& child) -> float& { return isRow ? child.size.x : child.size.y; };
    for (Child& child : children) {
        shares += child.grow;
        if (child.grow > 0) giving += lengthOf(child);
    }
    for (Child& child : children) {
        if (child.grow <= 0) continue;
        float& length = lengthOf(child);
        // If 30 is missing, growing lengths of 40 and 20 are halved to 20 and 10, so the larger
        // one gives more.
        length = free >= 0 ? length + free * child.grow / shares : length * std::max(1 + free / giving, 0.F);
    }
}

void Stack::Reposition() {
    if (!IsFittedByParent() && (hugsWidth || hugsHeight)) {
        // The size must be final before Measure and Size() are used below. A stack inside a stack
        // skips this, as its parent sets the size.
        const Vector2 wanted = PreferredSize(hugsWidth ? std::numeric_limits<float>::infinity() : width);
        ChangeSize({hugsWidth ? wanted.x : width, hugsHeight ? wanted.y : height});
    }
    placing = true;
    arranged.clear();
    for (SceneObject* child : GetChildList())
        arranged.emplace_back(child);
    auto [children, paddingX] = Measure(width);
    const Vector2 inner = Size() - Vector2{paddingX, padding.y} * 2;
    float used = children.empty() ? 0 : gap * static_cast<float>(children.size() - 1);
    float shares = 0;
    for (const Child& child : children) {
        used += Along(child.size);
        shares += child.grow;
    }
    float free = Along(inner) - used;
    if (shares > 0) ShareRoom(children, free, isRow);
    // Growing children have already taken the space. A shortage counts as zero, so content that is
    // too long begins at the start edge.
    free = shares > 0 ? 0 : std::max(free, 0.F);

    float between = gap;
    float at = place == StackPlace::Center ? free / 2 : place == StackPlace::End ? free : 0;
    // With three children and 40 left, each of the two gaps grows by 20. A single child stays at
    // the start.
    if (place == StackPlace::Spread && children.size() > 1) between += free / static_cast<float>(children.size() - 1);

    const Rect own = LocalRect();
    const Vector2 corner{own.x + paddingX, own.Top() - padding.y}; // upper left, inside the padding
    const bool fromRight = RunsFromRight();
    for (const Child& child : children) {
        Vector2 size = child.size;
        if (align == StackAlign::Stretch) size = Join(Along(size), Across(inner));
        const float room = Across(inner) - Across(size);
        const float aside = align == StackAlign::Center ? room / 2 : align == StackAlign::End ? room : 0;
        const Vector2 offset = Join(at, aside);
        // From the right, the same offset is counted from the right edge, and the child's width is
        // taken off to get its left edge.
        const float left = fromRight ? own.Right() - paddingX - offset.x - size.x : corner.x + offset.x;
        const auto* widget = child.area->AsWidget();
        // Such a widget was measured as zero, so it is moved but keeps its own size.
        if (widget && widget->excludeMe)
            PlaceChild(*child.object, {left, corner.y - offset.y});
        else
            Place(*child.area, {left, corner.y - offset.y - size.y, size.x, size.y});
        at += Along(size) + between;
    }
    // Both flags are reset before listeners run, so that a change made by one of them counts as
    // new.
    placing = false;
    due = false;
    OnReposition.RaiseEach();
}

}
