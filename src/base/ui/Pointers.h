#pragma once

#include "base/core/Event.h"
#include "base/engine/Input.h"
#include "base/engine/SceneObject.h"
#include "base/ui/DragTaker.h"

#include <functional>
#include <string>
#include <vector>

namespace tolvex::ui {

class PointerListener;
class TouchArea;
class UICamera;

// One finger, or the mouse. Places are pixels of the window.
struct Pointer {
    std::int64_t id = 0;
    Vector2 position;
    Vector2 delta;
    Vector2 totalDelta;       // since it went down
    Ref<SceneObject> current; // what lies under it
    Ref<SceneObject> pressed; // where it went down
    bool isDown = false;
    bool dragStarted = false;
    bool mayClick = false;
    Ref<Component> taker; // who moves with it
    Ref<UICamera> camera; // through which it went down
};

// Carries what pointers and keys do to the objects of the user interface: the input pass at the start of each frame.
// Touches, the mouse and simulated touches are all one here.
class Pointers : public Trackable {
public:
    static Pointers& Get();
    Pointers();

    // The pointer that is being handled, else one that is down; null without one.
    Pointer* CurrentTouch();
    const std::vector<Pointer>& All() const { return pointers; }
    bool allowMultiTouch = true;
    // Once in each input pass, before the pointers are handled.
    Event<> onCustomInput;

    SceneObject* SelectedObject() const { return selected.Get(); }
    void SetSelectedObject(SceneObject* object);
    // True while the selection was made with keys: it is then marked.
    bool ShowsSelection() const { return showsSelection && selected; }

    // The selected object had its own use for the last press of the back key, such as leaving a text field.
    bool TookBackKey() const { return tookBackKey; }
    // Something under the pointer, such as a list, had its own use for the wheel in this frame.
    bool TookWheel() const { return tookWheel; }

    // What would be touched at this pixel; null where nothing of the user interface lies.
    SceneObject* ObjectAt(Vector2 pixel) const;

    // From now on objects are not told of this: "OnClick", "OnPress".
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
    void Press(Pointer& pointer);
    void Release(Pointer& pointer, bool cancelled);
    void StartDrag(Pointer& pointer);
    void Hover(Pointer& pointer, SceneObject* object);
    void Click(SceneObject& object);
    void Notify(SceneObject* object, const char* name, const Call& call);
    void ForTakersAbove(SceneObject* object, const std::function<bool(Component&, DragTaker&)>& visit);

    std::vector<TouchArea*> areas;
    std::vector<Pointer> pointers;
    std::int64_t handled = 0;
    bool handling = false;
    Ref<SceneObject> selected;
    bool showsSelection = false;
    bool tookBackKey = false;
    bool tookWheel = false;
    std::vector<std::string> excludeNotifying;
    Ref<SceneObject> lastClicked;
    double lastClickAt = -1;
};

}
