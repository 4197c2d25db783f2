/*
 * Declares the reward entry for a range of ranking places together with the list row that displays
 * it.
 */
#pragma once

#include "base/ui/ListRow.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/GameEventType.h"

#include <string>
#include <vector>

namespace tolvex {

class AssetPicture;
class MultiCurrencyDisplay;
namespace ui {
class Label;
}

// The rewards for a range of places in an event's ranking.
struct RewardOfPlaces {
    // Both ends are inclusive, so a single place has from equal to to.
    std::int32_t from = 0;
    std::int32_t to = 0;
    ItemIdCounts rewards;
    std::vector<std::int32_t> clothes;
    bool hasBelt = false;

    static std::vector<RewardOfPlaces> Of(GameEventType event, const std::string& partition = {});
};

class FighterRewardInfoElements : public ui::RowOf<RewardOfPlaces> {
public:
    DESCRIBED(FighterRewardInfoElements)

protected:
    void Fill(const RewardOfPlaces& entry) override;
    // The last place serves as the row's id, so the entries of one list need different last
    // places.
    std::int64_t IdOf(const RewardOfPlaces& entry) const override { return entry.to; }

private:
    Ref<ui::Label> places;
    Ref<SceneObject> belt;
    Ref<MultiCurrencyDisplay> reward;
    std::vector<Ref<AssetPicture>> clothes;
};

}
