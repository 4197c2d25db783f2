#pragma once

#include "base/engine/Asset.h"
#include "base/engine/Component.h"
#include "base/engine/Material.h"
#include "base/engine/Mesh.h"

#include <optional>
#include <vector>

namespace tolvex {

// The base of components that cameras can see.
class Renderer : public Component {
public:
    // One per part of the mesh; the last one is used for all further parts.
    std::vector<Asset<Material>> materials;
    // If set, each part gets its own material with this colour.
    std::vector<Color> colors;
    bool castShadows = true;
    bool receiveShadows = true;

    // Gives this object its own copy of the material, so that other objects don't change.
    Material& OwnMaterial(std::size_t part = 0);

    void Created() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(Renderer)

private:
    std::vector<std::shared_ptr<Material>> ownMaterials;
};

class MeshRenderer : public Renderer {
public:
    Asset<Mesh> mesh;

    // The distance at which a ray meets the visible surface, from either side. Tests each triangle, so use colliders
    // first where there are many objects.
    std::optional<float> HitBy(const Ray& ray);

    DESCRIBED(MeshRenderer)

protected:
    // The corners of the mesh in world space.
    virtual std::vector<Vector3> Corners();
};

}
