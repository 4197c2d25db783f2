#pragma once

#include "base/core/ServerDateTime.h"
#include "base/engine/Component.h"

#include <map>
#include <memory>
#include <string>

namespace tolvex {

// Who asks for a scenario by its number and reads what became of it: a farm of devices, or `--scenario`.
struct TestLabManager {
    int ScenarioNumber = -1;
    std::string results; // also in the data folder, as scenario.txt
    bool isComplete = false;

    static TestLabManager& Get();
    bool IsTestingScenario() const { return ScenarioNumber >= 0 && !isComplete; }
    void LogToResults(const std::string& text);
    void NotifyHarnessTestIsComplete();
};

ENUMERATION(TestState, std::int32_t, idle = 0, running = 1, completed = 2);

// A way through the game that plays itself.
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

// Plays the scenario that is asked for. In a release it removes itself.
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
