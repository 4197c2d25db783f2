/*
 * Builds a tree of scene objects from a template in two passes. Make first creates the objects
 * with their components, then fills the fields through Making, so that a reference or call can
 * point to any created node, even one further down the file. Both passes rely on matching indexes:
 * objects follow the template's nodes, and components follow a node's parts. The root is activated
 * only after all fields are set.
 */
#include "base/engine/Template.h"

#include "base/core/ValueText.h"
#include "base/engine/World.h"

namespace tolvex {

// Sets the fields of a newly created tree.
struct Template::Making {
    // One entry per node of the template, at the same index; null for nodes that were skipped.
    std::vector<SceneObject*> objects;

    Component* ComponentOf(const Value& value) const {
        return objects[static_cast<std::size_t>(value.node)]->Components()[static_cast<std::size_t>(value.part)].get();
    }

    // Tries the object itself first, then its components in order; the first that the type accepts
    // wins. If the node is unset or was skipped, the field keeps its value.
    void Refer(const Type& type, void* place, const Value& value) const {
        if (value.node < 0) return;
        SceneObject* object = objects[static_cast<std::size_t>(value.node)];
        if (!object) return;
        if (type.refer(place, object)) return;
        for (const auto& component : object->Components())
            if (type.refer(place, component.get())) return;
    }

    void Bind(const Type& type, void* place, const Value& value) const {
        // An event collects all calls of a list, while a single BoundCall keeps the last one.
        for (const Value& element : value.list)
            Bind(type, place, element);
        if (!value.method) return;
        Component* target = ComponentOf(value);
        const Description& description = *Description::Of(typeid(*target));
        // Gives the address of the complete object, which can differ from the Component pointer.
        // It has to match the description, which is looked up by the same dynamic type.
        void* object = dynamic_cast<void*>(target);
        const BoundCall call(target, object, description.FindHandler(value.method->name), value.argument);
        if (*type.info == typeid(BoundCall))
            *static_cast<BoundCall*>(place) = call;
        else
            *static_cast<Event<>*>(place) += {target, [call] { call(); }};
    }

    void Fill(const Type& type, void* place, const Value& value) const {
        // Must come before the switch: a BoundCall has Kind::Value and would otherwise be read as
        // text.
        if (HoldsCalls(type)) return Bind(type, place, value);
        switch (type.kind) {
        case Kind::Reference:
            return Refer(type, place, value);
        case Kind::List:
            // Removes the defaults that the component's constructor set, so that the template
            // replaces them instead of adding to them.
            type.clear(place);
            // A single value counts as a list with one element.
            if (value.form != Value::Form::List) return Fill(*type.element, type.append(place), value);
            for (const Value& element : value.list)
                Fill(*type.element, type.append(place), element);
            return;
        case Kind::Map:
            type.clear(place);
            for (std::size_t i = 0; i < value.keys.size(); ++i) {
                struct Key {
                    const Type& type;
                    const std::string& text;
                } reading{*type.key, value.keys[i]};
                // The lambda captures nothing, so the key's type and text reach it through the
                // context pointer.
                void* slot = type.insert(place, &reading, [](void* context, void* target) {
                    const auto* wanted = static_cast<Key*>(context);
                    return ReadText(wanted->type, target, wanted->text);
                });
                if (slot) Fill(*type.element, slot, value.list[i]);
            }
            return;
        case Kind::Record:
            // Members that the template doesn't mention keep their values.
            for (std::size_t i = 0; i < value.keys.size(); ++i)
                if (const Member* member = type.record().Find(value.keys[i]))
                    Fill(*member->type, member->In(place), value.list[i]);
            return;
        case Kind::Optional:
        case Kind::Pointer:
            // Empty text leaves the optional or pointer as it is, without creating an element.
            if (value.form != Value::Form::Text || !value.text.empty()) Fill(*type.element, type.fill(place), value);
            return;
        default:
            ReadText(type, place, value.text);
        }
    }
};

SceneObject* Template::Make(SceneObject* parent, Sample sample) const {
    const bool withSample = sample == Sample::Fill;
    Making making;
    making.objects.reserve(nodes.size());
    for (const Node& node : nodes) {
        SceneObject* above = node.parent < 0 ? parent : making.objects[static_cast<std::size_t>(node.parent)];
        // A skipped node takes its descendants along: parents come first in the list, so their
        // null entry is already there. The null pushed here keeps the indexes aligned.
        if (node.name.empty() || (node.sample && !withSample) || (node.parent >= 0 && !above)) {
            making.objects.push_back(nullptr);
            continue;
        }
        auto* object = new SceneObject(node.name);
        // The root stays hidden until all fields are bound, so that no component is created earlier.
        object->active = node.parent >= 0 && (withSample ? node.sampleActive.value_or(node.active) : node.active);
        object->Attach(above, above ? above->scene : &World::Current().ActiveScene(), static_cast<std::size_t>(-1));
        object->layer = node.layer.value_or(above ? above->layer : Layer::Default);
        object->tag = node.tag;
        object->localPosition = node.position;
        object->localRotation = node.rotation;
        object->localScale = node.scale;
        for (const Part& part : node.parts) {
            void* made = part.type->Create();
            // Create returns an untyped pointer to the concrete class, so the description has to
            // convert it to Component before the static_cast is valid.
            object->Add(std::unique_ptr<Component>(
                static_cast<Component*>(part.type->Cast(made, Description::Of<Component>()))));
        }
        making.objects.push_back(object);
    }
    // Starts only when all objects exist, because values may refer to nodes that come later.
    for (std::size_t i = 0; i < nodes.size(); ++i) {
        if (!making.objects[i]) continue;
        for (std::size_t p = 0; p < nodes[i].parts.size(); ++p) {
            void* component = dynamic_cast<void*>(making.objects[i]->components[p].get());
            for (const Setting& setting : nodes[i].parts[p].settings)
                if (withSample || !setting.sample)
                    making.Fill(*setting.member->type, setting.member->In(component), setting.value);
        }
    }
    SceneObject* root = making.objects.front();
    root->active = nodes.front().active;
    root->UpdateShown();
    return root;
}

// Searches all nodes with this name in the order of the file and returns the first match. Values
// meant only for samples don't count.
std::optional<std::string> Template::ValueOf(std::string_view object, std::string_view field) const {
    for (const Node& node : nodes) {
        if (node.name != object) continue;
        for (const Part& part : node.parts)
            for (const Setting& setting : part.settings)
                if (setting.member->name == field && !setting.sample) return setting.value.text;
    }
    return std::nullopt;
}

std::shared_ptr<Template> Template::Load(const ResourceFile& file) {
    return Parse(file.path + ".yaml", file.Read());
}

}
