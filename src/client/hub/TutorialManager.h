#pragma once

#include <cstdint>

namespace tolvex {

// How far the player is in his first lessons: 0 before them, 255 at their end.
class TutorialManager {
public:
    static std::uint8_t LocalTutorialStep();
    static void SetLocalTutorialStep(std::uint8_t step);
    static bool HasTutorialPassed() { return LocalTutorialStep() != 0; }
};

}
