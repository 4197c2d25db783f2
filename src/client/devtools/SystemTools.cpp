/*
 * Turns a path into a percent-encoded file URL of its folder and hands it to the platform's URL
 * opener.
 */
#include "client/devtools/SystemTools.h"

#include "base/core/Percents.h"
#include "base/engine/Application.h"

namespace tolvex {

bool SystemTools::Open(const std::filesystem::path& path) {
    const std::filesystem::path whole = std::filesystem::absolute(path);
    const std::filesystem::path folder = std::filesystem::is_directory(whole) ? whole : whole.parent_path();
    std::string address = "file://";
    for (const std::filesystem::path& part : folder.relative_path())
        address += "/" + EncodePercents(part.string());
    return Application::Get().OpenUrl(address);
}

}
