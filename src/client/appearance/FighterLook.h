#pragma once

#include "base/engine/Component.h"
#include "base/engine/Material.h"
#include "base/engine/RenderTexture.h"
#include "client/appearance/Origin.h"

namespace tolvex {

ENUMERATION(Mood, std::int32_t, Calm = 0, Stare = 1, Grin = 2, Tired = 3);

// Gives a fighter of `Fighters/…` a face, a body, skin, hair and clothes of his own. Whoever is far away gets a smaller
// picture; his meshes tell it.
class FighterLook : public Component {
public:
    Origin origin = Origin::American;
    Color skin{0, 0, 0, 0}; // both as usual for his origin, unless told
    Color hairColor{0, 0, 0, 0};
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
    std::int32_t seed = 0; // of the face
    Mood mood = Mood::Calm;
    float glance = 0; // turns the eyes alone, in degrees to his right

    void Started() override;

    DESCRIBED(FighterLook)

private:
    std::shared_ptr<Material> eyes;
};

}
