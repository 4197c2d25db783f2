#pragma once

#include "base/ui/ListRow.h"
#include "client/foundation/CountDownTimer.h"
#include "client/player/DailyWebRewardData.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class RealtimeTimer;
namespace ui {
class Label;
class ListView;
class Pulse;
class Sprite;
}

// The reward for each day on which the player returns, with today's gift highlighted.
class WebDailyRewardsScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;
    void OnClaimShown();

    DESCRIBED(WebDailyRewardsScreen)

private:
    void OnClaim(const DailyWebRewardData& day);
    // Today's gift or an unclaimed one; otherwise tomorrow's.
    const DailyWebRewardData* ShownDay() const;
    void ShowGift();

    std::vector<DailyWebRewardData> calendar;
    CountDownTimer dayTurn; // the page may stay open, also with a gift that waits
    Ref<ui::ListView> days;
    Ref<ui::Sprite> gift;
    Ref<ui::Label> giftName;
    Ref<SceneObject> take;
    Ref<RealtimeTimer> nextRewardTimer;
};

class WebDailyRewardItem : public ui::RowOf<DailyWebRewardData> {
public:
    DESCRIBED(WebDailyRewardItem)

protected:
    void Fill(const DailyWebRewardData& day) override;
    std::int64_t IdOf(const DailyWebRewardData& day) const override { return day.DayID; }

private:
    Ref<ui::Label> dayLabel;
    Ref<SceneObject> currentRewardIndicator; // marks today, also after its gift is taken
    Ref<ui::Sprite> thing;
    Ref<ui::Pulse> rewardScaleTweener;
    Ref<ui::Label> amount;
    Ref<SceneObject> claimed;
    Ref<SceneObject> ready;
    Ref<SceneObject> lockIndicator;
    Ref<ui::Widget> inside;
    Ref<RealtimeTimer> nextRewardTimer; // until the next day's reward
};

}
