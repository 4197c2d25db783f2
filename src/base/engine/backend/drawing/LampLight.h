#pragma once

#include "base/engine/Light.h"
#include "base/engine/Mesh.h"
#include "base/engine/backend/drawing/Fingerprint.h"

#include <algorithm>
#include <vector>

namespace tolvex {

class SceneObject;

// A light with the values used by shaders.
struct ShaderLamp {
    explicit ShaderLamp(const Light& light);

    LightType type;
    LayerMask layers;
    Vector3 position;
    Vector3 forward;
    Vector3 color;
    float range;
    float brightUntil; // cosines of the spot's angles
    float darkFrom;

    Vector3 At(Vector3 place, Vector3 normal) const;
    // The maximum strength anywhere in a sphere.
    float Strength(Vector3 center, float radius) const;

private:
    // The remaining strength at this distance; `towards` is the cosine of the angle to the light's direction.
    float Reach(float distance, float towards) const;
};

// Removes the weakest lights above the shaders' limit. `lampOf` returns the light of an entry.
template<class Lamps, class LampOf>
void KeepStrongest(Lamps& lamps, Vector3 center, float radius, LampOf lampOf) {
    constexpr std::size_t most = 8;
    while (lamps.size() > most)
        lamps.erase(std::ranges::min_element(lamps, {},
                                             [&](const auto& lamp) { return lampOf(lamp).Strength(center, radius); }));
}

// Precomputed lighting for static objects while lights don't change. With software rendering, computing it in each
// frame would take a third of the time. Must match LampsAtCorner in the shader Lighting.
class LampLight {
public:
    explicit LampLight(const std::vector<Light*>& lamps);

    // Changes when a light changes.
    const Fingerprint& State() const { return state; }
    // The light at a mesh's corners from index `first` on, for a mesh in world space. `object` and `radius` are those
    // of its owner.
    std::vector<Vector3> At(const Mesh& mesh, std::size_t first, const SceneObject& object, float radius) const;

private:
    std::vector<const ShaderLamp*> Reaching(const SceneObject& object, float radius) const;

    std::vector<ShaderLamp> lamps;
    Fingerprint state;
};

}
