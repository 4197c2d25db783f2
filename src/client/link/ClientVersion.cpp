/*
 * Reads a version text part by part and keeps what it read before the first bad number.
 */
#include "client/link/ClientVersion.h"

#include "base/core/Text.h"
#include "base/core/ValueText.h"

namespace tolvex {

ClientVersion ClientVersion::Parse(std::string_view appVersion) {
    if (Text::IsBlank(appVersion)) return {0, 6, 15};
    const auto parts = Text::Split(appVersion.substr(0, appVersion.find('_')), '.');
    ClientVersion version;
    // "1.2.3" has only three parts, so it reads as 0.0.0 without a platform: the numbers count
    // only with a fourth part.
    if (parts.size() < 4) return version;
    std::size_t next = 0;
    for (std::uint8_t* number : {&version.MajorVersion, &version.MinorVersion, &version.PatchVersion}) {
        const auto read = ReadText<std::uint8_t>(parts[next++]);
        if (!read) return version;
        *number = *read;
    }
    version.DevicePlatform = Enumeration::Parse<DevicePlatformType>(parts[3]).value_or(DevicePlatformType{});
    return version;
}

}
