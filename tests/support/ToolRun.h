#pragma once

#include "support/Folders.h"

#include <cstdio>
#include <string>

namespace tolvex {

// The result and the output of one of the project's tools.
struct ToolRun {
    // Arguments use shell syntax.
    explicit ToolRun(const std::string& toolAndArguments) {
        FILE* const program = popen((InBuild("bin/") + toolAndArguments + " 2>&1").c_str(), "r");
        for (int c = fgetc(program); c != EOF; c = fgetc(program))
            said += static_cast<char>(c);
        succeeded = pclose(program) == 0;
    }

    bool succeeded = false;
    std::string said;
};

}
