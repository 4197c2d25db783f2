#pragma once

#include <functional>

namespace tolvex {

// The way from any thread to the one that owns the game's logic.
namespace MainThread {

// Makes the calling thread the main one.
void Claim();
bool IsCurrent();

// Queues an action for the next frame; actions run in the order in which they came.
void Post(std::function<void()> action);

// Runs the action now when called on the main thread, else queues it. Errors are caught and logged.
void Run(std::function<void()> action);

// Runs all that was queued before this call. What the actions queue themselves waits for the next one.
void RunQueued();

}

}
