#pragma once

#include "base/core/Event.h"
#include "base/core/Process.h"
#include "base/engine/Routines.h"
#include "base/engine/Scene.h"
#include "base/engine/SceneObject.h"

#include <memory>
#include <vector>

namespace tolvex {

// The game's clocks. Game time depends on the time scale, real time doesn't.
class Time {
public:
    double Now() const { return clocks.gameTime; }
    double RealNow() const { return clocks.realTime; }
    std::uint64_t FrameNumber() const { return clocks.frame; }
    float Delta() const { return delta; }
    float RealDelta() const { return realDelta; }

    double FixedDelta() const { return fixedDelta; }
    void SetFixedDelta(double seconds) { fixedDelta = seconds; }
    // Longer frames are limited to this duration in game time.
    void SetMaximumDelta(double seconds) { maximumDelta = seconds; }

    float Scale() const;

    // Requests a time scale as long as it exists. The highest priority wins, then the latest request.
    class ScaleHold {
    public:
        ScaleHold() = default;
        explicit operator bool() const { return wish != nullptr; }
        void Release() { wish.reset(); }

    private:
        friend class Time;
        std::shared_ptr<void> wish;
    };
    [[nodiscard]] ScaleHold HoldScale(float scale, int priority);

private:
    friend class World;

    struct ScaleWish {
        float scale;
        int priority;
    };

    Routines::Clocks clocks;
    float delta = 0;
    float realDelta = 0;
    double fixedDelta = 0.02;
    double maximumDelta = 1.0 / 3;
    double owedToFixedSteps = 0;
    std::vector<std::weak_ptr<ScaleWish>> wishes;
};

// Contains all objects of the running program and updates them frame by frame. Tests create one and step it:
//   World world;
//   world.Step(0.5);
class World : public Trackable {
public:
    // The source of the server and client clocks: steps for tests, the device's clock for the game.
    enum class Clock : bool { Stepped, Device };

    explicit World(Clock clock = Clock::Stepped);
    ~World() override;

    static World& Current();
    static bool Exists();

    // Runs one frame of any duration.
    void Step(double seconds);
    // Runs as many frames of 1/60 s as fit.
    void Run(double seconds);
    // The layout calls this too, for components that it has created. False if there were none.
    bool StartNewComponents();

    Time& GetTime() { return time; }
    Routines& GetRoutines() { return routines; }

    // Events in the order of a frame, for code outside components. If a subscriber throws, the others are still called.
    Event<> OnInput;        // 1. window events, then the toolkit's input pass
                            // 2. what other threads handed over
    Event<> OnServerResult; // 3. one result of the server link
                            // 4. start calls, fixed steps, frame calls
                            // 5. routines and delayed calls
    Event<float> OnAnimate; // 6. animation, with the frame's game time
                            // 7. late frame calls, then:
    Event<> OnLayout;       //    anchors, layout, label text
    Event<> OnDraw;         // 8. drawing; then routines at the frame's end, then the memory of what was destroyed

    // The scene for new roots; the latest one.
    Scene& ActiveScene() { return *scenes.back(); }
    const std::vector<std::unique_ptr<Scene>>& Scenes() const { return scenes; }
    Scene& AddScene(std::string name);
    void RemoveScene(Scene& scene);
    // Destroys all other scenes, except objects kept across scenes.
    void MakeOnlyScene(Scene& scene);
    Scene& KeptScene() { return *scenes.front(); }
    // Increases when an object gets another parent or another position among its siblings.
    std::uint64_t Rearrangements() const { return rearrangements; }

    SceneObject* Find(std::string_view nameOrPath) const;
    SceneObject* FindWithTag(std::string_view tag) const;
    template<class T>
    T* FindComponent(Inactive inactive = Inactive::Skip) const {
        for (const auto& scene : scenes)
            for (const SceneObject* root : scene->Roots())
                if (T* found = root->GetComponentInChildren<T>(inactive)) return found;
        return nullptr;
    }
    template<class T>
    std::vector<T*> FindComponents(Inactive inactive = Inactive::Skip) const {
        std::vector<T*> all;
        for (const auto& scene : scenes)
            for (const SceneObject* root : scene->Roots())
                for (T* found : root->GetComponentsInChildren<T>(inactive))
                    all.push_back(found);
        return all;
    }

private:
    friend class Component;
    friend class SceneObject;

    struct DelayedCall {
        Ref<Component> owner;
        Delegate<> call;
        double due;
        double every; // 0: once
        std::uint64_t sinceFrame;
        bool cancelled = false;
    };

    void Enlist(Component& component);
    void Dismiss(Component& component);
    template<class Call>
    void ForEachComponent(Call call);
    void RunFixedSteps();
    void RunDelayedCalls();
    void FreeDestroyed();

    struct CurrentScope {
        explicit CurrentScope(World& world);
        ~CurrentScope();
    };

    CurrentScope currentScope{*this};
    // Must be destroyed last, because other destructors may use its content.
    Process process;
    Time time;
    Routines routines;
    Clock clock;
    std::vector<std::unique_ptr<Scene>> scenes;
    std::vector<Component*> ticking; // visible components, with gaps for removed ones
    std::size_t gaps = 0;
    std::uint64_t rearrangements = 0;
    std::vector<Component*> unstarted;
    std::vector<std::shared_ptr<DelayedCall>> delayedCalls;
    std::vector<std::unique_ptr<SceneObject>> destroyedObjects;
    std::vector<std::unique_ptr<Component>> destroyedComponents;
};

}
