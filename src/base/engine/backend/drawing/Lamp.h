/*
 * Ties an OGRE light and its node to an engine light for as long as the Lamp lives: Update copies
 * the owner's values, AddTo hashes them, and OwnerOf leads back from the OGRE light.
 */
#pragma once

#include "base/engine/Light.h"
#include "base/engine/backend/drawing/Fingerprint.h"

#include <OgreLight.h>

namespace tolvex {

// The library's counterpart of a light.
class Lamp {
public:
    Lamp(const Light& owner, Ogre::SceneManager& scene);
    ~Lamp();
    Lamp(const Lamp&) = delete;
    Lamp& operator=(const Lamp&) = delete;

    void Update();
    // Affects the next rendering.
    void SetLit(bool value) { light->setVisible(value); }
    void AddTo(Fingerprint& sum) const;
    const Ref<const Light>& Owner() const { return owner; }
    static const Light& OwnerOf(const Ogre::Light& light);

private:
    Ref<const Light> owner;
    Ogre::SceneNode* node;
    Ogre::Light* light;
};

}
