#include "client/hub/TutorialManager.h"

#include "client/foundation/UserPlayerPrefs.h"

namespace tolvex {

namespace {
const std::string stepKey = "sync_tutorial_key";
}

std::uint8_t TutorialManager::LocalTutorialStep() {
    return static_cast<std::uint8_t>(UserPlayerPrefs::GetInt(stepKey));
}
void TutorialManager::SetLocalTutorialStep(std::uint8_t step) {
    UserPlayerPrefs::SetInt(stepKey, step);
}

}
