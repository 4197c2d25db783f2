#pragma once

#include "base/core/Json.h"
#include "base/core/Log.h"
#include "base/core/Text.h"
#include "base/core/TypeName.h"
#include "base/engine/Component.h"

namespace tolvex {

namespace TransformExtensions {

// The component of the child at this path ("Panel/Title"), or null. With `log`, a missing one is logged with the
// caller's location.
template<class T>
T* SafeFind(const SceneObject& transform, std::string_view path, bool log, const char* file = __builtin_FILE(),
            const char* method = __builtin_FUNCTION(), int line = __builtin_LINE()) {
    const auto missing = [&](const std::string& message) -> T* {
        if (log) Log::e(message, LogGroup::None, file, method, line);
        return nullptr;
    };
    if (Text::IsBlank(path))
        return missing("Unable to find component " + TypeName<T>() +
                       " as path is invalid. Game Object: " + transform.Name());
    const std::string place = " Game Object: " + transform.Name() + " Path:" + std::string(path);
    const SceneObject* const child = transform.Find(path);
    if (!child) return missing("Unable to find transform at location." + place);
    T* const found = child->GetComponent<T>();
    return found ? found : missing("Unable to get component " + TypeName<T>() + "." + place);
}

}

namespace ExtensionMethods {

// Creates a new root named "transform clone" at the position of `origin`.
SceneObject* Clone(const SceneObject& origin);

// Parses "(1, 2.5, -3)"; throws a FormatError for other text.
Vector3 ParseToVector3(std::string_view text);
Vector3 ParseToVector3(const Json& node, std::string_view key, Vector3 defaultValue);

}

}
