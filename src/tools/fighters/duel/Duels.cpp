#include "tools/fighters/duel/Duels.h"

#include "tools/fighters/Motion.h"
#include "tools/fighters/duel/Choreographer.h"
#include "tools/fighters/duel/Solver.h"

#include <atomic>
#include <future>
#include <thread>

namespace tolvex {

namespace {

void Save(const Duel& duel, const std::filesystem::path& folder) {
    for (std::size_t who = 0; who < 2; ++who) {
        Fighter posed = duel.pair[who];
        std::vector<Stand> stands;
        for (const Duel::Frame& frame : duel.frames) {
            posed.now = frame[who];
            stands.push_back(posed.Turned());
        }
        AnimationClip clip;
        clip.length = duel.length;
        if (who == 0 && duel.Strikes()) clip.calls.push_back({duel.hit, "Impact", ""});
        AddMotion(clip, posed.body->anatomy, stands);
        clip.Save(folder / (duel.wish.Name() + (who ? "_defender" : "_attacker") + ".motion"));
    }
}

}

std::vector<std::unique_ptr<Duel>> SolveAll(const Script& script, const Body& body, const std::vector<Wish>& wishes) {
    const Rests rests(script, body);
    std::vector<std::unique_ptr<Duel>> duels(wishes.size());
    std::atomic<std::size_t> next = 0;
    const auto work = [&] {
        for (std::size_t at = next++; at < wishes.size(); at = next++)
            try {
                duels[at] = std::make_unique<Duel>(script, body, wishes[at]);
                Choreograph(script, *duels[at]);
                Solve(*duels[at], rests);
            } catch (const std::exception& error) {
                throw std::runtime_error(wishes[at].Name() + ": " + error.what());
            }
    };
    std::vector<std::future<void>> workers;
    for (unsigned i = 0; i < std::max(1U, std::thread::hardware_concurrency()); ++i)
        workers.push_back(std::async(std::launch::async, work));
    for (auto& worker : workers)
        worker.wait();
    for (auto& worker : workers)
        worker.get();
    return duels;
}

void MakeDuels(const std::string& file, const std::filesystem::path& folder, bool women) {
    const Script script(file);
    const Body body({.woman = women});
    std::filesystem::create_directories(folder);
    for (const auto& duel : SolveAll(script, body, script.Wishes({})))
        Save(*duel, folder);
}

}
