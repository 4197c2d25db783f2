#pragma once

#include "base/core/Json.h"
#include "base/core/Trackable.h"

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

namespace tolvex {

// The events for one partner, as lines of JSON in one file per day. They are sent in batches when the partner accepts
// them. Disk and network are used in the background.
class AnalyticsOutbox : public Trackable {
public:
    explicit AnalyticsOutbox(std::string partner);
    ~AnalyticsOutbox() override;

    // Earlier events wait for this call. Nothing is written without the player's consent. `key` identifies the game to
    // the partner.
    void Begin(std::string key = {});
    void End();
    void Write(const std::string& call, Json::Object details);

private:
    struct Disk;
    struct Batch;

    void Keep(const Json& line);
    void SendLater();
    void Send();
    void TakeBatch(const std::shared_ptr<Batch>& batch);
    void HandleAnswer(const std::shared_ptr<Batch>& batch, bool succeeded);

    const std::string partner;
    std::shared_ptr<Disk> disk;
    std::string key;
    std::string session; // of this run of the game, so that no event is counted twice
    std::int64_t count = 0;
    std::vector<Json> early;
    bool isOpen = false;
    bool isSending = false;
    float pause = 0;
};

}
