#include "client/startup/DeepLinkShare.h"

#include "base/core/Text.h"
#include "base/engine/Application.h"
#include "client/screens/PopupSystem.h"
#include "texts/Startup.h"

namespace tolvex {

std::string DeepLinkShare::Url(DeepLinkType destination, const std::string& key, std::int64_t id) {
    std::string name = Text::ToLowerAscii(Enumeration::Name(destination));
    if (name.ends_with('_')) name.pop_back(); // C++ keeps the word for itself
    return std::string(DeepLinkData::GameScheme) + name + "?" + key + "=" + std::to_string(id);
}

void DeepLinkShare::Share(DeepLinkType destination, const std::string& key, std::int64_t id) {
    Application::Get().SetClipboard(Url(destination, key, id));
    PopupSystem::Instance().ShowMessagePopup(ScriptLocalization::DeepLink::LinkCopied);
}

}
