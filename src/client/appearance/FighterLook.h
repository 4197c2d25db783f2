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

// Gives a fighter of `Fighters/…` a face, a body, skin, hair and clothes of his own. Whoever is far away gets a smaller
// picture; his meshes tell it.
class FighterLook : public Component {
public:
    SkinTypes origin = SkinTypes::American;
    Color skin{0, 0, 0, 0}; // as usual for his origin, unless told; so is his hair, and his beard goes with it
    Color hairColor{0, 0, 0, 0};
    Color beardColor{0, 0, 0, 0};
    float heavy = 0; // all of these from 0 to 1
    float strong = 0.4F;
    float age = 0.2F;
    float height = 1.8F; // in metres
    std::string hair;    // Models/ManHair…; none when it is shaved
    std::string beard;   // Models/Man…
    float stubble = 0;
    std::int32_t tattoo = 0; // pictures of Cloth; 0: none
    std::int32_t pants = 0;
    std::int32_t shirt = 0;
    std::vector<WearableStuffType> trophies; // one belt, one medal
    std::int32_t seed = 0;                   // of the face
    Mood mood = Mood::Calm;
    float glance = 0; // turns the eyes alone, in degrees to his right

    bool isSmall = false;    // he will only be seen in a small picture
    Color shade{0, 0, 0, 0}; // over all of him; with full alpha he is only thought

    std::string key; // of the look that somebody has told, if it has one

    // Pictures of ink and clothes that take the place of those above.
    std::map<AssetEntryType, std::shared_ptr<Texture>> worn;

    // How much taller than the meshes.
    float Scale() const;

    // He is dressed in his first frame, and again after each change that was told.
    void Changed();

    void Started() override { Dress(); }

    DESCRIBED(FighterLook)

private:
    void Dress();

    bool isDressed = false;
    std::map<std::string, Vector3> joints;
    std::shared_ptr<Material> eyes;
};

}
