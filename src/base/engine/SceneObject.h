#pragma once

#include "base/core/Trackable.h"
#include "base/engine/Layer.h"
#include "base/engine/Math.h"

#include <concepts>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

class Component;
class Scene;

template<class T>
concept ComponentType = std::derived_from<T, Component>;

enum class Inactive : bool { Skip, Include };

// A node of the scene tree: a transform, a name and components. It is owned by its parent; a root by its scene.
class SceneObject final : public Trackable {
public:
    // Creates a root in the active scene, or a child of `parent`.
    static SceneObject* Make(std::string name, SceneObject* parent = nullptr);

    // Removes the object from its parent, layout and searches immediately. The memory is freed at the end of the frame.
    void Destroy();
    void DestroyAfter(double seconds);

    const std::string& Name() const { return name; }
    void SetName(std::string value) { name = std::move(value); }
    const std::string& Tag() const { return tag; }
    Layer GetLayer() const { return layer; }
    void SetLayer(Layer value) { layer = value; }
    void SetLayerRecursively(Layer value);

    // Whether the object itself is active, and whether all its parents are active, too.
    bool ActiveSelf() const { return active; }
    bool ActiveInHierarchy() const { return shown; }
    void SetActive(bool value);

    SceneObject* Parent() const { return parent; }
    SceneObject* Root();
    enum class Place : bool { KeepLocal, KeepWorld };
    void SetParent(SceneObject* value, Place place = Place::KeepLocal);
    const std::vector<SceneObject*>& Children() const { return children; }
    std::size_t IndexInParent() const;
    void SetIndexInParent(std::size_t index);
    // Keeps the object's root when the scene changes.
    void KeepAcrossScenes();

    // Finds a child by its path, such as "Panel/Title/Label", including hidden ones.
    SceneObject* Find(std::string_view path) const;
    // Searches all levels, depth first, without this object.
    SceneObject* FindDeepChild(std::string_view name) const;

    template<ComponentType T>
    T* AddComponent() {
        auto made = std::make_unique<T>();
        T* component = made.get();
        Add(std::move(made));
        return component;
    }

    template<class T>
    T* GetComponent() const {
        for (const auto& component : components)
            if (T* found = dynamic_cast<T*>(component.get())) return found;
        return nullptr;
    }
    template<ComponentType T>
    T* GetOrAddComponent() {
        T* found = GetComponent<T>();
        return found ? found : AddComponent<T>();
    }
    template<class T>
    std::vector<T*> GetComponents() const {
        std::vector<T*> found;
        for (const auto& component : components)
            if (T* wanted = dynamic_cast<T*>(component.get())) found.push_back(wanted);
        return found;
    }
    // Searches this object first, then its children, depth first.
    template<class T>
    T* GetComponentInChildren(Inactive inactive = Inactive::Skip) const {
        if (inactive == Inactive::Skip && !shown) return nullptr;
        if (T* found = GetComponent<T>()) return found;
        for (const SceneObject* child : children)
            if (T* found = child->GetComponentInChildren<T>(inactive)) return found;
        return nullptr;
    }
    template<class T>
    std::vector<T*> GetComponentsInChildren(Inactive inactive = Inactive::Skip) const {
        std::vector<T*> found;
        CollectInChildren(found, inactive);
        return found;
    }
    // Searches this object first, then its parents.
    template<class T>
    T* GetComponentInParent() const {
        for (const SceneObject* object = this; object; object = object->parent)
            if (T* found = object->GetComponent<T>()) return found;
        return nullptr;
    }
    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }

    Vector3 LocalPosition() const { return localPosition; }
    Quaternion LocalRotation() const { return localRotation; }
    Vector3 LocalScale() const { return localScale; }
    void SetLocalPosition(Vector3 value);
    void SetLocalRotation(Quaternion value);
    void SetLocalScale(Vector3 value);
    Vector3 Position() const { return InWorld().position; }
    Quaternion Rotation() const { return InWorld().rotation; }
    Vector3 Scale() const { return InWorld().scale; }
    void SetPosition(Vector3 value);
    void SetRotation(Quaternion value);
    void LookAt(Vector3 point);
    Vector3 Forward() const { return Rotation() * Vector3(0, 0, 1); }
    Vector3 ToWorld(Vector3 local) const;
    Vector3 ToLocal(Vector3 world) const;
    // Increases when the world position may have changed since it was last read.
    std::uint32_t MoveCount() const { return moves; }

    ~SceneObject() override;

private:
    friend class Scene;
    friend class World;
    friend class Component;
    friend class Template;

    struct Placement {
        Vector3 position;
        Quaternion rotation;
        Vector3 scale{1, 1, 1};
    };

    explicit SceneObject(std::string name);

    template<class T>
    void CollectInChildren(std::vector<T*>& found, Inactive inactive) const {
        if (inactive == Inactive::Skip && !shown) return;
        for (const auto& component : components)
            if (T* wanted = dynamic_cast<T*>(component.get())) found.push_back(wanted);
        for (const SceneObject* child : children)
            child->CollectInChildren(found, inactive);
    }

    void Add(std::unique_ptr<Component> component);
    void Remove(Component& component);
    void Attach(SceneObject* to, Scene* toScene, std::size_t index);
    void Detach();
    void SetScene(Scene* value);
    void UpdateShown();
    void End();
    void MarkMoved();
    const Placement& InWorld() const;
    std::vector<SceneObject*>& Siblings() const;

    std::string name;
    std::string tag;
    Layer layer = Layer::Default;
    bool active = true;
    bool shown = false;
    bool ended = false;

    SceneObject* parent = nullptr;
    Scene* scene = nullptr;
    std::vector<SceneObject*> children;
    std::vector<std::unique_ptr<Component>> components;

    Vector3 localPosition;
    Quaternion localRotation;
    Vector3 localScale{1, 1, 1};
    mutable Placement world;
    mutable bool moved = true;
    mutable std::uint32_t moves = 0;
};

}
