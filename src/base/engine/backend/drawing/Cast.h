#pragma once

#include "base/engine/Stage.h"
#include "base/engine/backend/drawing/Block.h"
#include "base/engine/backend/drawing/Body.h"
#include "base/engine/backend/drawing/Cloud.h"
#include "base/engine/backend/drawing/Lamp.h"
#include "base/engine/backend/drawing/View.h"

#include <map>
#include <memory>
#include <span>
#include <vector>

namespace tolvex {

// All visible objects in the library's scene.
class Cast {
public:
    explicit Cast(Ogre::SceneManager& scene) : scene(scene), blocks(scene) {}

    // Adds new components and removes old ones.
    void Follow(Surfaces& surfaces);
    // Uploads the meshes of new objects. False if some are left over.
    bool Prepare(Budget& budget);
    // Applies their changes.
    void Update(Surfaces& surfaces, Shaders::Detail detail, bool mayJoin);

    // The views that render into a target, in order; null for the window.
    std::vector<View*> ViewsOf(const RenderTexture* target) const;
    // Null if the camera isn't visible.
    View* Find(const Camera& camera) const;

    // Changes the level of detail for the next rendering.
    void Dress(Surfaces& surfaces, Shaders::Detail detail);
    // Static objects are rendered once into the backdrop, others in each frame.
    enum class Part : std::uint8_t { All, Still, Moving };
    void ShowOnly(Part part);
    // Shows only the content of this studio; null for all other cameras.
    void Enter(const SceneObject* studio);
    // The surroundings within this studio, or else the default ones.
    static const Surroundings& SurroundingsOf(const SceneObject* studio, LayerMask seen);
    // Whether static objects are currently rendered as blocks, which don't support shadows.
    bool ShowsBlocks() const { return joins && shown == Part::All && !entered; }
    const std::map<const Component*, std::unique_ptr<Body>>& Bodies() const { return bodies; }
    // Updates the view's content.
    void Watch(View& view) const;
    // Changes with the cameras, lights and surroundings.
    Fingerprint Scenery(std::span<View* const> seen) const;

private:
    void ChooseVisible();

    Ogre::SceneManager& scene;
    DeviceMeshes meshes;
    Settling lampLight;
    std::map<const Component*, std::unique_ptr<Body>> bodies;
    Blocks blocks;
    bool joins = false; // in this frame, while lights don't change
    std::map<const Component*, std::unique_ptr<Cloud>> clouds;
    std::map<const Component*, std::unique_ptr<Lamp>> lamps;
    std::map<const Component*, std::unique_ptr<View>> views;
    Part shown = Part::All;
    const SceneObject* entered = nullptr;
};

}
