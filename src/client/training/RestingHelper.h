#pragma once

#include "base/core/Event.h"
#include "client/foundation/CountDownTimer.h"
#include "shared/messages/FighterRecords.h"

#include <map>
#include <span>

namespace tolvex {

// Who rests until when. The server tells it once; the end comes by its clock.
class RestingHelper : public Trackable {
public:
    static RestingHelper& Get();

    Event<std::int64_t> OnRested; // who can fight again
    void SetNewFighterDTO(std::span<const Record<RestingFighterDTO>> resting);
    // In seconds; 0 for who does not rest.
    std::int32_t GetTimeToFinish(std::int64_t fighterId) const;

private:
    void UpdateFighterStatus();

    std::map<std::int64_t, std::int32_t> finishedAt;
    CountDownTimer next;
};

}
