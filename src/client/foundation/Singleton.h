#pragma once

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/TypeName.h"
#include "base/engine/Application.h"
#include "base/engine/Component.h"
#include "base/engine/World.h"

namespace tolvex {

// Base class of managers with a single instance: found in the loaded scenes or created on first use, and kept when the
// scene changes.
//   class PopupSystem : public Singleton<PopupSystem> { … };
//   PopupSystem::Instance().Close();
template<class T>
class Singleton : public Component {
public:
    static T& Instance() {
        if (T* found = TryInstance()) return *found;
        SceneObject* const object = SceneObject::Make(QualifiedTypeName(typeid(T)));
        T* const made = object->AddComponent<T>();
        object->KeepAcrossScenes();
        Held() = made;
        return *made;
    }

    // The existing instance or null; never creates one.
    static T* TryInstance() {
        if (!Held()) {
            Held() = World::Current().FindComponent<T>();
            if (Held()) Held()->Object().KeepAcrossScenes();
        }
        return Held().Get();
    }

private:
    struct Holder {
        Ref<T> instance;
    };
    static Ref<T>& Held() { return Process::Get<Holder>().instance; }
};

}
