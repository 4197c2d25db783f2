#pragma once

#include "base/core/Describe.h"
#include "base/engine/Component.h"
#include "base/engine/Resources.h"
#include "base/engine/SceneObject.h"

#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

namespace tolvex {

// A call that a template binds: `click: TrainPressed` or `finished: Relay(ButtonReleased)`. The method is sought on the
// object itself and then upwards.
class BoundCall {
public:
    BoundCall() = default;
    BoundCall(Component* target, void* object, const HandlerMethod* method, std::string argument)
        : target(target), object(object), method(method), argument(std::move(argument)) {}

    void operator()() const {
        if (target) method->Call(object, argument);
    }
    explicit operator bool() const { return static_cast<bool>(target); }
    std::string_view Name() const { return method ? method->name : std::string_view(); }

private:
    Ref<Component> target;
    void* object = nullptr; // the target as the class that describes the method
    const HandlerMethod* method = nullptr;
    std::string argument;
};

template<>
struct TypeMaker<BoundCall> {
    static constexpr Type Make() {
        return {.kind = Kind::Value, .size = sizeof(BoundCall), .info = &typeid(BoundCall)};
    }
};

inline bool HoldsCalls(const Type& type) {
    return *type.info == typeid(BoundCall) || *type.info == typeid(Event<>);
}

// All faults of a file, a line for each: "Kit/Button.yaml:12: there is no component Buton".
struct TemplateError : std::runtime_error {
    using runtime_error::runtime_error;
};

// A tree of objects with their components and values, read from YAML and checked whole. docs/templates.md tells how
// such a file is written.
class Template {
public:
    static constexpr std::string_view FileEndings = ".yaml";
    static std::shared_ptr<Template> Load(const ResourceFile& file);
    static std::shared_ptr<Template> Parse(const std::string& file, const std::string& yaml);

    // By path from the resources; null when there is none, or when it is faulty, which the log tells.
    static std::shared_ptr<Template> Get(std::string_view path) { return Resources::Get().Load<Template>(path); }

    // A sample is what previews and layout tests fill in: long names, large numbers, full lists.
    enum class Sample : bool { Leave, Fill };
    // Built and bound whole before anything in it is created, which has happened when this returns.
    SceneObject* Make(SceneObject* parent = nullptr, Sample sample = Sample::Leave) const;

    const std::string& RootName() const { return nodes.front().name; }
    // What a field will be, without an object being made; nothing when the file leaves it to the class.
    std::optional<std::string> ValueOf(std::string_view object, std::string_view field) const;

private:
    friend class TemplateReader;

    // A value as the file writes it, and what its names were found to mean.
    struct Value {
        enum class Form : std::uint8_t { Text, List, Pairs };
        Form form = Form::Text;
        int line = 0;
        std::string text;
        std::vector<Value> list;
        std::vector<std::string> keys; // of Pairs, one for each value of the list

        int node = -1;
        int part = -1;
        const HandlerMethod* method = nullptr;
        std::string argument;
    };
    struct Setting {
        const Member* member;
        Value value;
        bool sample;
    };
    struct Part {
        const Description* type;
        std::vector<Setting> settings;
    };
    // What a kit lets its users set: a field, or with no member the object's own switch.
    struct Target {
        int node;
        int part;
        const Member* member;
    };
    using Settable = std::vector<std::pair<std::string, std::vector<Target>>>;
    struct Node {
        std::string name;
        int parent;
        int line;
        bool active = true;
        std::optional<bool> sampleActive;
        bool sample = false;
        std::optional<Layer> layer;
        std::string tag;
        Vector3 position;
        Quaternion rotation;
        Vector3 scale{1, 1, 1};
        std::vector<Part> parts;
        Settable settable;
    };
    struct Making;

    std::vector<Node> nodes; // parents stand before their children
    Settable settable;
    int slot = 0; // where the children go that users add
};

// The path of a template whose root has a T.
template<class T>
class TemplateOf {
public:
    TemplateOf() = default;
    explicit TemplateOf(std::string path) : path(std::move(path)) {}

    // Null when it cannot be made.
    T* Make(SceneObject* parent = nullptr, Template::Sample sample = Template::Sample::Leave) const {
        const auto found = Template::Get(path);
        if (!found) return nullptr;
        SceneObject* object = found->Make(parent, sample);
        T* component = object->GetComponent<T>();
        if (!component) object->Destroy();
        return component;
    }

    const std::string& Path() const { return path; }
    explicit operator bool() const { return !path.empty(); }

    std::string ToText() const { return path; }
    static std::optional<TemplateOf> FromText(std::string_view text) { return TemplateOf(std::string(text)); }
    std::string Problem() const {
        return path.empty() || Resources::Get().Find(path, Template::FileEndings) ? "" : "there is no template " + path;
    }

private:
    std::string path;
};

}
