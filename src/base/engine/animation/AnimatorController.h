#pragma once

#include "base/core/Enumeration.h"
#include "base/engine/animation/AnimationClip.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

ENUMERATION(AnimatorParameterType, std::int32_t, Float = 1, Int = 3, Bool = 4, Trigger = 9);

// An animator's states and the transitions between them. Animators can share a controller. See docs/animation.md for
// the format.
class AnimatorController {
public:
    static constexpr std::string_view FileEndings = ".animator";
    static std::shared_ptr<AnimatorController> Load(const ResourceFile& file);
    static std::shared_ptr<AnimatorController> Parse(const std::string& file, const std::string& yaml);
    static std::shared_ptr<AnimatorController> Get(std::string_view path) {
        return Resources::Get().Load<AnimatorController>(path);
    }

    struct Parameter {
        std::string name;
        AnimatorParameterType type = AnimatorParameterType::Bool;
        float value = 0;
    };
    struct Condition {
        enum class Test : std::uint8_t { Set, Unset, Equal, Unequal, Above, Below, Played };
        Test test = Test::Set;
        int parameter = -1;
        float value = 0; // for Played: how many cycles of the state; 1 is one full cycle
    };
    struct Transition {
        int to = 0;
        std::vector<Condition> conditions; // all must hold
        float fade = 0;                    // in seconds
    };
    struct Motion {
        float at = 0; // the parameter value for this clip
        std::shared_ptr<AnimationClip> clip;
    };
    struct State {
        std::string name;
        std::string tag;
        float speed = 1;
        int speedParameter = -1;
        std::vector<Motion> motions; // one clip, or several that `motionParameter` selects or blends
        int motionParameter = -1;
        bool blends = true;
        std::vector<Transition> transitions;
        std::vector<std::pair<int, float>> sets; // parameters set when the state is entered
        std::vector<AnimationClip::Call> calls;  // made when the state is entered
    };
    struct Layer {
        std::string name;
        float weight = 1;
        int entry = 0;
        std::vector<State> states;
        std::vector<Transition> fromAny;

        int Find(std::string_view state) const;
    };

    std::vector<Parameter> parameters;
    std::vector<Layer> layers;

    int FindParameter(std::string_view name) const;
};

}
