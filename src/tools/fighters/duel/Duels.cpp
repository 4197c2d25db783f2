/*
 * Turns a script into solved duels and writes them as animation clips and a catalogue. SolveAll
 * spreads the wishes over threads, where each duel is constructed, choreographed and then solved.
 * Run does this once for men and once for women, saves both fighters of each duel, and collects
 * errors above the limits. It throws these only after both rounds, so one run reports them all.
 */
#include "tools/fighters/duel/Duels.h"

#include "tools/fighters/Motion.h"
#include "tools/fighters/duel/Catalogue.h"
#include "tools/fighters/duel/Choreographer.h"
#include "tools/fighters/duel/Measure.h"
#include "tools/fighters/duel/Solver.h"

#include <atomic>
#include <cmath>
#include <future>
#include <thread>

namespace tolvex {

namespace {

void Save(const Duel& duel, const std::filesystem::path& folder) {
    for (std::size_t who = 0; who < 2; ++who) {
        // A copy, because Turned reads the fighter's current moment, which is replaced for each
        // frame while the duel stays unchanged.
        Fighter posed = duel.pair[who];
        std::vector<Stand> stands;
        for (const Duel::Frame& frame : duel.frames) {
            posed.now = frame[who];
            stands.push_back(posed.Turned());
        }
        AnimationClip clip;
        clip.length = duel.length;
        // Only the attacker's clip carries the event, so a blow is announced once per pair.
        if (who == 0 && duel.Strikes()) clip.calls.push_back({duel.hit, "Impact", ""});
        AddMotion(clip, posed.body->anatomy, stands);
        clip.Save(folder / (duel.wish.Name() + (who ? "_defender" : "_attacker") + ".motion"));
    }
}

// Reports errors above the limits; a few centimetres are hardly visible.
std::string Complain(const Duel& duel, const Ruler& ruler) {
    // In centimetres, in the order of the faults. The exact value is compared and only the message
    // is rounded, so 9.2 is reported as 9 although the limit is 9.
    constexpr std::array<std::pair<const char*, float>, FaultCount> limits{{{"the blow misses by", 9},
                                                                            {"they stand in each other by", 16},
                                                                            {"a foot slides by", 6},
                                                                            {"something is in the floor by", 10},
                                                                            {"something jerks by", 30},
                                                                            {"a hand misses what it holds by", 20}}};
    std::string all;
    const Faults faults = ruler.Measure(duel);
    for (std::size_t i = 0; i < FaultCount; ++i)
        if (const auto& [fault, limit] = limits[i]; faults.worst[i] > limit)
            all += duel.wish.Name() + ": " + fault + " " + std::to_string(int(std::lround(faults.worst[i]))) +
                   " cm, at " + faults.where[i] + "\n";
    return all;
}

}

// The fighters keep a pointer to the body, so it must outlive the returned duels. Their order is
// that of the wishes, whichever thread finishes first.
std::vector<std::unique_ptr<Duel>> SolveAll(const Script& script, const Body& body, const std::vector<Wish>& wishes) {
    const Rests rests(script, body);
    std::vector<std::unique_ptr<Duel>> duels(wishes.size());
    std::atomic<std::size_t> next = 0;
    const auto work = [&] {
        // The atomic counter hands out each index once. Each thread therefore writes only to its
        // own slots, and the vector needs no lock.
        for (std::size_t at = next++; at < wishes.size(); at = next++)
            try {
                duels[at] = std::make_unique<Duel>(script, body, wishes[at]);
                Choreograph(script, *duels[at]);
                Solve(*duels[at], rests);
            } catch (const std::exception& error) {
                // Adds the name of the pair to the message. The exception ends this worker and is
                // kept in its future, while the others go on with the remaining wishes.
                throw std::runtime_error(wishes[at].Name() + ": " + error.what());
            }
    };
    std::vector<std::future<void>> workers;
    // hardware_concurrency may return 0 if the number is unknown, and without a worker all duels
    // would stay null.
    for (unsigned i = 0; i < std::max(1U, std::thread::hardware_concurrency()); ++i)
        workers.push_back(std::async(std::launch::async, work));
    for (auto& worker : workers)
        worker.wait();
    // Rethrows the first failure in the order of the workers; further ones are dropped. If nothing
    // is thrown, every slot is filled.
    for (auto& worker : workers)
        worker.get();
    return duels;
}

void DuelMaking::Run() const {
    const Script read(script);
    Catalogue catalogue(situations);
    std::string complaints;
    for (const bool women : {false, true}) {
        const auto clips = folder / "Clips/Fights" / (women ? "Women" : "Men");
        // Removes clips of moves that are no longer in the script, which would otherwise stay
        // beside the new ones.
        std::filesystem::remove_all(clips);
        std::filesystem::create_directories(clips);
        const Body body({.woman = women});
        const Ruler ruler(body);
        for (const auto& duel : SolveAll(read, body, read.Wishes({}))) {
            complaints += Complain(*duel, ruler);
            Save(*duel, clips);
            if (!women) catalogue.Add(*duel); // women's entries are the same
        }
    }
    // By now, all clips are written and can be looked at, but the catalogue on disk is still the
    // previous one.
    if (!complaints.empty()) throw std::runtime_error(complaints);
    catalogue.Save(folder / "Animators/FightMoveDataContainer.txt");
}

}
