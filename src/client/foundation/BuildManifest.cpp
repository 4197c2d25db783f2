/*
 * Finds out which build system made the program and copies its details into one common form. Read
 * tries the cloud, Jenkins and local manifests in turn; ReadManifest parses each candidate, and
 * Take copies the wanted keys. The result is kept for the whole process.
 */
#include "client/foundation/BuildManifest.h"

#include "base/core/Format.h"
#include "base/core/Json.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/ValueText.h"
#include "base/engine/Resources.h"

#include <optional>
#include <utility>
#include <vector>

namespace tolvex {

namespace {

using Wanted = std::vector<std::pair<const char*, std::string*>>;

// Returns nothing both for an absent resource and for broken JSON, so Read moves on to the next
// kind. Only the broken one is logged, since it is normal for the other kinds to be absent.
std::optional<Json> ReadManifest(const std::string& resource, BuildLocation location, BuildManifest& manifest) {
    const auto text = Resources::Get().ReadText(resource);
    if (!text) return std::nullopt;
    try {
        Json json = Json::Parse(*text);
        // The manifest is changed only after parsing has succeeded, so a broken file leaves no
        // trace in what a later one fills.
        manifest.json = *text;
        manifest.buildLocation = location;
        Log::i("Using " + resource + ": " + *text);
        return json;
    } catch (const std::exception& error) {
        Log::e(Format("[BuildManifest] Unable to parse json file. Resource name: {0} Text: {1} Exception: {2}",
                      resource, *text, error.what()));
        return std::nullopt;
    }
}

// Copies each value as text into the string paired with its key. A missing key is logged and
// leaves its target as it was, so the rest are still read.
void Take(const Json& json, const Wanted& wanted) {
    for (const auto& [key, target] : wanted) {
        const Json* value = json.Find(key);
        if (value)
            *target = value->ToText();
        else
            Log::e(Format("[BuildManifest] Unable to find key {0} in json file. Json: {1}", key, json.Dump()));
    }
}

BuildManifest Read() {
    BuildManifest m;
    if (const auto cloud = ReadManifest("EngineCloudBuildManifest.json", BuildLocation::Cloud, m)) {
        // Take writes only strings, so the number passes through this one: "57" becomes 57, and a
        // missing or unreadable number becomes 0.
        std::string number;
        Take(*cloud, {{"scmCommitId", &m.commit},
                      {"scmBranch", &m.branch},
                      {"buildStartTime", &m.buildTime},
                      {"engineVersion", &m.engineVersion},
                      {"buildNumber", &number},
                      {"projectId", &m.Cloud.projectId},
                      {"bundleId", &m.Cloud.bundleId},
                      {"xcodeVersion", &m.Cloud.xCodeVersion},
                      {"cloudBuildTargetName", &m.Cloud.buildTarget}});
        m.buildNumber = ReadText<std::int32_t>(number).value_or(0);
    } else if (const auto jenkins = ReadManifest("JenkinsBuildManifest.json", BuildLocation::Jenkins, m)) {
        Take(*jenkins, {{"Commit", &m.commit}, {"Branch", &m.branch}});
    } else if (const auto local = ReadManifest("EngineLocalBuildManifest.json", BuildLocation::Local, m)) {
        Take(*local, {{"Commit", &m.commit},
                      {"Branch", &m.branch},
                      {"BuildId", &m.buildId},
                      {"EngineVersion", &m.engineVersion}});
        // No build time is read from a local manifest, so the build id stands in for it.
        m.buildTime = m.buildId;
    } else {
        // Reached when none of the three could be used. The fields then keep their defaults, and
        // buildLocation stays at 0, which is Editor.
        Log::e("[BuildManifest] Unable to load json file. Resource name: EngineLocalBuildManifest.json");
    }
    return m;
}

}

const BuildManifest& BuildManifest::Current() {
    struct Holder {
        // The initializer runs Read when the holder is created, so later calls neither read nor
        // log again.
        BuildManifest manifest = Read();
    };
    return Process::Get<Holder>().manifest;
}

}
