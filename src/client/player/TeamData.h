#pragma once

#include "base/core/Event.h"
#include "client/player/DTOWrapper.h"
#include "shared/messages/Teams.h"

namespace tolvex {

// A team of managers.
class TeamData : public DTOWrapper<TeamDTO> {
public:
    using DTOWrapper::DTOWrapper;

    Event<> OnTeamUpdated;

    std::int64_t TeamId() const { return WrappedDTO()->TeamId; }
    std::string ChatChannel() const { return WrappedDTO()->ChatChannel; }

    void Update(Record<TeamDTO> record) override {
        DTOWrapper::Update(std::move(record));
        OnTeamUpdated();
    }
};

}
