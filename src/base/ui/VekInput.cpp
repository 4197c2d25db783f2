/*
 * Gives the program one place to ask for keys, mouse and touches, and can play simulated touches
 * in place of real fingers. The queries read the devices, while the shared State holds the queue
 * of simulated touches and the fingers to ignore. Update must run once per input pass: it first
 * sorts out additional fingers, then moves the simulated touch through Began, Moved and Ended. A
 * hidden object that survives scene changes raises the back event and delays the multi-touch
 * switch.
 */
#include "base/ui/VekInput.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/engine/World.h"
#include "base/ui/Pointers.h"

#include <algorithm>
#include <deque>

namespace tolvex::ui {

namespace {

// The pause between two simulated touches, in seconds.
constexpr double PauseAfterTouch = 0.1;

struct SimulateTouchData {
    Vector2 touchBeginPosition;
    Vector2 touchEndPosition;
    int touchID;
    float dragTime;
    float delay;
};

struct State {
    Event<> onBackPressed;
    Ref<InputFrameHook> inputFrameHookComponent;
    bool isSimulating = false;
    std::deque<SimulateTouchData> simulationQueue; // the first one is running
    Touch simulatedTouch;
    double dragStartsAt = 0;
    // False until an Update has passed since the record started, so that Began isn't skipped.
    bool beginningSeen = false;
    std::vector<std::int64_t> ignoredFingers; // until they are lifted

    void StartRecord() {
        const SimulateTouchData& record = simulationQueue.front();
        isSimulating = true;
        beginningSeen = false;
        simulatedTouch.id = record.touchID;
        simulatedTouch.phase = TouchPhase::Began;
        simulatedTouch.position = record.touchBeginPosition;
        simulatedTouch.tapCount = 1;
        // The touch is already down during the delay; just its movement waits. A negative delay
        // counts as 0.
        dragStartsAt = World::Current().GetTime().RealNow() + std::max(record.delay, 0.F);
        Log::i("[VekInput] Queue touch from: " + record.touchBeginPosition.ToText() +
               " to: " + record.touchEndPosition.ToText());
    }

    // Each phase lasts for at least one input pass, even with long frames.
    void Update(double now) {
        // The first call after a start from outside merely sets the flag and returns, whatever the
        // time.
        if (simulationQueue.empty() || !std::exchange(beginningSeen, true) || now <= dragStartsAt) return;
        const SimulateTouchData& record = simulationQueue.front();
        const double passed = now - dragStartsAt;
        if (simulatedTouch.phase == TouchPhase::Ended) {
            // Ended is kept through the pause: a drag of 0.5 s makes way for the next at 0.6 s.
            // The small addition absorbs rounding errors.
            if (passed + 1e-6 < record.dragTime + PauseAfterTouch) return;
            // `record` refers to this element and must not be used from here on.
            simulationQueue.pop_front();
            if (simulationQueue.empty())
                isSimulating = false;
            else
                StartRecord();
            // The next touch began within this pass, which therefore counts as the one that shows
            // its Began.
            beginningSeen = true;
            return;
        }
        // Asks for Moved first, so even a touch with a time of 0 moves for one pass before it
        // ends.
        if (simulatedTouch.phase == TouchPhase::Moved && passed + 1e-6 >= record.dragTime) {
            simulatedTouch.phase = TouchPhase::Ended;
            simulatedTouch.delta = {};
            return;
        }
        // After 0.2 s of a 0.5 s drag this is 0.4, so x from 100 to 200 gives 140. A time of 0
        // goes straight to the end without dividing.
        const float way = record.dragTime > 0 ? std::min(static_cast<float>(passed) / record.dragTime, 1.F) : 1;
        const Vector2 place = Lerp(record.touchBeginPosition, record.touchEndPosition, way);
        // Must come before the position is overwritten.
        simulatedTouch.delta = place - simulatedTouch.position;
        simulatedTouch.position = place;
        simulatedTouch.phase = TouchPhase::Moved;
    }
};

State& Current() {
    return Process::Get<State>();
}

const Input& Devices() {
    return Process::Get<Input>();
}

std::optional<Key> KeyNamed(std::string_view name) {
    return Enumeration::Parse<Key>(name, true);
}

}

void VekInput::Initialize() {
    if (Current().inputFrameHookComponent) return;
    SceneObject* object = SceneObject::Make("VekInput");
    object->KeepAcrossScenes();
    Current().inputFrameHookComponent = object->AddComponent<InputFrameHook>();
}

Event<>& VekInput::OnBackPressed() {
    return Current().onBackPressed;
}

void InputFrameHook::Frame() {
    // Raised when the key is let go, and not if Pointers has used it.
    if (VekInput::GetKeyUp(Key::Escape) && !Pointers::Get().TookBackKey()) VekInput::OnBackPressed().RaiseEach();
}

Routine InputFrameHook::SwitchMultiTouch(bool enabled) {
    // Waits so that the setting doesn't change in the middle of a frame.
    co_await EndOfFrame();
    Pointers::Get().allowMultiTouch = enabled;
}

void VekInput::SetMultiTouchEnabled(bool enabled) {
    Initialize();
    InputFrameHook& hook = *Current().inputFrameHookComponent;
    // Drops a switch that is still waiting, so the last call in a frame wins.
    hook.StopAllRoutines();
    hook.StartRoutine(hook.SwitchMultiTouch(enabled));
}

bool VekInput::GetKey(Key key) {
    return Devices().IsDown(key);
}
bool VekInput::GetKeyDown(Key key) {
    return Devices().WasPressed(key);
}
bool VekInput::GetKeyUp(Key key) {
    return Devices().WasReleased(key);
}
bool VekInput::GetKey(std::string_view name) {
    // A name that matches no key counts as a key that isn't pressed.
    const auto key = KeyNamed(name);
    return key && GetKey(*key);
}
bool VekInput::GetKeyDown(std::string_view name) {
    const auto key = KeyNamed(name);
    return key && GetKeyDown(*key);
}
bool VekInput::GetKeyUp(std::string_view name) {
    const auto key = KeyNamed(name);
    return key && GetKeyUp(*key);
}

namespace {

float Between(Key less, Key more) {
    // Gives 1 for `more`, -1 for `less`, and 0 for both or neither.
    return static_cast<float>(VekInput::GetKey(more)) - static_cast<float>(VekInput::GetKey(less));
}

}

float VekInput::GetAxis(std::string_view name) {
    constexpr float forPixel = 0.05F;
    constexpr float forStep = 0.1F;
    if (name == "Mouse X") return Devices().MouseDelta().x * forPixel;
    if (name == "Mouse Y") return Devices().MouseDelta().y * forPixel;
    if (name == "Mouse ScrollWheel") return Devices().Wheel().y * forStep;
    if (name == "Horizontal") return Between(Key::Left, Key::Right);
    if (name == "Vertical") return Between(Key::Down, Key::Up);
    return 0;
}

namespace {

bool HasLeft(const Touch& finger) {
    return finger.phase == TouchPhase::Ended || finger.phase == TouchPhase::Canceled;
}

bool IsIgnored(const Touch& finger) {
    return std::ranges::count(Current().ignoredFingers, finger.id) > 0;
}

std::vector<Touch> Fingers() {
    std::vector<Touch> fingers = Devices().Touches();
    std::erase_if(fingers, IsIgnored);
    return fingers;
}

// Without multi-touch, additional fingers are ignored until they are lifted.
void IgnoreFurtherFingers() {
    const std::vector<Touch>& all = Devices().Touches();
    std::vector<std::int64_t>& ignored = Current().ignoredFingers;
    // Forgets lifted fingers, because a later touch may get the same id.
    std::erase_if(ignored, [&](std::int64_t id) { return std::ranges::count(all, id, &Touch::id) == 0; });
    if (Pointers::Get().allowMultiTouch) return;
    bool isTaken = false;
    for (const Touch& finger : all) {
        // Tests for Began, so fingers that were already down when multi-touch was switched off
        // stay valid. If 7 is held and 8 arrives, 8 is ignored, even after 7 is lifted.
        if (isTaken && finger.phase == TouchPhase::Began) ignored.push_back(finger.id);
        // Set after the check, or the first finger would shut itself out.
        isTaken = isTaken || !(HasLeft(finger) || IsIgnored(finger));
    }
}

// A finger counts as the left mouse button.
std::optional<Touch> FingerAsMouse(int button = 0) {
    const std::vector<Touch> fingers = Fingers();
    // Other buttons get no finger, so the callers ask the mouse for them.
    return fingers.empty() || button != 0 ? std::nullopt : std::optional(fingers.front());
}
}

bool VekInput::GetMouseButton(int button) {
    // While a finger is present, it alone decides about the left button.
    if (const auto finger = FingerAsMouse(button)) return !HasLeft(*finger);
    return Devices().IsDown(static_cast<MouseButton>(button));
}
bool VekInput::GetMouseButtonDown(int button) {
    if (const auto finger = FingerAsMouse(button)) return finger->phase == TouchPhase::Began;
    return Devices().WasPressed(static_cast<MouseButton>(button));
}
bool VekInput::GetMouseButtonUp(int button) {
    if (const auto finger = FingerAsMouse(button)) return HasLeft(*finger);
    return Devices().WasReleased(static_cast<MouseButton>(button));
}
Vector2 VekInput::mousePosition() {
    const auto finger = FingerAsMouse();
    return finger ? finger->position : Devices().MousePosition();
}
Vector2 VekInput::mouseScrollDelta() {
    return Devices().Wheel();
}

std::vector<Touch> VekInput::touches() {
    // A simulation hides the real fingers until its queue is empty.
    return isSimulating() ? std::vector{Current().simulatedTouch} : Fingers();
}

int VekInput::touchCount() {
    return isSimulating() ? 1 : static_cast<int>(Fingers().size());
}

std::optional<Touch> VekInput::GetTouch(int index) {
    // Any index gives the simulated touch.
    if (isSimulating()) return Current().simulatedTouch;
    const std::vector<Touch> real = Fingers();
    return index >= 0 && static_cast<std::size_t>(index) < real.size()
               ? std::optional(real[static_cast<std::size_t>(index)])
               : std::nullopt;
}

bool VekInput::isSimulating() {
    return Current().isSimulating;
}

void VekInput::SimulateTouch(Vector2 touchPosition, int touchID, float touchTime, float delay) {
    // A touch is a drag that ends where it began.
    SimulateDrag(touchPosition, touchPosition, touchID, touchTime, delay);
}

void VekInput::SimulateDrag(Vector2 touchBeginPosition, Vector2 touchEndPosition, int touchID, float touchTime,
                            float delay) {
    Pointers::Get(); // its input pass updates the simulation
    State& state = Current();
    state.isSimulating = true;
    state.simulationQueue.push_back({touchBeginPosition, touchEndPosition, touchID, touchTime, delay});
    // A size of 1 means that nothing else is running. Otherwise Update starts this record when its
    // turn comes, and its delay counts from then.
    if (state.simulationQueue.size() == 1)
        state.StartRecord();
    else
        Log::w("Waiting for previous touch simulation completed");
}

void VekInput::Update() {
    IgnoreFurtherFingers();
    Current().Update(World::Current().GetTime().RealNow());
}

}
