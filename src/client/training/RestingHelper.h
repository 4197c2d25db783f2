#pragma once

#include "base/core/Event.h"
#include "client/foundation/CountDownTimer.h"
#include "shared/messages/FighterRecords.h"

#include <map>
#include <span>

namespace tolvex {

// The resting fighters, and the end of each rest. The server sends the list at each login; the end is calculated with
// the server's clock.
class RestingHelper : public Trackable {
public:
    static RestingHelper& Get();

    Event<std::int64_t> OnRested; // the fighter can fight again
    void Load(std::span<const Record<RestingFighterDTO>> resting);
    void SetNewFighterDTO(std::span<const Record<RestingFighterDTO>> resting);
    // In seconds; 0 for a fighter who isn't resting.
    std::int32_t GetTimeToFinish(std::int64_t fighterId) const;

private:
    void UpdateFighterStatus();

    std::map<std::int64_t, std::int32_t> finishedAt;
    CountDownTimer next;
};

}
