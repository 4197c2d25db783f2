/*
 * Fetches remote settings through PartnerLink and serves them as text by key. Enable() asks
 * FirebaseApplication for permission, waits briefly and starts the fetch; HandleAnswer() stores
 * the values and tells listeners. Two flags steer this: one marks a request under way, the other a
 * successful answer.
 */
#include "base/core/Json.h"
#include "base/core/Log.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/partners/FirebaseApplication.h"
#include "client/partners/IRemoteConfigurationService.h"
#include "client/partners/PartnerLink.h"

#include <map>

namespace tolvex {

namespace {

constexpr float secondsDelayBeforeFetch = 0.5F;

// Requests the configuration once per run. Without a response the built-in values stay.
class FirebaseRemoteConfigurationService : public IRemoteConfigurationService,
                                           public IServiceBase,
                                           public IServiceScope,
                                           public Trackable {
public:
    void Initialise() override {}
    void Disable() override {}

    void Enable() override {
        // Enabling again is harmless during a request or after a success. After a failed request
        // both flags are false, so the next Enable() tries again.
        if (isFetching || isFetched) return;
        FirebaseApplication::Activate({this, [this](bool isUsable) {
                                           if (!isUsable) return;
                                           Service::Get<IFrameHookService>().DelayInvoke(
                                               secondsDelayBeforeFetch,
                                               {this, &FirebaseRemoteConfigurationService::FetchRemoteConfig});
                                       }});
    }
    bool IsConfigurationFetched() const override { return isFetched; }

    void FetchRemoteConfig() override {
        // The exchange sets the flag and returns its old value in one step: the first call reads
        // false and goes on, an overlapping one reads true and stops here.
        if (std::exchange(isFetching, true)) return void(Log::i("Previous config fetch not completed"));
        PartnerLink::Ask("Configuration/Fetch", Json(Json::Object{}),
                         {this, &FirebaseRemoteConfigurationService::HandleAnswer});
    }

    // An unknown key gives an empty text, and nothing is inserted into the map.
    std::string GetValue(const std::string& key) const override {
        const auto found = values.find(key);
        return found == values.end() ? "" : found->second;
    }
    // Keys come back in ascending order, as the map sorts them.
    std::vector<std::string> GetAllKeys(std::string_view prefix) const override {
        std::vector<std::string> keys;
        for (const auto& [key, value] : values)
            if (key.starts_with(prefix)) keys.push_back(key);
        return keys;
    }

private:
    void HandleAnswer(const Json* answer) {
        // Cleared before the answer is checked, otherwise a failure would block every later fetch.
        isFetching = false;
        if (!answer) return void(Log::i("There is no remote configuration now"));
        for (const auto& [key, value] : answer->Members())
            values[key] = value.ToText();
        // Set after the values are stored and before the event, so listeners can already read the
        // new values and see them marked as fetched.
        isFetched = true;
        Log::i("Remote data fully ready");
        OnConfigurationUpdated();
    }

    std::map<std::string, std::string> values;
    bool isFetching = false;
    bool isFetched = false;
};

}

OFFER_SERVICE(IRemoteConfigurationService, FirebaseRemoteConfigurationService);

}
