#pragma once

#include "base/ui/StudioView.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

// Shows a fighter alive, at the machine on which he is to train.
class FighterAtWork : public ui::StudioView {
public:
    // Nothing changes when he is at it already.
    void ShowTraining(const FighterPointer& fighter, std::int16_t itemId, std::uint8_t skill);

    DESCRIBED(FighterAtWork)

private:
    void Begin(SceneObject* scene);
    void PlaceCamera(const SceneObject& trainee);

    struct Work {
        std::int64_t fighter = 0;
        std::int16_t item = 0;
        std::uint8_t skill = 0;

        friend bool operator==(Work, Work) = default;
    };
    Work shown;
};

}
