/*
 * Reads two versions from the settings and compares a client's version with them. Both sides go
 * through `ReadVersion`, but a malformed setting throws, while a malformed client version passes
 * as Ok.
 */
#include "server/foundation/WantedVersions.h"

#include "base/core/Text.h"
#include "base/core/ValueText.h"

#include <optional>
#include <stdexcept>

namespace tolvex::server {

namespace {

// Needs exactly three numbers, so "1.2" gives nothing.
std::optional<std::array<int, 3>> ReadVersion(std::string_view text) {
    const auto parts = Text::Split(text, '.');
    std::array<int, 3> version{};
    if (parts.size() != version.size()) return std::nullopt;
    for (std::size_t i = 0; i < parts.size(); ++i) {
        const auto number = ReadText<std::int32_t>(parts[i]);
        if (!number) return std::nullopt;
        version[i] = *number;
    }
    return version;
}

}

WantedVersions::WantedVersions(const Json& settings)
    : newest(Read(settings, "newestVersion")), required(Read(settings, "requiredVersion")) {}

WantedVersions::Version WantedVersions::Read(const Json& settings, std::string_view name) {
    const Json* const wanted = settings.Find(name);
    // A missing setting becomes 0.0.0, which asks for no update.
    if (!wanted) return {};
    const auto version = wanted->IsText() ? ReadVersion(wanted->AsText()) : std::nullopt;
    if (!version) throw std::runtime_error("settings.json: " + std::string(name) + " needs a version like \"1.2.3\".");
    return *version;
}

VersionStatus WantedVersions::Compare(std::string_view client) const {
    const auto version = ReadVersion(client);
    if (!version) return VersionStatus::Ok;
    // Arrays compare number by number, so 1.10.0 is newer than 1.9.9. `required` comes first
    // because it outranks the offer.
    return *version < required ? VersionStatus::ForceUpdate
           : *version < newest ? VersionStatus::NotifyUpdate
                               : VersionStatus::Ok;
}

}
