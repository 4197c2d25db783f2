#pragma once

#include "base/core/Describe.h"
#include "base/core/Event.h"
#include "base/engine/Routine.h"
#include "base/engine/SceneObject.h"

namespace tolvex {

// The behaviour of a scene object. Constructors only set values; all other setup belongs in Created.
class Component : public Trackable {
public:
    // Called after a template or AddComponent has built it; on a hidden object, when it is first shown.
    virtual void Created() {}
    // Called each time the object becomes visible or hidden while the component is enabled.
    virtual void Shown() {}
    virtual void Hidden() {}
    // Called once, before the first Frame or LateFrame.
    virtual void Started() {}
    virtual void FixedStep() {}
    virtual void Frame() {}
    virtual void LateFrame() {}
    // Called once, if Created was called. References to it are still valid here.
    virtual void Destroyed() {}
    // An animation has changed a described field.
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

    // Runs immediately until the first wait. Stops when the object is hidden or destroyed.
    RoutineHandle StartRoutine(Routine routine);
    // Keeps the function and its captures while the routine runs.
    template<class F>
        requires std::is_invocable_r_v<Routine, F&>
    RoutineHandle StartRoutine(F function) {
        auto kept = std::make_shared<F>(std::move(function));
        Routine routine = (*kept)();
        routine.Keep(std::move(kept));
        return StartRoutine(std::move(routine));
    }
    void StopAllRoutines();

    // Calls after a delay in game time, even if the object is hidden, until this component is destroyed.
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
    std::size_t place = 0; // index in the world's list of components with frame calls
};

// An event to which a template can subscribe one or more methods; code can add more.
template<>
struct TypeMaker<Event<>> {
    static constexpr Type Make() { return {.kind = Kind::Value, .size = sizeof(Event<>), .info = &typeid(Event<>)}; }
};

}
