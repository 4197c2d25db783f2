/*
 * Keeps a node's place in the scene tree, its visibility, lifetime, components and transform
 * consistent. Attach and Detach maintain the link between a node and its sibling list, which
 * belongs to the parent or, for a root, to the scene. Visibility flows down through UpdateShown,
 * which notifies components before children. World transforms are cached: a change marks the
 * subtree through MarkMoved, and InWorld recomputes on the next read. Destroy hides the tree, ends
 * it, detaches it and then hands it to the world's list of destroyed objects.
 */
#include "base/engine/SceneObject.h"

#include "base/core/Log.h"
#include "base/engine/Component.h"
#include "base/engine/World.h"

#include <algorithm>

namespace tolvex {

SceneObject* SceneObject::Make(std::string name, SceneObject* parent) {
    auto* object = new SceneObject(std::move(name));
    Scene* scene = parent ? parent->scene : &World::Current().ActiveScene();
    // The largest possible index is clamped in Attach, so the object goes to the end of the list.
    object->Attach(parent, scene, static_cast<std::size_t>(-1));
    if (parent) object->layer = parent->layer;
    object->UpdateShown();
    return object;
}

SceneObject::SceneObject(std::string name) : name(std::move(name)) {}

SceneObject::~SceneObject() = default;

// The list depends on the current parent and scene, so an object must leave its old list before
// either changes.
std::vector<SceneObject*>& SceneObject::Siblings() const {
    return parent ? parent->children : scene->roots;
}

// Expects an object that is in no sibling list. The parent and scene are set first because
// Siblings reads them.
void SceneObject::Attach(SceneObject* to, Scene* toScene, std::size_t index) {
    parent = to;
    if (scene != toScene) SetScene(toScene);
    auto& siblings = Siblings();
    siblings.insert(siblings.begin() + static_cast<std::ptrdiff_t>(std::min(index, siblings.size())), this);
}

void SceneObject::Detach() {
    auto& siblings = Siblings();
    siblings.erase(std::ranges::find(siblings, this));
    // The scene stays set, so SetParent can turn the object into a root of the same scene.
    parent = nullptr;
}

void SceneObject::SetScene(Scene* value) {
    scene = value;
    for (SceneObject* child : children)
        child->SetScene(value);
}

void SceneObject::Destroy() {
    if (ended) return;
    // Hide the whole tree first, while all its parts still exist and can use each other.
    SetActive(false);
    if (ended) return; // one of them has destroyed it
    // End the whole tree before detaching it, so that no part sees an incomplete tree.
    End();
    Detach();
    World::Current().destroyedObjects.emplace_back(this);
}

void SceneObject::End() {
    if (ended) return;
    // Set before any callback, so that a nested Destroy or End returns immediately.
    ended = true;
    shown = false;
    // Counts by index because a callback may add components; those are then ended too.
    for (std::size_t i = 0; i < components.size(); ++i)
        components[i]->End();
    for (std::size_t i = 0; i < children.size(); ++i)
        children[i]->End();
    EndLife();
    // Each child's own End has already handed over its children, so only the direct ones are left
    // here.
    for (SceneObject* child : children)
        World::Current().destroyedObjects.emplace_back(child);
    children.clear();
}

void SceneObject::DestroyAfter(double seconds) {
    struct Farewell : Component {
        void Leave() { Object().Destroy(); }
    };
    auto* farewell = AddComponent<Farewell>();
    farewell->CallLater({farewell, &Farewell::Leave}, seconds);
}

void SceneObject::SetLayerRecursively(Layer value) {
    layer = value;
    for (SceneObject* child : children)
        child->SetLayerRecursively(value);
}

void SceneObject::SetActive(bool value) {
    if (active == value || ended) return;
    // The children's own flags stay untouched. A child that was inactive itself remains hidden
    // when its parent is shown again.
    active = value;
    UpdateShown();
}

void SceneObject::UpdateShown() {
    const bool nowShown = active && !ended && (!parent || parent->shown);
    if (nowShown == shown) return;
    shown = nowShown;
    // Callbacks may add, move, hide or destroy objects. If the list changes, start again; components already notified
    // ignore the second call. If the state changes back, stop.
    const auto tell = [&](const auto& list) {
        for (std::size_t i = 0; i < list.size() && shown == nowShown;) {
            // Only the address is compared afterwards, as the element may be gone. If B removes
            // itself from A, B, C, index 1 holds C, so the loop restarts at A and still reaches C.
            const auto* const told = &*list[i];
            list[i]->UpdateShown();
            i = i < list.size() && &*list[i] == told ? i + 1 : 0;
        }
    };
    tell(components);
    tell(children);
    // Checks the current state again, because a callback may have shown the object in the
    // meantime.
    if (!shown)
        for (const auto& component : components)
            World::Current().GetRoutines().StopAll(*component);
}

SceneObject* SceneObject::Root() {
    SceneObject* top = this;
    while (top->parent)
        top = top->parent;
    return top;
}

void SceneObject::SetParent(SceneObject* value, Place place) {
    if (parent == value || ended) return;
    // Starts at the new parent itself, so passing this object or one of its descendants throws
    // before anything has changed.
    for (const SceneObject* above = value; above; above = above->parent)
        if (above == this) throw std::logic_error("An object cannot be its own parent.");
    // Must be a copy: InWorld returns a reference to the cache, which is overwritten after the
    // move.
    const Placement before = InWorld();
    Detach();
    Attach(value, value ? value->scene : scene, static_cast<std::size_t>(-1));
    ++World::Current().rearrangements;
    MarkMoved();
    if (place == Place::KeepWorld) {
        const Vector3 above = value ? value->Scale() : Vector3(1, 1, 1);
        // A world scale of 2 under a parent scale of 4 becomes 0.5. An axis where the parent's
        // scale is zero gets 0 instead of a division by zero. Writing the field directly is
        // enough, since MarkMoved has just run.
        localScale = {above.x != 0 ? before.scale.x / above.x : 0, above.y != 0 ? before.scale.y / above.y : 0,
                      above.z != 0 ? before.scale.z / above.z : 0};
        SetRotation(before.rotation);
        SetPosition(before.position);
    }
    UpdateShown();
}

std::size_t SceneObject::IndexInParent() const {
    const auto& siblings = Siblings();
    return static_cast<std::size_t>(std::ranges::find(siblings, this) - siblings.begin());
}

void SceneObject::SetIndexInParent(std::size_t index) {
    auto& siblings = Siblings();
    siblings.erase(std::ranges::find(siblings, this));
    // The index counts without the object itself: moving A to 1 in A, B, C gives B, A, C.
    siblings.insert(siblings.begin() + static_cast<std::ptrdiff_t>(std::min(index, siblings.size())), this);
    ++World::Current().rearrangements;
}

void SceneObject::KeepAcrossScenes() {
    SceneObject* root = Root();
    Scene* kept = &World::Current().KeptScene();
    if (root->ended || root->scene == kept) return;
    root->Detach();
    // The whole tree follows, because Attach passes the new scene on to all descendants. A root
    // has no parent transform, so its placement stays valid.
    root->Attach(nullptr, kept, static_cast<std::size_t>(-1));
}

SceneObject* SceneObject::Find(std::string_view path) const {
    const auto slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (SceneObject* child : children) {
        if (child->name != first) continue;
        if (slash == std::string_view::npos) return child;
        // If the rest of the path isn't found here, the search goes on with the next sibling of
        // the same name.
        if (SceneObject* found = child->Find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

SceneObject* SceneObject::FindDeepChild(std::string_view wanted) const {
    for (SceneObject* child : children) {
        // A match deep inside an earlier child wins over a later direct child.
        if (child->name == wanted) return child;
        if (SceneObject* found = child->FindDeepChild(wanted)) return found;
    }
    return nullptr;
}

void SceneObject::Add(std::unique_ptr<Component> component) {
    Component& added = *component;
    // Set before UpdateShown, so that the component already knows its object when it is notified.
    added.object = this;
    components.push_back(std::move(component));
    if (!ended) added.UpdateShown();
}

void SceneObject::Remove(Component& component) {
    component.End();
    // Searched only after End, which may have changed the list or removed the component already.
    const auto found = std::ranges::find(components, &component, &std::unique_ptr<Component>::get);
    if (found == components.end()) return;
    // Keeps the component's memory for now, so it can be removed from within one of its own
    // methods.
    World::Current().destroyedComponents.push_back(std::move(*found));
    components.erase(found);
}

void SceneObject::SetLocalPosition(Vector3 value) {
    // An equal value keeps the cached placements and the move count.
    if (localPosition == value) return;
    localPosition = value;
    MarkMoved();
}

void SceneObject::SetLocalRotation(Quaternion value) {
    if (localRotation == value) return;
    localRotation = value;
    MarkMoved();
}

void SceneObject::SetLocalScale(Vector3 value) {
    if (localScale == value) return;
    localScale = value;
    MarkMoved();
}

void SceneObject::SetPosition(Vector3 value) {
    // With an unrotated parent at x = 10 and scale 2, the world position 14 becomes the local
    // position 2.
    SetLocalPosition(parent ? parent->ToLocal(value) : value);
}
void SceneObject::SetRotation(Quaternion value) {
    SetLocalRotation(parent ? parent->Rotation().Inverse() * value : value);
}
void SceneObject::LookAt(Vector3 point) {
    SetRotation(Quaternion::Looking(point - Position()));
}

Vector3 SceneObject::ToWorld(Vector3 local) const {
    const Placement& place = InWorld();
    // Scales, then rotates, then moves; ToLocal undoes these steps in reverse order.
    return place.position + place.rotation * (place.scale * local);
}

Vector3 SceneObject::ToLocal(Vector3 point) const {
    const Placement& place = InWorld();
    const Vector3 turned = place.rotation.Inverse() * (point - place.position);
    return {place.scale.x != 0 ? turned.x / place.scale.x : 0, place.scale.y != 0 ? turned.y / place.scale.y : 0,
            place.scale.z != 0 ? turned.z / place.scale.z : 0};
}

// If the position hasn't been read since the last move, all children are already marked.
void SceneObject::MarkMoved() {
    if (moved) return;
    moved = true;
    // Several changes without a read in between count once.
    ++moves;
    for (SceneObject* child : children)
        child->MarkMoved();
}

const SceneObject::Placement& SceneObject::InWorld() const {
    if (!moved) return world;
    if (parent) {
        // Updates the ancestors first, so an up-to-date object never has an outdated parent.
        // MarkMoved relies on this when it stops at an object already marked.
        const Placement& above = parent->InWorld();
        world.position = above.position + above.rotation * (above.scale * localPosition);
        world.rotation = above.rotation * localRotation;
        world.scale = above.scale * localScale;
    } else {
        world = {localPosition, localRotation, localScale};
    }
    moved = false;
    return world;
}

}
