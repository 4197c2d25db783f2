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

// All that is on the stage now, within the library's scene.
class Cast {
public:
    explicit Cast(Ogre::SceneManager& scene) : scene(scene), blocks(scene) {}

    // Takes over who came and who left since the last time.
    void Follow(Surfaces& surfaces);
    // And what changed about them.
    void Update(Surfaces& surfaces, Shaders::Detail detail, bool mayJoin);

    // Those who draw into a target, or the window for null, in their order.
    std::vector<View*> ViewsOf(const RenderTexture* target) const;
    // Null for a camera that is not in view.
    View* Find(const Camera& camera) const;

    // For the next drawing of what has not changed.
    void Dress(Surfaces& surfaces, Shaders::Detail detail);
    // Some parts are drawn once and kept on a backdrop, others each time.
    enum class Part : std::uint8_t { All, Still, Moving };
    void ShowOnly(Part part);
    // What is in a studio is seen only from within; null for all other cameras.
    void Enter(const SceneObject* studio);
    // Those in which a camera of this studio finds itself, or else the usual ones.
    static const Surroundings& SurroundingsOf(const SceneObject* studio, LayerMask seen);
    // Whether what stands still is drawn in blocks now, which know no shadows.
    bool ShowsBlocks() const { return joins && shown == Part::All && !entered; }
    const std::map<const Component*, std::unique_ptr<Body>>& Bodies() const { return bodies; }
    // Another one when a view, a lamp or the air changed.
    Fingerprint Scenery(std::span<View* const> seen) const;

private:
    void ChooseVisible();

    Ogre::SceneManager& scene;
    DeviceMeshes meshes;
    Settling lampLight;
    std::map<const Component*, std::unique_ptr<Body>> bodies;
    Blocks blocks;
    bool joins = false; // in this frame, as long as lamps rest
    std::map<const Component*, std::unique_ptr<Cloud>> clouds;
    std::map<const Component*, std::unique_ptr<Lamp>> lamps;
    std::map<const Component*, std::unique_ptr<View>> views;
    Part shown = Part::All;
    const SceneObject* entered = nullptr;
};

}
