#pragma once

#include <memory>
#include <typeinfo>
#include <vector>

namespace tolvex {

template<class T>
class StateMachine;

// A state of its owner. It runs while it is on top of the state machine.
template<class T>
class State {
public:
    virtual ~State() = default;

    virtual void Enter() {}
    virtual void Exit() {}
    virtual void FixedUpdate() {}
    virtual void LateUpdate() {}
    virtual void Resume() { running = true; }
    virtual void Suspend() { running = false; }
    virtual void Update() {}

    bool IsRunning() const { return running; }

protected:
    T* owner = nullptr;
    StateMachine<T>* stateMachine = nullptr;

private:
    friend class StateMachine<T>;
    bool running = false;
};

// A stack of states: the top one runs, the others are suspended. The owner forwards its frame callbacks.
template<class T>
class StateMachine {
public:
    using StatePointer = std::shared_ptr<State<T>>;

    explicit StateMachine(T& owner, StatePointer initialState = {}) : owner(owner) { Push(std::move(initialState)); }
    StateMachine(const StateMachine&) = delete;
    StateMachine& operator=(const StateMachine&) = delete;

    T& Owner() const { return owner; }
    State<T>* CurrentState() const { return states.empty() ? nullptr : states.back().get(); }

    void Push(StatePointer newState) {
        if (!newState) return;
        SuspendCurrent();
        states.push_back(newState);
        newState->stateMachine = this;
        newState->owner = &owner;
        newState->Enter();
        newState->Resume();
    }
    void Pop() {
        if (states.empty()) return;
        Leave();
        if (State<T>* uncovered = CurrentState()) uncovered->Resume();
    }
    // Pops until a state of exactly this type is on top; pops everything if there is none.
    void PopUntilState(const std::type_info& type) {
        while (const State<T>* current = CurrentState()) {
            if (typeid(*current) == type) return;
            Pop();
        }
    }
    void ChangeState(StatePointer newState) {
        ClearStates();
        Push(std::move(newState));
    }
    void ClearStates() {
        while (!states.empty())
            Leave();
    }

    void Update() { Forward(&State<T>::Update); }
    void FixedUpdate() { Forward(&State<T>::FixedUpdate); }
    void LateUpdate() { Forward(&State<T>::LateUpdate); }

private:
    void SuspendCurrent() {
        if (State<T>* current = CurrentState(); current && current->running) current->Suspend();
    }
    void Leave() {
        SuspendCurrent();
        const StatePointer left = states.back();
        left->Exit();
        left->stateMachine = nullptr;
        std::erase(states, left);
    }
    void Forward(void (State<T>::*call)()) {
        const StatePointer current = states.empty() ? nullptr : states.back(); // kept alive while it runs
        if (current && current->running) (current.get()->*call)();
    }

    T& owner;
    std::vector<StatePointer> states;
};

}
