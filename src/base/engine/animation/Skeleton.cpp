/*
 * Reads and writes skeletons as a flat list of named arrays, creates their bones as scene objects
 * and mixes two of them. Each bone takes two entries, its name and then its rest pose. The list
 * keeps parents before their children, which Load checks and Make relies on to build the tree in
 * one pass.
 */
#include "base/engine/animation/Skeleton.h"

#include "base/engine/ArrayFile.h"
#include "base/engine/SceneObject.h"

#include <algorithm>
#include <stdexcept>

namespace tolvex {

namespace {

// The content of a `rest` entry. Save writes it and Load reads it back, so a change to these
// fields changes the file format.
struct Rest {
    std::int32_t parent;
    Vector3 position;
    Quaternion rotation;
    Vector3 scale;
};

}

std::shared_ptr<Skeleton> Skeleton::Load(const ResourceFile& file) {
    auto skeleton = std::make_shared<Skeleton>();
    const std::string content = file.Read();
    for (const ArrayFile::Entry& entry : ArrayFile::Read(content)) {
        if (entry.name == "bone") {
            // Starts as a root with a neutral pose, which stays if no `rest` follows.
            skeleton->bones.push_back({std::string(entry.bytes), -1, {}, {}, {1, 1, 1}});
        } else if (entry.name == "rest" && !skeleton->bones.empty()) {
            const Rest rest = entry.As<Rest>().at(0);
            Bone& bone = skeleton->bones.back();
            // The bone itself is already in the list, so size - 1 is its own index. The third bone
            // has index 2 and accepts the parents 0 and 1, or a negative number for none.
            if (rest.parent >= static_cast<int>(skeleton->bones.size()) - 1)
                throw std::runtime_error("The bone " + bone.name + " comes before its parent.");
            bone = {bone.name, rest.parent, rest.position, rest.rotation, rest.scale};
        }
    }
    return skeleton;
}

void Skeleton::Save(const std::filesystem::path& file) const {
    ArrayFile arrays;
    for (const Bone& bone : bones) {
        arrays.AddBytes("bone", bone.name);
        arrays.Add("rest", std::vector<Rest>{{bone.parent, bone.position, bone.rotation, bone.scale}});
    }
    arrays.Save(file);
}

int Skeleton::Find(std::string_view name) const {
    const auto found = std::ranges::find(bones, name, &Bone::name);
    return found == bones.end() ? -1 : static_cast<int>(found - bones.begin());
}

void Skeleton::Make(SceneObject& parent) const {
    std::vector<SceneObject*> made;
    for (const Bone& bone : bones) {
        // The parent's object is already in `made`, because parents have lower indices.
        SceneObject* const above = bone.parent < 0 ? &parent : made[static_cast<std::size_t>(bone.parent)];
        SceneObject* object = above->Find(bone.name);
        if (!object) {
            object = SceneObject::Make(bone.name, above);
            object->SetLayer(parent.GetLayer());
        }
        object->SetLocalPosition(bone.position);
        object->SetLocalRotation(bone.rotation);
        object->SetLocalScale(bone.scale);
        made.push_back(object);
    }
}

std::shared_ptr<Skeleton> Skeleton::Blend(const Skeleton& from, const Skeleton& to, float amount) {
    // Starts from a copy, so the bones, their order and their parents come from the first
    // skeleton. A bone that `to` lacks keeps its pose.
    auto blended = std::make_shared<Skeleton>(from);
    for (Bone& bone : blended->bones) {
        const int other = to.Find(bone.name);
        if (other < 0) continue;
        const Bone& end = to.bones[static_cast<std::size_t>(other)];
        bone.position = Lerp(bone.position, end.position, amount);
        bone.rotation = Slerp(bone.rotation, end.rotation, amount);
        bone.scale = Lerp(bone.scale, end.scale, amount);
    }
    return blended;
}

}
