#pragma once

#include "base/core/DateTime.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace tolvex {

// Which version of the game this is, and since when the device has it.
class ApplicationInfo {
public:
    // "major.minor.patch", as the build sets it.
    static std::string Version();
    // 0 when the version has another form, which the log then tells.
    static std::uint8_t MajorVersion() { return Part(0); }
    static std::uint8_t MinorVersion() { return Part(1); }
    static std::uint8_t PatchVersion() { return Part(2); }
    static std::int32_t BuildNumber();

    static bool CheckIfValidVersion(std::string_view version);
    static std::uint8_t GetApplicationVersionPart(std::string_view versionString, std::size_t index);

    // Keeps the moment of the first start, as soon as the server has told its time.
    static void Initialize();
    // The earliest date while that is unknown.
    static DateTime FirstTimeOpenApp();

private:
    static std::uint8_t Part(std::size_t index);
};

}
