/*
 * Turns the game's materials into Ogre materials and caches them. The first request for a
 * combination of material, form and detail builds a pass from the shader; later ones write the
 * values again only if the material's revision has changed. Widgets go through a second cache that
 * also has the texture in its key, because a UI draw call brings its own. The caches refer weakly
 * to materials and textures, so ForgetUnused has to run each frame to drop entries whose owner is
 * gone and to advance the clock that ages widget entries.
 */
#include "base/engine/backend/drawing/Surfaces.h"

#include <OgreGpuProgramParams.h>
#include <OgreMaterialManager.h>
#include <OgrePass.h>
#include <OgreTechnique.h>
#include <OgreTextureUnitState.h>

namespace tolvex {

namespace {

using Parameters = Ogre::GpuProgramParametersSharedPtr;

void SetBlending(Ogre::Pass& pass, Shader::Blend blend) {
    switch (blend) {
    case Shader::Blend::None:
        return pass.setSceneBlending(Ogre::SBF_ONE, Ogre::SBF_ZERO);
    case Shader::Blend::Alpha:
        // The source colour is expected to be multiplied by its alpha already: 0.3 with alpha 0.6
        // over 1 gives 0.3 + 1 * 0.4 = 0.7.
        return pass.setSceneBlending(Ogre::SBF_ONE, Ogre::SBF_ONE_MINUS_SOURCE_ALPHA);
    case Shader::Blend::Add:
        return pass.setSceneBlending(Ogre::SBF_ONE, Ogre::SBF_ONE);
    }
}

// The material's own value wins over the shader's default; null means that neither has the name.
const Material::Value* FindValue(const Material& material, const Shader& shader, const std::string& name) {
    for (const Material* from : {&material, &shader.defaults})
        if (const auto found = from->Values().find(name); found != from->Values().end()) return &found->second;
    return nullptr;
}

void SetUniform(Ogre::GpuProgramParameters& parameters, const std::string& name, const Material::Value& value) {
    if (const auto* number = std::get_if<float>(&value))
        parameters.setNamedConstant(name, *number);
    else if (const auto* vector = std::get_if<Material::Vector4>(&value))
        parameters.setNamedConstant(name, vector->data(), 1, 4);
}

// The library binds the frame's shadow texture here. The GPU compares depths and blends four results.
void MakeShadowReceiver(Ogre::TextureUnitState& state) {
    state.setContentType(Ogre::TextureUnitState::CONTENT_SHADOW);
    state.setTextureAddressingMode(Ogre::TextureUnitState::TAM_BORDER);
    // Beyond its edge the texture reads as depth 1, which passes the comparison, so surfaces
    // outside the shadow area stay lit.
    state.setTextureBorderColour(Ogre::ColourValue::White);
    state.setTextureFiltering(Ogre::TFO_BILINEAR);
    state.setTextureCompareEnabled(true);
    state.setTextureCompareFunction(Ogre::CMPF_LESS_EQUAL);
}

// Binds uniforms that don't depend on the material: the library's values, the surroundings, and values of single
// objects.
void BindUniforms(Ogre::GpuProgramParameters& parameters) {
    parameters.addSharedParameters("surroundings");
    for (const auto& [name, definition] : parameters.getConstantDefinitions().map) {
        // Names with a bracket are single elements of an array, which is bound as a whole under
        // its plain name.
        if (name.find('[') != std::string::npos) continue;
        if (const auto* known = Ogre::GpuProgramParameters::getAutoConstantDefinition(name))
            parameters.setNamedAutoConstant(name, known->acType, definition.arraySize > 1 ? definition.arraySize : 0);
        else if (name.starts_with("object") && name.size() == 7)
            parameters.setNamedAutoConstant(name, Ogre::GpuProgramParameters::ACT_CUSTOM,
                                            static_cast<std::size_t>(name[6] - '0'));
    }
}

}

Ogre::MaterialPtr Surfaces::Make(const Shader& shader) {
    const auto material =
        Ogre::MaterialManager::getSingleton().create("surface " + std::to_string(++made), Ogre::RGN_INTERNAL);
    Ogre::Pass& pass = *material->getTechnique(0)->getPass(0);
    pass.setVertexProgram(shader.vertex->getName());
    pass.setFragmentProgram(shader.fragment->getName());
    SetBlending(pass, shader.blend);
    pass.setDepthWriteEnabled(shader.writesDepth);
    pass.setDepthCheckEnabled(shader.testsDepth);
    if (shader.bothSides) pass.setCullingMode(Ogre::CULL_NONE);
    for (std::size_t unit = 0; unit < shader.pictures.size(); ++unit) {
        Ogre::TextureUnitState& state = *pass.createTextureUnitState();
        if (shader.pictures[unit] == "shadow_map") MakeShadowReceiver(state);
        // The sampler's number equals its index in shader.pictures. SetValues and FindForWidgets
        // rely on this when they look up units by the same index.
        pass.getFragmentProgramParameters()->setNamedConstant(shader.pictures[unit], static_cast<int>(unit));
    }
    BindUniforms(*pass.getVertexProgramParameters());
    BindUniforms(*pass.getFragmentProgramParameters());
    return material;
}

void Surfaces::SetValues(Ogre::Pass& pass, const Shader& shader, const Material& material, Pictures::Alpha alpha) {
    for (const Parameters& parameters : {pass.getVertexProgramParameters(), pass.getFragmentProgramParameters()}) {
        for (const auto& [name, definition] : parameters->getConstantDefinitions().map) {
            if (!name.starts_with('_')) continue;
            // The scale and offset live in the picture itself: _Main_ST is filled from the value
            // of _Main, or from a default picture if that is missing or not a picture.
            if (name.ends_with("_ST")) {
                const auto* value = FindValue(material, shader, name.substr(0, name.size() - 3));
                const auto* picture = value ? std::get_if<Material::Picture>(value) : nullptr;
                const Material::Picture place = picture ? *picture : Material::Picture();
                parameters->setNamedConstant(
                    name, Ogre::Vector4(place.scale.x, place.scale.y, place.offset.x, place.offset.y));
            } else if (const auto* value = FindValue(material, shader, name); value && !definition.isSampler()) {
                SetUniform(*parameters, name, *value);
            }
        }
    }
    for (std::size_t unit = 0; unit < shader.pictures.size(); ++unit) {
        const auto* value = FindValue(material, shader, shader.pictures[unit]);
        const auto* picture = value ? std::get_if<Material::Picture>(value) : nullptr;
        // Units such as shadow_map don't come from the material and must keep the settings from
        // Make.
        if (!shader.pictures[unit].starts_with('_')) continue;
        Ogre::TextureUnitState& state = *pass.getTextureUnitState(unit);
        const auto& texture = picture ? picture->texture : nullptr;
        state.setTexture(pictures.Find(texture, alpha));
        state.setTextureAddressingMode(texture && texture->GetEdge() == Texture::Edge::Repeat
                                           ? Ogre::TextureUnitState::TAM_WRAP
                                           : Ogre::TextureUnitState::TAM_CLAMP);
        state.setTextureFiltering(Ogre::TFO_TRILINEAR);
    }
    Ogre::Material& surface = *pass.getParent()->getParent();
    // Otherwise the library loads it while it draws, and only sorts it correctly from the next frame on.
    surface.load();
    // Writing uniforms doesn't raise the state count that AddTo reads, so raise it here; otherwise
    // a new colour would leave the fingerprint unchanged.
    surface._dirtyState();
}

void Surfaces::AddTo(Fingerprint& sum, const Ogre::Material& surface) {
    // Unlike an address, a handle is never reused.
    const auto add = [&sum](const Ogre::Resource& part) {
        sum.Add(std::array{std::uint64_t{part.getHandle()}, std::uint64_t{part.getStateCount()}});
    };
    add(surface);
    for (const Ogre::TextureUnitState* unit : surface.getTechnique(0)->getPass(0)->getTextureUnitStates())
        if (unit->getContentType() == Ogre::TextureUnitState::CONTENT_NAMED)
            if (const Ogre::TexturePtr& texture = unit->_getTexturePtr()) add(*texture);
}

// The alpha form has to match the one that Find asks for later; widgets use the multiplied form
// instead.
void Surfaces::Announce(const Material& material) {
    for (const auto& [name, value] : material.Values())
        if (const auto* picture = std::get_if<Material::Picture>(&value))
            pictures.Announce(picture->texture, Pictures::Alpha::Straight);
}

void Surfaces::Announce(const UiDrawList& widgets) {
    for (const UiDrawList::Draw& draw : widgets.Draws())
        pictures.Announce(draw.state.texture, Pictures::Alpha::Multiplied);
}

// A fresh entry has no device yet. For others, the manager holds its own reference, so clearing
// the entry alone wouldn't free the material.
void Surfaces::Remove(const Held& entry) {
    if (entry.device) Ogre::MaterialManager::getSingleton().remove(entry.device);
}

const Ogre::MaterialPtr& Surfaces::Find(const std::shared_ptr<Material>& wanted, Shaders::Form form,
                                        Shaders::Detail detail) {
    const std::shared_ptr<Material>& material = wanted ? wanted : plain;
    // A map never moves its entries, so this reference survives the nested Find below, which may
    // insert another one.
    Held& entry = held[{material.get(), form, detail}];
    // A new material may have the address of a destroyed one.
    const bool same = entry.material.lock() == material && entry.shader == material->Shader();
    if (same && entry.revision == material->Revision()) return entry.device;

    const Shader& shader = shaders.Find(material->Shader(), form, detail);
    if (!same) {
        Remove(entry);
        entry = {material, {}, 0, material->Shader(), Make(shader)};
        // The material that casts the shadow has to be of the same form as the object. The caster
        // itself is left out, because it would otherwise become its own caster.
        if (form == Shaders::Form::Bending && material != bendingCaster)
            entry.device->getTechnique(0)->setShadowCasterMaterial(Find(bendingCaster, form));
    }
    entry.revision = material->Revision();
    SetValues(*entry.device->getTechnique(0)->getPass(0), shader, *material, Pictures::Alpha::Straight);
    return entry.device;
}

// The value itself isn't read: it's enough that the material or its shader's defaults contain the
// name.
bool Surfaces::IsTiled(const std::shared_ptr<Material>& material) {
    return material && FindValue(*material, shaders.Find(material->Shader()), "_Tile");
}

const Ogre::MaterialPtr& Surfaces::FindForWidgets(const UiState& state, Shaders::Detail detail) {
    const auto& material = looks[static_cast<std::size_t>(state.blend)];
    // A null texture is replaced by a real object, because an empty weak pointer also locks to
    // null: a fresh entry would look up to date, and its missing device would be used.
    const auto& texture = state.texture ? state.texture : noTexture;
    const Ogre::TexturePtr& picture = pictures.Find(state.texture, Pictures::Alpha::Multiplied);

    Held& entry = widgets[{material.get(), texture.get(), detail}];
    const Shader& shader = shaders.Find(material->Shader(), Shaders::Form::Rigid, detail);
    const bool isNew = entry.texture.lock() != texture;
    if (isNew) {
        Remove(entry);
        entry = {material, texture, material->Revision(), material->Shader(), Make(shader)};
    }
    entry.shown = now;
    Ogre::Pass& pass = *entry.device->getTechnique(0)->getPass(0);
    if (isNew) SetValues(pass, shader, *material, Pictures::Alpha::Multiplied);
    for (std::size_t unit = 0; unit < shader.pictures.size(); ++unit) {
        const std::string& name = shader.pictures[unit];
        Ogre::TextureUnitState& state = *pass.getTextureUnitState(unit);
        const Ogre::TexturePtr& wanted = name == "glyphs" ? pictures.Glyphs() : picture;
        // Comparing pointers first saves needless binding, yet catches a texture that was replaced
        // since the last call.
        if (name.starts_with('_') || state._getTexturePtr() == wanted) continue;
        state.setTexture(wanted);
        state.setTextureFiltering(name == "glyphs" ? Ogre::TFO_BILINEAR : Ogre::TFO_TRILINEAR);
        state.setTextureMipmapBias(-0.5F); // otherwise icons look blurred beside text
        state.setTextureAddressingMode(Ogre::TextureUnitState::TAM_CLAMP);
    }
    return entry.device;
}

void Surfaces::ForgetUnused(float seconds) {
    constexpr double kept = 2; // a texture that no surface shows is kept for longer
    std::erase_if(held, [](const auto& entry) {
        if (!entry.second.material.expired()) return false;
        Remove(entry.second);
        return true;
    });
    std::erase_if(widgets, [this](const auto& entry) {
        // An entry last shown at 10 s is dropped once the clock reaches 12 s, or earlier if its
        // texture is gone.
        if (!entry.second.texture.expired() && now - entry.second.shown < kept) return false;
        Remove(entry.second);
        return true;
    });
    // The clock moves after the check. Moving it first would let a single frame of three seconds
    // drop entries that were shown in that frame.
    now += seconds;
}

}
