/*
 * Runs one numbered scenario and writes its log to a results file. Play stores the number in
 * TestLabManager and creates the TestLoops component, whose Frame starts the matching test,
 * updates it while it is running, waits a short time after it completes, then finishes it and
 * quits the game. A test goes from idle to running to completed and back to idle. StartTest,
 * CompleteTest and FinishTest make these changes, and StartTest refuses any state but idle.
 */
#include "client/devtools/scenarios/TestLoops.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/ServerDateTime.h"
#include "base/engine/Application.h"
#include "base/engine/World.h"
#include "client/devtools/scenarios/Scenarios.h"
#include "client/foundation/Constant.h"
#include "client/hub/TutorialManager.h"
#include "client/startup/AccountManager.h"

#include <array>
#include <cstdio>
#include <fstream>

namespace tolvex {

DESCRIBE(TestLoops, Component) {}

namespace {

constexpr float FinishingDelay = 2; // seconds for everything that the last step started to end

}

TestLabManager& TestLabManager::Get() {
    return Process::Get<TestLabManager>();
}

void TestLabManager::LogToResults(const std::string& text) {
    results += text + "\n";
    // Opening the stream empties the file, so the whole text is written again each time. The file
    // is therefore up to date after each line, even if the game stops early.
    std::ofstream(Application::Get().dataFolder / "scenario.txt") << results;
}

void TestLabManager::NotifyHarnessTestIsComplete() {
    isComplete = true;
    Application::Get().Quit();
}

void TestLoopBase::StartTest(int number) {
    if (state != TestState::idle) {
        Log::e("Previous test not finished not starting", LogGroup::Tests);
        return;
    }
    scenarioNumber = number;
    state = TestState::running;
    startTime = ServerDateTime::Now();
    WriteLogString("--------------- Starting ---------------");
}

// Also used to cancel a running test, which is then noted in the log. The return to idle is what
// lets the same test start again.
void TestLoopBase::FinishTest() {
    if (state == TestState::running) WriteLogString("Test is not completed, canceling current");
    WriteLogString("--------------- Finishing ---------------");
    state = TestState::idle;
}

void TestLoopBase::CompleteTest() {
    state = TestState::completed;
    WriteLogString("--------------- Completed ---------------");
}

void TestLoopBase::WriteLogString(const std::string& text) const {
    const auto passed = static_cast<int>(startTime.TimePassed().TotalSeconds());
    std::array<char, 32> time{};
    // Minutes and seconds since the start, without hours: 3725 seconds give 62 minutes, of which 2
    // remain after the hour, so "[02:05]".
    std::snprintf(time.data(), time.size(), "[%02d:%02d]", passed / 60 % 60, passed % 60);
    const std::string line = "[" + TestName() + ": " + std::to_string(scenarioNumber) + "] " + text;
    Log::i(line, LogGroup::Tests);
    TestLabManager::Get().LogToResults("    " + std::string(time.data()) + line);
}

void TestLoops::Play(int scenario) {
    // Replaces the whole state, so results and the completed mark of an earlier run are gone
    // before the component's first frame.
    TestLabManager::Get() = {.ScenarioNumber = scenario};
    SceneObject* const object = SceneObject::Make("TestLoops");
    object->KeepAcrossScenes();
    object->AddComponent<TestLoops>();
}

void TestLoops::Created() {
    if (Constant::Build().isProduction) return Object().Destroy();
    testLoops = {{1, std::make_shared<ConnectionTest>()}, {2, std::make_shared<TutorialTest>()}};
}

void TestLoops::Frame() {
    TestLabManager& harness = TestLabManager::Get();
    if (!harness.IsTestingScenario()) return;
    const auto found = testLoops.find(harness.ScenarioNumber);
    if (found == testLoops.end()) {
        harness.LogToResults("[TEST LOOPS] Can't find test with scenario number: " +
                             std::to_string(harness.ScenarioNumber));
        harness.NotifyHarnessTestIsComplete();
        return Object().Destroy();
    }
    TestLoopBase& test = *found->second;
    const std::string name = "[TEST LOOPS] [" + std::to_string(harness.ScenarioNumber) + "] ";
    // Entered once for each newly requested number, as currentScenario starts at -1. A scenario
    // that was under way is finished first.
    if (currentScenario != harness.ScenarioNumber) {
        if (const auto before = testLoops.find(currentScenario); before != testLoops.end())
            before->second->FinishTest();
        currentScenario = harness.ScenarioNumber;
        currentFinishTime = FinishingDelay;
        // Must come before StartTest, so that the test's first update already finds the account
        // and tutorial settings in place.
        InitScenario(currentScenario);
        harness.LogToResults(name + "--------------- Starting ---------------");
        test.StartTest(currentScenario);
    }
    // From here on the test has completed; the delay counts down over the following frames.
    if (test.GetState() == TestState::running) return test.Update();
    currentFinishTime -= static_cast<float>(World::Current().GetTime().Delta());
    if (currentFinishTime >= 0) return;
    test.FinishTest();
    harness.LogToResults(name + "--------------- Finished ---------------");
    // Sets isComplete, so IsTestingScenario() turns false and later frames don't finish the test a
    // second time.
    harness.NotifyHarnessTestIsComplete();
}

void TestLoops::InitScenario(int number) const {
    // Number 2 is the TutorialTest in `testLoops`; both places must change together. Other
    // scenarios skip the tutorial.
    const bool playsTutorial = number == 2;
    AccountManager::Current().skipTutorial = !playsTutorial;
    if (playsTutorial) TutorialManager::SetLocalTutorialStep(0);
}

}
