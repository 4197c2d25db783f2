#pragma once

#include "base/core/Delegate.h"
#include "client/foundation/Service.h"

#include <deque>
#include <memory>
#include <string>

namespace tolvex {

// One step of an automatic test. It ends when it calls FinishExecution.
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
    // Remove callbacks here.
    virtual void End() {}

private:
    bool isRunning = false;
    Delegate<> finishAction;
};

using TestActionPointer = std::shared_ptr<TestAction>;

// Runs test actions one after another. Actions added during a run wait for the next one.
class ITestActionService : public Trackable {
public:
    virtual ITestActionService& AddAction(TestActionPointer action) = 0;
    // Calls back at the end of the run, or at once when there are no actions.
    virtual void StartRunning(const Delegate<>& onFinishedRunning) = 0;
    // Null when no action is running or waiting.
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
