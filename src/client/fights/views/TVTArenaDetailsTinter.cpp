/*
 * Gives an arena the look of a match between two teams. Init takes one color from each team and
 * uses it for the decorations, the crowd and the lamps of that team's side. ShowBadge then builds
 * each team's badge from the background and icon numbers in its record.
 */
#include "client/fights/views/TVTArenaDetailsTinter.h"

#include "base/engine/SpriteAtlas.h"
#include "base/engine/SpriteSheet.h"
#include "client/fights/views/CrowdEnvironment.h"

namespace tolvex {

DESCRIBE(TVTArenaDetailsTinter, Component) {
    FIELDS(redBadges, blueBadges, redLights, blueLights);
}

namespace {

constexpr float visibleInTheHall = 0.5F;

// If the image doesn't exist yet, the first one is used.
void ShowSprite(Material& sign, const std::string& family, std::int32_t number) {
    // The family's first image serves to find the pictures, and the wanted number is made from the
    // same set. If there is no picture 7, Make yields null and picture 1 is shown.
    const auto pictures = Resources::Get().Load<SpritePictures>(SpriteAtlas::PathWith(family + "1"));
    const auto drawn = pictures->Make(family + std::to_string(number));
    sign.SetTexture("_MainTex", drawn ? drawn : pictures->Make(family + "1"));
}

}

void TVTArenaDetailsTinter::Init(const TeamData& red, const TeamData& blue) {
    const Color ofRed = red.GetTeamColorWithBrightnessLimit(visibleInTheHall);
    const Color ofBlue = blue.GetTeamColorWithBrightnessLimit(visibleInTheHall);
    for (MeshRenderer* renderer : Object().GetComponentsInChildren<MeshRenderer>())
        for (std::size_t part = 0; part < renderer->materials.size(); ++part) {
            // Only materials with this shader are given the two team colors. The check is made for
            // each material because one renderer can mix them with others.
            if (renderer->materials[part]->Shader() != "TintedDetails") continue;
            Material& details = renderer->OwnMaterial(part);
            details.SetColor("_RedVertexColor", ofRed);
            details.SetColor("_BlueVertexColor", ofBlue);
        }
    for (CrowdEnvironment* crowd : Object().GetComponentsInChildren<CrowdEnvironment>())
        crowd->Wear(ofRed, ofBlue);
    // The pairs hold pointers, so the lists of lamps aren't copied.
    for (const auto& [lights, color] : {std::pair(&redLights, ofRed), std::pair(&blueLights, ofBlue)})
        for (const auto& light : *lights)
            light->color = color;
    ShowBadge(red, redBadges);
    ShowBadge(blue, blueBadges);
}

void TVTArenaDetailsTinter::ShowBadge(const TeamData& team, const Renderers& badges) {
    const TeamDTO& record = *team.WrappedDTO();
    for (const auto& badge : badges) {
        // Badges that are hidden in the scene become visible here. Each needs at least two
        // materials, for the background and the icon.
        badge->Object().SetActive(true);
        ShowSprite(badge->OwnMaterial(0), "TeamLogos_Background_", record.BadgeBackground);
        ShowSprite(badge->OwnMaterial(1), "TeamLogos_Foreground_", record.BadgeIcon);
    }
}

}
