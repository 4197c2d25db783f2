/*
 * Drives a stack of states and records each call as text. Push suspends the top state, then enters
 * and resumes the new one; Pop suspends and exits the top and resumes the state below. Only the
 * top state is updated.
 */
#include "client/foundation/StateMachine.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

struct Walker {};
struct Step : State<Walker> {
    Step(std::string& did, char name) : did(did), name(name) {}
    void Enter() override { Note("enter"); }
    void Exit() override { Note("exit"); }
    void Resume() override {
        State::Resume();
        Note("resume");
    }
    void Suspend() override {
        State::Suspend();
        Note("suspend");
    }
    void Update() override { Note("update"); }
    void Note(const char* what) { did += std::string(1, name) + " " + what + ", "; }

    std::string& did;
    char name;
};

TEST(StateMachineTest, RunsOnlyTheTopState) {
    // Declared first, because the states keep a reference to it and must be destroyed before it.
    std::string did;
    Walker walker;
    const auto a = std::make_shared<Step>(did, 'a');
    const auto b = std::make_shared<Step>(did, 'b');
    StateMachine<Walker> machine(walker, a);
    machine.Push(b);
    machine.Update();
    machine.Pop();
    machine.Update();
    EXPECT_EQ(did,
              "a enter, a resume, a suspend, b enter, b resume, b update, b suspend, b exit, a resume, a update, ");

    did.clear();
    machine.Push(b);
    // Empties the whole stack before it enters a again. The a below was already suspended, so it
    // only exits.
    machine.ChangeState(a);
    // No state has this type, so the stack runs empty; Update and Pop then do nothing.
    machine.PopUntilState(typeid(Walker));
    machine.Update();
    machine.Pop();
    EXPECT_EQ(did, "a suspend, b enter, b resume, b suspend, b exit, a exit, a enter, a resume, a suspend, a exit, ");
    EXPECT_EQ(machine.CurrentState(), nullptr);
}

}
}
