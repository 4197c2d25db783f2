/*
 * Describes the system and the hardware from small text files, and falls back to what the kernel
 * reports. A file that is absent reads as empty text, which is the signal to try the next source.
 */
#include "base/core/ThisMachine.h"

#include "base/core/Text.h"

#include <fstream>
#include <sys/utsname.h>

namespace tolvex {

namespace {

// The rest of the first line that starts with `beginning`, without quotes and without the zero byte at the end of some
// files.
std::string ReadLine(const char* file, std::string_view beginning = "") {
    std::ifstream stream(file);
    // Without a `beginning`, the first line matches, even an empty one.
    for (std::string line; std::getline(stream, line);)
        if (line.starts_with(beginning)) {
            std::erase(line, '"');
            std::erase(line, '\0');
            return Text::OnOneLine(Text::Trim(std::string_view(line).substr(beginning.size())));
        }
    return "";
}

utsname Kernel() {
    // Zeroed first, so that the fields are empty text if the call fails.
    utsname kernel{};
    uname(&kernel);
    return kernel;
}

}

std::string ThisMachine::System() {
    const utsname kernel = Kernel();
    const std::string name = ReadLine("/etc/os-release", "PRETTY_NAME=");
    return (name.empty() ? std::string(kernel.sysname) + " " + kernel.release : name) + ", " + kernel.machine;
}

std::string ThisMachine::Model() {
    std::string name = ReadLine("/proc/device-tree/model");
    if (name.empty())
        name = ReadLine("/sys/class/dmi/id/sys_vendor") + " " + ReadLine("/sys/class/dmi/id/product_name");
    // Two missing names leave just the space between them; trimming it makes the next test see
    // that nothing was found.
    name = Text::Trim(name);
    if (name.empty()) name = ReadLine("/proc/cpuinfo", "model name\t: ");
    return name.empty() ? Kernel().machine : name;
}

}
