/*
 * Accepts the calls of the analytics interface and drops their arguments, so game code can report
 * events without first asking whether analytics exist. Nothing is stored or queued, and the order
 * of calls doesn't matter.
 */
#pragma once

#include "client/foundation/Service.h"
#include "client/partners/IAnalyticsService.h"

namespace tolvex {

// Reports nothing.
class AnalyticsDisabledService : public IAnalyticsService, public IServiceBase {
public:
    void Initialise() override {}
    void RegisterUIEvent(const std::string&, UIEvent, const std::string&) override {}
    void RegisterCustomEvent(const std::string&, const AnalyticsParameters&) override {}
    void RegisterTutorialEvent(const std::string&, std::int32_t) override {}
    void RegisterPurchaseEvent(const Purchase&) override {}
    void RegisterAdImpressionEvent(const std::string&, const AdImpressionRevenueEventData&) override {}
    void RegisterGameResourceEvent(ResourceFlow, const std::string&, const std::string&,
                                   const std::map<std::string, std::int32_t>&, bool) override {}
    void RegisterProgressionEvent(ProgressionEventType, const std::string&, const std::string&, std::int32_t) override {
    }
    // The one method with a result: callers get a real name even here, because the text comes from
    // the enumeration alone and needs no partner.
    std::string GetFightCategoryAnalyticsName(FightCategory fightType) const override {
        return Enumeration::Name(fightType);
    }
    void SetUserData(const std::string&, const AnalyticsValue&, AnalyticsValueChangeType) override {}
};

}
