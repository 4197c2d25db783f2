#pragma once

#include "base/engine/physics/Collider.h"

#include <map>
#include <memory>
#include <vector>

namespace tolvex {

class RigidBody;

// All bodies that are in view, in the physics library's world.
class BodyWorld : public Trackable {
public:
    static BodyWorld& Get();

    BodyWorld();
    ~BodyWorld() override;

    void Add(Collider& collider);
    void Remove(Collider& collider);
    std::vector<RayHit> Cast(const Ray& ray, float distance, Layers layers);

    // From now on the library moves it, or does so no longer.
    void Release(RigidBody& body);
    void Hold(RigidBody& body);
    void Push(const RigidBody& body, Vector3 impulse);
    Vector3 VelocityOf(const RigidBody& body) const;

private:
    struct Library;
    struct Still;
    struct Falling;

    Falling* Find(const RigidBody& body) const;
    void Connect();
    void Step(float seconds);

    // The library's world ends last.
    std::unique_ptr<Library> library;
    std::map<const Collider*, std::unique_ptr<Still>> still;
    std::vector<std::unique_ptr<Falling>> falling; // parents before their children
    bool connected = true;
};

}
