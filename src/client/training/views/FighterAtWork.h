#pragma once

#include "base/ui/StudioView.h"
#include "client/fighters/FighterInfo.h"

#include <string>

namespace tolvex {

// Shows an animated fighter on the machine of the planned training.
class FighterAtWork : public ui::StudioView {
public:
    // Changes nothing if the fighter already does this training, in the same clothes.
    void ShowTraining(const FighterPointer& fighter, std::int16_t itemId, std::uint8_t skill);

    DESCRIBED(FighterAtWork)

private:
    void Begin(SceneObject* scene);
    void PlaceCamera(const SceneObject& trainee);

    struct Work {
        std::int64_t fighter = 0;
        std::string look;
        std::int16_t item = 0;
        std::uint8_t skill = 0;

        friend bool operator==(const Work&, const Work&) = default;
    };
    Work shown;
};

}
