#pragma once

#include "base/core/Guarded.h"
#include "base/core/Hooks.h"

namespace tolvex {

// An event that several features handle, in the order of their stages. The stages are an enumeration beside the moment;
// features of the same stage must not depend on each other.
//
//   MOMENT(LoginBatchReceived, FeatureStage, const LoginBatchResponse&);
//   TAKE_PART(LoginBatchReceived, FeatureStage::Gym, &Gym::Load);          in each feature's .cpp
//   LoginBatchReceived(response);
template<class Stage, class... A>
class Moment {
public:
    using Function = void (*)(A...);

    // Logs exceptions, so that a feature that fails doesn't stop the others.
    void operator()(A... arguments) const {
        for (const Part* part = first; part; part = part->next)
            Guarded("a feature", [&] { part->function(arguments...); });
    }

    class Part {
    public:
        Part(Moment& moment, Stage stage, Function function) : stage(stage), function(function) {
            Part** place = &moment.first;
            while (*place && (*place)->stage <= stage)
                place = &(*place)->next;
            next = *place;
            *place = this;
        }

    private:
        friend Moment;
        Stage stage;
        Function function;
        Part* next = nullptr;
    };

private:
    Part* first = nullptr;
};

#define MOMENT(NAME, STAGE, ...) inline constinit ::tolvex::Moment<STAGE __VA_OPT__(, ) __VA_ARGS__> NAME
#define TAKE_PART(NAME, STAGE, ...)                                                                                    \
    static decltype(NAME)::Part HOOK_JOIN(part, __COUNTER__) {                                                         \
        NAME, STAGE, __VA_ARGS__                                                                                       \
    }

}
