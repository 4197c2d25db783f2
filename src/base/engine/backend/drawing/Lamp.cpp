/*
 * Mirrors an engine light as an OGRE light on a node of its own, directly below the scene's root.
 * Changes to the owner arrive when Update runs, so it has to run before a rendering that should
 * show them. AddTo hashes the same values that Update copies, so a value added to one belongs in
 * the other too.
 */
#include "base/engine/backend/drawing/Lamp.h"

#include "base/engine/SceneObject.h"
#include "base/engine/backend/drawing/Convert.h"

#include <OgreSceneManager.h>
#include <OgreSceneNode.h>

namespace tolvex {

Lamp::Lamp(const Light& owner, Ogre::SceneManager& scene)
    : owner(&owner), node(scene.getRootSceneNode()->createChildSceneNode()), light(scene.createLight()) {
    node->attachObject(light);
    // OwnerOf casts to exactly this pointer type, const Light*; any_cast does not convert between
    // types.
    light->getUserObjectBindings().setUserAny(&owner);
}

const Light& Lamp::OwnerOf(const Ogre::Light& light) {
    return *Ogre::any_cast<const Light*>(light.getUserObjectBindings().getUserAny());
}

Lamp::~Lamp() {
    Ogre::SceneManager& scene = *node->getCreator();
    scene.destroyLight(light);
    scene.destroySceneNode(node);
}

void Lamp::Update() {
    // Indexed by the owner's type, so the order must follow the values of LightType.
    constexpr Ogre::Light::LightTypes types[] = {Ogre::Light::LT_DIRECTIONAL, Ogre::Light::LT_POINT,
                                                 Ogre::Light::LT_SPOTLIGHT};
    node->setPosition(ToOgre(owner->Object().Position()));
    node->setOrientation(ToOgre(owner->Object().Rotation()));
    light->setType(types[static_cast<std::size_t>(owner->type)]);
    light->setDiffuseColour(ToOgre(owner->color));
    light->setSpecularColour(ToOgre(owner->color));
    light->setPowerScale(owner->intensity);
    light->setAttenuation(owner->range, 1, 0, 0);
    // A spot angle of 60 gives an inner cone of 42 degrees and an outer one of 60.
    if (owner->type == LightType::Spot)
        light->setSpotlightRange(Ogre::Degree(owner->spotAngle * 0.7F), Ogre::Degree(owner->spotAngle));
    light->setCastShadows(owner->shadows);
    // The library ignores a light whose flags don't match any visible layer.
    light->setLightMask(owner->layers);
    light->setVisibilityFlags(owner->layers);
}

void Lamp::AddTo(Fingerprint& sum) const {
    const Light& lit = *owner;
    sum.Add(lit.Object().Position());
    sum.Add(lit.Object().Rotation());
    sum.Add(lit.color);
    sum.Add(std::array{lit.intensity, lit.range, lit.spotAngle});
    sum.Add(std::array{static_cast<int>(lit.type), static_cast<int>(lit.shadows)});
    sum.Add(static_cast<LayerMask>(lit.layers));
}

}
