#pragma once

#include "base/engine/Asset.h"
#include "base/engine/Component.h"
#include "base/engine/Material.h"
#include "base/engine/Mesh.h"

#include <vector>

namespace tolvex {

// What gives a scene object a body that cameras see.
class Renderer : public Component {
public:
    // One for each part of the mesh; the last stands for all that follow.
    std::vector<Asset<Material>> materials;
    // When given, each part has its own material with this colour.
    std::vector<Color> colors;
    bool castShadows = true;
    bool receiveShadows = true;

    // The material of a part, as this object's own from now on: nobody else changes with it.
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

    DESCRIBED(MeshRenderer)
};

}
