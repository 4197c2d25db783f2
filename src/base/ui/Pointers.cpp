#include "base/ui/Pointers.h"

#include "base/core/Guarded.h"
#include "base/core/Process.h"
#include "base/engine/World.h"
#include "base/ui/Button.h"
#include "base/ui/Clicks.h"
#include "base/ui/FocusHolder.h"
#include "base/ui/Panel.h"
#include "base/ui/PointerListener.h"
#include "base/ui/ScrollView.h"
#include "base/ui/Slider.h"
#include "base/ui/TextInput.h"
#include "base/ui/TouchArea.h"
#include "base/ui/UICamera.h"
#include "base/ui/VekInput.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

namespace tolvex::ui {

namespace {

constexpr std::int64_t MouseId = -1;
// In UI units, so that distances are the same on every screen.
constexpr float DragBegins = 12;
constexpr float ClickReach = 60;
constexpr double DoubleClickTime = 0.35;
// Between the two clicks of a double click. Players who press BACK several times in a row are slower.
constexpr double DoubleClickPause = 0.25;

bool Hears(const PointerListener& listener) {
    const auto* const component = dynamic_cast<const Component*>(&listener);
    return component && component->ActiveAndEnabled();
}

Vector2 DirectionOf(Key key) {
    switch (key) {
    case Key::Left:
        return {-1, 0};
    case Key::Right:
        return {1, 0};
    case Key::Up:
        return {0, 1};
    case Key::Down:
        return {0, -1};
    default:
        return {};
    }
}

void ForTakersAbove(SceneObject* object, const std::function<bool(Component&, DragTaker&)>& visit) {
    for (; object; object = object->Parent())
        for (DragTaker* const taker : object->GetComponents<DragTaker>()) {
            auto& component = dynamic_cast<Component&>(*taker);
            if (component.ActiveAndEnabled() && visit(component, *taker)) return;
        }
}

Vector2 CenterOf(const TouchArea& area, const UICamera& camera) {
    return camera.WorldToScreen(area.Object().ToWorld(Vector3(area.LocalRect().Center()))).XY();
}

// Another panel, such as a question or the loading sign, has opened above the object since it was selected.
bool IsCovered(const Pointers& pointers, const SceneObject& object) {
    const auto* const area = object.GetComponent<TouchArea>();
    const UICamera* const camera = UICamera::For(object.GetLayer());
    const SceneObject* const top = area && camera ? pointers.ObjectAt(CenterOf(*area, *camera)) : nullptr;
    const Panel* const panel = top ? top->GetComponentInParent<Panel>() : nullptr;
    const SceneObject* holder = &object;
    while (panel && holder && holder != &panel->Object())
        holder = holder->Parent();
    return !holder;
}

bool TakesKeys(const SceneObject& object) {
    return std::ranges::any_of(object.GetComponents<PointerListener>(), [](const PointerListener* listener) {
        return Hears(*listener) && listener->TakesKeys();
    });
}

// An object that can be selected with keys.
struct KeyStop {
    SceneObject* object;
    Vector2 center;
    Vector2 corner; // the upper right one
};

// In reading order. Covered objects can't be selected.
std::vector<KeyStop> KeyStopsIn(const Pointers& pointers, const std::vector<TouchArea*>& areas) {
    std::vector<KeyStop> stops;
    for (const TouchArea* area : areas) {
        SceneObject& object = area->Object();
        const UICamera* const camera = UICamera::For(object.GetLayer());
        if (!camera || !TakesKeys(object)) continue;
        const Vector2 center = CenterOf(*area, *camera);
        const Rect rect = area->LocalRect();
        const Vector2 corner = camera->WorldToScreen(object.ToWorld({rect.Right(), rect.Top(), 0})).XY();
        if (pointers.ObjectAt(center) == &object) stops.push_back({&object, center, corner});
    }
    constexpr float lineHeight = 20;
    std::ranges::sort(stops, [](const KeyStop& a, const KeyStop& b) {
        const float lineA = std::round(a.center.y / lineHeight);
        const float lineB = std::round(b.center.y / lineHeight);
        return lineA != lineB ? lineA > lineB : a.center.x < b.center.x;
    });
    return stops;
}

// In the same row or column if possible, else beyond the edge of `from`; null if there is none. Being off to the side
// counts twice as much as being far away. Only Tab leads to a scroll bar, because the bar keeps Up and Down.
const KeyStop* NearestTowards(Vector2 direction, const KeyStop& from, const std::vector<KeyStop>& stops) {
    const auto ahead = [&](Vector2 way) { return way.x * direction.x + way.y * direction.y; };
    const auto aside = [&](Vector2 way) { return std::abs(way.x * direction.y) + std::abs(way.y * direction.x); };
    const Vector2 half = from.corner - from.center;
    const KeyStop* nearest = nullptr;
    std::pair shortest(true, std::numeric_limits<float>::infinity());
    for (const KeyStop& stop : stops) {
        const auto* const slider = stop.object->GetComponent<Slider>();
        if (slider && slider->direction == BarDirection::TopToBottom) continue;
        const Vector2 way = stop.center - from.center;
        const bool isInLine = aside(way) < std::max(aside(half), aside(stop.corner - stop.center));
        if (ahead(way) <= (isInLine ? 1 : std::abs(ahead(half)))) continue;
        const std::pair distance(!isInLine, ahead(way) + 2 * aside(way));
        if (distance >= shortest) continue;
        shortest = distance;
        nearest = &stop;
    }
    return nearest;
}

}

Pointers& Pointers::Get() {
    return Process::Get<Pointers>();
}

Pointers::Pointers() {
    World::Current().OnInput += {this, &Pointers::Process};
}

Pointer* Pointers::CurrentTouch() {
    const auto wanted = [this](const Pointer& pointer) { return handling ? pointer.id == handled : pointer.isDown; };
    const auto found = std::ranges::find_if(pointers, wanted);
    return found == pointers.end() ? nullptr : &*found;
}

// Finds the topmost camera with an object at this pixel, and its topmost area there.
Pointers::Hit Pointers::Find(Vector2 pixel) const {
    std::vector<UICamera*> cameras = UICamera::All();
    for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
        if (!(*camera)->PixelArea().Contains(pixel)) continue;
        const TouchArea* best = nullptr;
        for (const TouchArea* area : areas)
            if ((*camera)->Sees(area->Object().GetLayer()) && (!best || area->Rank() > best->Rank()) &&
                area->Contains(**camera, pixel))
                best = area;
        if (best) return {&best->Object(), *camera};
    }
    return {};
}

SceneObject* Pointers::ObjectAt(Vector2 pixel) const {
    return Find(pixel).object;
}

void Pointers::Notify(SceneObject* object, const char* name, const Call& call) {
    if (!object || std::ranges::find(excludeNotifying, name) != excludeNotifying.end()) return;
    const Ref<SceneObject> alive = object;
    for (const auto& component : object->GetComponents<PointerListener>()) {
        if (!alive) return;
        if (Hears(*component)) Guarded("the handling of input", [&] { call(*component); });
    }
}

Component* Pointers::TakerAt(const Pointer& pointer, Vector2 position) const {
    if (pointer.taker) return pointer.taker.Get();
    const Vector2 moved = pointer.totalDelta + position - pointer.position;
    Component* wanted = nullptr;
    ForTakersAbove(pointer.pressed.Get(), [&](Component& component, DragTaker& taker) {
        if (taker.WantsDrag(moved)) wanted = &component;
        return wanted != nullptr;
    });
    return wanted;
}

void Pointers::Process() {
    // Areas that were shown in the last frame have been drawn by now.
    for (TouchArea* area : areas)
        area->seenSince = std::min(area->seenSince, World::Current().GetTime().RealNow());
    VekInput::Update();
    onCustomInput.RaiseEach();
    if (VekInput::touchCount() > 0)
        ProcessTouches();
    else
        ProcessMouse();
    ProcessWheel();
    ProcessKeys();
}

Pointer& Pointers::Take(std::int64_t id, Vector2 position) {
    const auto found = std::ranges::find(pointers, id, &Pointer::id);
    if (found != pointers.end()) return *found;
    Pointer& pointer = pointers.emplace_back();
    pointer.id = id;
    pointer.position = position;
    return pointer;
}

void Pointers::ProcessTouches() {
    const std::vector<Touch> touches = VekInput::touches();
    for (const Touch& touch : touches) {
        const bool ends = touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled;
        const bool known = std::ranges::find(pointers, touch.id, &Pointer::id) != pointers.end();
        if (!known && touch.phase != TouchPhase::Began) continue;

        Pointer* pointer = &Take(touch.id, touch.position);
        handled = touch.id;
        handling = true;
        Move(*pointer, touch.position);
        if (touch.phase == TouchPhase::Began && !pointer->isDown) Press(*pointer);
        if (ends) {
            Release(*pointer, touch.phase == TouchPhase::Canceled);
            Hover(*pointer, nullptr);
            std::erase_if(pointers, [&](const Pointer& gone) { return gone.id == touch.id; });
        }
        handling = false;
    }
}

void Pointers::ProcessMouse() {
    Pointer& pointer = Take(MouseId, VekInput::mousePosition());
    handled = MouseId;
    handling = true;
    Move(pointer, VekInput::mousePosition());
    if (VekInput::GetMouseButtonDown(0) && !pointer.isDown) Press(pointer);
    if (pointer.isDown && !VekInput::GetMouseButton(0)) Release(pointer, false);
    handling = false;
}

void Pointers::Move(Pointer& pointer, Vector2 position) {
    pointer.delta = position - pointer.position;
    pointer.position = position;
    const Hit hit = Find(position);
    Hover(pointer, hit.object);
    if (!pointer.isDown || pointer.delta == Vector2{}) return;

    pointer.totalDelta += pointer.delta;
    const UICamera* camera = pointer.camera.Get();
    const float unit = camera && pointer.pressed ? camera->PixelsPerUnit(pointer.pressed->Position()) : 1;
    if (!pointer.dragStarted && pointer.totalDelta.Length() > DragBegins * unit) StartDrag(pointer);
    if (!pointer.dragStarted) return;
    if (pointer.totalDelta.Length() > ClickReach * unit) pointer.mayClick = false;
    const Vector2 moved = pointer.delta * (1 / unit);
    Notify(pointer.pressed.Get(), "OnDrag", [&](PointerListener& listener) { listener.OnDrag(moved); });
    if (auto* taker = dynamic_cast<DragTaker*>(pointer.taker.Get())) taker->OnDragMoved(moved);
}

// Objects under a pointer get hover events even while another object is pressed.
void Pointers::Hover(Pointer& pointer, SceneObject* object) {
    SceneObject* before = pointer.current.Get();
    if (before == object) return;
    pointer.current = object;
    const Ref<SceneObject> now = object;
    SceneObject* dragged = pointer.dragStarted ? pointer.pressed.Get() : nullptr;
    if (dragged) Notify(before, "OnDragOut", [&](PointerListener& listener) { listener.OnDragOut(*dragged); });
    Notify(before, "OnHover", [](PointerListener& listener) { listener.OnHover(false); });
    Notify(now.Get(), "OnHover", [](PointerListener& listener) { listener.OnHover(true); });
    if (dragged) Notify(now.Get(), "OnDragOver", [&](PointerListener& listener) { listener.OnDragOver(*dragged); });
}

// While a frame takes long, the player can't see yet what the last click has done.
bool Pointers::IsSoonAfterClick(double pause) const {
    const Time& time = World::Current().GetTime();
    return time.RealNow() - lastClickAt <= pause || time.FrameNumber() <= lastClickFrame + 1;
}

// True if the last click has opened or closed something at its place.
bool Pointers::IsNewAtLastClick(const Hit& hit, Vector2 pixel) const {
    if (!hit.object || !lastClickPlace) return false;
    // Something that has only moved here, such as the next card, isn't new.
    const bool isNew = !lastClicked || hit.object->GetComponent<TouchArea>()->SeenSince() > lastClickAt;
    // In the object's units, which are much smaller than those of the 3D world around it.
    const auto last = hit.camera->ToLocal(*lastClickPlace, *hit.object);
    const auto now = hit.camera->ToLocal(pixel, *hit.object);
    return isNew && last && now && (*now - *last).Length() <= DragBegins;
}

// True if the player has hardly seen this yet, perhaps because the server took long to answer the last click. Buttons of
// the same name, such as Back, may be pressed quickly one after another.
bool Pointers::IsSurprising(const SceneObject& object) const {
    const auto* const area = object.GetComponent<TouchArea>();
    return area && lastClickAt >= 0 && object.Name() != lastClickedName &&
           World::Current().GetTime().RealNow() - area->SeenSince() <= DoubleClickTime;
}

void Pointers::Press(Pointer& pointer) {
    const Hit hit = Find(pointer.position);
    // The second press of a double click was meant for what was here before.
    const bool isNew = IsNewAtLastClick(hit, pointer.position);
    if (isNew && IsSoonAfterClick(DoubleClickPause)) return;
    pointer.isDown = true;
    pointer.dragStarted = false;
    pointer.mayClick = !isNew || !IsSurprising(*hit.object);
    pointer.totalDelta = {};
    pointer.taker = nullptr;
    pointer.camera = hit.camera;
    pointer.pressed = hit.object;
    // The only button of a message stays selected while the player clicks beside it, so that Enter still confirms.
    const auto* const holder = selected ? selected->GetComponentInParent<FocusHolder>() : nullptr;
    const bool isBeside = holder && selected == holder->OnlyButton() && !(hit.object && TakesKeys(*hit.object));
    if (!isBeside) {
        showsSelection = false;
        // Enter doesn't press a clicked button again.
        SetSelectedObject(hit.object && hit.object->GetComponent<Button>() ? nullptr : hit.object);
    }
    ForTakersAbove(hit.object, [](Component&, DragTaker& taker) {
        taker.OnTouched(true);
        return false;
    });
    Notify(pointer.pressed.Get(), "OnPress", [](PointerListener& listener) { listener.OnPress(true); });
}

void Pointers::StartDrag(Pointer& pointer) {
    pointer.dragStarted = true;
    Notify(pointer.pressed.Get(), "OnDragStart", [](PointerListener& listener) { listener.OnDragStart(); });
    pointer.taker = TakerAt(pointer, pointer.position);
    if (auto* taker = dynamic_cast<DragTaker*>(pointer.taker.Get())) taker->OnDragTaken();
    if (!pointer.taker) return;
    pointer.mayClick = false;
    if (&pointer.taker->Object() != pointer.pressed.Get())
        Notify(pointer.pressed.Get(), "OnPress", [](PointerListener& listener) { listener.OnPress(false); });
}

void Pointers::Release(Pointer& pointer, bool cancelled) {
    if (!pointer.isDown) return;
    pointer.isDown = false;
    const Ref<SceneObject> pressed = pointer.pressed;
    const Ref<SceneObject> current = pointer.current;
    const bool dragged = pointer.dragStarted;
    const bool clicks = !cancelled && pointer.mayClick && pressed && pressed == current;
    const bool toldOfRelease = pointer.taker && &pointer.taker->Object() != pressed.Get();

    if (auto* taker = dynamic_cast<DragTaker*>(pointer.taker.Get())) taker->OnDragLeft();
    ForTakersAbove(pressed.Get(), [](Component&, DragTaker& taker) {
        taker.OnTouched(false);
        return false;
    });
    pointer.taker = nullptr;
    if (!toldOfRelease) Notify(pressed.Get(), "OnPress", [](PointerListener& listener) { listener.OnPress(false); });
    if (dragged) Notify(pressed.Get(), "OnDragEnd", [](PointerListener& listener) { listener.OnDragEnd(); });
    pointer.dragStarted = false;
    if (!clicks || !pressed) return;
    lastClickPlace = pointer.position;
    Click(*pressed);
}

// Counts a click, or a press of a key. False for the second one in a row if it would pay again.
bool Pointers::CountClick(SceneObject& object) {
    clicksInARow = lastClicked == &object && IsSoonAfterClick(DoubleClickTime) ? clicksInARow + 1 : 1;
    lastClicked = &object;
    lastClickedName = object.Name();
    lastClickAt = World::Current().GetTime().RealNow();
    lastClickFrame = World::Current().GetTime().FrameNumber();
    bool& countsOnce = tolvex::Process::Get<Clicks>().countsOnce;
    if (clicksInARow == 1) countsOnce = false;
    // A player who goes on clicking wants to buy more.
    return clicksInARow != 2 || !countsOnce;
}

void Pointers::Click(SceneObject& object) {
    const Ref<SceneObject> clicked = &object;
    if (CountClick(object)) Notify(&object, "OnClick", [](PointerListener& listener) { listener.OnClick(); });
    if (clicksInARow % 2 == 0)
        Notify(clicked.Get(), "OnDoubleClick", [](PointerListener& listener) { listener.OnDoubleClick(); });
}

void Pointers::SetSelectedObject(SceneObject* object) {
    const Ref<SceneObject> before = selected;
    if (before == object) return;
    selected = object;
    const Ref<SceneObject> now = object;
    Notify(before.Get(), "OnSelect", [](PointerListener& listener) { listener.OnSelect(false); });
    if (selected == now) Notify(now.Get(), "OnSelect", [](PointerListener& listener) { listener.OnSelect(true); });
}

void Pointers::ProcessWheel() {
    tookWheel = false;
    const Vector2 steps = VekInput::mouseScrollDelta();
    if (steps == Vector2{}) return;
    for (SceneObject* object = ObjectAt(VekInput::mousePosition()); object && !tookWheel; object = object->Parent())
        Notify(object, "OnScroll",
               [&](PointerListener& listener) { tookWheel = tookWheel || listener.OnScroll(steps); });
}

void Pointers::ProcessKeys() {
    bool spaceWasUsed = false;
    tolvex::Process::Get<Input>().ForEachKeystroke([&](Key key, const std::string& typed) {
        if (key == Key::None) {
            // A space that opened a text field isn't typed into it.
            if (!(std::exchange(spaceWasUsed, false) && typed == " "))
                Notify(selected.Get(), "OnInput", [&](PointerListener& listener) { listener.OnInput(typed); });
            return;
        }
        const bool presses = key == Key::Enter || key == Key::Space;
        if (presses && selected) {
            // The second of two quick presses was meant for what was selected before.
            const bool isMeantForLast = !lastClickPlace && selected != lastClicked &&
                                        (IsSoonAfterClick(DoubleClickPause) || IsSurprising(*selected));
            if (isMeantForLast || IsCovered(*this, *selected) || !CountClick(*selected)) return;
            lastClickPlace.reset();
        }
        bool used = false;
        const Call use = [&](PointerListener& listener) { used = used || listener.OnKey(key); };
        Notify(selected.Get(), "OnKey", use);
        if (key == Key::Escape) {
            Notify(openList.Get(), "OnKey", use);
            tookBackKey = used;
        }
        spaceWasUsed = used && key == Key::Space;
        if (!used) MoveSelection(key);
    });
}

// Tab moves in reading order, arrows to the nearest object in their direction. Both begin at the clicked object. If
// there is none, they select the first object, or the last one with Shift+Tab.
void Pointers::MoveSelection(Key key) {
    const bool isTab = key == Key::Tab;
    const Vector2 direction = DirectionOf(key);
    if (!isTab && direction == Vector2{}) return;
    const std::vector<KeyStop> stops = KeyStopsIn(*this, areas);
    if (stops.empty()) return;

    const auto now = std::ranges::find(stops, (selected ? selected : lastClicked).Get(), &KeyStop::object);
    const bool goesBack = isTab && tolvex::Process::Get<Input>().IsDown(Key::Shift);
    const KeyStop* next = goesBack ? &stops.back() : &stops.front();
    if (now != stops.end()) {
        const std::size_t step = goesBack ? stops.size() - 1 : 1;
        const std::size_t index = static_cast<std::size_t>(now - stops.begin()) + step;
        next = isTab ? &stops[index % stops.size()] : NearestTowards(direction, *now, stops);
    }
    if (!next) return;
    SetSelectedObject(next->object);
    lastClickAt = -1; // the player has chosen it
    showsSelection = true;
    // Brings the neighbours into view, so that the keys also reach them. A page that fills the view stays in its place.
    const auto* const area = next->object->GetComponent<Area>();
    auto* const list = next->object->GetComponentInParent<ScrollView>();
    if (list && area && !list->CenterOnChild()) list->ScrollTo(*area);
    // Typing then replaces a short text, such as a suggested name.
    auto* const field = next->object->GetComponent<TextInput>();
    if (field && !field->multiLine) field->Select(0, field->Value().size());
}

}
