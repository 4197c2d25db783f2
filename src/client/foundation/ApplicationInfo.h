#pragma once

#include "base/core/DateTime.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace tolvex {

// The game's version, and when the device first opened it.
class ApplicationInfo {
public:
    // "major.minor.patch", as the build sets it.
    static std::string Version();
    // 0 when the version has another form, which is then logged.
    static std::uint8_t MajorVersion() { return Part(0); }
    static std::uint8_t MinorVersion() { return Part(1); }
    static std::uint8_t PatchVersion() { return Part(2); }
    static std::int32_t BuildNumber();

    static bool CheckIfValidVersion(std::string_view version);
    static std::uint8_t GetApplicationVersionPart(std::string_view versionString, std::size_t index);

    // Stores the time of the first start as soon as the server time is known.
    static void Initialize();
    // The earliest date while that is unknown.
    static DateTime FirstTimeOpenApp();

private:
    static std::uint8_t Part(std::size_t index);
};

}
