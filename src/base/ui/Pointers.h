#pragma once

#include "base/core/Event.h"
#include "base/engine/Input.h"
#include "base/engine/SceneObject.h"
#include "base/ui/DragTaker.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace tolvex::ui {

class PointerListener;
class TouchArea;
class UICamera;

// One finger, or the mouse. Positions are in window pixels.
struct Pointer {
    std::int64_t id = 0;
    Vector2 position;
    Vector2 delta;
    Vector2 totalDelta;       // since the press
    Ref<SceneObject> current; // the object under it
    Ref<SceneObject> pressed; // the object that was pressed
    bool isDown = false;
    bool dragStarted = false;
    bool mayClick = false;
    Ref<Component> taker; // the component that is dragged
    Ref<UICamera> camera; // the camera of the press
};

// Sends pointer and key events to the user interface, at the start of each frame. It handles touches, the mouse and
// simulated touches in the same way.
class Pointers : public Trackable {
public:
    static Pointers& Get();
    Pointers();

    // The pointer whose event is being handled, otherwise any pressed one; null if there is none.
    Pointer* CurrentTouch();
    const std::vector<Pointer>& All() const { return pointers; }
    bool allowMultiTouch = true;
    // Raised once in each input pass, before the pointers are handled.
    Event<> onCustomInput;
    // The component that is dragged when this pointer moves to `position`; null if there is none. After a quick movement,
    // `onCustomInput` runs before the drag has started.
    Component* TakerAt(const Pointer& pointer, Vector2 position) const;

    SceneObject* SelectedObject() const { return selected.Get(); }
    void SetSelectedObject(SceneObject* object);
    // True if the selection was made with keys and is visible, so that it is marked.
    bool ShowsSelection() const { return showsSelection && selected && selected->ActiveInHierarchy(); }

    // An open list, which closes with the back key whatever is selected.
    Ref<SceneObject> openList;
    // True if the selected object or the open list handled the last back key, for example to leave a text field.
    bool TookBackKey() const { return tookBackKey; }
    // True if an object under the pointer, such as a list, handled the wheel in this frame.
    bool TookWheel() const { return tookWheel; }

    // The object that a touch at this pixel would reach; null without one.
    SceneObject* ObjectAt(Vector2 pixel) const;

    // Stops sending an event to objects: "OnClick", "OnPress".
    void ExcludeFromNotification(std::string name) { excludeNotifying.push_back(std::move(name)); }
    void ClearExcludingNotification() { excludeNotifying.clear(); }

    void Process();

private:
    friend class TouchArea;

    struct Hit {
        SceneObject* object = nullptr;
        UICamera* camera = nullptr;
    };
    using Call = std::function<void(PointerListener&)>;

    Hit Find(Vector2 pixel) const;
    void ProcessTouches();
    void ProcessMouse();
    void ProcessWheel();
    void ProcessKeys();
    void MoveSelection(Key key);

    Pointer& Take(std::int64_t id, Vector2 position);
    void Move(Pointer& pointer, Vector2 position);
    bool IsSoonAfterClick(double pause) const;
    bool IsNewAtLastClick(const Hit& hit, Vector2 pixel) const;
    bool IsSurprising(const SceneObject& object) const;
    void Press(Pointer& pointer);
    void Release(Pointer& pointer, bool cancelled);
    void StartDrag(Pointer& pointer);
    void Hover(Pointer& pointer, SceneObject* object);
    bool CountClick(SceneObject& object);
    void Click(SceneObject& object);
    void Notify(SceneObject* object, const char* name, const Call& call);

    std::vector<TouchArea*> areas;
    std::vector<Pointer> pointers;
    std::int64_t handled = 0;
    bool handling = false;
    Ref<SceneObject> selected;
    bool showsSelection = false;
    bool tookBackKey = false;
    bool tookWheel = false;
    std::vector<std::string> excludeNotifying;
    Ref<SceneObject> lastClicked;          // until it is hidden
    std::optional<Vector2> lastClickPlace; // none if it was made with a key
    double lastClickAt = -1;
    std::uint64_t lastClickFrame = 0;
    std::string lastClickedName;
    int clicksInARow = 0;
};

}
