#pragma once

#include <filesystem>
#include <memory>
#include <mutex>

namespace tolvex {

// The player's consent to tell partners how the game is played and how it fails. After a withdrawal nothing is sent any
// more, not even data that is waiting.
namespace DataCollection {

bool IsAllowed();
void SetAllowed(bool value);
// The folder where reports wait to be sent.
std::filesystem::path Folder();

// Hold the lock while another thread writes into that folder: a withdrawal of the consent waits for it.
struct Consent {
    std::mutex lock;
    bool isTakenBack = false;
};
std::shared_ptr<Consent> Current();

}

}
