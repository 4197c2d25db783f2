#pragma once

#include "client/devtools/scenarios/TestLoops.h"
#include "client/startup/LoadingManager.h"

namespace tolvex {

class MessagePopup;
class SceneObject;

// Closes every message of the game, after enough time to read it.
class VekScreensListener {
public:
    // Returns the text of a new message.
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

// Plays the tutorial by pressing whatever the game highlights.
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
