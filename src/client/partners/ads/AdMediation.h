#pragma once

#include "client/partners/ads/IAdMediation.h"

#include <map>
#include <memory>

namespace tolvex {

// The data for the window that shows a page.
struct AdShowing {
    Advertisement ad;
    bool canLeave = true; // before its end, without a reward
    Delegate<> ended;     // it was watched to the end
    Delegate<> visited;   // the player wants to see more of it
};

// Shows the pages of a partner who pays for them. The partner is told when one begins and when it was watched, and
// confirms this to the game server.
class AdMediation : public IAdMediation, public Trackable {
public:
    void InitializeSdk() override;
    bool IsAdReady(AdFormat format, const std::string& unitId) const override;
    void LoadAd(AdFormat format, const std::string& unitId) override;
    void ShowAd(AdFormat format, const std::string& unitId, const std::string& placement) override;

private:
    struct Showing;
    using Pointer = std::shared_ptr<Showing>;

    static AdvertisementRequest RequestAbout(const Showing& showing);
    static void Tell(const std::string& step, const Showing& showing,
                     const Delegate<const AdvertisementAnswer*>& heard);
    Events& Of(AdFormat format) { return format == AdFormat::Rewarded ? Rewarded : Interstitial; }
    void HandleLoaded(AdFormat format, const std::string& unitId, int player, const AdvertisementAnswer* answer);
    void Begin(const Pointer& showing);
    void Fail(const Pointer& showing, const std::string& why);
    void HandleEnded(const Pointer& showing, int triesLeft);
    void HandleClosed(const Pointer& showing);
    void Finish(const Pointer& showing);

    std::map<std::string, Advertisement> loaded;
    std::map<std::string, bool> loading;
    int currentPlayer = 0; // counts the players since the start
};

}
