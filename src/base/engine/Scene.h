#pragma once

#include "base/core/Trackable.h"

#include <string>
#include <vector>

namespace tolvex {

class SceneObject;

// A group of root objects that are loaded and removed together.
class Scene : public Trackable {
public:
    explicit Scene(std::string name) : name(std::move(name)) {}
    ~Scene() override;

    const std::string& Name() const { return name; }
    const std::vector<SceneObject*>& Roots() const { return roots; }

private:
    friend class SceneObject;
    friend class World;

    std::string name;
    std::vector<SceneObject*> roots;
};

}
