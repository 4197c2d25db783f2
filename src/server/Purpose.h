#pragma once

#include <string>

namespace tolvex::server {

// What the piece of work that runs now is done for, as the analytics call it: the name of an operation or a job.
// Process::Get<Purpose>().
struct Purpose {
    std::string name = "Server";
};

}
