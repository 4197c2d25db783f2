#pragma once

#include "base/ui/ListRow.h"
#include "client/screens/views/PopupPanel.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/GameEventType.h"

namespace tolvex {

class MultiCurrencyDisplay;
namespace ui {
class Label;
class ListView;
}

// What some places of a ranking earn.
struct RewardOfPlaces {
    std::int32_t from = 0;
    std::int32_t to = 0;
    ItemIdCounts rewards;
};

class FighterRewardInfoElements : public ui::RowOf<RewardOfPlaces> {
public:
    DESCRIBED(FighterRewardInfoElements)

protected:
    void Fill(const RewardOfPlaces& entry) override;
    std::int64_t IdOf(const RewardOfPlaces& entry) const override { return entry.to; }

private:
    Ref<ui::Label> places;
    Ref<MultiCurrencyDisplay> reward;
};

// What an event pays at its end, place by place.
class FighterRewardInfo : public PopupOf<GameEventType> {
public:
    void Refresh() override;

    DESCRIBED(FighterRewardInfo)

private:
    Ref<ui::ListView> rewards;
};

}
