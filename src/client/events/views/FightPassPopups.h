#pragma once

#include "base/ui/ListRow.h"
#include "client/events/GameEventController.h"
#include "client/screens/views/PopupPanel.h"
#include "client/shop/widgets/EliteFightPassDisplay.h"

namespace tolvex {

class BundleContentDisplay;
class RealtimeTimer;
class Texture;
namespace ui {
class Label;
class ListView;
class Picture;
class ProgressBar;
}

// Something that brings points for the fight pass.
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
    Ref<ui::Label> lockedFeatureLabel; // in place of the progress
};

// All of them, and when they begin anew.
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

// Once in a season, for those without the pass.
class FightPassPromotionPopup : public PopupOf<FightPassOffer> {
public:
    void Refresh() override;

    DESCRIBED(FightPassPromotionPopup)

private:
    void ShowPoster(const std::shared_ptr<Texture>& poster);

    Ref<ui::Label> seasonCounterLabel;
    Ref<EliteFightPassDisplay> eliteFightPassDisplay;
    Ref<ui::Picture> bannerGraphic;
};

// Before it is bought: all that the second row pays in a season.
class FightPassSummaryPopup : public PopupOf<FightPassOffer> {
public:
    void Refresh() override;

    DESCRIBED(FightPassSummaryPopup)

private:
    void Buy(const IAPPointer& iap);
    void ShowPoster(const std::shared_ptr<Texture>& poster);

    Ref<ui::Label> seasonCounterLabel;
    Ref<EliteFightPassDisplay> elitePassInfo;
    Ref<ui::Picture> bannerGraphic;
    Ref<BundleContentDisplay> rewards;
};

}
