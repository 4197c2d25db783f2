#pragma once

#include "base/engine/Light.h"
#include "base/engine/Mesh.h"
#include "base/engine/backend/drawing/Fingerprint.h"

#include <vector>

namespace tolvex {

class SceneObject;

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
    struct Lamp {
        LightType type;
        LayerMask layers;
        Vector3 position;
        Vector3 forward;
        Vector3 color;
        float range;
        float brightUntil; // cosines of a spot's angles
        float darkFrom;

        Vector3 At(Vector3 place, Vector3 normal) const;
    };

    std::vector<const Lamp*> Reaching(const SceneObject& object, float radius) const;

    std::vector<Lamp> lamps;
    Fingerprint state;
};

}
