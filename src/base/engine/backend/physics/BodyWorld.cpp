/*
 * Mirrors the game's colliders in a Bullet world, for ray casts and for bodies that fall. A
 * collider is there either as Still, which follows its scene object, or as Falling, which is
 * simulated and moves its scene object. Release turns the first into the second, and Hold turns it
 * back. Step runs on OnAnimate: it creates missing joints, updates the still colliders, applies
 * forces, simulates, and writes the results to the scene. The falling list must stay sorted with
 * parents first, because both the joints and the write-back rely on it.
 */
#include "base/engine/backend/physics/BodyWorld.h"

#include "base/engine/World.h"
#include "base/engine/physics/RigidBody.h"

#include <algorithm>
#include <btBulletDynamicsCommon.h>

namespace tolvex {

namespace {

// Longer steps would make falls look wrong, whatever the game's own step is.
constexpr double longestStep = 1.0 / 60;

btVector3 ToBullet(Vector3 v) {
    return {v.x, v.y, v.z};
}
btQuaternion ToBullet(Quaternion q) {
    return {q.x, q.y, q.z, q.w};
}
Vector3 FromBullet(const btVector3& v) {
    return {v.x(), v.y(), v.z()};
}
// The game's quaternion takes w first, Bullet's takes it last.
Quaternion FromBullet(const btQuaternion& q) {
    return {q.w(), q.x(), q.y(), q.z()};
}

// Converts degrees to radians, which Bullet expects: 90 becomes about 1.571.
float Degrees(float degrees) {
    return degrees * Pi / 180;
}

Vector3 CenterOf(const Collider& collider) {
    if (const auto* box = dynamic_cast<const BoxCollider*>(&collider)) return box->Center();
    if (const auto* capsule = dynamic_cast<const CapsuleCollider*>(&collider)) return capsule->Center();
    return {};
}

// Bullet wants half the size of a box, and no negative sizes, which a mirrored object would give.
// A collider that is neither box nor capsule throws std::bad_cast.
std::unique_ptr<btCollisionShape> ShapeOf(const Collider& collider) {
    const Vector3 scale = collider.Object().Scale();
    if (const auto* box = dynamic_cast<const BoxCollider*>(&collider))
        return std::make_unique<btBoxShape>(ToBullet(box->Size() * scale * 0.5F).absolute());
    const auto& capsule = dynamic_cast<const CapsuleCollider&>(collider);
    const float radius = capsule.Radius() * scale.y;
    // Bullet's capsule height leaves out the round ends. Height 2 and radius 0.5 at scale 1 give a
    // straight part of 1; height 1 gives 0, which is a sphere.
    const float straight = capsule.Height() * scale.y - 2 * radius;
    if (straight <= 0) return std::make_unique<btSphereShape>(radius);
    return std::make_unique<btCapsuleShape>(radius, straight);
}

btTransform PlaceOf(const Collider& collider) {
    const SceneObject& object = collider.Object();
    return btTransform(ToBullet(object.Rotation()), ToBullet(object.ToWorld(CenterOf(collider))));
}

// Parts of the same fallen fighter don't collide, because they are too close together.
struct OwnPartsFilter : btOverlapFilterCallback {
    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override {
        // This callback replaces Bullet's own test of groups and masks, so it has to repeat it.
        if (!(a->m_collisionFilterGroup & b->m_collisionFilterMask) ||
            !(b->m_collisionFilterGroup & a->m_collisionFilterMask))
            return false;
        // The user index is -1 unless Connect sets it, so still colliders belong to no family and
        // can touch every falling part.
        const int family = static_cast<btCollisionObject*>(a->m_clientObject)->getUserIndex();
        return family < 0 || family != static_cast<btCollisionObject*>(b->m_clientObject)->getUserIndex();
    }
};

// Number of ancestors: 0 for an object without a parent.
int Depth(const SceneObject* object) {
    int depth = 0;
    while ((object = object->Parent()))
        ++depth;
    return depth;
}

}

// The order of the members matters: the world uses the four before it, so it is created after them
// and destroyed before them.
struct BodyWorld::Library {
    btDefaultCollisionConfiguration configuration{Sizes()};
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
    OwnPartsFilter ownPartsFilter;
    // The last family number given out; Connect counts on from here.
    int families = 0;

    // Memory for this many touching pairs is allocated in advance. The default of 4096 takes 4 MB; more than these are
    // allocated one by one.
    static btDefaultCollisionConstructionInfo Sizes() {
        btDefaultCollisionConstructionInfo sizes;
        sizes.m_defaultMaxPersistentManifoldPoolSize = 256;
        sizes.m_defaultMaxCollisionAlgorithmPoolSize = 256;
        return sizes;
    }
    Library() {
        world.setGravity({0, -9.81F, 0});
        world.getPairCache()->setOverlapFilterCallback(&ownPartsFilter);
    }
};

// A collider that follows its object.
struct BodyWorld::Still {
    Still(Collider& owner, btDiscreteDynamicsWorld& world) : owner(&owner), world(world) {
        object.setUserPointer(&owner);
        object.setCollisionFlags(btCollisionObject::CF_KINEMATIC_OBJECT);
        // Sets the shape, which the world needs to compute the bounds when the object is added.
        Follow();
        // The mask leaves out the static group, so still colliders are not paired with each other.
        world.addCollisionObject(&object, btBroadphaseProxy::StaticFilter,
                                 btBroadphaseProxy::AllFilter ^ btBroadphaseProxy::StaticFilter);
    }
    ~Still() { world.removeCollisionObject(&object); }
    Still(const Still&) = delete;
    Still& operator=(const Still&) = delete;

    void Follow() {
        // Rebuilding the shape is only needed if the object has moved or the collider has changed.
        // This makes it cheap to call for all colliders before each cast.
        if (shape && moves == owner->Object().MoveCount() && revision == owner->Revision()) return;
        moves = owner->Object().MoveCount();
        revision = owner->Revision();
        // The scale also affects the shape.
        auto formed = ShapeOf(*owner);
        // The old shape is freed only after the object points to the new one.
        object.setCollisionShape(formed.get());
        object.setWorldTransform(PlaceOf(*owner));
        shape = std::move(formed);
        // There is no handle yet during construction. Later, the broadphase would keep the old
        // bounds without this, and a ray could miss the collider.
        if (object.getBroadphaseHandle()) world.updateSingleAabb(&object);
    }

    Collider* owner;
    btDiscreteDynamicsWorld& world;
    btCollisionObject object;
    std::unique_ptr<btCollisionShape> shape;
    std::uint32_t moves = 0;
    std::uint32_t revision = 0;
};

// A body moved by the physics library.
struct BodyWorld::Falling {
    Falling(RigidBody& owner, const Collider& collider, btDiscreteDynamicsWorld& world)
        : owner(&owner),
          world(world),
          shape(ShapeOf(collider)),
          center(CenterOf(collider) * collider.Object().Scale()),
          depth(Depth(&owner.Object())) {
        btVector3 inertia;
        // Bullet doesn't derive the inertia from the shape by itself, and a body with zero inertia
        // would not turn.
        shape->calculateLocalInertia(owner.mass, inertia);
        body = std::make_unique<btRigidBody>(owner.mass, nullptr, shape.get(), inertia);
        body->setWorldTransform(PlaceOf(collider));
        body->setDamping(0.05F, 0.3F);
        // Still sets the same kind of pointer, so Cast can treat both alike.
        body->setUserPointer(const_cast<Collider*>(&collider));
        body->setFriction(0.8F);
        world.addRigidBody(body.get());
    }
    ~Falling() {
        // The joint refers to the body, so it must leave the world first.
        Disconnect();
        world.removeRigidBody(body.get());
    }
    Falling(const Falling&) = delete;
    Falling& operator=(const Falling&) = delete;

    // The library's twist axis is x; bones lie along y.
    void Hang(const Falling& other) {
        // A third of a turn around the diagonal takes x to y, y to z and z to x. The joint's twist
        // axis therefore points along the bone.
        static const btQuaternion along(btVector3(1, 1, 1).normalized(), 2 * SIMD_PI / 3);
        // The swing and twist limits are measured from this rotation relative to the body above.
        const btQuaternion rest = ToBullet(owner->Rest() * owner->GetJoint().middle);
        // The body sits at the collider's center, so this is the origin of the scene object, where
        // the joint turns.
        const btVector3 origin = ToBullet(-center);
        // The same point as seen from the other body. Both ends coincide at first, so the joint
        // doesn't pull the parts together.
        const btVector3 above = other.body->getWorldTransform().invXform(body->getWorldTransform()(origin));
        auto joint = std::make_unique<btConeTwistConstraint>(*other.body, *body, btTransform(rest * along, above),
                                                             btTransform(along, origin));
        constexpr float slow = 0.03F; // prevents a sudden jump if a joint is bent too far when the fall begins
        const Joint& how = owner->GetJoint();
        joint->setLimit(Degrees(how.swing.x), Degrees(how.swing.y), Degrees(how.twist), 1, slow, 1);
        hangsOn = std::move(joint);
        // True switches off collisions between the two joined bodies.
        world.addConstraint(hangsOn.get(), true);
    }
    void Disconnect() {
        if (hangsOn) world.removeConstraint(hangsOn.get());
        hangsOn.reset();
    }

    void Show() const {
        const btTransform& place = body->getWorldTransform();
        const Quaternion turned = FromBullet(place.getRotation());
        owner->Object().SetRotation(turned);
        // The body's origin is the collider's center, so the turned center is subtracted. With
        // center (0, 1, 0) and an unturned body at (0, 3, 0), the object is placed at (0, 2, 0).
        owner->Object().SetPosition(FromBullet(place.getOrigin()) - turned * center);
    }

    RigidBody* owner;
    btDiscreteDynamicsWorld& world;
    std::unique_ptr<btCollisionShape> shape;
    // Already multiplied by the object's scale, so that Show only has to turn it.
    Vector3 center;
    int depth;
    std::unique_ptr<btRigidBody> body;
    std::unique_ptr<btTypedConstraint> hangsOn;
};

BodyWorld& BodyWorld::Get() {
    return Process::Get<BodyWorld>();
}

BodyWorld::BodyWorld() : library(std::make_unique<Library>()) {
    World::Current().OnAnimate += {this, &BodyWorld::Step};
}

// Defined here because the nested types are incomplete in the header, and their unique pointers
// need the full types to delete them.
BodyWorld::~BodyWorld() = default;

void BodyWorld::Add(Collider& collider) {
    still[&collider] = std::make_unique<Still>(collider, library->world);
}

void BodyWorld::Remove(Collider& collider) {
    // Hold can add the collider again as a still one, so the erase must come after it.
    if (RigidBody* const body = collider.GetComponent<RigidBody>()) Hold(*body);
    still.erase(&collider);
}

// Hits come in the library's order, not sorted by distance, and include falling bodies. The still
// colliders are updated here because Step skips them when nothing falls.
std::vector<RayHit> BodyWorld::Cast(const Ray& ray, float distance, Layers layers) {
    struct Hits : btCollisionWorld::AllHitsRayResultCallback {
        using AllHitsRayResultCallback::AllHitsRayResultCallback;
        LayerMask layers = AllLayers;
        // Replaces Bullet's test of groups and masks: here only the layer of the game object
        // decides.
        bool needsCollision(btBroadphaseProxy* proxy) const override {
            const auto* object = static_cast<const btCollisionObject*>(proxy->m_clientObject);
            return layers & MaskOf(static_cast<Collider*>(object->getUserPointer())->Object().GetLayer());
        }
    };
    for (const auto& [owner, collider] : still)
        collider->Follow();
    Hits found(ToBullet(ray.origin), ToBullet(ray.At(distance)));
    found.layers = layers;
    library->world.rayTest(found.m_rayFromWorld, found.m_rayToWorld, found);
    std::vector<RayHit> hits;
    // The fraction runs from 0 at the origin to 1 at the end of the ray: 0.25 over a distance of
    // 20 is 5.
    for (int i = 0; i < found.m_collisionObjects.size(); ++i)
        hits.push_back({static_cast<Collider*>(found.m_collisionObjects[i]->getUserPointer()),
                        FromBullet(found.m_hitPointWorld[i]), FromBullet(found.m_hitNormalWorld[i]),
                        found.m_hitFractions[i] * distance});
    return hits;
}

void BodyWorld::Release(RigidBody& body) {
    Collider* const collider = body.GetComponent<Collider>();
    if (!collider || !collider->ActiveAndEnabled() || Find(body)) return;
    // The still object must go first, or the new body would start inside it and be pushed away.
    still.erase(collider);
    auto made = std::make_unique<Falling>(body, *collider, library->world);
    // Keeps the list sorted by depth: with 1, 2, 2, 4, a new 2 goes before the 4.
    falling.insert(std::ranges::upper_bound(falling, made->depth, {}, &Falling::depth), std::move(made));
    connected = false;
}

void BodyWorld::Hold(RigidBody& body) {
    Falling* const held = Find(body);
    if (!held) return;
    // Joints of the parts below refer to this body, so they must go before it is destroyed. Those
    // parts keep falling without it.
    for (const auto& other : falling)
        if (other->owner->HangsOn() == &body) other->Disconnect();
    std::erase_if(falling, [&](const auto& other) { return other.get() == held; });
    Collider* const collider = body.GetComponent<Collider>();
    if (collider && collider->ActiveAndEnabled()) Add(*collider);
}

BodyWorld::Falling* BodyWorld::Find(const RigidBody& body) const {
    const auto found = std::ranges::find(falling, &body, &Falling::owner);
    return found == falling.end() ? nullptr : found->get();
}

void BodyWorld::Push(const RigidBody& body, Vector3 impulse) {
    if (Falling* const pushed = Find(body)) pushed->body->applyCentralImpulse(ToBullet(impulse));
}

// Bodies are released one by one, so create the joints when all are there.
void BodyWorld::Connect() {
    for (const auto& part : falling) {
        const Falling* const above = part->owner->HangsOn() ? Find(*part->owner->HangsOn()) : nullptr;
        // Parents come first, so the part above already has its number. A chain of three gets one
        // number for all its parts, and the next separate body gets a new one.
        part->body->setUserIndex(above ? above->body->getUserIndex() : ++library->families);
        if (above && !part->hangsOn) part->Hang(*above);
    }
    connected = true;
}

void BodyWorld::Step(float seconds) {
    if (falling.empty()) return;
    if (!connected) Connect();
    for (const auto& [owner, collider] : still)
        collider->Follow();
    // The library clears forces after a simulation, so a constant force must be applied again each
    // time.
    for (const auto& part : falling)
        if (part->owner->constantForce != Vector3()) {
            // A body at rest is put to sleep and would ignore the force.
            part->body->activate();
            part->body->applyCentralForce(ToBullet(part->owner->constantForce));
        }
    const double step = std::min(World::Current().GetTime().FixedDelta(), longestStep);
    // Bullet drops time that doesn't fit into this number of steps. For 0.04 seconds at 1/60, 2.4
    // rounds up to 3, and one more covers time left over from the previous call.
    const int most = static_cast<int>(std::ceil(seconds / step)) + 1;
    library->world.stepSimulation(seconds, most, static_cast<btScalar>(step));
    // Parents first: a child placed before its parent would be moved again along with it.
    for (const auto& part : falling)
        part->Show();
}

}
