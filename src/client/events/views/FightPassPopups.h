#pragma once

#include "base/ui/ListRow.h"
#include "client/events/GameEventController.h"
#include "client/screens/views/PopupPanel.h"
#include "client/shop/widgets/EliteFightPassDisplay.h"

namespace tolvex {

class BundleContentDisplay;
class RealtimeTimer;
namespace ui {
class Label;
class ListView;
class Picture;
class ProgressBar;
}

// A task that earns points for the fight pass.
class FightPassObjectiveElement : public ui::RowOf<GameEventTaskData> {
public:
    DESCRIBED(FightPassObjectiveElement)

protected:
    void Fill(const GameEventTaskData& data) override;
    std::int64_t IdOf(const GameEventTaskData& data) const override { return data.TaskID; }

private:
    Ref<ui::Label> objectiveName;
    Ref<ui::Label> scoreValueLabel;
    Ref<ui::Label> progressLabel;
    Ref<ui::ProgressBar> progressBar;
    Ref<SceneObject> progress;
    Ref<SceneObject> maxedOutIndicator;
    Ref<ui::Label> lockedFeatureLabel; // replaces the progress
};

// All objectives, and the time until they reset.
class FightPassObjectivesPopup : public PopupPanel {
public:
    void Refresh() override;

    DESCRIBED(FightPassObjectivesPopup)

private:
    void LoadWithEvent(bool forceReload);
    void ShowObjectives();

    Ref<ui::Label> seasonInfoLabel;
    Ref<RealtimeTimer> weeklyResetTimer;
    Ref<ui::ListView> objectives;
};

// Advertises the pass once per season to players who don't have it.
class FightPassPromotionPopup : public PopupOf<FightPassOffer> {
public:
    void Refresh() override;

    DESCRIBED(FightPassPromotionPopup)

private:
    Ref<ui::Label> seasonCounterLabel;
    Ref<EliteFightPassDisplay> eliteFightPassDisplay;
    Ref<ui::Picture> bannerGraphic;
};

// Shown before the purchase: all rewards of the second row in this season.
class FightPassSummaryPopup : public PopupOf<FightPassOffer> {
public:
    void Refresh() override;

    DESCRIBED(FightPassSummaryPopup)

private:
    void Buy(const IAPPointer& iap);

    Ref<ui::Label> seasonCounterLabel;
    Ref<EliteFightPassDisplay> elitePassInfo;
    Ref<ui::Picture> bannerGraphic;
    Ref<BundleContentDisplay> rewards;
};

}
