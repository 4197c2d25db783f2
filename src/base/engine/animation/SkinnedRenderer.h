#pragma once

#include "base/engine/Renderer.h"
#include "base/engine/animation/Skeleton.h"

#include <vector>

namespace tolvex {

// A skinned mesh. Body, gloves, shorts and hair are separate parts that share the same bones, so that each can be
// replaced or hidden.
class SkinnedRenderer : public MeshRenderer {
public:
    // The object in which the mesh's bones are searched by name, including its children. Defaults to this object's
    // parent.
    Ref<SceneObject> root;
    // If set, its bones are created below the root.
    Asset<Skeleton> skeleton;

    // Blend shape weights in percent; values above 100 exaggerate.
    std::vector<float> shapes;

    // In the mesh's order; missing bones are empty references.
    const std::vector<Ref<SceneObject>>& Bones();
    SceneObject* FindBone(std::string_view name);
    // The current matrix of each bone, from mesh to world space.
    std::vector<Rows> BoneMatrices();

    void Created() override;

    DESCRIBED(SkinnedRenderer)

protected:
    std::vector<Vector3> Corners() override; // without blend shapes

private:
    std::vector<Ref<SceneObject>> bones;
    std::shared_ptr<Mesh> boundMesh;
};

}
