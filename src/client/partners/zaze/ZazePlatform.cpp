/*
 * Links the player's account to Zaze by requests to PartnerLink, in which the player is named by
 * an id kept in the device's preferences. Callers reach it through ZazePlatform(), which gives
 * null on platforms other than WebGL.
 */
#include "base/core/Process.h"
#include "base/core/SecureRandom.h"
#include "client/foundation/Constant.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/partners/PartnerLink.h"
#include "client/partners/zaze/IZazePlatform.h"

namespace tolvex {

namespace {

const StringPlayerPrefs deviceId(Constant::PlayerPref::ZazeDeviceId);

// Identifies the player by an id that this device has generated.
class Platform : public IZazePlatform, public Trackable {
public:
    void AskAccountLinkCode(const Delegate<const std::string&>& done) override {
        // Without an answer, done still runs and gets an empty code, so it has to take that as a
        // failure.
        PartnerLink::Ask("Zaze/LinkCode", Json(Json::Object{{"Player", GameUserId()}}),
                         {this, [done](const Json* answer) { done(answer ? (*answer)["Code"].AsText() : ""); }});
    }
    void SetAccountLinkResult(ZazeAccountLinkResult result) override {
        PartnerLink::Ask("Zaze/LinkResult",
                         Json(Json::Object{{"Player", GameUserId()}, {"Result", Enumeration::Name(result)}}));
    }
    std::string GameUserId() const override {
        // Created when first needed and then kept, so that the code and the later result name the
        // same player.
        if (!deviceId.Exists()) deviceId.SetValue(SecureRandom::Hex(16));
        return *deviceId.GetValue();
    }
};

}

IZazePlatform* ZazePlatform() {
    return Constant::Platform().currentPlatform == TargetPlatform::WebGL ? &Process::Get<Platform>() : nullptr;
}

}
