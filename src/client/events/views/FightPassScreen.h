#pragma once

#include "client/events/GameEventController.h"
#include "client/screens/views/VekScreen.h"
#include "client/shop/IAPData.h"
#include "client/shop/IIAPService.h"

namespace tolvex {

class EliteFightPassDisplay;
class InteractableDisabler;
class RealtimeTimer;
class RewardProgressionDisplay;
class SingleCurrencyDisplay;
class Texture;
namespace ui {
class Label;
class Picture;
}

// The season's reward track: one row for all players, and one for owners of the pass. The next season appears while the
// screen is open.
class FightPassScreen : public VekScreen {
public:
    void Init() override;
    void ReturnTo() override;
    void RefreshScreen() override;

    void OnObjectives();
    void OnBuyPoints();

    DESCRIBED(FightPassScreen)

private:
    Routine NewSeasonDetectionLoop();
    void IndicateThatSeasonIsChanging();
    void OnEventUpdated(const GameEventController::Events& updatedEvents);
    void UpdateEventBasedInfo(const GameEventController::Pointer& season);
    void UpdatePremiumBasedUI(GameEventData& season);
    void BannerTextureLoaded(const std::shared_ptr<Texture>& poster);
    void ShowNewSeason(GameEventData& season);

    void RefreshIAPAvailability();
    void ShowSummaryPopup(const IAPPointer& iap, PurchaseLocation from);

    void UpdateBuyPointsButton();
    void ReloadBuyPointsOption();
    void OnClaimReward(std::int32_t rewardID, bool claimingPremiumReward);
    void OnPreviewAsset(std::int32_t assetID);

    GameEventController::Pointer currentlyViewedEventInstance;
    RoutineHandle waiting;
    bool buyPointsSpamlock = false;

    Ref<RewardProgressionDisplay> progressionDisplay;
    Ref<SceneObject> season; // visible only during a season
    Ref<SceneObject> seasonReloadingIndicator;
    Ref<ui::Label> seasonCounterLabel;
    Ref<RealtimeTimer> seasonInfoTimer;
    Ref<ui::Picture> seasonBanner;
    Ref<SceneObject> eliteLight; // highlights the second row once it is unlocked
    Ref<EliteFightPassDisplay> eliteFightPassDisplay;
    Ref<SceneObject> buyPointsParent;
    Ref<InteractableDisabler> buyPointsDisabler;
    Ref<RealtimeTimer> buyPointsResetTimer; // shows the number of remaining purchases, or when more are available
    Ref<ui::Label> pointsGainedFromPurchaseLabel;
    Ref<SingleCurrencyDisplay> buyPointsCostDisplay;
};

}
