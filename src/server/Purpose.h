#pragma once

#include <string>

namespace tolvex::server {

// The name of the running operation or job, for analytics: Process::Get<Purpose>().
struct Purpose {
    std::string name = "Server";
};

}
