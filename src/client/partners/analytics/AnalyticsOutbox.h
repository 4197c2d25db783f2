#pragma once

#include "base/core/Json.h"
#include "base/core/Trackable.h"

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

namespace tolvex {

// What one partner is told, as one line of JSON each in a file for each day. From there it goes to him in batches, whenever
// he takes them. Disk and network are used beside the game.
class AnalyticsOutbox : public Trackable {
public:
    explicit AnalyticsOutbox(std::string partner);
    ~AnalyticsOutbox() override;

    // What is told before waits for it. Nothing is written without the player's consent.
    // `key` tells the partner whose game it is.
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
    std::string session; // of this run of the game, so that nobody counts an event twice
    std::int64_t count = 0;
    std::vector<Json> early;
    bool isOpen = false;
    bool isSending = false;
    float pause = 0;
};

}
