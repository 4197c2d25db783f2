/*
 * Turns the YAML text of a template into a list of nodes, in which parents, references and slots
 * are indices into that list. Read hands the root to AddObject, which appends the nodes of a used
 * template, then the object's own parts and settings, then its children; `with` and `sample`
 * follow, as they look up objects by name. NameResolver then turns names into indices, and
 * ValueTrial sets the values on real components to see if they fit. Faults in the content are
 * collected and thrown together. Indices stay valid because nodes are appended and not removed or
 * reordered.
 */
#include "base/core/ValueText.h"
#include "base/engine/Template.h"

#include <yaml-cpp/yaml.h>

#include <algorithm>
#include <map>
#include <memory>
#include <set>

namespace tolvex {

namespace {

// Keys of the object itself; all others are fields of its components.
constexpr std::array ObjectKeys = {"is",     "use",   "also", "with",     "children", "slot", "repeat",
                                   "active", "layer", "tag",  "position", "rotation", "scale"};

}

// Reads a template in three steps: builds its nodes, resolves the names in their values, and tries these values.
class TemplateReader {
public:
    TemplateReader(std::string file, Template& result) : file(std::move(file)), result(result) {}

    void Read(const std::string& yaml);

private:
    using Value = Template::Value;
    using Node = Template::Node;
    using Part = Template::Part;
    using Setting = Template::Setting;
    using Target = Template::Target;

    // A field that this file sets, not a template that it uses.
    struct OwnField {
        // Node and part are indices and not pointers, as both lists grow while the file is read.
        int node;
        int part;
        const Member* member;
        bool sample;
        auto operator<=>(const OwnField&) const = default;
    };
    class NameResolver;
    class ValueTrial;

    // yaml-cpp counts lines from 0, the messages from 1.
    static int LineOf(const YAML::Node& node) { return node.Mark().line + 1; }
    void Fault(int line, std::string text) { faults.emplace_back(line, std::move(text)); }
    std::string FaultList();
    Node& At(int index) { return result.nodes[static_cast<std::size_t>(index)]; }

    // The sample flag is part of the match, so the normal value and the sample values of a field
    // are handled apart. For a sample field this also visits values that came from a used
    // template, because Set leaves those in place.
    template<class F>
    void ForEachValue(const OwnField& field, F action) {
        for (Setting& setting : At(field.node).parts[static_cast<std::size_t>(field.part)].settings)
            if (setting.member == field.member && setting.sample == field.sample) action(setting.value);
    }

    // Copies a YAML node with all its elements. A map becomes two parallel lists: `{x: 1, y: 2}`
    // gives the keys x and y and the list 1 and 2. A null node matches no branch, so its text
    // stays empty, which references, methods and optional fields later take as not set.
    Value Convert(const YAML::Node& node) {
        Value value;
        value.line = LineOf(node);
        if (node.IsSequence()) {
            value.form = Value::Form::List;
            for (const auto& element : node)
                value.list.push_back(Convert(element));
        } else if (node.IsMap()) {
            value.form = Value::Form::Pairs;
            for (const auto& pair : node) {
                value.keys.push_back(pair.first.Scalar());
                value.list.push_back(Convert(pair.second));
            }
        } else if (node.IsScalar()) {
            value.text = node.Scalar();
        }
        return value;
    }

    // A missing key leaves `into` as it is, so a value from a used template or the default
    // survives.
    template<class T>
    void ReadObjectValue(const YAML::Node& body, const char* key, T& into) {
        const YAML::Node value = body[key];
        if (value && !(value.IsScalar() && ReadText(TypeOf<T>, &into, value.Scalar())))
            Fault(LineOf(value), std::string(key) + " cannot be read");
    }

    // The order of steps matters. The used template comes first, so that the keys, fields and
    // `with` values written here replace what it brought, and parts must exist before ReadFields
    // looks for their fields. A null body is an object without keys; any other body that isn't a
    // map makes no node.
    void AddObject(const std::string& name, const YAML::Node& body, int parent, bool isRoot, bool sample = false) {
        const int index = static_cast<int>(result.nodes.size());
        const int line = LineOf(body);
        if (body.IsDefined() && !body.IsNull() && !body.IsMap())
            return Fault(line, name + " is an object, written as a map");

        // AppendUsed puts the used root at exactly `index`, so this object and that root are one
        // node. After a fault it has appended nothing, and the plain node below takes the place so
        // that reading can go on.
        if (const YAML::Node use = body["use"]) AppendUsed(use, parent);
        if (static_cast<int>(result.nodes.size()) == index)
            result.nodes.push_back({.name = name, .parent = parent, .line = line});
        At(index).name = name;
        At(index).line = line;
        At(index).sample = sample;
        // emplace keeps the first object of a name, so later lookups find that one.
        if (!names.emplace(name, index).second) Fault(line, "there is another object called " + name);

        const YAML::Node is = body["is"];
        if (is) AddPart(index, is.Scalar(), LineOf(is));
        // If Shop is a component class, a root called Shop gets that component without asking for
        // it. With `is: Panel` it comes after Panel, and with `is: Shop` it isn't added a second
        // time. AppendUsed recognizes a widget by this match of names.
        if (isRoot && FindComponentClass(name) && (!is || is.Scalar() != name)) AddPart(index, name, line);
        for (const auto& more : body["also"]) {
            // These fields go to the part just added, without FindField, so a field of the same
            // name in another part can't take them.
            const int part = AddPart(index, more.first.Scalar(), LineOf(more.first));
            if (part < 0) continue;
            for (const auto& field : more.second) {
                const Member* member = At(index).parts[static_cast<std::size_t>(part)].type->Find(field.first.Scalar());
                if (member)
                    Set({index, part, member}, Convert(field.second), sample);
                else
                    Fault(LineOf(field.first), more.first.Scalar() + " has no field " + field.first.Scalar());
            }
        }
        ReadObjectKeys(index, body);
        ReadFields(index, body, sample);
        if (const YAML::Node with = body["with"]) ReadWith(index, with, sample);

        // Children of an object that uses a template go below that template's slot, which may lie
        // deep inside it.
        const int slot = usedSlots.contains(index) ? usedSlots[index] : index;
        for (const auto& child : body["children"])
            AddChildren(child.first.Scalar(), child.second, slot, sample);
        if (isRoot && body["slot"]) wantedSlot = Convert(body["slot"]);
    }

    // `repeat: 3` on Row makes Row, Row 2 and Row 3 from the same body. Zero or less makes none,
    // and the count ends at 10,000 without a fault.
    void AddChildren(const std::string& name, const YAML::Node& body, int parent, bool sample) {
        int count = 1;
        if (body.IsMap() && body["repeat"]) ReadObjectValue(body, "repeat", count);
        for (int i = 1; i <= std::min(count, 10'000); ++i)
            AddObject(i == 1 ? name : name + " " + std::to_string(i), body, parent, false, sample);
    }

    // Records may have the same name.
    static const Description* FindComponentClass(std::string_view name) {
        const Description* found = nullptr;
        // equal_range is a binary search, so it relies on Description::All() being sorted by name.
        for (const Description* named : std::ranges::equal_range(Description::All(), name, {}, &Description::Name)) {
            if (!named->IsA(Description::Of<Component>())) continue;
            // This is a mistake in the program and not in a template, so it is thrown at once
            // instead of being collected.
            if (found) throw std::logic_error("There are two components " + std::string(name) + ".");
            found = named;
        }
        return found;
    }

    // Returns the index of the new part within the node, or -1 after a fault. Parts of a used
    // template are there already, so a part added here comes after them, and FindField prefers its
    // fields.
    int AddPart(int node, const std::string& className, int line) {
        const Description* description = FindComponentClass(className);
        if (!description || !description->CanCreate()) {
            Fault(line,
                  description ? className + " is only a base of components" : "there is no component " + className);
            return -1;
        }
        At(node).parts.push_back({description, {}});
        return static_cast<int>(At(node).parts.size()) - 1;
    }

    // Moves node indices from the used template's list to this one: if 5 nodes are here already,
    // its node 2 becomes 7. A negative index means that the value points to no node, and must stay
    // negative.
    static void Shift(Value& value, int by) {
        if (value.node >= 0) value.node += by;
        for (Value& element : value.list)
            Shift(element, by);
    }

    // Works on a copy, so that the used template keeps its own indices for its next user.
    static Template::Settable Shifted(Template::Settable settable, int by) {
        for (auto& [name, targets] : settable)
            for (Target& target : targets)
                target.node += by;
        return settable;
    }

    // Nodes that belong to the sample stay in the list without a name, and are never created.
    static void LeaveSample(Node& node, bool isBelowSample) {
        node.sample = node.sample || isBelowSample;
        node.sampleActive.reset();
        // The node is emptied and not erased, because erasing it would change the indices of the
        // nodes behind it.
        if (node.sample) {
            node.name.clear();
            node.parts.clear();
        }
        for (Part& part : node.parts)
            std::erase_if(part.settings, &Setting::sample);
    }

    // Copies the used nodes to the end of the list, so that node i becomes offset + i, and moves
    // the indices they hold by the same offset. Their names are not entered in `names`: AddObject
    // enters the root under its new name, and the rest is reached through `with` and the slot.
    void AppendUsed(const YAML::Node& use, int parent) {
        const int offset = static_cast<int>(result.nodes.size());
        const auto used = use.IsScalar() ? Template::Get(use.Scalar()) : nullptr;
        if (!used)
            return Fault(LineOf(use),
                         "there is no valid template " + (use.IsScalar() ? use.Scalar() : std::string("here")));
        // A used widget keeps its sample data, because in the game only its own class fills it. Users of a kit provide
        // their own.
        const bool isWidget = std::ranges::any_of(
            used->nodes.front().parts, [&](const Part& part) { return part.type->Name() == used->RootName(); });
        for (Node node : used->nodes) {
            const bool isRoot = node.parent < 0;
            // This needs the parent index before the next line shifts it. Parents stand before
            // their children in the list, so the parent has been appended already, and its sample
            // mark passes down level by level.
            if (!isWidget) LeaveSample(node, !isRoot && At(offset + node.parent).sample);
            node.parent = isRoot ? parent : node.parent + offset;
            for (Part& part : node.parts) {
                // The size of a sample is for its own preview.
                if (isRoot)
                    std::erase_if(part.settings, [](const Setting& setting) {
                        return setting.sample && (setting.member->name == "width" || setting.member->name == "height");
                    });
                for (Setting& setting : part.settings)
                    Shift(setting.value, offset);
            }
            node.settable = Shifted(std::move(node.settable), offset);
            // The nodes' own line numbers belong to another file, so faults about them point to
            // the `use` in this one.
            node.line = LineOf(use);
            result.nodes.push_back(std::move(node));
        }
        // The root now offers what the used template lists under its `with`, in place of what that
        // template's root took over from a template of its own.
        At(offset).settable = Shifted(used->settable, offset);
        usedSlots[offset] = used->slot + offset;
    }

    void ReadObjectKeys(int index, const YAML::Node& body) {
        Node& node = At(index);
        // A state written here also ends the sample state that a used widget brought along.
        if (body["active"]) node.sampleActive.reset();
        ReadObjectValue(body, "active", node.active);
        ReadObjectValue(body, "tag", node.tag);
        ReadObjectValue(body, "position", node.position);
        ReadObjectValue(body, "rotation", node.rotation);
        ReadObjectValue(body, "scale", node.scale);
        if (body["layer"]) {
            Layer layer{};
            ReadObjectValue(body, "layer", layer);
            node.layer = layer;
        }
    }

    void ReadFields(int index, const YAML::Node& body, bool sample) {
        if (!body.IsMap()) return;
        for (const auto& pair : body) {
            const std::string& key = pair.first.Scalar();
            // An object key that is missing from ObjectKeys would be taken for a field here and
            // reported as unknown.
            if (std::ranges::find(ObjectKeys, key) != ObjectKeys.end()) continue;
            const auto target = FindField(index, key);
            if (target)
                Set(*target, Convert(pair.second), sample);
            else
                Fault(LineOf(pair.first), At(index).name + " has no field " + key);
        }
    }

    // Searches from the last part to the first, so if two parts have a field of the same name, the
    // one added later gets it.
    std::optional<Target> FindField(int index, std::string_view name) {
        const auto& parts = At(index).parts;
        for (std::size_t p = parts.size(); p-- > 0;)
            if (const Member* member = parts[p].type->Find(name)) return Target{index, static_cast<int>(p), member};
        return std::nullopt;
    }

    // The result points into the given list, and is null if the name isn't offered.
    static const std::vector<Target>* FindSettable(const Template::Settable& settable, std::string_view name) {
        const auto found = std::ranges::find(settable, name, &std::pair<std::string, std::vector<Target>>::first);
        return found == settable.end() ? nullptr : &found->second;
    }

    // One offered value can have several targets, and each gets its own converted copy. A target
    // without a member stands for the active state of its node.
    void ReadWith(int index, const YAML::Node& with, bool sample) {
        for (const auto& pair : with) {
            const auto* targets = FindSettable(At(index).settable, pair.first.Scalar());
            if (!targets) {
                Fault(LineOf(pair.first), "the used template offers no value called " + pair.first.Scalar());
                continue;
            }
            for (const Target& target : std::vector(*targets)) {
                if (target.member) {
                    Set(target, Convert(pair.second), sample);
                    continue;
                }
                bool active = true;
                if (!ReadText(TypeOf<bool>, &active, pair.second.Scalar()))
                    Fault(LineOf(pair.second), pair.first.Scalar() + " is true or false");
                Node& node = At(target.node);
                // A normal value also clears an earlier sample state, while a sample value leaves
                // `active` alone.
                if (!sample) node.active = active;
                node.sampleActive = sample ? std::optional(active) : std::nullopt;
            }
        }
    }

    // A normal value replaces the earlier normal one, such as that of a used template, so one
    // remains for the member. Sample values are added beside it. The entry in ownFields is what
    // makes NameResolver and ValueTrial look at the field; without it, names in the value would
    // stay unresolved.
    void Set(const Target& target, Value value, bool sample) {
        auto& settings = At(target.node).parts[static_cast<std::size_t>(target.part)].settings;
        if (!sample)
            std::erase_if(settings, [&](const Setting& held) { return held.member == target.member && !held.sample; });
        settings.push_back({target.member, std::move(value), sample});
        ownFields.insert({target.node, target.part, target.member, sample});
    }

    // `text: label.text` or `text: [label.text, shadow.text]`. The part after the dot is a field or a setting of a used
    // template.
    void ReadSettable(const YAML::Node& with) {
        for (const auto& pair : with) {
            std::vector<Target> targets;
            const Value value = Convert(pair.second);
            for (const Value& place : value.form == Value::Form::List ? value.list : std::vector{value}) {
                // The last dot separates the field, so `a.b.text` means the field text of the
                // object a.b. Without a dot the place belongs to the root: the index is 0, and
                // since npos + 1 wraps to 0, `field` is the whole text.
                const auto dot = place.text.rfind('.');
                const auto node = dot == std::string::npos ? names.end() : names.find(place.text.substr(0, dot));
                const std::string field = place.text.substr(dot + 1);
                const int index = dot == std::string::npos ? 0 : node == names.end() ? -1 : node->second;
                if (index < 0) {
                    Fault(place.line, "there is no object " + place.text.substr(0, dot));
                    continue;
                }
                // A value that a used template offers is replaced by its final targets, so
                // ReadWith needs no chain of lookups. As this is checked first, it wins over
                // `active` and over a field of the same name. For `active`, the null member is the
                // mark that ReadWith tests.
                if (const auto* inner = FindSettable(At(index).settable, field))
                    targets.insert(targets.end(), inner->begin(), inner->end());
                else if (field == "active")
                    targets.push_back({index, 0, nullptr});
                else if (const auto target = FindField(index, field))
                    targets.push_back(*target);
                else
                    Fault(place.line, At(index).name + " has no field " + field);
            }
            result.settable.emplace_back(pair.first.Scalar(), std::move(targets));
        }
    }

    // Settings and children read here are marked as sample and leave the normal ones in place. The
    // objects are found by name, so the root must have been read before.
    void ReadSample(const YAML::Node& sample) {
        for (const auto& object : sample) {
            const auto found = names.find(object.first.Scalar());
            if (found == names.end()) {
                Fault(LineOf(object.first), "there is no object " + object.first.Scalar());
                continue;
            }
            const int index = found->second;
            ReadSampleKeys(index, object.second);
            ReadFields(index, object.second, true);
            if (const YAML::Node with = object.second["with"]) ReadWith(index, with, true);
            const int slot = usedSlots.contains(index) ? usedSlots[index] : index;
            // Children given here replace those of a used widget's sample.
            if (object.second["children"])
                for (Node& node : result.nodes)
                    if (node.sample && node.parent == slot) LeaveSample(node, true);
            for (const auto& child : object.second["children"])
                AddChildren(child.first.Scalar(), child.second, slot, true);
        }
    }

    // Of the object's own keys, samples can only change whether it is active.
    void ReadSampleKeys(int index, const YAML::Node& body) {
        // `with` and `children` are left to ReadSample, and the fields of components to
        // ReadFields.
        for (const auto& pair : body) {
            const std::string& key = pair.first.Scalar();
            if (key == "active")
                ReadObjectValue(body, "active", At(index).sampleActive.emplace());
            else if (key != "with" && key != "children" && std::ranges::find(ObjectKeys, key) != ObjectKeys.end())
                Fault(LineOf(pair.first), "a sample cannot set " + key);
        }
    }

    std::string file;
    // Also filled when Read throws in the end, so its content counts only after a normal return.
    Template& result;
    // Node indices of the objects written in this file. Objects inside a used template are missing
    // here, so they can't be named from outside.
    std::map<std::string, int> names;
    // From the root node of a used template to the node that takes its children. At offset 3, a
    // template whose slot is its node 2 gives 3 to 5.
    std::map<int, int> usedSlots;
    // A set, so a field that is set more than once is still resolved and tried in one pass.
    std::set<OwnField> ownFields;
    // Holds the name as written, until ResolveSlot looks it up after all objects have been read.
    std::optional<Value> wantedSlot;
    // Line and text. Reading goes on after a fault, so later steps must cope with what it leaves
    // behind, such as a reference whose node is still negative.
    std::vector<std::pair<int, std::string>> faults;
};

// Finds the objects and methods that the values of this file name.
class TemplateReader::NameResolver {
public:
    explicit NameResolver(TemplateReader& reader) : reader(reader) {}

    // ReferToNamesakes adds to ownFields, so it must be done before the loop goes through that
    // set. ValueTrial then checks the added references like written ones.
    void Run() {
        ResolveSlot();
        ReferToNamesakes();
        for (const OwnField& field : reader.ownFields)
            reader.ForEachValue(field, [&](Value& value) { Resolve(*field.member->type, value, field.node); });
    }

private:
    int FindObject(const std::string& name) const {
        const auto found = reader.names.find(name);
        return found == reader.names.end() ? -1 : found->second;
    }

    // Without a `slot` key, a root that uses a template passes on that template's slot, and any
    // other root is the slot itself. A negative index comes from a name that wasn't found, so
    // wantedSlot has a value where the fault is reported.
    void ResolveSlot() {
        const int inherited = reader.usedSlots.contains(0) ? reader.usedSlots[0] : 0;
        const int slot = reader.wantedSlot ? FindObject(reader.wantedSlot->text) : inherited;
        if (slot >= 0)
            reader.result.slot = slot;
        else
            reader.Fault(reader.wantedSlot->line, "there is no object " + reader.wantedSlot->text);
    }

    // References that aren't set in the file use the object with the same name.
    void ReferToNamesakes() {
        // This covers the parts that came with a used root too. A sample setting also counts as
        // set.
        for (const auto& [name, index] : reader.names) {
            auto& parts = reader.At(index).parts;
            for (std::size_t p = 0; p < parts.size(); ++p)
                for (const Member& member : parts[p].type->Members())
                    if (member.type->kind == Kind::Reference &&
                        std::ranges::none_of(parts[p].settings, [&](const Setting& s) { return s.member == &member; }))
                        ReferToNamesake(index, static_cast<int>(p), member);
        }
    }

    // An unset reference field called label points to the object label of this file. Without such
    // an object, an optional field stays unset and any other is a fault.
    void ReferToNamesake(int index, int part, const Member& member) {
        const int namesake = FindObject(std::string(member.name));
        if (namesake < 0) {
            if (!member.optional)
                reader.Fault(reader.At(index).line,
                             reader.At(index).name + " needs an object called " + std::string(member.name));
            return;
        }
        Value value;
        value.line = reader.At(namesake).line;
        value.text = member.name;
        value.node = namesake;
        reader.At(index).parts[static_cast<std::size_t>(part)].settings.push_back({&member, std::move(value), false});
        reader.ownFields.insert({index, part, &member, false});
    }

    // Walks through the value and its type together. A written list continues with the element
    // type, and a single value for a list type is treated as its one element, just as Try does.
    // Unknown keys of a record are reported here, which is why Try passes over them silently.
    void Resolve(const Type& type, Value& value, int node) {
        if (value.form == Value::Form::List)
            for (Value& element : value.list)
                Resolve(type.kind == Kind::List ? *type.element : type, element, node);
        else if (HoldsCalls(type))
            ResolveMethod(value, node);
        else if (type.kind == Kind::List || type.kind == Kind::Optional)
            Resolve(*type.element, value, node);
        else if (type.kind == Kind::Reference)
            ResolveObject(value);
        else if (type.kind == Kind::Record)
            for (std::size_t i = 0; i < value.keys.size(); ++i) {
                if (const Member* member = type.record().Find(value.keys[i]))
                    Resolve(*member->type, value.list[i], node);
                else
                    reader.Fault(value.list[i].line,
                                 std::string(type.record().Name()) + " has no field " + value.keys[i]);
            }
        else if (type.kind == Kind::Map)
            for (Value& element : value.list)
                Resolve(*type.element, element, node);
    }

    void ResolveObject(Value& value) {
        // A node that is set already comes from ReferToNamesake or from a used template, whose
        // names mean nothing in this file. Empty text refers to nothing and is no fault.
        if (value.node >= 0 || value.text.empty()) return;
        value.node = FindObject(value.text);
        if (value.node < 0) reader.Fault(value.line, "there is no object " + value.text);
    }

    // `Buy(3)` gives the name Buy and the argument 3: the bracket is at index 3, so 6 - 3 - 2 = 1
    // character is taken. Without a bracket, the whole text is the name. The search climbs from
    // the object to the root, so the nearest object with such a handler wins, and on it the first
    // part.
    void ResolveMethod(Value& value, int from) {
        if (value.text.empty()) return;
        const auto bracket = value.text.find('(');
        const std::string name = value.text.substr(0, bracket);
        if (bracket != std::string::npos && value.text.ends_with(')'))
            value.argument = value.text.substr(bracket + 1, value.text.size() - bracket - 2);
        for (int node = from; node >= 0; node = reader.At(node).parent) {
            const auto& parts = reader.At(node).parts;
            for (std::size_t p = 0; p < parts.size(); ++p) {
                value.method = parts[p].type->FindHandler(name);
                if (!value.method) continue;
                value.node = node;
                value.part = static_cast<int>(p);
                return;
            }
        }
        reader.Fault(value.line, "there is no method " + name + " on " + reader.At(from).name + " or above it");
    }

    TemplateReader& reader;
};

// Sets the values of this file on temporary components. Those of used templates were tried when they were read.
class TemplateReader::ValueTrial {
public:
    explicit ValueTrial(TemplateReader& reader) : reader(reader) {}

    // Needs the node indices from NameResolver to try references.
    void Run() {
        for (const OwnField& field : reader.ownFields) {
            Component* const component = ComponentsOf(field.node)[static_cast<std::size_t>(field.part)].get();
            const std::string what = reader.At(field.node).name + "'s " + std::string(field.member->name);
            reader.ForEachValue(field, [&](const Value& value) {
                // The cast gives the start of the complete object, where the member is looked up,
                // and not that of its Component base, which may lie elsewhere in it.
                Try(*field.member->type, field.member->In(dynamic_cast<void*>(component)), value, what);
            });
        }
    }

private:
    // Creates the components of a node on first request and keeps them until the trial ends, so
    // references can point to them. They have the order of the node's parts, so a part's index
    // also selects its component.
    const std::vector<std::unique_ptr<Component>>& ComponentsOf(int node) {
        auto& made = components[node];
        if (made.empty())
            for (const Part& part : reader.At(node).parts)
                made.emplace_back(
                    static_cast<Component*>(part.type->Cast(part.type->Create(), Description::Of<Component>())));
        return made;
    }

    void Try(const Type& type, void* place, const Value& value, const std::string& what) {
        if (HoldsCalls(type)) return;
        switch (type.kind) {
        case Kind::Reference:
            // A negative node was left empty or has been reported, so it passes. A reference to a
            // SceneObject accepts any node; for other types, one component that `refer` accepts is
            // enough.
            if (value.node >= 0 && *type.info != typeid(SceneObject) &&
                std::ranges::none_of(ComponentsOf(value.node),
                                     [&](const auto& component) { return type.refer(place, component.get()); }))
                reader.Fault(value.line,
                             what + " cannot refer to " + reader.At(value.node).name + ", which has other components");
            return;
        case Kind::List:
            if (value.form != Value::Form::List) return Try(*type.element, type.append(place), value, what);
            for (const Value& element : value.list)
                Try(*type.element, type.append(place), element, what);
            return;
        case Kind::Record:
            for (std::size_t i = 0; i < value.keys.size(); ++i)
                if (const Member* member = type.record().Find(value.keys[i]))
                    Try(*member->type, member->In(place), value.list[i], what + "." + value.keys[i]);
            return;
        case Kind::Optional:
        case Kind::Pointer:
            // Empty text leaves the optional value or pointer unset, so `fill` isn't called for
            // it.
            if (value.form != Value::Form::Text || !value.text.empty())
                Try(*type.element, type.fill(place), value, what);
            return;
        case Kind::Map:
            return;
        default:
            TryText(type, place, value, what);
        }
    }

    // ReadText must write the value first, because `problem` judges what is in the place. Types
    // without such a check take whatever can be read.
    void TryText(const Type& type, void* place, const Value& value, const std::string& what) {
        const bool isText = value.form == Value::Form::Text;
        if (!isText || !ReadText(type, place, value.text))
            reader.Fault(value.line, what + " cannot be " + (isText ? "\"" + value.text + "\"" : "a list or map"));
        else if (const std::string problem = type.problem ? type.problem(place) : ""; !problem.empty())
            reader.Fault(value.line, problem);
    }

    TemplateReader& reader;
    std::map<int, std::vector<std::unique_ptr<Component>>> components;
};

// The first key is the root, whatever its name. Broken YAML and a missing root throw at once,
// since there is nothing to go on with; other faults wait until names and values have been checked
// as well.
void TemplateReader::Read(const std::string& yaml) {
    YAML::Node root;
    try {
        root = YAML::Load(yaml);
    } catch (const YAML::Exception& error) {
        throw TemplateError(file + ":" + std::to_string(error.mark.line + 1) + ": " + error.msg);
    }
    if (!root.IsMap() || root.size() == 0)
        throw TemplateError(file + ":1: a template must begin with the name of its root object");

    auto top = root.begin();
    AddObject(top->first.Scalar(), top->second, -1, true);
    for (++top; top != root.end(); ++top) {
        if (top->first.Scalar() == "with")
            ReadSettable(top->second);
        else if (top->first.Scalar() == "sample")
            ReadSample(top->second);
        else
            Fault(LineOf(top->first),
                  "a template has one root, and `with` and `sample` beside it, not " + top->first.Scalar());
    }
    NameResolver(*this).Run();
    ValueTrial(*this).Run();
    if (!faults.empty()) throw TemplateError(FaultList());
}

// The stable sort keeps faults of the same line in the order they were found. A line of the result
// looks like `shop.yaml:4: there is no object label`.
std::string TemplateReader::FaultList() {
    std::ranges::stable_sort(faults, {}, &std::pair<int, std::string>::first);
    std::string all;
    for (const auto& [line, text] : faults)
        all += (all.empty() ? "" : "\n") + file + ":" + std::to_string(line) + ": " + text;
    return all;
}

// An error from Read passes to the caller, and the half-filled template goes away with `made`.
std::shared_ptr<Template> Template::Parse(const std::string& file, const std::string& yaml) {
    auto made = std::make_shared<Template>();
    TemplateReader(file, *made).Read(yaml);
    return made;
}

}
