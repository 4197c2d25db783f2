#include "client/foundation/PlatformTools.h"

#include "base/core/ValueText.h"
#include "base/engine/Application.h"

namespace tolvex {

void PlatformTools::RestartApp() {
    Application::Get().Restart();
}

void PlatformTools::QuitApp() {
    Application::Get().Quit();
}

void PlatformTools::MoveAppToBackground() {
    QuitApp();
}

std::optional<std::int32_t> PlatformTools::GetApiLevel() {
    constexpr std::string_view mark = "API-";
    std::string_view text = Application::Get().systemText;
    for (auto place = text.find(mark); place != std::string_view::npos; place = text.find(mark)) {
        text.remove_prefix(place + mark.size());
        const std::string_view digits = text.substr(0, text.find_first_not_of("0123456789"));
        if (!digits.empty()) return ReadText<std::int32_t>(digits);
    }
    return std::nullopt;
}

bool PlatformTools::HasUserAuthorizedPermission(const std::string&) {
    return true;
}

bool PlatformTools::RequestUserPermission(const std::string&, Delegate<bool> onResult) {
    onResult(true);
    return true;
}

}
