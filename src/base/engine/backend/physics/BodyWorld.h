#pragma once

#include "base/engine/physics/Collider.h"

#include <map>
#include <memory>
#include <vector>

namespace tolvex {

class RigidBody;

// All visible colliders and bodies in the physics library.
class BodyWorld : public Trackable {
public:
    static BodyWorld& Get();

    BodyWorld();
    ~BodyWorld() override;

    void Add(Collider& collider);
    void Remove(Collider& collider);
    std::vector<RayHit> Cast(const Ray& ray, float distance, Layers layers);

    // Starts or stops the simulation of this body.
    void Release(RigidBody& body);
    void Hold(RigidBody& body);
    void Push(const RigidBody& body, Vector3 impulse);

private:
    struct Library;
    struct Still;
    struct Falling;

    Falling* Find(const RigidBody& body) const;
    void Connect();
    void Step(float seconds);

    // The physics library must be destroyed last.
    std::unique_ptr<Library> library;
    std::map<const Collider*, std::unique_ptr<Still>> still;
    std::vector<std::unique_ptr<Falling>> falling; // parents before their children
    bool connected = true;
};

}
