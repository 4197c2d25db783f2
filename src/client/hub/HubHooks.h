#pragma once

#include "base/core/Completion.h"
#include "base/core/DateTime.h"
#include "base/core/Hooks.h"
#include "client/foundation/MessageHub.h"
#include "client/gym/GymBoughtItem.h"
#include "client/screens/NotificationTypes.h"

#include <optional>

namespace tolvex {

class MainScreen;

// What the main screen asks of the features around it.

// The player's first steps go on after the tutorial, with fewer ways open.
HOOK(IsOnboardingRunning, bool());
HOOK(EnableQuestNavigation, void(bool enabled));
HOOK(CheckNavigationQuests, void());
HOOK(RunFeatureTutorials, void(MainScreen&)); // those that begin or go on here
HOOK(ShowOnboardingSteps, void(MainScreen&));

// The gym in three dimensions. A press on one of its items may end with the item's panel.
struct GymItemActions {
    Delegate<> press;
    Delegate<const GymBoughtItem&> release;
};
HOOK(ShowGymWorld, void(bool shown, const GymItemActions&));
HOOK(SetUpSpawnedGym, void(const GymItemActions&, bool slideCameraIn));
HOOK(RefreshGymIndicators, void()); // trainings and upgrades, over those who are at them
HOOK(LookAroundGym, void(bool touches));
HOOK(ShowGymItemPanel, void(std::int64_t boughtItemId));
HOOK(CloseGymItemPanel, void());

// The city, which lies under the same screen. The change happens behind clouds.
struct CityActions {
    Delegate<> events;
    Delegate<> disciplines;
    Delegate<> shop;
};
HOOK(ShowCityMap, void(MainScreen&, const CityActions&, bool winnersComeFirst));
HOOK(HideCityMap, void());
HOOK(IsCityMapBusy, bool());
HOOK(ChangeViewBehindClouds, void(bool toCity, const Completion<>& change));
// Since when there are grand champions whom nobody has seen yet.
HOOK(GrandChampionsSince, std::optional<DateTime>());
HOOK(ShowGrandChampions, void());

// Red dots. Subscribers hear each change of whether one is to be seen.
using NotificationSubscriber = Delegate<NotificationTypes, bool>;
HOOK(SubscribeToNotification, void(NotificationTypes, const NotificationSubscriber&));
HOOK(UnsubscribeFromNotification, void(NotificationTypes, const NotificationSubscriber&));

// The shop takes a while until it knows its prices; then it publishes StoreReadyGM.
HOOK(IsStoreReady, bool());
struct StoreReadyGM : HubMessage {
    using HubMessage::HubMessage;
};

// Advertising and offers.
HOOK(PreloadAdvertisements, void());
HOOK(RefreshAdvertisingPerks, void());
HOOK(ShowRewardedInterstitial, bool()); // whether there was one
HOOK(ResetOfferTimes, void());
HOOK(ShowOffer, void()); // as soon as the shop is ready

// Whoever comes back to the hub may be asked something.
HOOK(CoverForPendingLink, bool()); // whether a link waits, which then leads the player elsewhere
HOOK(AskForStoreReview, void());
HOOK(AskForPushPermission, void());
HOOK(CheckUnreadMessages, void());

// Ways that are more than a screen.
HOOK(OpenTrainings, void());
HOOK(ShowManagerScore, void(const Completion<>& done));
HOOK(VisitTrialEvent, void(const Completion<>& done));
HOOK(ShowMemberInfo, void(MainScreen&, const Completion<>& done));

}
