/*
 * Looks up impact times by animation name in two maps, one read from the assets and one from the
 * player's data folder. Both are filled once in the constructor, with lower-case names as keys.
 * Saving changes the map of the data folder and rewrites its file as a whole.
 */
#include "client/fights/AnimationImpactJSONEventHandler.h"

#include "base/core/Errors.h"
#include "base/core/Files.h"
#include "base/core/Format.h"
#include "base/core/Json.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/Text.h"
#include "base/engine/Application.h"
#include "base/engine/Resources.h"

namespace tolvex {

namespace {

struct Impact {
    std::string AnimName;
    float ImpactTime = 0;
    DESCRIBED(Impact)
};

struct ImpactRoot {
    std::vector<Impact> Impacts;
    DESCRIBED(ImpactRoot)
};

DESCRIBE(Impact) {
    FIELDS(AnimName, ImpactTime);
}
DESCRIBE(ImpactRoot) {
    FIELDS(Impacts);
}

std::filesystem::path File() {
    return Application::Get().dataFolder / "ImpactTimes.json";
}

// Missing or unreadable text gives an empty map, so a lookup finds nothing instead of failing. Of
// two names that differ only in case, the later entry wins.
std::map<std::string, float> Read(const std::optional<std::string>& json) {
    std::map<std::string, float> times;
    if (!json) return times;
    try {
        for (const Impact& one : FromJson<ImpactRoot>(Json::Parse(*json)).Impacts)
            times[Text::ToLower(one.AnimName)] = one.ImpactTime;
    } catch (const Error& error) {
        Log::e(std::string("The impact times cannot be read: ") + error.what());
    }
    return times;
}

}

AnimationImpactJSONEventHandler& AnimationImpactJSONEventHandler::Get() {
    return Process::Get<AnimationImpactJSONEventHandler>();
}

AnimationImpactJSONEventHandler::AnimationImpactJSONEventHandler()
    : shipped(Read(Resources::Get().ReadText("Fights/ImpactTimes"))), saved(Read(Files::Read(File()))) {}

std::optional<float> AnimationImpactJSONEventHandler::GetImpactTime(std::string_view animation) const {
    const std::string name = Text::ToLower(animation);
    // The saved times come first, so they win over a shipped time of the same name.
    for (const auto* const times : {&saved, &shipped})
        if (const auto found = times->find(name); found != times->end()) return found->second;
    return std::nullopt;
}

void AnimationImpactJSONEventHandler::SaveImpactData(std::string_view animation, float time) {
    Log::i(Format("Animation name to be added: {0}, Impact time: {1}", animation, time));
    // Keeps an unreadable file, so that its author can repair it.
    if (saved.empty() && std::filesystem::exists(File()))
        std::filesystem::rename(File(), File().replace_extension(".old"));
    saved[Text::ToLower(animation)] = time;
    ImpactRoot root;
    // The complete map is written, because the file is replaced and earlier entries would be lost
    // otherwise.
    for (const auto& [name, at] : saved)
        root.Impacts.push_back({name, at});
    Files::Write(File(), ToJson(root).Dump());
}

}
