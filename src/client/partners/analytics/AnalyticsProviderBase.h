/*
 * Connects a provider to its own outbox and leaves most kinds of events without effect. A derived
 * class calls Open when it is enabled and passes its events to Tell, which the outbox stores and
 * sends later.
 */
#pragma once

#include "client/partners/analytics/AnalyticsOutbox.h"
#include "client/partners/analytics/IAnalyticsProvider.h"

namespace tolvex {

// A provider that reports nothing; derived classes override what their partner needs.
class AnalyticsProviderBase : public IAnalyticsProvider, public Trackable {
public:
    explicit AnalyticsProviderBase(std::string partner) : outbox(std::move(partner)) {}

    void SendUIEvent(const std::string&, UIEvent, const std::string&) override {}
    void SendGameResourceEvent(ResourceFlow, const std::string&, const Resources&, bool) override {}
    void SendProgressionEvent(ProgressionEventType, const std::string&, const std::string&, std::int32_t) override {}
    void SendTutorialEvent(const std::string&, std::int32_t) override {}
    void SetUserId(std::int64_t) override {}
    void SetUserData(const std::string&, const AnalyticsValue&) override {}
    // Also drops events that were still waiting for Open.
    void DisableDataSending() override { outbox.End(); }

protected:
    void Open(const Delegate<>& onSuccess, const std::string& key = {}) {
        outbox.Begin(key);
        // Reports success within the call, before anything was sent, so the caller must be ready
        // for it.
        onSuccess();
    }
    void Tell(const std::string& call, Json::Object details) { outbox.Write(call, std::move(details)); }

private:
    AnalyticsOutbox outbox;
};

}
