#include "base/engine/Renderer.h"

#include "base/engine/Stage.h"

namespace tolvex {

DESCRIBE(Renderer, Component) {
    FIELDS(materials, colors, castShadows, receiveShadows);
}

DESCRIBE(MeshRenderer, Renderer) {
    FIELDS(mesh);
}

void Renderer::Created() {
    for (std::size_t part = 0; part < colors.size(); ++part)
        OwnMaterial(part).SetColor("_Color", colors[part]);
}

void Renderer::Shown() {
    Stage::Get().renderers.push_back(this);
}

void Renderer::Hidden() {
    std::erase(Stage::Get().renderers, this);
}

Material& Renderer::OwnMaterial(std::size_t part) {
    if (materials.size() <= part) materials.resize(part + 1, materials.empty() ? Asset<Material>() : materials.back());
    if (ownMaterials.size() <= part) ownMaterials.resize(part + 1);
    // If the material was replaced since then, change the new one.
    if (!ownMaterials[part] || materials[part].Get() != ownMaterials[part]) {
        const auto& shared = materials[part].Get();
        ownMaterials[part] = shared ? shared->Copy() : std::make_shared<Material>("Standard");
        materials[part] = ownMaterials[part];
    }
    return *ownMaterials[part];
}

}
