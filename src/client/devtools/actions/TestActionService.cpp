/*
 * Runs the waiting actions one at a time. When the front action finishes, HandleFinished removes
 * it and executes the next, and after the last one it calls back whoever started the run. Actions
 * added during a run gather in a second queue, which replaces the first at the end.
 */
#include "client/devtools/actions/TestActionService.h"

#include "base/core/Log.h"
#include "client/foundation/VekServiceRegistar.h"

#include <utility>

namespace tolvex {

OFFER_SERVICE(ITestActionService, TestActionService);

void TestAction::Execute(Delegate<> whenFinished) {
    finishAction = std::move(whenFinished);
    Resume();
}

// Pause comes first, so End has removed this action's callbacks before the next action begins. The
// delegate is emptied before it is called, which makes a second call do nothing.
void TestAction::FinishExecution() {
    if (!finishAction) return; // it has ended already
    Pause();
    std::exchange(finishAction, {})();
}

void TestAction::Pause() {
    if (std::exchange(isRunning, false)) End();
}

void TestAction::Resume() {
    // The flag is set before Begin, because Begin may finish the action at once and Pause must
    // then see it running.
    if (!std::exchange(isRunning, true)) Begin();
}

ITestActionService& TestActionService::AddAction(TestActionPointer action) {
    (isRunning ? queueTestActions : testActions).push_back(std::move(action));
    return *this;
}

void TestActionService::StartRunning(const Delegate<>& whenFinished) {
    if (testActions.empty() || isRunning) {
        Log::e(isRunning ? "Can't run the actions, the previous test is running" : "No test actions to run");
        return whenFinished();
    }
    onFinishedRunning = whenFinished;
    isRunning = true;
    Log::i("Start actions running", LogGroup::Tests);
    ExecuteFirst();
}

void TestActionService::ExecuteFirst() {
    const TestActionPointer first = testActions.front();
    Log::i("Executing - " + first->Name(), LogGroup::Tests);
    first->Execute({this, &TestActionService::HandleFinished});
}

void TestActionService::HandleFinished() {
    const TestActionPointer finished = testActions.front(); // kept alive until this function returns
    Log::i("Finished execution - " + finished->Name(), LogGroup::Tests);
    testActions.pop_front();
    if (!testActions.empty()) return ExecuteFirst();
    Log::i("Finished all actions running", LogGroup::Tests);
    // The state is reset before the callback, so the callback may start the next run itself.
    testActions = std::exchange(queueTestActions, {});
    isRunning = false;
    std::exchange(onFinishedRunning, {})();
}

}
