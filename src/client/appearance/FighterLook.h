#pragma once

#include "base/engine/Component.h"
#include "base/engine/Material.h"
#include "base/engine/RenderTexture.h"
#include "client/appearance/SkinTraits.h"
#include "client/appearance/WearableStuffType.h"
#include "shared/enums/AssetEntryType.h"

#include <map>

namespace tolvex {

ENUMERATION(Mood, std::int32_t, Calm = 0, Stare = 1, Grin = 2, Tired = 3);

// Gives a fighter from `Fighters/…` their own face, body, skin, hair and clothes. Distant fighters, recognised by their
// meshes, get a smaller texture.
class FighterLook : public Component {
public:
    SkinTypes origin = SkinTypes::American;
    Color skin{0, 0, 0, 0}; // by default chosen by origin, like the hair colour; the beard matches the hair
    Color hairColor{0, 0, 0, 0};
    Color beardColor{0, 0, 0, 0};
    float heavy = 0; // this and the following from 0 to 1
    float strong = 0.4F;
    float age = 0.2F;
    float height = 1.8F; // in metres
    std::string hair;    // Models/ManHair…; empty for a shaved head
    std::string beard;   // Models/Man…
    float stubble = 0;
    std::int32_t tattoo = 0; // number of the texture in Cloth; 0: none
    std::int32_t pants = 0;
    std::int32_t shirt = 0;
    std::vector<WearableStuffType> trophies; // at most one belt and one medal
    std::int32_t seed = 0;                   // for the face
    Mood mood = Mood::Calm;
    float glance = 0; // turns only the eyes, in degrees to the fighter's right

    bool isSmall = false;    // for small pictures only
    Color shade{0, 0, 0, 0}; // covers the whole fighter; with full alpha, the fighter is a plain silhouette

    std::string key; // of the given look, if it has one

    // Textures of tattoos and clothes that replace the ones above.
    std::map<AssetEntryType, std::shared_ptr<Texture>> worn;

    // Height relative to the meshes.
    float Scale() const;

    // Call after each change. The fighter never appears in the old look again.
    void Changed() { hasChanged = true; }

    void Started() override { Dress(); }
    void LateFrame() override {
        if (hasChanged) Dress();
    }

    DESCRIBED(FighterLook)

private:
    void Dress();

    bool hasChanged = false;
    std::map<std::string, Vector3> joints;
    std::shared_ptr<Material> eyes;
};

}
