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

// A rectangle of the user interface: a widget or a panel. It has a size around its pivot, may keep its sides at those of
// others, and passes its alpha on to all that lies below it.
class Area : public Component {
public:
    float Width() const { return width; }
    float Height() const { return height; }
    Vector2 Size() const { return {width, height}; }
    // What has a size given to it no longer takes that of its content.
    void SetWidth(float value);
    void SetHeight(float value);
    void SetSize(Vector2 size);
    tolvex::ui::Pivot Pivot() const { return pivot; }
    // The rectangle stays where it is; the object moves to the new pivot.
    void SetPivot(tolvex::ui::Pivot value);

    // In the space of its own object.
    virtual Rect LocalRect() const;
    Vector3 LocalCenter() const;
    // Lower left, upper left, upper right, lower right.
    std::array<Vector3, 4> LocalCorners() const;
    std::array<Vector3, 4> WorldCorners() const;
    // Covers this rectangle of its parent's space.
    void SetRect(Rect rect);

    float Alpha() const { return alpha; }
    void SetAlpha(float value) { alpha = value; }
    // A second factor beside the alpha, for a state that lasts: a tween of the alpha neither ends it nor is spoilt by it.
    void SetDimming(float value) { dimming = value; }
    // With its dimming, and with the alpha of everything above it.
    float FinalAlpha() const;

    bool IsAnchored() const;
    const Anchor& GetAnchor(Side side) const { return anchors[static_cast<std::size_t>(side)]; }
    void SetAnchor(Side side, Anchor anchor);
    // All four sides keep the distance to the target's that they have now.
    void AnchorTo(SceneObject* target);
    // The same with these distances to the right and upwards, seen from the target's sides of the same name.
    void AnchorTo(SceneObject* target, float left, float bottom, float right, float top);
    void Detach();
    // Takes its place now. In other frames the toolkit does it after all late-frame calls.
    void UpdateAnchors();
    AnchorUpdate updateAnchors = AnchorUpdate::EachFrame;

    // The next area above, and the panel that clips and orders this one (a panel itself answers with itself).
    Area* Above() const;
    Panel* GetPanel() const;
    UIRoot* Root() const;

    // Greater for what lies over it, whatever the panel.
    std::size_t Rank() const { return rank; }
    // In view, not wholly transparent, and not wholly cut off by its panels.
    bool IsVisible() const;

    // Itself as one of these, or null: layouts ask so often that a cast would be slow.
    virtual const Widget* AsWidget() const { return nullptr; }
    virtual const Panel* AsPanel() const { return nullptr; }
    virtual const Container* AsContainer() const { return nullptr; }
    Panel* AsPanel() { return const_cast<Panel*>(std::as_const(*this).AsPanel()); }
    Container* AsContainer() { return const_cast<Container*>(std::as_const(*this).AsContainer()); }

    // After each change of the size.
    Event<> OnResized;

    // A class that overrides these calls the ones of its base.
    void Created() override;
    void Shown() override;
    void Hidden() override;
    void FieldChanged(const Member& member) override;

    DESCRIBED(Area)

protected:
    friend class Canvas;
    friend class Panel;
    friend class UICamera;

    // How big it would like to be when it can have this width. Layouts ask.
    virtual Vector2 Wanted(float widthLimit);
    static Vector2 WantedOf(Area& area, float widthLimit) { return area.Wanted(widthLimit); }
    // An empty text or sprite takes no room in rows and columns, and no gap either.
    virtual bool TakesRoom() const { return true; }
    static bool TakesRoom(const Area& area) { return area.TakesRoom(); }
    // Brings itself and what it lays out into place, when that is due.
    virtual void Arrange();
    virtual void Resized() {}
    virtual void SizeGiven(bool /*ofWidth*/, bool /*ofHeight*/) {}
    // For layouts, whose word on the size is not the last.
    void ChangeSize(Vector2 size);
    static void Place(Area& area, Rect rect);
    // How far the rectangle is shifted from the pivot.
    virtual Vector2 Shift() const { return {}; }
    // Something changed that the layout above it may depend on.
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
    bool anchorsDue = false;

    // What the canvas keeps about it while it is in view.
    Canvas* canvas = nullptr;
    std::size_t place = 0;
    std::size_t rank = 0;
    Area* above = nullptr;
    Panel* panel = nullptr; // itself, or the nearest above
    float finalAlpha = 1;
};

}
