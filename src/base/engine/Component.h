#pragma once

#include "base/core/Describe.h"
#include "base/core/Event.h"
#include "base/engine/Routine.h"
#include "base/engine/SceneObject.h"

namespace tolvex {

// What a scene object does. Constructors only set values; everything else begins with Created.
class Component : public Trackable {
public:
    // When a template or AddComponent has built it; of a hidden object, when it is first shown.
    virtual void Created() {}
    // Each time the object comes into view with the component enabled, and leaves it again.
    virtual void Shown() {}
    virtual void Hidden() {}
    // Once, before its first frame or late-frame call.
    virtual void Started() {}
    virtual void FixedStep() {}
    virtual void Frame() {}
    virtual void LateFrame() {}
    // Once, when it was created at all; it still reads as alive here.
    virtual void Destroyed() {}
    // An animation has written into a described field.
    virtual void FieldChanged(const Member&) {}

    SceneObject& Object() const { return *object; }
    bool Enabled() const { return enabled; }
    void SetEnabled(bool value);
    bool ActiveAndEnabled() const { return enabled && object->ActiveInHierarchy(); }
    // Removes this component alone.
    void Destroy();

    template<class T>
    T* GetComponent() const {
        return object->GetComponent<T>();
    }

    // Runs at once up to its first wait, and ends when the object is hidden or destroyed.
    RoutineHandle StartRoutine(Routine routine);
    // Keeps the function, and so what it has captured, for as long as the routine runs.
    template<class F>
        requires std::is_invocable_r_v<Routine, F&>
    RoutineHandle StartRoutine(F function) {
        auto kept = std::make_shared<F>(std::move(function));
        Routine routine = (*kept)();
        routine.Keep(std::move(kept));
        return StartRoutine(std::move(routine));
    }
    void StopAllRoutines();

    // Calls later in game time, also on a hidden object, until this component is destroyed.
    void CallLater(Delegate<> call, double seconds);
    void CallRepeatedly(Delegate<> call, double firstAfter, double every);
    void CancelCall(const Delegate<>& call);
    bool IsCallPending(const Delegate<>& call) const;

    ~Component() override = default;

    DESCRIBED(Component)

private:
    friend class SceneObject;
    friend class World;

    void UpdateShown();
    void End();

    SceneObject* object = nullptr;
    bool enabled = true;
    bool created = false;
    bool shown = false;
    bool started = false;
    bool ended = false;
    std::size_t place = 0; // in the world's list of those that get frame calls
};

// An event to which a template subscribes one method or a list of them; code may add more.
template<>
struct TypeMaker<Event<>> {
    static constexpr Type Make() { return {.kind = Kind::Value, .size = sizeof(Event<>), .info = &typeid(Event<>)}; }
};

}
