#pragma once

#include "base/engine/Renderer.h"
#include "base/engine/animation/Skeleton.h"

#include <vector>

namespace tolvex {

// A mesh that bends with bones. Body, gloves, shorts and hair are parts of one model when they share the bones: any part
// can be exchanged, or come and go, by itself.
class SkinnedRenderer : public MeshRenderer {
public:
    // The bones of the mesh are sought by name in this object and below. Without one it is this object's parent.
    Ref<SceneObject> root;
    // When given, its bones are made below the root.
    Asset<Skeleton> skeleton;

    // Blend shapes in percent; more than 100 exaggerates.
    std::vector<float> shapes;
    void SetShapeWeight(std::size_t shape, float percent);

    // In the order of the mesh's bones; empty where there is none of that name.
    const std::vector<Ref<SceneObject>>& Bones();
    SceneObject* FindBone(std::string_view name);
    // Where each bone takes the mesh now, seen from the world.
    std::vector<Rows> BoneMatrices();

    void Created() override;

    DESCRIBED(SkinnedRenderer)

private:
    std::vector<Ref<SceneObject>> bones;
    std::shared_ptr<Mesh> boundMesh;
};

}
