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

// The bones of a body and how they stand at rest. In the game each bone is a scene object of its name, so that
// everything can hang on one, follow it and turn it.
class Skeleton {
public:
    static constexpr std::string_view FileEndings = ".skeleton";
    static std::shared_ptr<Skeleton> Load(const ResourceFile& file);
    static std::shared_ptr<Skeleton> Get(std::string_view path) { return Resources::Get().Load<Skeleton>(path); }
    void Save(const std::filesystem::path& file) const;

    struct Bone {
        std::string name;
        int parent = -1; // stands before it
        Vector3 position;
        Quaternion rotation;
        Vector3 scale{1, 1, 1};
    };
    std::vector<Bone> bones;

    int Find(std::string_view name) const;
    // Makes the bones below `parent`; those that are there already are only put to rest.
    void Make(SceneObject& parent) const;
    // Between two bodies with bones of the same names; 0 gives the first.
    static std::shared_ptr<Skeleton> Blend(const Skeleton& from, const Skeleton& to, float amount);
};

}
