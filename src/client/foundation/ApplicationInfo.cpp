/*
 * Reads the version from a resource and splits it into parts, and keeps the date on which the app
 * was first opened. The version parts go through Part, which checks the whole text before it reads
 * one number. The date is stored in the player preferences once the server time arrives, so until
 * then readers get a default date.
 */
#include "client/foundation/ApplicationInfo.h"

#include "base/core/Log.h"
#include "base/core/ServerDateTime.h"
#include "base/core/Text.h"
#include "base/core/ValueText.h"
#include "base/engine/Resources.h"
#include "client/foundation/BuildInfo.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/foundation/StoredDate.h"

namespace tolvex {

namespace {

StringPlayerPrefs FirstOpen() {
    return StringPlayerPrefs("CustomFirstOpen");
}

// Returns the first problem found, or an empty text for a valid version. "1.2" fails on the count
// of parts, "1.x.0" on the number and "1.256.0" on the range.
std::string ProblemOf(std::string_view version) {
    if (Text::Trim(version).empty())
        return "Empty application version. To make game correctly work, please setup in PlayerSettings for current "
               "platform";
    const auto parts = Text::Split(version, '.');
    if (parts.size() != 3) return "Wrong version setup, should be in xx.xx.xx format";
    for (const auto& part : parts) {
        const auto number = ReadText<std::int32_t>(part);
        if (!number) return "Wrong version setup, should be numbers separated with dots";
        if (*number < 0) return "Wrong version setup, version number should be greater or equal 0";
        // Each part is later returned as a std::uint8_t, which holds no more than 255.
        if (*number > 255) return "Wrong version setup, version number should be less or equal 255";
    }
    return "";
}

}

std::string ApplicationInfo::Version() {
    const auto text = Resources::Get().ReadText("BuildInfo/applicationVersion");
    return text ? std::string(Text::Trim(*text)) : "";
}

std::int32_t ApplicationInfo::BuildNumber() {
    const auto build = BuildInfo::Current();
    return build ? static_cast<std::int32_t>(build->BuildNumber) : 0;
}

bool ApplicationInfo::CheckIfValidVersion(std::string_view version) {
    const std::string problem = ProblemOf(version);
    if (!problem.empty()) Log::e(problem);
    return problem.empty();
}

std::uint8_t ApplicationInfo::GetApplicationVersionPart(std::string_view versionString, std::size_t index) {
    const auto parts = Text::Split(versionString, '.');
    if (index >= parts.size()) return 0;
    // Gives 0 for a part that isn't a number. The cast keeps only the low eight bits, so 256 would
    // become 0; Part therefore validates the version first.
    return static_cast<std::uint8_t>(ReadText<std::int32_t>(parts[index]).value_or(0));
}

std::uint8_t ApplicationInfo::Part(std::size_t index) {
    const std::string version = Version();
    return CheckIfValidVersion(version) ? GetApplicationVersionPart(version, index) : 0;
}

void ApplicationInfo::Initialize() {
    if (FirstOpen().Exists()) return;
    ServerDateTime::OnDateTimeSynced() += [](DateTime now) {
        // Checks again when the event fires, so that a later synchronization can't replace the
        // date already stored.
        if (!FirstOpen().Exists()) FirstOpen().SetValue(StoredDate::Write(now));
    };
}

DateTime ApplicationInfo::FirstTimeOpenApp() {
    return StoredDate::Read(FirstOpen().GetValue().value_or("")).value_or(DateTime{});
}

}
