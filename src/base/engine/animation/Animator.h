#pragma once

#include "base/core/Event.h"
#include "base/engine/Asset.h"
#include "base/engine/Component.h"
#include "base/engine/animation/AnimatorController.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

struct AnimatorStateInfo {
    std::string name;
    std::string tag;
    float length = 0;         // in seconds, at the speed that it has now
    float normalizedTime = 0; // runs of the clip since the state began: 1.5 is the middle of the second
    bool loops = false;
};

// Runs a state machine that moves its object and what lies below, with or without a window. It moves after all frame
// calls and routines, and before the late-frame calls.
class Animator : public Component {
public:
    const std::shared_ptr<AnimatorController>& Controller() const { return controller.Get(); }
    // Begins anew with the states and parameters of this one.
    void SetController(std::shared_ptr<AnimatorController> value);

    // Where the first layer begins when it is not the controller's first state, and how far in its clip, 0 to 1.
    std::string entry;
    float entryTime = 0;

    float speed = 1;
    bool ignoresTimeScale = false;
    // The object itself follows what its clips travel.
    bool applyRootMotion = false;
    // Otherwise hiding the object takes it back to its entry state. Disabling the component always keeps the state.
    bool keepStateOnHide = false;

    // Parameters that the controller does not have are logged and ignored.
    void SetBool(std::string_view name, bool value);
    void SetInt(std::string_view name, int value);
    void SetFloat(std::string_view name, float value);
    void SetTrigger(std::string_view name);
    bool GetBool(std::string_view name) const;
    int GetInt(std::string_view name) const;

    bool HasState(std::string_view state, int layer = 0) const;
    // At once, from a place between 0 and 1 of its clip. False when there is no such state.
    bool Play(std::string_view state, int layer = 0, float normalizedTime = 0);
    // Over a part of the state's length, or over a time.
    bool CrossFade(std::string_view state, float normalizedDuration, int layer = 0, float normalizedTime = 0);
    bool CrossFadeInSeconds(std::string_view state, float seconds, int layer = 0, float normalizedTime = 0);

    // The state it is in, or is fading into.
    AnimatorStateInfo CurrentState(int layer = 0) const;
    bool IsInTransition(int layer = 0) const;
    int LayerCount() const { return static_cast<int>(layers.size()); }
    int FindLayer(std::string_view name) const;
    void SetLayerWeight(int layer, float weight);

    // Back to the entry states, with the parameters as the controller has them, and everything where it was at first.
    void Rebind();
    // Moves by so much time now.
    void Advance(float seconds);

    // A layer and the name of the state that it entered.
    Event<int, const std::string&> onStateEntered;

    void Shown() override;
    void Hidden() override;
    void Started() override;

    DESCRIBED(Animator)

private:
    using Value = AnimationClip::Value;
    using Call = AnimationClip::Call;
    using State = AnimatorController::State;
    using Transition = AnimatorController::Transition;

    // One thing that some clip moves.
    struct Slot {
        Ref<SceneObject> object;
        AnimationClip::Property property;
        std::string field;
        Ref<Component> component;
        const Member* member = nullptr;
        Value initial{};
        Value shown{};
        Value frozen{}; // where a fade that interrupted another began
    };
    struct Playing {
        int state = 0;
        float time = 0; // in runs of the clip
        bool fresh = true;
        bool announced = false;
    };
    struct Layer {
        float weight = 1;
        Playing now;
        Playing before;
        float fade = 0; // in seconds; 0: it is fully in its state
        float faded = 0;
        bool fromFrozen = false;
    };
    struct Blending {
        const AnimationClip* from;
        const AnimationClip* to;
        float amount;
    };

    void Set(std::string_view name, AnimatorParameterType type, float value);
    float Get(std::string_view name) const;
    int FindState(std::string_view state, int layer) const;
    const State& StateOf(int layer, const Playing& playing) const;
    Blending BlendingOf(const State& state) const;
    float LengthOf(const State& state) const;
    float SpeedOf(const State& state) const;

    void Restart();
    void Enter(int layer, int state, float fadeSeconds, float normalizedTime);
    void SetOnEnter(const State& state);
    void Move(int layer, Playing& playing, float seconds, std::vector<Call>* due);
    const Transition* ChooseTransition(int layer);
    bool Holds(const Transition& transition, float played) const;
    bool IsSwitch(int parameter) const;
    void Make(const Call& call);

    int FindSlot(const AnimationClip::Track& track);
    const std::vector<int>& SlotsOf(const AnimationClip& clip);
    Value Read(const Slot& slot) const;
    void Write(const Slot& slot, const Value& value) const;
    void Blend(int layer, const Playing& playing, std::vector<Value>& pose);
    void Pose();

    Asset<AnimatorController> controller;
    std::shared_ptr<AnimatorController> bound; // what the states below belong to
    std::vector<float> parameters;
    std::vector<std::uint8_t> raised; // switches that were on since the last frame, however short: quick taps count
    std::vector<Layer> layers;
    std::vector<Slot> slots;
    std::map<const AnimationClip*, std::vector<int>> slotsOfClips;
    bool wasHidden = true;
    bool started = false;
};

}
