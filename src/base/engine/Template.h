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

// A call in a template: `click: TrainPressed` or `finished: Relay(ButtonReleased)`. The method is searched on the
// object and then on its parents.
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
    void* object = nullptr; // the target, cast to the class that describes the method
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

// All errors of a file, one per line: "Kit/Button.yaml:12: there is no component Buton".
struct TemplateError : std::runtime_error {
    using runtime_error::runtime_error;
};

// A tree of objects with components and values, read from YAML and fully validated. See docs/templates.md for the
// format.
class Template {
public:
    static constexpr std::string_view FileEndings = ".yaml";
    static std::shared_ptr<Template> Load(const ResourceFile& file);
    static std::shared_ptr<Template> Parse(const std::string& file, const std::string& yaml);

    // Loads a template by path. Null if it doesn't exist or has errors, which are logged.
    static std::shared_ptr<Template> Get(std::string_view path) { return Resources::Get().Load<Template>(path); }

    // Samples are values for previews and layout tests: long names, large numbers, full lists.
    enum class Sample : bool { Leave, Fill };
    // Builds and binds the whole tree, then creates its components before it returns.
    SceneObject* Make(SceneObject* parent = nullptr, Sample sample = Sample::Leave) const;

    const std::string& RootName() const { return nodes.front().name; }
    // The value of a field without creating an object; nothing if the file doesn't set it.
    std::optional<std::string> ValueOf(std::string_view object, std::string_view field) const;

private:
    friend class TemplateReader;

    // A value from the file, with resolved names.
    struct Value {
        enum class Form : std::uint8_t { Text, List, Pairs };
        Form form = Form::Text;
        int line = 0;
        std::string text;
        std::vector<Value> list;
        std::vector<std::string> keys; // for Pairs: one key per value in the list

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
    // A setting that the template offers to its users: a field, or without a member the object's active state.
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

    std::vector<Node> nodes; // parents come before their children
    Settable settable;
    int slot = 0; // the parent for children that users add
};

// The path of a template whose root has a component T.
template<class T>
class TemplateOf {
public:
    TemplateOf() = default;
    explicit TemplateOf(std::string path) : path(std::move(path)) {}

    // Null if it can't be created.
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
