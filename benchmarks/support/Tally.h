/*
 * Measures frames in two passes. The timed loop gives the frame rate and the CPU time of the
 * calling thread. Then one additional frame runs under a Tally, which listens to the scene
 * managers and keeps a graphics query open, so that this counting does not slow the timed frames.
 * All results end up as counters of the benchmark state.
 */
#pragma once

#include <OgreRenderObjectListener.h>
#include <OgreRenderOperation.h>
#include <OgreRenderable.h>
#include <OgreRoot.h>
#include <OgreSceneManager.h>
#include <benchmark/benchmark.h>
#include <ctime>
#include <dlfcn.h>

namespace tolvex {

// Counts what the graphics device draws in one frame.
class Tally final : Ogre::RenderObjectListener {
public:
    // Registers with the scene managers that exist now and begins the query, which needs a current
    // OpenGL context. Finish must be called before the object is destroyed, because the scene
    // managers keep a pointer to it.
    Tally() {
        for (const auto& [name, scene] : Ogre::Root::getSingleton().getSceneManagers())
            scene->addRenderObjectListener(this);
        Call<void(int, unsigned*)>("glGenQueries")(1, &query);
        Call<void(unsigned, unsigned)>("glBeginQuery")(shadedFragments, query);
    }
    void Finish(benchmark::State& state) {
        for (const auto& [name, scene] : Ogre::Root::getSingleton().getSceneManagers())
            scene->removeRenderObjectListener(this);
        std::uint64_t shaded = 0;
        // The query has to be ended before its result can be read, and it is deleted only after
        // that.
        Call<void(unsigned)>("glEndQuery")(shadedFragments);
        Call<void(unsigned, unsigned, std::uint64_t*)>("glGetQueryObjectui64v")(query, 0x8866, &shaded);
        Call<void(int, const unsigned*)>("glDeleteQueries")(1, &query);
        state.counters["draws"] = draws;
        state.counters["triangles"] = static_cast<double>(triangles);
        state.counters["shaded"] = static_cast<double>(shaded);
    }

private:
    static constexpr unsigned shadedFragments = 0x82F4;

    // Looks up an OpenGL function by name at run time. The caller states its exact signature,
    // which nothing checks. The library and the lookup function are found once for each signature
    // and then reused.
    template<class Function>
    static Function* Call(const char* name) {
        static void* const library = dlopen("libGL.so.1", RTLD_LAZY);
        using Find = void* (*)(const char*);
        static const auto find = reinterpret_cast<Find>(dlsym(library, "glXGetProcAddressARB"));
        return reinterpret_cast<Function*>(find(name));
    }
    // OGRE calls this for each object it renders. Three indices count as one triangle, so 36
    // indices add 12; without indices, the vertices are counted instead.
    void notifyRenderSingleObject(Ogre::Renderable* part, const Ogre::Pass*, const Ogre::AutoParamDataSource*,
                                  const Ogre::LightList*, bool) override {
        Ogre::RenderOperation operation;
        part->getRenderOperation(operation);
        ++draws;
        triangles += (operation.useIndexes ? operation.indexData->indexCount : operation.vertexData->vertexCount) / 3;
    }

    unsigned query = 0;
    int draws = 0;
    std::size_t triangles = 0;
};

// Counts only CPU time of the calling thread, so waiting adds nothing. 2 seconds and 500,000,000
// nanoseconds give 2,500.
inline double MainThreadMilliseconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

// Measures frames per second, the CPU time of the main thread and of all threads for each frame, and what the graphics
// device draws.
template<class Frame>
void MeasureFrames(benchmark::State& state, Frame frame) {
    const double before = MainThreadMilliseconds();
    for (auto _ : state)
        frame();
    // The average for one frame. The rate below is left to the library, which divides the number
    // of frames by the measured time.
    state.counters["main"] = (MainThreadMilliseconds() - before) / static_cast<double>(state.iterations());
    state.counters["fps"] = benchmark::Counter(static_cast<double>(state.iterations()), benchmark::Counter::kIsRate);
    Tally tally;
    frame();
    tally.Finish(state);
}

}
