#pragma once

#include "client/fights/views/ArenaHealthBar.h"

namespace tolvex {

// The resistance that a fighter in a hold has left before giving up. The bar shakes harder as it gets lower.
class ArenaSubmissionBar : public ArenaHealthBar {
public:
    // Fills the bar for a new hold.
    void Init();
    // How tight the hold is; at 100 the bar is empty.
    void ChangeSubmission(std::uint8_t level);

    void Frame() override;

    DESCRIBED(ArenaSubmissionBar)

private:
    float left = 1; // a fraction
};

}
