#pragma once

#include <functional>

namespace tolvex {

// Runs actions from any thread on the main thread, which owns the game logic.
namespace MainThread {

// Makes the calling thread the main one.
void Claim();
bool IsCurrent();

// Queues an action for the next frame. Actions run in order.
void Post(std::function<void()> action);

// Runs the action at once on the main thread, otherwise queues it. Catches and logs exceptions.
void Run(std::function<void()> action);

// Runs all actions that were queued before this call. New ones wait for the next call.
void RunQueued();

}

}
