#pragma once

#include "client/fights/views/ArenaHealthBar.h"

namespace tolvex {

// What somebody in a hold has left before he gives up. The less it is, the harder it shakes.
class ArenaSubmissionBar : public ArenaHealthBar {
public:
    // A new hold begins: it is full.
    void Init();
    // How tight the hold has become; at 100 nothing is left.
    void ChangeSubmission(std::uint8_t level);

    void Frame() override;

    DESCRIBED(ArenaSubmissionBar)

private:
    float left = 1; // a share
};

}
