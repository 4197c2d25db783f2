#pragma once

#include <memory>
#include <typeinfo>
#include <vector>

namespace tolvex {

template<class T>
class StateMachine;

// One of an owner's states. It runs while it lies on top of its machine.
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

// States on top of one another: the top one runs, those below are suspended. The owner passes its frame calls on.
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
    // Until a state of exactly this type is on top; without one, nothing is left.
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
        const StatePointer current = states.empty() ? nullptr : states.back(); // stays while it runs
        if (current && current->running) (current.get()->*call)();
    }

    T& owner;
    std::vector<StatePointer> states;
};

}
