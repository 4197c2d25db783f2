#pragma once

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
    float length = 0;         // in seconds, at the current speed
    float normalizedTime = 0; // in cycles of the clip since the state began: 1.5 is the middle of the second cycle
    bool loops = false;
};

// Runs a state machine that animates its object and all children, with or without a window. Updated after all frame
// calls and routines, and before late-frame calls.
class Animator : public Component {
public:
    const std::shared_ptr<AnimatorController>& Controller() const { return controller.Get(); }
    // Restarts with the controller's states and parameters.
    void SetController(std::shared_ptr<AnimatorController> value);

    // Start state of the first layer, if it isn't the controller's first one, and the position in its clip, 0 to 1.
    std::string entry;
    float entryTime = 0;

    float speed = 1;
    bool ignoresTimeScale = false;
    // Moves the object by the distance that its clips travel.
    bool applyRootMotion = false;
    // If false, hiding the object resets it to its start state. Disabling the component always keeps the state.
    bool keepStateOnHide = false;

    // Unknown parameters are logged and ignored.
    void SetBool(std::string_view name, bool value);
    void SetInt(std::string_view name, int value);
    void SetFloat(std::string_view name, float value);
    void SetTrigger(std::string_view name);
    bool GetBool(std::string_view name) const;
    int GetInt(std::string_view name) const;

    bool HasState(std::string_view state) const; // in the first layer
    // Switches immediately, to a position from 0 to 1 in the clip. False if there is no such state.
    bool Play(std::string_view state, int layer = 0, float normalizedTime = 0);
    // Fades over a fraction of the state's length, or over a time.
    bool CrossFade(std::string_view state, float normalizedDuration, int layer = 0, float normalizedTime = 0);
    bool CrossFadeInSeconds(std::string_view state, float seconds, int layer = 0, float normalizedTime = 0);

    // The current state, or the target of a running fade.
    AnimatorStateInfo CurrentState(int layer = 0) const;
    bool IsInTransition(int layer = 0) const;
    int LayerCount() const { return static_cast<int>(layers.size()); }

    // Restores the start states, the controller's parameters and all initial values.
    void Rebind();
    // Advances immediately by this time.
    void Advance(float seconds);

    void Shown() override;
    void Hidden() override;
    void Started() override;

    DESCRIBED(Animator)

private:
    using Value = AnimationClip::Value;
    using Call = AnimationClip::Call;
    using State = AnimatorController::State;
    using Transition = AnimatorController::Transition;

    // A value that clips animate.
    struct Slot {
        Ref<SceneObject> object;
        AnimationClip::Property property;
        std::string field;
        Ref<Component> component;
        const Member* member = nullptr;
        Value initial{};
        Value shown{};
        Value frozen{}; // start value of a fade that interrupted another
    };
    struct Playing {
        int state = 0;
        float time = 0; // in cycles of the clip
        bool fresh = true;
        bool announced = false;
    };
    struct Layer {
        float weight = 1;
        Playing now;
        Playing before;
        float fade = 0; // remaining seconds; 0: not fading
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
    std::shared_ptr<AnimatorController> bound; // the controller of the states below
    std::vector<float> parameters;
    std::vector<std::uint8_t> raised; // booleans that were true at any time since the last frame, so that quick taps
                                      // count
    std::vector<Layer> layers;
    std::vector<Slot> slots;
    std::map<const AnimationClip*, std::vector<int>> slotsOfClips;
    bool wasHidden = true;
    bool started = false;
};

}
