/*
 * Shows excitement and team colors on the spectators of an arena, or removes them at the start if
 * the device quality or the settings don't want crowds. The matching child renderers share one
 * copied material, so a single change per frame reaches them all.
 */
#include "client/fights/views/CrowdEnvironment.h"

#include "base/engine/World.h"
#include "client/device/quality/IAdaptiveQualityService.h"
#include "client/foundation/ClientStorageConfig.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/Service.h"
#include "shared/rules/ConfigHelper.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(CrowdEnvironment, Component) {
    FIELDS(hype);
}

namespace {

// The tutorial fight has its own setting.
bool AreCrowdsWanted() {
    return IsTutorialRunning() ? ClientStorageConfig::GetConfigValue<bool>(ClientConfigType::EnableCrowdsInTutorial)
                               : ConfigHelper::GetBool(ConfigTypes::crowds_enabled);
}

}

void CrowdEnvironment::Started() {
    const auto* const quality = Service::TryGet<IAdaptiveQualityService>();
    // The settings count only when a quality service exists; without one the crowd stays.
    if (quality && !(quality->CurrentSettings().CrowdsEnabled() && AreCrowdsWanted())) return Object().SetActive(false);
    now = hype;
    TakeLook();
}

// May run twice, from Wear and from Started. The first copy is kept, so colors set before the
// start survive. Copying leaves the original material unchanged for its other users.
void CrowdEnvironment::TakeLook() {
    for (MeshRenderer* renderer : Object().GetComponentsInChildren<MeshRenderer>())
        for (Asset<Material>& material : renderer->materials) {
            if (!material || material->Shader() != "Crowd") continue;
            if (!look) look = material->Copy();
            material = look;
        }
}

void CrowdEnvironment::Cheer(float level) {
    cheering = std::max(cheering, level);
}

void CrowdEnvironment::Wear(Color red, Color blue) {
    // Teams may be dressed before Started has run.
    if (!look) TakeLook();
    if (!look) return;
    look->SetColor("_RedVertexColor", red);
    look->SetColor("_BlueVertexColor", blue);
}

void CrowdEnvironment::Frame() {
    if (!look) return;
    const float seconds = World::Current().GetTime().Delta();
    // Spectators jump up quickly and sit down slowly.
    const float wanted = std::max(hype, cheering);
    now += (wanted - now) * (1 - std::exp(-seconds * (wanted > now ? 7.F : 1.2F)));
    // A full cheer fades in about 4.5 seconds; with a basic hype of 0.2 it stops counting after
    // about 3.6.
    cheering = std::max(0.F, cheering - seconds * 0.22F);
    time += seconds;
    look->SetFloat("_Time", time);
    look->SetFloat("_Hype", now);
}

}
