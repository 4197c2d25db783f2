#pragma once

#include "base/engine/Routine.h"

#include <cstdint>
#include <vector>

namespace tolvex {

class Component;

// Runs the routines of one world.
class Routines {
public:
    struct Clocks {
        std::uint64_t frame = 0;
        double gameTime = 0;
        double realTime = 0;
    };

    // Runs the routine until its first wait. With a host, it ends when the host is hidden.
    RoutineHandle Start(Routine routine, Component* host);
    void StopAll(const Component& host);

    // Resumes routines whose wait is over. Waits for the end of the frame are handled separately.
    void Resume(const Clocks& now);
    void ResumeAtEndOfFrame(const Clocks& now);

    void Clear();
    std::size_t Count() const { return running.size(); }

private:
    void Pass(const Clocks& now, bool endOfFrame);
    void Run(RunningRoutine& routine);

    std::vector<std::shared_ptr<RunningRoutine>> running;
    Clocks clocks;
};

}
