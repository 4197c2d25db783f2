#pragma once

#include "base/engine/Math.h"
#include "base/engine/Resources.h"

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

class SceneObject;

// The bones of a body in their rest pose. In the game, each bone is a scene object with its name, so that objects can
// be attached to it, follow it or rotate it.
class Skeleton {
public:
    static constexpr std::string_view FileEndings = ".skeleton";
    static std::shared_ptr<Skeleton> Load(const ResourceFile& file);
    static std::shared_ptr<Skeleton> Get(std::string_view path) { return Resources::Get().Load<Skeleton>(path); }
    void Save(const std::filesystem::path& file) const;

    struct Bone {
        std::string name;
        int parent = -1; // always has a lower index
        Vector3 position;
        Quaternion rotation;
        Vector3 scale{1, 1, 1};
    };
    std::vector<Bone> bones;

    int Find(std::string_view name) const;
    // Creates the bones below `parent`; existing ones are reset to the rest pose.
    void Make(SceneObject& parent) const;
    // Interpolates between two skeletons with the same bone names; 0 returns the first.
    static std::shared_ptr<Skeleton> Blend(const Skeleton& from, const Skeleton& to, float amount);
};

}
