#pragma once

#include "base/core/RandomGenerator.h"

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <utility>

namespace tolvex::server {

// The running operation or job: Process::Get<CurrentTask>().
class CurrentTask {
public:
    // For analytics.
    const std::string& Name() const { return name; }

    // Makes the random numbers of all further tasks repeatable, for tests. Each kind of task has its own sequence for
    // each subject, so its results don't depend on what else the server does in between.
    void Seed(std::int32_t wanted) { seed = wanted; }

    // Call this when a task starts. Its subject is the manager who sent the request, or what the job is about.
    void Begin(std::string task, std::int64_t subject);

private:
    std::string name = "Server";
    std::optional<std::int32_t> seed;
    std::map<std::pair<std::string, std::int64_t>, RandomGenerator> sequences;
    RandomGenerator* sequence = nullptr; // the running task's, as it was when the task began
};

}
