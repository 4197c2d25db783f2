/*
 * Connects the table of the game's services with the classes that this build really contains.
 * Static Offer objects link themselves into a list during static initialisation; registration
 * later looks up each row's interface name there and passes the factories to Service. The same
 * names serve to switch services to their substitutes. That has to happen after registration but
 * before the service is created, because an existing service isn't replaced.
 */
#include "client/foundation/VekServiceRegistar.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "client/foundation/Constant.h"

#include <algorithm>
#include <stdexcept>

namespace tolvex {

namespace {

// Head of the linked list of offers. It is constinit because offers in other .cpp files are
// constructed in no fixed order, and the head must be valid before the first of them.
constinit VekServiceRegistar::Offer* firstOffer = nullptr;

using Row = VekServiceRegistar::Row;
using For = VekServiceRegistar::Offer::For;

// Kept out of Rows() because it is registered by a separate call.
const Row networkRow{"INetworkService", "EngineVekClient", Row::Start::ByItself};

// Compares names as text, so the interface name in a row must match the one given to the OFFER
// macro exactly, without a namespace.
const VekServiceRegistar::Offer* FindOffer(std::string_view serviceInterface, For purpose) {
    for (const auto* offer = firstOffer; offer; offer = offer->next)
        if (offer->purpose == purpose && offer->interfaceName == serviceInterface) return offer;
    return nullptr;
}

// The substitute also serves when this build has no real service.
const VekServiceRegistar::Offer* FindServing(std::string_view serviceInterface) {
    const auto* const serving = FindOffer(serviceInterface, For::Serving);
    return serving ? serving : FindOffer(serviceInterface, For::Disabled);
}

void Register(const Row& row) {
    // A row without an offer is only logged, so a build may leave out features; TryGet then
    // returns null for that interface.
    const auto* const serving = FindServing(row.serviceInterface);
    if (!serving)
        return void(
            Log::i(Format("Service {0} is missing: this build has no {1}", row.serviceInterface, row.serviceClass),
                   LogGroup::Services));
    // With a substitute alone, the same factory ends up in both places, and disabling the service
    // changes nothing about its class.
    const auto* const disabled = FindOffer(row.serviceInterface, For::Disabled);
    // The start mode becomes two flags: WhenAsked sets neither, ByItself sets the first, and
    // AlsoInEditor sets both.
    Service::Register({.serviceInterface = serving->serviceInterface,
                       .serviceClass = serving->factory,
                       .disabledClass = disabled ? disabled->factory : ServiceFactory(),
                       .selfStartEnabled = row.start != Row::Start::WhenAsked,
                       .editorSelfStartEnabled = row.start == Row::Start::AlsoInEditor,
                       .scope = row.scope});
}

void Disable(std::string_view serviceInterface) {
    // A name that nobody offers is skipped silently.
    if (const auto* offer = FindServing(serviceInterface)) Service::DisableService(*offer->serviceInterface);
}

}

VekServiceRegistar::Offer::Offer(For purpose, std::string_view interfaceName, const std::type_info& serviceInterface,
                                 ServiceFactory factory)
    : purpose(purpose),
      interfaceName(interfaceName),
      serviceInterface(&serviceInterface),
      factory(factory),
      next(firstOffer) {
    // Runs before this offer is linked, so it can't find itself. One serving class and one
    // substitute may share an interface, but two of the same purpose may not. Thrown during static
    // initialisation, the error ends the program at its start.
    if (FindOffer(interfaceName, purpose))
        throw std::logic_error("Two classes are offered for the service " + std::string(interfaceName) + ".");
    // The list keeps a bare pointer, so an offer must live as long as the program, as the static
    // objects of the macros do.
    firstOffer = this;
}

const std::vector<Row>& VekServiceRegistar::Rows() {
    using enum Row::Start;
    using enum Scope;
    // The order of the rows is the order of registration. A row with just two names has no scope
    // and waits until it is asked for. A row with a scope, such as IChatService with GameData, is
    // left out by RunServices.
    static const std::vector<Row> rows{
        {"IFrameHookService", "FrameHookService"},
        {"IAccurateTimeService", "AccurateTimeService"},
        {"IDisplayService", "DisplayService", ByItself},
        {"ICameraService", "CameraService", ByItself},
        {"IGlobalizationService", "GlobalizationService", ByItself},
        {"IHttpService", "HttpClientService"},
        {"ISceneService", "SceneService"},
        {"ITestActionService", "TestActionService"},
        {"IDialogueService", "DialogueService"},
        {"IEngineLoggerService", "EngineLoggerService", AlsoInEditor},
        {"IAdaptiveQualityService", "AdaptiveQualityService", ByItself},
        {"IGameNotificationService", "HubMessageNotificationService", ByItself},
        {"IEngineResourceLoaderService", "EngineResourceLoaderService", ByItself},
        {"IDownloadableResourceService", "AddressableResourceLoaderService", ByItself},
        {"IDeviceFeatureService", "DeviceFeatureService", WhenAsked, UserPrivacy},
        {"IAdvertisingService", "AdvertisingService", ByItself, DeviceFeatures, "AdvertisingDisabledService"},
        {"IAdvertisingNotificationService", "AdvertisingNotificationService", ByItself, DeviceFeatures},
        {"IDeviceNotificationService", "FirebaseNotificationService", ByItself, DeviceFeatures,
         "FakeDeviceNotificationService"},
        {"IAnalyticsService", "AnalyticsService", ByItself, DeviceFeatures, "AnalyticsDisabledService"},
        {"ICRMService", "ZenDeskService", ByItself, DeviceFeatures, "CRMDisabledService"},
        {"IRemoteConfigurationService", "FirebaseRemoteConfigurationService"},
        {"IIconCollectService", "IconCollectService", ByItself, GameData, "IconCollectDisabledService"},
        {"IFighterService", "FighterService", ByItself, GameData},
        {"IChatService", "ChatService", ByItself, GameData},
        {"IDailyRewardService", "DailyRewardService", ByItself, GameData},
        {"IRecruitableFighterService", "RecruitableFighterService", ByItself, GameData},
        {"IIAPService", "EngineIAPService"},
        {"IZazeConnectService", "ZazeConnectService", ByItself},
    };
    return rows;
}

bool VekServiceRegistar::IsOffered(const Row& row) {
    // Also true when just a substitute is offered.
    return FindServing(row.serviceInterface) != nullptr;
}

void VekServiceRegistar::RegisterAndRunAllServices() {
    for (const Row& row : Rows())
        Register(row);
    // These calls must stay between the registration and RunServices: earlier the interfaces
    // aren't registered yet, and later a service could already exist, which rules out its
    // substitute.
    if (Application::Get().isEditor) Disable("IAnalyticsService");
    if (Constant::Platform().currentPlatform == TargetPlatform::WebGL) {
        Disable("ICRMService");
        Disable("IDeviceNotificationService");
    }
    Service::RunServices();
}

void VekServiceRegistar::RegisterAndRunNetworkServices() {
    // Only registers the service; nothing is created by this call.
    Register(networkRow);
}

void VekServiceRegistar::DisableBlockedServices() {
    // The three services below belong to the scope DeviceFeatures, so RunServices hasn't created
    // them and their substitutes can still take over. Other blocked features have no effect here.
    for (const DeviceFeature feature : BlockedDeviceFeatures()) {
        if (feature == DeviceFeature::Firebase) Disable("IDeviceNotificationService");
        if (feature == DeviceFeature::Advertisements) Disable("IAdvertisingService");
        if (feature == DeviceFeature::Zendesk) Disable("ICRMService");
    }
}

}
