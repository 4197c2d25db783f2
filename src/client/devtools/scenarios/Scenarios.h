#pragma once

#include "client/devtools/scenarios/TestLoops.h"
#include "client/startup/LoadingManager.h"

namespace tolvex {

class MessagePopup;
class SceneObject;

// Answers every message that the game shows, after somebody could have read it.
class VekScreensListener {
public:
    // The text of a message that has just come up.
    std::optional<std::string> Update();

private:
    Ref<MessagePopup> shown;
    float closingTime = 0;
};

// Waits until the game is loaded.
class ConnectionTest : public TestLoopBase {
public:
    std::string TestName() const override { return "ConnectionTest"; }
    void Update() override;

private:
    VekScreensListener screensListener;
    LoadingStep currentStep = LoadingStep::undefined;
};

// A new player's first lessons, by pressing what the game lights up.
class TutorialTest : public TestLoopBase {
public:
    std::string TestName() const override { return "TutorialTest"; }
    void Update() override;

private:
    void Tap(const SceneObject& object);

    float waitingTime = 2;
    bool asksToSkip = false;
};

}
