/*
 * Drives the frames of a world and owns its scenes. Step advances the clocks, raises the frame's
 * events and calls the components in a fixed order, with routines and delayed calls in between.
 * Components enter and leave through Enlist and Dismiss, which keep the lists usable while a pass
 * is running. What was destroyed is freed at the end of the frame.
 */
#include "base/engine/World.h"

#include "base/core/DeviceClock.h"
#include "base/core/Guarded.h"
#include "base/core/MainThread.h"
#include "base/engine/Component.h"
#include "base/engine/Input.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

// Set and cleared by CurrentScope, the first member of World, so it is valid while the other
// members are built and destroyed.
World* current = nullptr;

}

// Later wishes win a tie because of the >=: scales 0.5, 0 and 2 with priorities 1, 2 and 2 give 2.
// Without a live wish the scale is 1.
float Time::Scale() const {
    std::shared_ptr<const ScaleWish> strongest;
    for (const auto& held : wishes)
        if (const auto wish = held.lock(); wish && (!strongest || wish->priority >= strongest->priority))
            strongest = wish;
    return strongest ? strongest->scale : 1;
}

// The list holds only a weak pointer; the returned hold and its copies own the wish, which ends
// with the last of them.
Time::ScaleHold Time::HoldScale(float scale, int priority) {
    std::erase_if(wishes, [](const auto& wish) { return wish.expired(); });
    auto wish = std::make_shared<ScaleWish>(scale, priority);
    wishes.push_back(wish);
    ScaleHold hold;
    hold.wish = std::move(wish);
    return hold;
}

World::CurrentScope::CurrentScope(World& world) {
    current = &world;
}
World::CurrentScope::~CurrentScope() {
    current = nullptr;
}

World::World(Clock clock) : clock(clock) {
    if (clock == Clock::Stepped) DeviceClock::Freeze(DateTime::UtcNow());
    // The order matters: the front is KeptScene(), the back is ActiveScene().
    scenes.push_back(std::make_unique<Scene>("Kept"));
    scenes.push_back(std::make_unique<Scene>("Start"));
}

namespace {

// Like the parts of an object, the objects of a scene are all hidden before the first one is destroyed.
void HideContents(const Scene& scene) {
    // Iterates over a copy, so that the loop stays valid if hiding an object changes the roots.
    for (const Ref<SceneObject>& root : std::vector<Ref<SceneObject>>(scene.Roots().begin(), scene.Roots().end()))
        if (root) root->SetActive(false);
}

}

World::~World() {
    for (std::size_t i = 0; i < scenes.size(); ++i)
        HideContents(*scenes[i]);
    // Each round empties all remaining scenes before one is removed, which also catches roots
    // added to them by the destruction of others.
    while (!scenes.empty()) {
        for (const auto& scene : scenes)
            while (!scene->roots.empty())
                scene->roots.back()->Destroy();
        scenes.pop_back();
    }
    routines.Clear();
    FreeDestroyed();
    if (clock == Clock::Stepped) DeviceClock::Release();
    EndLife();
}

World& World::Current() {
    if (!current) throw std::logic_error("There is no world.");
    return *current;
}

bool World::Exists() {
    // Stricter than Current(), which still returns a world that is no longer alive.
    return current && current->IsAlive();
}

void World::Run(double seconds) {
    // The small addend saves a frame when rounding leaves the product just below a whole number.
    // Run(0.04) gives 2.4, so two frames; the rest is dropped.
    const auto frames = static_cast<int>(std::floor(seconds * 60 + 1e-6));
    for (int i = 0; i < frames; ++i)
        Step(1.0 / 60);
}

void World::Step(double seconds) {
    if (clock == Clock::Stepped) DeviceClock::Advance(TimeSpan::FromSeconds(seconds));
    ++time.clocks.frame;
    time.clocks.realTime += seconds;
    time.realDelta = static_cast<float>(seconds);
    // Only the device clock is limited: a frame of 2 s with a maximum of 1/3 s and scale 0.5 adds
    // 1/6 s of game time, but 2 s of real time.
    const double gameSeconds = (clock == Clock::Device ? std::min(seconds, time.maximumDelta) : seconds) * time.Scale();
    time.clocks.gameTime += gameSeconds;
    time.delta = static_cast<float>(gameSeconds);

    Process::Get<Input>().BeginFrame();
    OnInput.RaiseEach();
    MainThread::RunQueued();
    OnServerResult.RaiseEach();

    StartNewComponents();
    RunFixedSteps();
    ForEachComponent([](Component& component) { component.Frame(); });

    routines.Resume(time.clocks);
    RunDelayedCalls();
    OnAnimate.RaiseEach(time.delta);

    // Components created since the first start pass are started here, so they already get a late
    // frame call in this frame.
    StartNewComponents();
    ForEachComponent([](Component& component) { component.LateFrame(); });
    OnLayout.RaiseEach();
    OnDraw.RaiseEach();
    routines.ResumeAtEndOfFrame(time.clocks);
    FreeDestroyed();
}

bool World::StartNewComponents() {
    if (unstarted.empty()) return false;
    // Goes by index because a start call can enlist further components, which are then started in
    // the same pass. Dismissed ones are null.
    for (std::size_t i = 0; i < unstarted.size(); ++i) {
        Component* component = unstarted[i];
        if (!component) continue;
        // Set before the call, so that Enlist doesn't queue the component again if it is hidden
        // and shown during its own start.
        component->started = true;
        Guarded("a start call", [component] { component->Started(); });
    }
    unstarted.clear();
    return true;
}

template<class Call>
void World::ForEachComponent(Call call) {
    // The count is taken first, so components enlisted during the pass wait for the next one.
    // Entries don't move meanwhile, as removal only leaves a gap.
    const std::size_t count = ticking.size();
    for (std::size_t i = 0; i < count; ++i) {
        Component* component = ticking[i];
        if (component && component->started) Guarded("a component", [&] { call(*component); });
    }
}

void World::RunFixedSteps() {
    time.owedToFixedSteps += time.delta;
    // The remainder carries over: with steps of 0.02 s, a frame of 0.05 s runs two and leaves 0.01
    // s, and the next such frame runs three. The fixed delta must be positive for the loop to end.
    while (time.owedToFixedSteps + 1e-9 >= time.fixedDelta) {
        time.owedToFixedSteps -= time.fixedDelta;
        ForEachComponent([](Component& component) { component.FixedStep(); });
    }
}

void World::RunDelayedCalls() {
    const std::size_t count = delayedCalls.size();
    for (std::size_t i = 0; i < count; ++i) {
        // Copied, because the call may add delayed calls and so reallocate the list.
        const auto delayed = delayedCalls[i];
        // A call never runs in the frame of its `sinceFrame`, even if it is already due.
        if (delayed->cancelled || delayed->sinceFrame == time.FrameNumber() || time.Now() < delayed->due) continue;
        // Repeated calls keep their rhythm and catch up by one per frame: due at 10 with an
        // interval of 1, a frame at 12.5 runs it once and sets 11.
        if (delayed->every > 0)
            delayed->due += delayed->every;
        else
            delayed->cancelled = true;
        if (delayed->owner) Guarded("a delayed call", [&] { delayed->call(); });
    }
    std::erase_if(delayedCalls, [](const auto& delayed) { return delayed->cancelled || !delayed->owner; });
}

void World::Enlist(Component& component) {
    component.place = ticking.size();
    ticking.push_back(&component);
    if (!component.started) unstarted.push_back(&component);
}

void World::Dismiss(Component& component) {
    // Leaves a gap instead of erasing, which would shift the `place` of the components behind it
    // and disturb a running pass.
    ticking[component.place] = nullptr;
    ++gaps;
    if (!component.started) std::ranges::replace(unstarted, &component, nullptr);
}

void World::FreeDestroyed() {
    // Destructors may destroy further objects.
    while (!destroyedObjects.empty() || !destroyedComponents.empty()) {
        // The content is freed as these locals go out of scope, components before objects.
        // Whatever the destructors add lands in the emptied lists for the next round.
        const auto objects = std::exchange(destroyedObjects, {});
        const auto components = std::exchange(destroyedComponents, {});
    }
    // Compacts only when more than half are gaps: 5 of 10 stay, 6 of 10 are removed. Dismiss
    // relies on `place`, hence the renumbering.
    if (gaps * 2 <= ticking.size()) return;
    std::erase(ticking, nullptr);
    gaps = 0;
    for (std::size_t i = 0; i < ticking.size(); ++i)
        ticking[i]->place = i;
}

Scene& World::AddScene(std::string name) {
    return *scenes.emplace_back(std::make_unique<Scene>(std::move(name)));
}

void World::RemoveScene(Scene& scene) {
    if (&scene == scenes.front().get())
        throw std::logic_error("The scene of the objects that are kept across scenes cannot be removed.");
    HideContents(scene);
    while (!scene.roots.empty())
        scene.roots.back()->Destroy();
    std::erase_if(scenes, [&](const auto& held) { return held.get() == &scene; });
    // Keeps a scene behind the kept one, so that new roots don't end up among the kept objects.
    if (scenes.size() == 1) AddScene("Empty");
}

void World::MakeOnlyScene(Scene& scene) {
    // Counting down keeps the remaining indexes valid while scenes are removed; index 0, the kept
    // scene, is left out.
    for (std::size_t i = scenes.size(); i-- > 1;)
        if (scenes[i].get() != &scene) RemoveScene(*scenes[i]);
}

Scene::~Scene() = default;

// "Panel/Title" looks for "Title" below each root named "Panel" until one has it. A name without a
// slash is compared with each root and then searched below it. The kept scene comes first.
SceneObject* World::Find(std::string_view nameOrPath) const {
    const auto slash = nameOrPath.find('/');
    for (const auto& scene : scenes) {
        for (SceneObject* root : scene->roots) {
            if (root->Name() == nameOrPath.substr(0, slash)) {
                if (slash == std::string_view::npos) return root;
                if (SceneObject* found = root->Find(nameOrPath.substr(slash + 1))) return found;
            }
            if (slash != std::string_view::npos) continue;
            if (SceneObject* found = root->FindDeepChild(nameOrPath)) return found;
        }
    }
    return nullptr;
}

SceneObject* World::FindWithTag(std::string_view tag) const {
    // Depth first, an object before its children. The lambda gets itself as `self` to be able to
    // recurse.
    const auto search = [tag](const auto& self, const std::vector<SceneObject*>& objects) -> SceneObject* {
        for (SceneObject* object : objects) {
            if (object->Tag() == tag) return object;
            if (SceneObject* found = self(self, object->Children())) return found;
        }
        return nullptr;
    };
    for (const auto& scene : scenes)
        if (SceneObject* found = search(search, scene->roots)) return found;
    return nullptr;
}

}
