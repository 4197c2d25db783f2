#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"
#include "base/ui/Anchor.h"
#include "base/ui/Pivot.h"

#include <array>

namespace tolvex::ui {

class Canvas;
class Container;
class Panel;
class UIRoot;
class Widget;

// A rectangle of the user interface: a widget or a panel. It has a size around its pivot, can be anchored to other
// areas, and applies its alpha to everything below it.
class Area : public Component {
public:
    float Width() const { return width; }
    float Height() const { return height; }
    Vector2 Size() const { return {width, height}; }
    // After this, the size no longer follows the content.
    void SetWidth(float value);
    void SetHeight(float value);
    void SetSize(Vector2 size);
    tolvex::ui::Pivot Pivot() const { return pivot; }
    // The rectangle stays in place; the object moves to the new pivot.
    void SetPivot(tolvex::ui::Pivot value);

    // In the object's own coordinates.
    virtual Rect LocalRect() const;
    Vector3 LocalCenter() const;
    // Order: lower left, upper left, upper right, lower right.
    std::array<Vector3, 4> LocalCorners() const;
    std::array<Vector3, 4> WorldCorners() const;
    // Sets position and size, in the parent's coordinates.
    void SetRect(Rect rect);

    float Alpha() const { return alpha; }
    void SetAlpha(float value) { alpha = value; }
    // A second opacity factor for lasting states, such as a disabled button. It is independent of tweens of the alpha.
    void SetDimming(float value) { dimming = value; }
    // Includes the dimming, and the alpha of all parents.
    float FinalAlpha() const;

    bool IsAnchored() const;
    const Anchor& GetAnchor(Side side) const { return anchors[static_cast<std::size_t>(side)]; }
    void SetAnchor(Side side, Anchor anchor);
    // Anchors all four sides to the target at their current distances.
    void AnchorTo(SceneObject* target);
    // The same with these distances to the right and upwards, each from the target's side of the same name.
    void AnchorTo(SceneObject* target, float left, float bottom, float right, float top);
    void Detach();
    // Updates the position now. Otherwise this happens after all late-frame calls.
    void UpdateAnchors();

    // The next area above, and the panel that clips and orders this one (for a panel, itself).
    Area* ParentArea() const;
    Panel* GetPanel() const;
    UIRoot* Root() const;

    // Areas with a higher rank are drawn on top, across all panels.
    std::size_t Rank() const { return rank; }
    // True if it is shown, not fully transparent, and not fully clipped.
    bool IsVisible() const;

    // This area as one of these types, or null: faster than a cast, since layouts need it often.
    virtual const Widget* AsWidget() const { return nullptr; }
    virtual const Panel* AsPanel() const { return nullptr; }
    virtual const Container* AsContainer() const { return nullptr; }
    Panel* AsPanel() { return const_cast<Panel*>(std::as_const(*this).AsPanel()); }
    Container* AsContainer() { return const_cast<Container*>(std::as_const(*this).AsContainer()); }

    // Raised after each change of size.
    Event<> OnResized;

    // Overrides must call the base class.
    void Created() override;
    void Shown() override;
    void Hidden() override;
    void FieldChanged(const Member& member) override;

    DESCRIBED(Area)

protected:
    friend class Canvas;
    friend class Panel;
    friend class UICamera;

    // The preferred size for this width. Used by layouts.
    virtual Vector2 PreferredSize(float widthLimit);
    static Vector2 PreferredSizeOf(Area& area, float widthLimit) { return area.PreferredSize(widthLimit); }
    // Empty texts and sprites take no space in rows and columns, and no gap.
    virtual bool TakesRoom() const { return true; }
    static bool TakesRoom(const Area& area) { return area.TakesRoom(); }
    // Updates its position and its layout if necessary.
    virtual void Arrange();
    virtual void Resized() {}
    struct Given {
        bool width = true;
        bool height = true;
    };
    virtual void SizeGiven(Given /*given*/) {}
    // For layouts: changes the size without fixing it.
    void ChangeSize(Vector2 size);
    static void Place(Area& area, Rect rect);
    // The offset of the rectangle from the pivot.
    virtual Vector2 Shift() const { return {}; }
    // Tells the layout above that something it depends on has changed.
    void AskForLayout();

    float width = 0;
    float height = 0;
    tolvex::ui::Pivot pivot = tolvex::ui::Pivot::Center;
    float alpha = 1;
    float dimming = 1;

private:
    std::optional<Rect> RectOfTarget(SceneObject& target) const;
    SceneObject* DefaultTarget() const;

    std::array<Anchor, 4> anchors;
    std::optional<Inset> left, right, bottom, top, inset;
    Ref<SceneObject> anchorTo;
    bool anchored = false;

    // The canvas's data for this area while it is shown.
    Canvas* canvas = nullptr;
    std::size_t place = 0;
    std::size_t rank = 0;
    Area* above = nullptr;
    Panel* panel = nullptr; // itself, or the nearest panel above
    float finalAlpha = 1;
};

}
