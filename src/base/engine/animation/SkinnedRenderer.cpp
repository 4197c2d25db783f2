/*
 * Finds the bones of a skinned mesh among the scene objects and computes where they carry its
 * vertices. Created settles the root, Bones looks up the mesh's bone names below it, BoneMatrices
 * combines the found objects with the mesh, and Corners applies the result to each vertex.
 */
#include "base/engine/animation/SkinnedRenderer.h"

#include "base/engine/SceneObject.h"

namespace tolvex {

namespace {

// Three rows of four numbers: the first three columns are the rotated and scaled axes, the last
// one is the position, at 3, 7 and 11.
Rows RowsOf(Vector3 position, Quaternion rotation, Vector3 scale) {
    const Vector3 x = rotation * Vector3(scale.x, 0, 0);
    const Vector3 y = rotation * Vector3(0, scale.y, 0);
    const Vector3 z = rotation * Vector3(0, 0, scale.z);
    return {x.x, y.x, z.x, position.x, x.y, y.y, z.y, position.y, x.z, y.z, z.z, position.z};
}

// Applies `first` and then `then`. The missing fourth row counts as 0, 0, 0, 1, which is why only
// the last column adds by[3].
Rows After(const Rows& first, const Rows& then) {
    Rows result;
    for (std::size_t row = 0; row < 3; ++row) {
        const float* const by = &then[row * 4];
        for (std::size_t column = 0; column < 4; ++column)
            result[row * 4 + column] = by[0] * first[column] + by[1] * first[4 + column] + by[2] * first[8 + column] +
                                       (column == 3 ? by[3] : 0);
    }
    return result;
}

Vector3 Moved(Vector3 p, const Rows& by) {
    return {by[0] * p.x + by[1] * p.y + by[2] * p.z + by[3], by[4] * p.x + by[5] * p.y + by[6] * p.z + by[7],
            by[8] * p.x + by[9] * p.y + by[10] * p.z + by[11]};
}

}

DESCRIBE(SkinnedRenderer, MeshRenderer) {
    OPTIONAL_FIELDS(root);
    FIELDS(skeleton, shapes);
}

void SkinnedRenderer::Created() {
    MeshRenderer::Created();
    // The root must be settled before the skeleton creates its bones below it.
    if (!root) root = Object().Parent() ? Object().Parent() : &Object();
    if (const auto& rest = skeleton.Get()) rest->Make(*root);
}

const std::vector<Ref<SceneObject>>& SkinnedRenderer::Bones() {
    const auto& shape = mesh.Get();
    // The search by name runs only when the mesh has changed; otherwise the earlier result is
    // returned.
    if (shape == boundMesh) return bones;
    boundMesh = shape;
    bones.clear();
    if (shape)
        for (const std::string& name : shape->bones)
            bones.emplace_back(FindBone(name));
    return bones;
}

SceneObject* SkinnedRenderer::FindBone(std::string_view name) {
    if (!root) return nullptr;
    return root->Name() == name ? root.Get() : root->FindDeepChild(name);
}

std::vector<Rows> SkinnedRenderer::BoneMatrices() {
    std::vector<Rows> matrices;
    // Must run before boundMesh is used below, since it brings boundMesh and the bones in line
    // with the current mesh.
    const auto& found = Bones();
    matrices.reserve(found.size());
    for (std::size_t i = 0; i < found.size(); ++i) {
        // Missing bones are replaced by the object itself.
        const SceneObject& bone = found[i] ? *found[i] : Object();
        const Rows placed = RowsOf(bone.Position(), bone.Rotation(), bone.Scale());
        // A vertex goes from the mesh into the bone's space, then with the bone into the world.
        matrices.push_back(found[i] ? After(boundMesh->intoBones[i], placed) : placed);
    }
    return matrices;
}

std::vector<Vector3> SkinnedRenderer::Corners() {
    const std::vector<Rows> matrices = BoneMatrices();
    if (matrices.empty()) return MeshRenderer::Corners();
    std::vector<Vector3> corners;
    corners.reserve(mesh->positions.size());
    for (std::size_t corner = 0; corner < mesh->positions.size(); ++corner) {
        // Sums up to four bones by weight, where 255 is the whole: weights of 204 and 51 count as
        // 0.8 and 0.2.
        Vector3 place;
        for (std::size_t i = 0; i < 4; ++i)
            if (const std::uint8_t weight = mesh->boneWeights[corner][i]; weight > 0)
                place += Moved(mesh->positions[corner], matrices[mesh->boneIndices[corner][i]]) *
                         (static_cast<float>(weight) / 255);
        corners.push_back(place);
    }
    return corners;
}

}
