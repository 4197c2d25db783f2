#pragma once

#include "base/core/Delegate.h"
#include "client/foundation/Service.h"

#include <deque>
#include <memory>
#include <string>

namespace tolvex {

// One step of a test that plays by itself. It ends when it calls FinishExecution.
class TestAction : public Trackable {
public:
    virtual std::string Name() const = 0;
    bool IsRunning() const { return isRunning; }

    void Execute(Delegate<> finishAction);
    void FinishExecution();
    void Pause();
    void Resume();

protected:
    virtual void Begin() = 0;
    // Whoever watches something leaves it here.
    virtual void End() {}

private:
    bool isRunning = false;
    Delegate<> finishAction;
};

using TestActionPointer = std::shared_ptr<TestAction>;

// Runs such steps one after another. What is added meanwhile waits for the next run.
class ITestActionService : public Trackable {
public:
    virtual ITestActionService& AddAction(TestActionPointer action) = 0;
    // The callback comes at the end of the run, or at once when there is none.
    virtual void StartRunning(const Delegate<>& onFinishedRunning) = 0;
    // Null when none runs or waits.
    virtual TestAction* CurrentTest() const = 0;
};

class TestActionService : public ITestActionService, public IServiceBase {
public:
    void Initialise() override {}
    ITestActionService& AddAction(TestActionPointer action) override;
    void StartRunning(const Delegate<>& onFinishedRunning) override;
    TestAction* CurrentTest() const override { return testActions.empty() ? nullptr : testActions.front().get(); }

private:
    void ExecuteFirst();
    void HandleFinished();

    std::deque<TestActionPointer> testActions;
    std::deque<TestActionPointer> queueTestActions;
    bool isRunning = false;
    Delegate<> onFinishedRunning;
};

}
