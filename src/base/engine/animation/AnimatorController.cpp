/*
 * Turns YAML text into an AnimatorController, in which transitions, conditions and settings refer
 * to states and parameters by index. Parse gives the document to a ControllerReader, which
 * resolves names the moment it meets them. The order is therefore fixed: the usual fade and the
 * parameters first, then each layer's states, and that layer's transitions last. A name or number
 * that cannot be resolved throws an error that starts with the file and line, so the caller of
 * Parse never receives a partly filled controller.
 */
#include "base/engine/animation/AnimatorController.h"

#include "base/core/ValueText.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>
#include <yaml-cpp/yaml.h>

namespace tolvex {

namespace {

using Controller = AnimatorController;

// Keeps references to the file name and the controller, so both must outlive the reader. Parse
// uses one reader for a single Read.
class ControllerReader {
public:
    ControllerReader(const std::string& file, Controller& result) : file(file), result(result) {}

    void Read(const YAML::Node& root) {
        if (!root.IsMap()) Refuse(root, "an animator is a list of parameters, states and layers");
        // Must come before the layers, because each transition copies the usual fade when it is
        // read.
        if (root["fade"]) usualFade = Number(root["fade"]);
        for (const auto& entry : root["parameters"])
            AddParameter(entry.first.Scalar(), entry.second);
        // States at the top level form the layer Base, which is read from the root itself and
        // comes before the named layers. That is why `any` is also a valid key at the top.
        if (root["states"]) AddLayer("Base", root);
        for (const auto& entry : root["layers"])
            AddLayer(entry.first.Scalar(), entry.second);
        if (result.layers.empty()) Refuse(root, "an animator needs states");
        // Unknown keys are refused, so that a misspelled setting is reported rather than ignored.
        // This also refuses a `weight` at the top level, so Base keeps the weight 1.
        for (const auto& entry : root) {
            const std::string key = entry.first.Scalar();
            if (key != "fade" && key != "parameters" && key != "states" && key != "layers" && key != "any")
                Refuse(entry.first, "there is no setting " + key);
        }
    }

private:
    [[noreturn]] void Refuse(const YAML::Node& node, const std::string& problem) const {
        // The parser counts lines from 0, people from 1.
        throw std::runtime_error(file + ":" + std::to_string(node.Mark().line + 1) + ": " + problem);
    }

    float Number(const YAML::Node& node) const {
        // A list or map never reaches ReadText and is refused like text that isn't a number.
        if (const auto value = node.IsScalar() ? ReadText<float>(node.Scalar()) : std::nullopt) return *value;
        Refuse(node, "a number is needed");
    }

    // Finds only parameters that were already added, which is why Read adds them all before the
    // first layer.
    int ParameterOf(const YAML::Node& node, const std::string& name) const {
        const int found = result.FindParameter(name);
        if (found < 0) Refuse(node, "there is no parameter " + name);
        return found;
    }

    // `pressed: false`, `move: 0`, `speed: 1.0`, `pop: trigger`.
    void AddParameter(const std::string& name, const YAML::Node& node) {
        const std::string& text = node.Scalar();
        Controller::Parameter parameter{name, AnimatorParameterType::Bool, 0};
        if (text == "trigger") {
            // A trigger has no start value in the file and keeps 0.
            parameter.type = AnimatorParameterType::Trigger;
        } else if (const auto flag = ReadText<bool>(text); flag && text.size() > 1) {
            // Only words count as flags. A single character such as the 0 in `move: 0` falls
            // through to the numbers, whatever ReadText makes of it as a bool.
            parameter.value = *flag ? 1 : 0;
        } else {
            // The decimal point alone decides the type: `speed: 1.0` is a Float, `speed: 1` an
            // Int. The value itself is stored as a float in both cases.
            parameter.type =
                text.find('.') == std::string::npos ? AnimatorParameterType::Int : AnimatorParameterType::Float;
            parameter.value = Number(node);
        }
        result.parameters.push_back(std::move(parameter));
    }

    // Works in two passes: first all states, then their transitions. This lets a state name a
    // target that is listed further down.
    void AddLayer(const std::string& name, const YAML::Node& node) {
        // The entry index 0 makes the layer's first state its entry, so the order of the states in
        // the file matters.
        Controller::Layer layer{name, node["weight"] ? Number(node["weight"]) : 1, 0, {}, {}};
        const YAML::Node& states = node["states"];
        if (!states.IsMap()) Refuse(node, "the layer " + name + " needs states");
        // Remembers where each written state went. Folder clips take up indices too: with Idle, an
        // `all` that adds two clips, and Punch, the list holds 0 for Idle and 3 for Punch. Indices
        // also stay valid while the vector of states grows.
        std::vector<std::pair<std::size_t, YAML::Node>> open;
        for (const auto& entry : states) {
            // The name `all` is reserved for folders, so no written state can have it.
            if (entry.first.Scalar() == "all") {
                AddFolder(layer, entry.second);
            } else {
                open.emplace_back(layer.states.size(), entry.second);
                layer.states.push_back(ReadState(entry.first.Scalar(), entry.second));
            }
        }
        for (const auto& [index, state] : open)
            layer.states[index].transitions = ReadTransitions(layer, state.IsMap() ? state["next"] : YAML::Node());
        // The layer's states are complete here, so these transitions can lead to any of them.
        layer.fromAny = ReadTransitions(layer, node["any"]);
        result.layers.push_back(std::move(layer));
    }

    // `all: Clips/Fight`: adds a state for each clip in the folder, with the clip's name.
    void AddFolder(Controller::Layer& layer, const YAML::Node& node) const {
        for (const std::string& path : Resources::Get().PathsBelow(node.Scalar())) {
            Controller::State state;
            state.motions.push_back({0, AnimationClip::Get(path)});
            // A path that yields no clip is skipped here, while ReadClip refuses a clip that is
            // named but missing.
            if (!state.motions[0].clip) continue;
            state.name = state.motions[0].clip->name;
            // A state that was written above `all` wins over a clip with the same name, so a
            // folder can supply the rest around a few special states.
            if (layer.Find(state.name) < 0) layer.states.push_back(std::move(state));
        }
    }

    // A map is a clip written directly into the animator; anything else is taken as the path of a
    // clip.
    std::shared_ptr<AnimationClip> ReadClip(const YAML::Node& node) const {
        if (node.IsMap()) return AnimationClip::Parse(file, node);
        if (auto clip = AnimationClip::Get(node.Scalar())) return clip;
        Refuse(node, "there is no clip " + node.Scalar());
    }

    Controller::State ReadState(const std::string& name, const YAML::Node& node) const {
        Controller::State state;
        state.name = name;
        // The short form `Idle: path` has just one clip, and everything else keeps its default.
        if (node.IsScalar()) {
            state.motions.push_back({0, ReadClip(node)});
            return state;
        }
        for (const auto& entry : node) {
            const std::string key = entry.first.Scalar();
            const YAML::Node& value = entry.second;
            if (key == "clip") {
                state.motions.push_back({0, ReadClip(value)});
            } else if (key == "blend" || key == "choose") {
                // Both keys have the same format: `by` names the parameter, and every other key is
                // the number at which its clip applies. Only this flag tells them apart.
                state.blends = key == "blend";
                for (const auto& motion : value)
                    if (motion.first.Scalar() == "by")
                        state.motionParameter = ParameterOf(motion.second, motion.second.Scalar());
                    else
                        state.motions.push_back({Number(motion.first), ReadClip(motion.second)});
                // Puts the clips in ascending order, however the file lists them: 1 before 0
                // becomes 0, 1. Clips with equal numbers keep the order of the file.
                std::ranges::stable_sort(state.motions, {}, &Controller::Motion::at);
            } else if (key == "tag") {
                state.tag = value.Scalar();
            } else if (key == "speed") {
                // `speed: 1.5` is a fixed speed. Text that isn't a number must be the name of a
                // parameter, and `speed` then stays 1.
                if (const auto fixed = ReadText<float>(value.Scalar()))
                    state.speed = *fixed;
                else
                    state.speedParameter = ParameterOf(value, value.Scalar());
            } else if (key == "sets") {
                for (const auto& set : value)
                    state.sets.emplace_back(ParameterOf(set.first, set.first.Scalar()), ValueOf(set.second));
            } else if (key == "calls") {
                // Wraps the text in a tiny clip with one entry at 0, so that the clip's own parser
                // reads it and calls are written the same way in both places.
                state.calls = AnimationClip::Parse(file, YAML::Load("calls: {0: \"" + value.Scalar() + "\"}"))->calls;
            } else if (key != "next") {
                // `next` is passed over without an error because AddLayer reads it later, when all
                // states of the layer exist.
                Refuse(entry.first, "a state has no " + key);
            }
        }
        return state;
    }

    // Follows the same rule as AddParameter: `true` becomes 1 as a flag, while a single character
    // is read as a number.
    float ValueOf(const YAML::Node& node) const {
        if (const auto flag = ReadText<bool>(node.Scalar()); flag && node.Scalar().size() > 1) return *flag ? 1 : 0;
        return Number(node);
    }

    // `next: { Idle: done, Punch: move = 1 and not tired, Fall: { when: hit, fade: 0.05 } }`
    std::vector<Controller::Transition> ReadTransitions(const Controller::Layer& layer, const YAML::Node& node) const {
        std::vector<Controller::Transition> transitions;
        if (!node) return transitions;
        for (const auto& entry : node) {
            // Targets are searched in this layer only, so a transition can't lead into another
            // one.
            const int to = layer.Find(entry.first.Scalar());
            if (to < 0) Refuse(entry.first, "there is no state " + entry.first.Scalar());
            // Without a map, the value is the condition itself and the usual fade applies.
            const bool plain = !entry.second.IsMap();
            const YAML::Node when = plain ? entry.second : entry.second["when"];
            const float fade = !plain && entry.second["fade"] ? Number(entry.second["fade"]) : usualFade;
            if (when.IsScalar()) transitions.push_back({to, ReadConditions(when, when.Scalar()), fade});
            // A list means "or": each element becomes a transition of its own with the same target
            // and fade. `Punch: [hit, move = 1]` gives two transitions to Punch.
            for (const YAML::Node& either : when.IsSequence() ? when : YAML::Node())
                transitions.push_back({to, ReadConditions(either, either.Scalar()), fade});
        }
        return transitions;
    }

    // Splits the text at spaces and collects words until `and` or the end. `move = 1 and not
    // tired` becomes Equal for move with 1, and Unset for tired. Operators need spaces around
    // them, since `move=1` would be one word and thus a parameter name.
    std::vector<Controller::Condition> ReadConditions(const YAML::Node& node, const std::string& text) const {
        using Test = Controller::Condition::Test;
        constexpr std::pair<std::string_view, Test> tests[] = {
            {"=", Test::Equal}, {"!=", Test::Unequal}, {">", Test::Above}, {"<", Test::Below}};
        std::vector<Controller::Condition> conditions;
        std::istringstream words(text);
        std::vector<std::string> term;
        const auto finish = [&] {
            // Must be checked before the general case of a single word, which would look for a
            // parameter called done.
            if (term.size() == 1 && term[0] == "done") {
                conditions.push_back({Test::Played, -1, 1});
            } else if (term.size() == 2 && term[0] == "after") {
                // `after 0.5` holds after half a cycle; `done` is the same as `after 1`.
                conditions.push_back({Test::Played, -1, Number(YAML::Node(term[1]))});
            } else if (term.size() == 1) {
                conditions.push_back({Test::Set, ParameterOf(node, term[0]), 0});
            } else if (term.size() == 2 && term[0] == "not") {
                conditions.push_back({Test::Unset, ParameterOf(node, term[1]), 0});
            } else {
                const auto* test = std::ranges::find(tests, term.size() == 3 ? std::string_view(term[1]) : "",
                                                     &std::pair<std::string_view, Test>::first);
                if (test == std::end(tests)) Refuse(node, "this condition cannot be read: " + text);
                conditions.push_back({test->second, ParameterOf(node, term[0]), Number(YAML::Node(term[2]))});
            }
            term.clear();
        };
        for (std::string word; words >> word;) {
            if (word == "and")
                finish();
            else
                term.push_back(word);
        }
        // No `and` follows the last term, so it has to be finished here.
        finish();
        return conditions;
    }

    const std::string& file;
    Controller& result;
    // In seconds; 0 if the file has no `fade`.
    float usualFade = 0;
};

}

std::shared_ptr<AnimatorController> AnimatorController::Load(const ResourceFile& file) {
    // The name with its ending is only there for error messages and for the clips parsed from this
    // file.
    return Parse(file.path + ".animator", file.Read());
}

std::shared_ptr<AnimatorController> AnimatorController::Parse(const std::string& file, const std::string& yaml) {
    auto controller = std::make_shared<AnimatorController>();
    ControllerReader(file, *controller).Read(YAML::Load(yaml));
    return controller;
}

// Returns the index of the first match, or -1.
int AnimatorController::FindParameter(std::string_view name) const {
    const auto found = std::ranges::find(parameters, name, &Parameter::name);
    return found == parameters.end() ? -1 : static_cast<int>(found - parameters.begin());
}

int AnimatorController::Layer::Find(std::string_view state) const {
    const auto found = std::ranges::find(states, state, &State::name);
    return found == states.end() ? -1 : static_cast<int>(found - states.begin());
}

}
