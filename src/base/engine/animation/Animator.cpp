/*
 * Runs the layered states of a controller and writes the resulting values to scene objects and
 * component fields. Advance moves each layer, takes at most one transition per layer and collects
 * the calls that are due; then Pose computes and writes the values, and the calls are made last. A
 * slot is one animated value with its initial and last shown state, shared by the tracks that lead
 * to it. Layers and parameters are indexed by the bound controller, so a changed controller has to
 * pass through Restart before they are used.
 */
#include "base/engine/animation/Animator.h"

#include "base/core/Guarded.h"
#include "base/core/Log.h"
#include "base/core/ValueText.h"
#include "base/engine/World.h"
#include "base/engine/animation/AnimationPass.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

using Property = AnimationClip::Property;
using Value = AnimationClip::Value;

Quaternion RotationIn(const Value& value) {
    return {value[0], value[1], value[2], value[3]};
}
Value ToValue(Quaternion q) {
    return {q.w, q.x, q.y, q.z};
}
// The unused fourth number becomes 0, so whole Values can be compared with == in Rebind and Pose.
Value ToValue(Vector3 v) {
    return {v.x, v.y, v.z};
}

// An amount of 1 or more returns the target exactly, without rounding from the interpolation.
// Rotations need Slerp, as mixing their four numbers one by one would not keep unit length.
Value Mix(Property property, const Value& from, const Value& to, float amount) {
    if (amount >= 1) return to;
    if (property == Property::Rotation) return ToValue(Slerp(RotationIn(from), RotationIn(to), amount));
    // An active state can't be mixed, so it flips halfway: 0.49 keeps the old one, 0.5 takes the
    // new one.
    if (property == Property::Active) return amount >= 0.5F ? to : from;
    Value mixed;
    for (std::size_t i = 0; i < mixed.size(); ++i)
        mixed[i] = Lerp(from[i], to[i], amount);
    return mixed;
}

// Fields that clips can animate: numbers, booleans, vectors and colours.
Value ReadField(const Member& member, const void* place) {
    const std::type_info& type = *member.type->info;
    if (type == typeid(float)) return {*static_cast<const float*>(place)};
    if (type == typeid(bool)) return {*static_cast<const bool*>(place) ? 1.F : 0.F};
    if (type == typeid(Vector3)) return ToValue(*static_cast<const Vector3*>(place));
    if (type == typeid(Vector2)) {
        const Vector2 v = *static_cast<const Vector2*>(place);
        return {v.x, v.y};
    }
    if (type == typeid(Color)) {
        const Color c = *static_cast<const Color*>(place);
        return {c.r, c.g, c.b, c.a};
    }
    // Other types go through their text form: first as a colour, then as a number, and 0 if it is
    // neither.
    const std::string text = WriteText(*member.type, place);
    if (const auto color = Color::FromText(text)) return {color->r, color->g, color->b, color->a};
    return {ReadText<float>(text).value_or(0)};
}

// Reverses ReadField. Types without their own branch are set through text: Kind::Value as a
// colour, the rest as a rounded whole number, so that 2.6 is written as 3.
void WriteField(const Member& member, void* place, const Value& value) {
    const std::type_info& type = *member.type->info;
    if (type == typeid(float))
        *static_cast<float*>(place) = value[0];
    else if (type == typeid(bool))
        *static_cast<bool*>(place) = value[0] >= 0.5F;
    else if (type == typeid(Vector3))
        *static_cast<Vector3*>(place) = {value[0], value[1], value[2]};
    else if (type == typeid(Vector2))
        *static_cast<Vector2*>(place) = {value[0], value[1]};
    else if (type == typeid(Color))
        *static_cast<Color*>(place) = {value[0], value[1], value[2], value[3]};
    else if (member.type->kind == Kind::Value)
        ReadText(*member.type, place, Color{value[0], value[1], value[2], value[3]}.ToText());
    else
        ReadText(*member.type, place, std::to_string(std::lround(value[0])));
}

// The cast to void* gives the start of the most derived object, which can differ from the address
// of its Component part.
void* FieldOf(Component& component, const Member& member) {
    return member.In(dynamic_cast<void*>(&component));
}

}

DESCRIBE(Animator, Component) {
    FIELDS(controller, entry, entryTime, speed, ignoresTimeScale, applyRootMotion, keepStateOnHide);
}

// Rebind still has the old controller's slots here, so their initial values return before the new
// states begin.
void Animator::SetController(std::shared_ptr<AnimatorController> value) {
    controller = std::move(value);
    Rebind();
}

// Restarts if the controller has changed or the object was hidden without keepStateOnHide.
// Otherwise the states continue where they stopped.
void Animator::Shown() {
    AnimationPass::Get().Add(*this);
    const bool anew = bound != Controller() || (wasHidden && !keepStateOnHide);
    wasHidden = false;
    if (!anew) return;
    Restart();
    // Before Started, child objects may lack their bones, and a failed search for a target would
    // be remembered.
    if (started) Pose();
}

// Shows the first pose. Created would be too early: components of child objects may create the bones after this one.
void Animator::Started() {
    started = true;
    Pose();
}

void Animator::Hidden() {
    AnimationPass::Get().Remove(*this);
    // Disabling just the component leaves the object active in the hierarchy, so this stays false
    // and Shown keeps the state.
    if (!Object().ActiveInHierarchy()) wasHidden = true;
}

void Animator::Rebind() {
    // Values that other code has changed since the last frame stay.
    for (Slot& slot : slots)
        if (Read(slot) == slot.shown) Write(slot, slot.initial);
    // Both must be cleared together, because slotsOfClips holds indices into slots. The next Pose
    // searches for the targets again and reads new initial values.
    slots.clear();
    slotsOfClips.clear();
    Restart();
    if (started && ActiveAndEnabled()) Pose();
}

// Resets the states and parameters but leaves the slots, so that the initial values stored before
// the first animation aren't replaced by animated ones.
void Animator::Restart() {
    bound = Controller();
    layers.clear();
    parameters.clear();
    if (!bound) return;
    for (const auto& parameter : bound->parameters)
        parameters.push_back(parameter.value);
    // Parameters and raised need their full size before the loop below, because SetOnEnter writes
    // to parameters by index.
    raised.assign(parameters.size(), 0);
    for (const auto& layer : bound->layers) {
        layers.push_back({.weight = layer.weight, .now = {.state = layer.entry}});
        SetOnEnter(layer.states[static_cast<std::size_t>(layer.entry)]);
    }
    // Expects a controller with at least one layer. The time also applies to the default state,
    // which remains if Play finds no state named by entry. Since bound is already set, Play
    // doesn't restart again.
    layers[0].now.time = entryTime;
    if (!entry.empty()) Play(entry, 0, entryTime);
}

// An unknown name is logged and dropped. A wrong type is logged too, but the value is still
// stored.
void Animator::Set(std::string_view name, AnimatorParameterType type, float value) {
    if (bound != Controller()) Restart();
    const int index = bound ? bound->FindParameter(name) : -1;
    if (index < 0) {
        Log::w("The animator of " + Object().Name() + " has no parameter " + std::string(name), LogGroup::Assets);
        return;
    }
    const auto place = static_cast<std::size_t>(index);
    if (bound->parameters[place].type != type)
        Log::w("The animator parameter " + std::string(name) + " is not of type " + Enumeration::Name(type),
               LogGroup::Assets);
    parameters[place] = value;
    // Remembers a true value until the end of the next Advance, even if the parameter is set back
    // to false before then.
    if (value != 0) raised[place] = 1;
}

// Returns 0 for an unknown name, and also before Restart has bound a controller.
float Animator::Get(std::string_view name) const {
    const int index = bound ? bound->FindParameter(name) : -1;
    return index < 0 ? 0 : parameters[static_cast<std::size_t>(index)];
}

void Animator::SetBool(std::string_view name, bool value) {
    Set(name, AnimatorParameterType::Bool, value ? 1 : 0);
}
void Animator::SetInt(std::string_view name, int value) {
    Set(name, AnimatorParameterType::Int, static_cast<float>(value));
}
void Animator::SetFloat(std::string_view name, float value) {
    Set(name, AnimatorParameterType::Float, value);
}
// Stays set across updates until a transition that tests it is taken.
void Animator::SetTrigger(std::string_view name) {
    Set(name, AnimatorParameterType::Trigger, 1);
}
bool Animator::GetBool(std::string_view name) const {
    return Get(name) != 0;
}
int Animator::GetInt(std::string_view name) const {
    return static_cast<int>(std::lround(Get(name)));
}

// Searches the assigned controller, not the bound one, so it also works before the first Restart.
// Callers must restart on a mismatch before they use the index.
int Animator::FindState(std::string_view state, int layer) const {
    const auto& states = Controller();
    if (!states || layer < 0 || layer >= static_cast<int>(states->layers.size())) return -1;
    return states->layers[static_cast<std::size_t>(layer)].Find(state);
}

bool Animator::HasState(std::string_view state) const {
    return FindState(state, 0) >= 0;
}

bool Animator::Play(std::string_view state, int layer, float normalizedTime) {
    return CrossFadeInSeconds(state, 0, layer, normalizedTime);
}

bool Animator::CrossFade(std::string_view state, float normalizedDuration, int layer, float normalizedTime) {
    const int found = FindState(state, layer);
    // Passes the unknown name on so that the warning is logged in one place.
    if (found < 0) return CrossFadeInSeconds(state, 0, layer, normalizedTime);
    if (bound != Controller()) Restart();
    const auto& target = bound->layers[static_cast<std::size_t>(layer)].states[static_cast<std::size_t>(found)];
    // The fraction refers to the length at the current speed: 0.25 of a 2 second clip at double
    // speed fades for 0.25 seconds. Without forward speed the length is 0 and the switch is
    // immediate.
    const float pace = SpeedOf(target) * speed;
    const float length = pace > 0 ? LengthOf(target) / pace : 0;
    return CrossFadeInSeconds(state, normalizedDuration * length, layer, normalizedTime);
}

bool Animator::CrossFadeInSeconds(std::string_view state, float seconds, int layer, float normalizedTime) {
    const int found = FindState(state, layer);
    if (found < 0) {
        Log::w("The animator of " + Object().Name() + " has no state " + std::string(state), LogGroup::Assets);
        return false;
    }
    if (bound != Controller()) Restart();
    Enter(layer, found, seconds, normalizedTime);
    return true;
}

// Writes the values directly, without marking them in raised.
void Animator::SetOnEnter(const State& state) {
    for (const auto& [parameter, value] : state.sets)
        parameters[static_cast<std::size_t>(parameter)] = value;
}

// A duration of 0 switches at once and also ends a running fade, because fade becomes 0.
void Animator::Enter(int index, int state, float fadeSeconds, float normalizedTime) {
    Layer& layer = layers[static_cast<std::size_t>(index)];
    if (fadeSeconds > 0) {
        // Only two states can be mixed, so a new fade during a fade starts from the current pose.
        layer.fromFrozen = layer.fade > 0;
        if (layer.fromFrozen)
            for (Slot& slot : slots)
                slot.frozen = slot.shown;
        // The old state keeps its time, so Advance can continue its movement during the fade.
        layer.before = layer.now;
    }
    // A new Playing is fresh and not announced, so calls at the exact start time and the state's
    // own calls are made, even when a state is entered again.
    layer.now = {.state = state, .time = normalizedTime};
    // Here fade is the whole duration and faded the part that has passed; Pose divides the two.
    layer.fade = fadeSeconds;
    layer.faded = 0;
    SetOnEnter(StateOf(index, layer.now));
}

const AnimatorController::State& Animator::StateOf(int layer, const Playing& playing) const {
    return bound->layers[static_cast<std::size_t>(layer)].states[static_cast<std::size_t>(playing.state)];
}

// The two clips that a state currently blends, and the weight of the second.
Animator::Blending Animator::BlendingOf(const State& state) const {
    const auto& motions = state.motions;
    if (motions.size() < 2 || state.motionParameter < 0)
        return {motions.empty() ? nullptr : motions[0].clip.get(), nullptr, 0};
    const float value = parameters[static_cast<std::size_t>(state.motionParameter)];
    // Finds the pair of motions around the value and expects their at values to rise. With motions
    // at 0, 2 and 6, a value of 3 gives the last two and the amount (3 - 2) / (6 - 2) = 0.25.
    // Values outside the range are clamped to the first or last motion.
    std::size_t next = 1;
    while (next + 1 < motions.size() && motions[next].at < value)
        ++next;
    const auto& from = motions[next - 1];
    const auto& to = motions[next];
    const float amount = std::clamp((value - from.at) / (to.at - from.at), 0.F, 1.F);
    if (state.blends) return {from.clip.get(), to.clip.get(), amount};
    // Without blending, a motion plays until the value reaches the next one: in that example 3
    // still plays the motion at 2, and 6 plays the last.
    return {amount < 1 ? from.clip.get() : to.clip.get(), nullptr, 0};
}

// Two blended clips share one cycle, whose length is mixed as well: 1 and 2 seconds with an amount
// of 0.25 give 1.25 seconds.
float Animator::LengthOf(const State& state) const {
    const Blending clips = BlendingOf(state);
    if (!clips.from) return 0;
    return clips.to ? Lerp(clips.from->length, clips.to->length, clips.amount) : clips.from->length;
}

// Leaves out the animator's own speed, which callers multiply in.
float Animator::SpeedOf(const State& state) const {
    return state.speed * (state.speedParameter < 0 ? 1 : parameters[static_cast<std::size_t>(state.speedParameter)]);
}

AnimatorStateInfo Animator::CurrentState(int layer) const {
    if (layer < 0 || layer >= LayerCount()) return {};
    const Playing& now = layers[static_cast<std::size_t>(layer)].now;
    const State& state = StateOf(layer, now);
    const float pace = SpeedOf(state) * speed;
    const AnimationClip* clip = BlendingOf(state).from;
    // When paused or playing backwards, the length is given without speed, which avoids a division
    // by 0 or a negative length.
    return {state.name, state.tag, pace > 0 ? LengthOf(state) / pace : LengthOf(state), now.time, clip && clip->loops};
}

bool Animator::IsInTransition(int layer) const {
    return layer >= 0 && layer < LayerCount() && layers[static_cast<std::size_t>(layer)].fade > 0;
}

void Animator::Advance(float seconds) {
    if (bound != Controller()) Restart();
    if (!bound) return;
    std::vector<Call> due;
    for (int i = 0; i < LayerCount(); ++i) {
        Layer& layer = layers[static_cast<std::size_t>(i)];
        if (layer.fade > 0) {
            // Without a list, the outgoing state just advances its time: it makes no calls and
            // adds no root motion.
            Move(i, layer.before, seconds, nullptr);
            // The absolute value lets a fade also finish when the animator plays backwards. At
            // speed 0 the fade stands still.
            layer.faded += seconds * std::abs(speed);
            if (layer.faded >= layer.fade) layer.fade = 0;
        }
        Move(i, layer.now, seconds, &due);
        // Checked once per layer and update, also during a fade, so a chain of states takes one
        // update for each step.
        if (const Transition* next = ChooseTransition(i)) {
            Enter(i, next->to, next->fade, 0);
            // Apply the start of the new state immediately, including its first call.
            Move(i, layer.now, 0, &due);
        }
        // The state's own calls are added once after it was entered, behind those of its clip. A
        // state that is left in its first update never gets here.
        if (!std::exchange(layer.now.announced, true)) {
            const State& state = StateOf(i, layer.now);
            due.insert(due.end(), state.calls.begin(), state.calls.end());
        }
    }
    // Cleared after the loop, so that the transitions of all layers see the same short taps.
    std::ranges::fill(raised, 0);
    Pose();
    // A handler can switch states or destroy this animator. The calls are therefore copies, made
    // after the pose is complete, and the reference is checked before each one.
    const Ref<Animator> self = this;
    for (const Call& call : due)
        if (self) Make(call);
}

// Advances a state and collects the clip's calls in this time span.
void Animator::Move(int layer, Playing& playing, float seconds, std::vector<Call>* due) {
    const State& state = StateOf(layer, playing);
    const float length = LengthOf(state);
    // Limit the number of cycles: after a day, a float would be too large to add one frame's step.
    constexpr float mostRuns = 1024;
    // Keeps the position within the cycle, as 512 is a whole number: 1024.5 becomes 512.5. The
    // time also stays at 512 or more, so a Played condition up to that count still holds.
    if (playing.time > mostRuns) playing.time = std::fmod(playing.time, mostRuns / 2) + mostRuns / 2;
    const float before = playing.time;
    // Time counts cycles: 0.5 seconds of a 2 second clip add 0.25. A state without length
    // completes one cycle per call, even if seconds is 0.
    playing.time += length > 0 ? seconds * speed * SpeedOf(state) / length : 1;

    const Blending clips = BlendingOf(state);
    // Only the clip with the greater share makes calls and moves the object, so blended walks
    // don't produce double footsteps.
    const AnimationClip* clip = clips.amount > 0.5F ? clips.to : clips.from;
    if (!due || !clip) return;
    std::vector<std::pair<float, const Call*>> passed;
    for (const Call& call : clip->calls) {
        const float place = clip->length > 0 ? call.time / clip->length : 0;
        // Starts at the call's last place up to the old time. Going from 1.9 to 2.3 with a call at
        // 0.25, it tries 1.25, which is over, then 2.25, which is due, and stops at 3.25.
        float run = clip->loops ? std::max(std::floor(before - place), 0.F) : 0;
        for (; run + place <= playing.time; ++run) {
            // The old time itself was covered by the previous move, so it counts just for a fresh
            // state. Otherwise a call exactly on the border would be made twice.
            const bool isNew = run + place > before || (playing.fresh && run + place == before);
            if (isNew) passed.emplace_back(run + place, &call);
            if (!clip->loops) break;
        }
    }
    playing.fresh = false;
    // The loop above goes call by call, so a long step over several cycles collects them out of
    // order. Calls at the same time keep their order in the clip.
    std::ranges::stable_sort(passed, {}, &std::pair<float, const Call*>::first);
    for (const auto& [at, call] : passed)
        due->push_back(*call);
    if (applyRootMotion) {
        // A quarter of a cycle moves the object by a quarter of travel, turned into its current
        // direction. Playing backwards gives a negative share.
        const float runs = playing.time - before;
        Object().SetLocalPosition(Object().LocalPosition() + Object().LocalRotation() * (clip->travel * runs));
    }
}

const AnimatorController::Transition* Animator::ChooseTransition(int index) {
    const auto& layer = bound->layers[static_cast<std::size_t>(index)];
    const Playing& now = layers[static_cast<std::size_t>(index)].now;
    // Transitions from any state come before those of the current state, and the first one that
    // holds wins.
    for (const auto* transitions : {&layer.fromAny, &StateOf(index, now).transitions}) {
        for (const Transition& transition : *transitions) {
            if (!Holds(transition, now.time)) continue;
            // Uses up the triggers of the chosen transition, so they don't fire again and later
            // layers no longer see them. Triggers of transitions that don't hold stay set.
            for (const auto& condition : transition.conditions)
                if (condition.parameter >= 0 && bound->parameters[static_cast<std::size_t>(condition.parameter)].type ==
                                                    AnimatorParameterType::Trigger)
                    parameters[static_cast<std::size_t>(condition.parameter)] = 0;
            return &transition;
        }
    }
    return nullptr;
}

bool Animator::Holds(const Transition& transition, float played) const {
    using Test = AnimatorController::Condition::Test;
    // A transition without conditions holds immediately.
    return std::ranges::all_of(transition.conditions, [&](const auto& condition) {
        // Conditions without a parameter have a negative index, which must not be converted to a
        // huge unsigned one.
        const auto place = static_cast<std::size_t>(std::max(condition.parameter, 0));
        const float value = condition.parameter < 0 ? 0 : parameters[place];
        switch (condition.test) {
        case Test::Set:
            // A boolean set to true and back to false between two updates still counts as set
            // here, and for Unset it counts as false one update later.
            return value != 0 || (raised[place] && IsSwitch(condition.parameter));
        case Test::Unset:
            return value == 0 && !(raised[place] && IsSwitch(condition.parameter));
        case Test::Equal:
            return value == condition.value;
        case Test::Unequal:
            return value != condition.value;
        case Test::Above:
            return value > condition.value;
        case Test::Below:
            return value < condition.value;
        case Test::Played:
            // Compares cycles, not seconds: 0.9 holds once 90 percent of the clip has played.
            return played >= condition.value;
        }
        return false;
    });
}

// Triggers are excluded: their raised mark would outlast the reset in ChooseTransition and let a
// used trigger count again in the same update.
bool Animator::IsSwitch(int parameter) const {
    return bound->parameters[static_cast<std::size_t>(parameter)].type == AnimatorParameterType::Bool;
}

// Searches from the animator's object upwards and stops at the first component with the handler,
// so one call reaches one component at most.
void Animator::Make(const Call& call) {
    for (SceneObject* object = &Object(); object; object = object->Parent()) {
        for (std::size_t i = 0; i < object->Components().size(); ++i) {
            Component& component = *object->Components()[i];
            const Description* description = Description::Of(typeid(component));
            const HandlerMethod* method = description ? description->FindHandler(call.method) : nullptr;
            if (!method) continue;
            Guarded("the call of an animation", [&] { method->Call(dynamic_cast<void*>(&component), call.argument); });
            return;
        }
    }
    AnimationPass::Get().ReportUnheard(call.method);
}

int Animator::FindSlot(const AnimationClip::Track& track) {
    // Both kinds end as a quaternion, so tracks of either kind on the same object share a slot
    // instead of overwriting each other.
    const Property property = track.property == Property::Angles ? Property::Rotation : track.property;
    SceneObject* object = track.target.empty() ? &Object() : Object().Find(track.target);
    if (!object) object = Object().FindDeepChild(track.target);
    if (!object) return -1;
    for (std::size_t i = 0; i < slots.size(); ++i)
        if (slots[i].object == object && slots[i].property == property && slots[i].field == track.field)
            return static_cast<int>(i);

    Slot slot{.object = object, .property = property, .field = track.field};
    // Stops at the first component that has the field, so slot.component is then its owner.
    for (std::size_t i = 0; property == Property::Field && !slot.member && i < object->Components().size(); ++i) {
        Component& component = *object->Components()[i];
        const Description* description = Description::Of(typeid(component));
        slot.member = description ? description->Find(track.field) : nullptr;
        slot.component = &component;
    }
    if (property == Property::Field && !slot.member) return -1;
    // Has to happen before any clip writes to this value, or an animated value would be taken for
    // the initial one.
    slot.initial = slot.shown = slot.frozen = Read(slot);
    slots.push_back(std::move(slot));
    return static_cast<int>(slots.size()) - 1;
}

// Holds one slot index per track, in track order. Targets that weren't found stay -1, and are not
// searched again until Rebind.
const std::vector<int>& Animator::SlotsOf(const AnimationClip& clip) {
    const auto [found, isNew] = slotsOfClips.try_emplace(&clip);
    if (isNew)
        for (const AnimationClip::Track& track : clip.tracks)
            found->second.push_back(FindSlot(track));
    return found->second;
}

Value Animator::Read(const Slot& slot) const {
    // For a destroyed object or component the last shown value stands in, and Write does nothing.
    if (!slot.object || (slot.member && !slot.component)) return slot.shown;
    switch (slot.property) {
    case Property::Position:
        return ToValue(slot.object->LocalPosition());
    case Property::Rotation:
    case Property::Angles:
        return ToValue(slot.object->LocalRotation());
    case Property::Scale:
        return ToValue(slot.object->LocalScale());
    case Property::Active:
        return {slot.object->ActiveSelf() ? 1.F : 0.F};
    case Property::Field:
        return ReadField(*slot.member, FieldOf(*slot.component, *slot.member));
    }
    return {};
}

void Animator::Write(const Slot& slot, const Value& value) const {
    if (!slot.object || (slot.member && !slot.component)) return;
    switch (slot.property) {
    case Property::Position:
        return slot.object->SetLocalPosition({value[0], value[1], value[2]});
    case Property::Rotation:
    case Property::Angles:
        return slot.object->SetLocalRotation(RotationIn(value));
    case Property::Scale:
        return slot.object->SetLocalScale({value[0], value[1], value[2]});
    case Property::Active:
        return slot.object->SetActive(value[0] >= 0.5F);
    case Property::Field:
        WriteField(*slot.member, FieldOf(*slot.component, *slot.member), value);
        // The value was written straight to memory, so the component has to be told about the
        // change.
        return slot.component->FieldChanged(*slot.member);
    }
}

// Applies a state on top of the current slot values.
void Animator::Blend(int layer, const Playing& playing, std::vector<Value>& pose) {
    const Blending clips = BlendingOf(StateOf(layer, playing));
    // The first clip is applied fully and the second mixed over it: 10 and 20 with an amount of
    // 0.25 give 12.5. A slot that a clip doesn't animate keeps the value already in pose.
    for (const auto& [clip, amount] : {std::pair(clips.from, 1.F), std::pair(clips.to, clips.amount)}) {
        if (!clip || amount <= 0) continue;
        // Looping clips use the fraction, so 2.25 becomes 0.25. Others stop at their first or last
        // pose.
        const float run = clip->loops ? playing.time - std::floor(playing.time) : std::clamp(playing.time, 0.F, 1.F);
        const std::vector<int>& places = SlotsOf(*clip);
        pose.resize(slots.size());
        for (std::size_t i = 0; i < places.size(); ++i) {
            if (places[i] < 0) continue;
            const auto place = static_cast<std::size_t>(places[i]);
            const AnimationClip::Track& track = clip->tracks[i];
            Value value = track.At(run * clip->length, clip->length);
            // Converted after At has interpolated the degrees, because a quaternion can't tell a
            // full turn from none.
            if (track.property == Property::Angles)
                value = ToValue(Quaternion::FromEuler({value[0], value[1], value[2]}));
            pose[place] = Mix(slots[place].property, pose[place], value, amount);
        }
    }
}

void Animator::Pose() {
    // Create the slots of all clips first, so that all initial values are stored.
    for (int i = 0; i < LayerCount(); ++i) {
        const Layer& layer = layers[static_cast<std::size_t>(i)];
        for (const Playing* playing : {&layer.now, &layer.before})
            for (const auto& motion : StateOf(i, *playing).motions)
                SlotsOf(*motion.clip);
    }
    // Each pose begins with the initial values, so a value returns to its initial one when no
    // current clip animates it.
    std::vector<Value> pose;
    for (const Slot& slot : slots)
        pose.push_back(slot.initial);
    for (int i = 0; i < LayerCount(); ++i) {
        const Layer& layer = layers[static_cast<std::size_t>(i)];
        if (layer.weight <= 0) continue;
        // The result of the layers below is the base for both sides of a fade and for this layer's
        // weight.
        const std::vector<Value> below = pose;
        Blend(i, layer.now, pose);
        if (layer.fade > 0) {
            std::vector<Value> from = below;
            if (layer.fromFrozen)
                std::ranges::transform(slots, from.begin(), &Slot::frozen);
            else
                Blend(i, layer.before, from);
            const float amount = layer.faded / layer.fade;
            // Starts and ends the fade gently: a quarter of the time gives 0.0625 * 2.5, about
            // 0.16, and half gives 0.5.
            const float eased = amount * amount * (3 - 2 * amount);
            for (std::size_t k = 0; k < pose.size(); ++k)
                pose[k] = Mix(slots[k].property, from[k], pose[k], eased);
        }
        // A layer with weight 0.3 moves each value 30 percent of the way from the layers below. At
        // full weight the loop doesn't run.
        for (std::size_t k = 0; k < pose.size() && layer.weight < 1; ++k)
            pose[k] = Mix(slots[k].property, below[k], pose[k], layer.weight);
    }
    for (std::size_t i = 0; i < slots.size(); ++i) {
        // Unchanged values are not written again, so changes by other code last until the animated
        // value changes. Positions and rotations are written in every pose and replace such
        // changes.
        if (pose[i] == slots[i].shown && slots[i].property != Property::Position &&
            slots[i].property != Property::Rotation)
            continue;
        slots[i].shown = pose[i];
        Write(slots[i], pose[i]);
    }
}

}
