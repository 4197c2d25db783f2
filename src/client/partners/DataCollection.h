#pragma once

#include <filesystem>
#include <memory>
#include <mutex>

namespace tolvex {

// What the player has agreed to: that partners hear how the game is played and how it fails. Whoever takes that back is
// reported to nobody, and what has not left yet never does.
namespace DataCollection {

bool IsAllowed();
void SetAllowed(bool value);
// Where it waits until somebody takes it.
std::filesystem::path Folder();

// For those who write there beside the game: whoever holds the lock and finds it allowed is done before it no longer is.
struct Consent {
    std::mutex lock;
    bool isTakenBack = false;
};
std::shared_ptr<Consent> Current();

}

}
