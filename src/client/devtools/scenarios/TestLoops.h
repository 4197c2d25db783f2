#pragma once

#include "base/core/ServerDateTime.h"
#include "base/engine/Component.h"

#include <map>
#include <memory>
#include <string>

namespace tolvex {

// The connection to the program that starts a scenario by its number and reads the results: a device farm, or
// `--scenario`.
struct TestLabManager {
    int ScenarioNumber = -1;
    std::string results; // also saved in the data folder, as scenario.txt
    bool isComplete = false;

    static TestLabManager& Get();
    bool IsTestingScenario() const { return ScenarioNumber >= 0 && !isComplete; }
    void LogToResults(const std::string& text);
    void NotifyHarnessTestIsComplete();
};

ENUMERATION(TestState, std::int32_t, idle = 0, running = 1, completed = 2);

// An automatic test that plays a part of the game.
class TestLoopBase : public Trackable {
public:
    virtual std::string TestName() const = 0;
    TestState GetState() const { return state; }

    void StartTest(int number);
    void FinishTest();
    virtual void Update() = 0;

protected:
    void CompleteTest();
    void WriteLogString(const std::string& text) const;

private:
    TestState state = TestState::idle;
    int scenarioNumber = -1;
    ServerDateTime startTime = ServerDateTime::Now();
};

// Runs the requested scenario. In a release build it removes itself.
class TestLoops : public Component {
public:
    static void Play(int scenario);

    void Created() override;
    void Frame() override;

    DESCRIBED(TestLoops)

private:
    void InitScenario(int number) const;

    std::map<int, std::shared_ptr<TestLoopBase>> testLoops;
    int currentScenario = -1;
    float currentFinishTime = -1;
};

}
