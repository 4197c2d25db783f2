#pragma once

#include "base/core/Trackable.h"
#include "client/device/http/IHttpService.h"
#include "client/device/time/IAccurateTimeService.h"
#include "client/foundation/Service.h"

#include <vector>

namespace tolvex {

// Asks public time servers once. If one of them doesn't respond, web sites are asked, whose responses contain a date.
class AccurateTimeService : public IAccurateTimeService, public IServiceBase, public Trackable {
public:
    void Initialise() override;
    float clockOffsetSeconds() const override;
    DateTime utcTime() const override;
    DateTime clientTime() const override { return utcTime().ToLocal(); }
    void AddClockOffset(float offset) override;

private:
    void RunHTTPServerSync();
    void HandlePage(const HttpSuccessfulResponse& response);

    std::vector<float> clockOffsets; // ascending
    bool ranHTTPServerSync = false;
};

}
