#pragma once

#include <cstdint>

namespace tolvex {

// Something of the player's that the server owns, and that may have grown old here.
class RepositoryItem {
public:
    virtual ~RepositoryItem() = default;
    virtual std::int64_t GetID() const = 0;

    bool isUpToDate = false;
    void MarkOutDated() { isUpToDate = false; }
    void MarkUpdated() { isUpToDate = true; }
};

}
