#pragma once

#include "base/engine/Light.h"
#include "base/engine/Mesh.h"
#include "base/engine/backend/drawing/Fingerprint.h"

#include <algorithm>
#include <vector>

namespace tolvex {

class SceneObject;

// A lamp as the shaders see it.
struct ShaderLamp {
    explicit ShaderLamp(const Light& light);

    LightType type;
    LayerMask layers;
    Vector3 position;
    Vector3 forward;
    Vector3 color;
    float range;
    float brightUntil; // cosines of a spot's angles
    float darkFrom;

    Vector3 At(Vector3 place, Vector3 normal) const;
    // The most that reaches any part of something round.
    float Strength(Vector3 center, float radius) const;

private:
    // What a distance leaves of it, and the cosine of the angle to where it shines.
    float Reach(float distance, float towards) const;
};

// Shaders take only so many lamps: removes the weakest ones. `lampOf` finds the lamp of an entry.
template<class Lamps, class LampOf>
void KeepStrongest(Lamps& lamps, Vector3 center, float radius, LampOf lampOf) {
    constexpr std::size_t most = 8;
    while (lamps.size() > most)
        lamps.erase(std::ranges::min_element(lamps, {},
                                             [&](const auto& lamp) { return lampOf(lamp).Strength(center, radius); }));
}

// The light of all lamps, worked out beforehand for what stands still while they do. Where a processor draws, computing it
// anew for each frame would be a third of its work. It is the same as LampsAtCorner of the shader Lighting.
class LampLight {
public:
    explicit LampLight(const std::vector<Light*>& lamps);

    // Another one when a lamp changed.
    const Fingerprint& State() const { return state; }
    // At the corners of a mesh in the world, from one of them on. They belong to the object, which reaches so far.
    std::vector<Vector3> At(const Mesh& mesh, std::size_t first, const SceneObject& object, float radius) const;

private:
    std::vector<const ShaderLamp*> Reaching(const SceneObject& object, float radius) const;

    std::vector<ShaderLamp> lamps;
    Fingerprint state;
};

}
