#include "client/arena/views/FighterRewardInfo.h"

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/events/GameEventController.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/widgets/MultiCurrencyDisplay.h"

namespace tolvex {

DESCRIBE(FighterRewardInfoElements) {
    d.Base<ui::ListRow>()
        .Field("places", &FighterRewardInfoElements::places)
        .Field("reward", &FighterRewardInfoElements::reward);
}
DESCRIBE(FighterRewardInfo) {
    d.Base<PopupPanel>().Field("rewards", &FighterRewardInfo::rewards);
}

void FighterRewardInfoElements::Fill(const RewardOfPlaces& entry) {
    const auto number = [](std::int32_t place) { return GlobalizationServiceFormatter::NumberToString(place); };
    places->SetText(entry.from == entry.to ? number(entry.to) : number(entry.from) + "–" + number(entry.to));
    reward->Init(entry.rewards);
}

void FighterRewardInfo::Refresh() {
    std::vector<RewardOfPlaces> rows;
    std::int32_t next = 1;
    for (const auto& row : GameEventController::GetGameEventTopListRewards(Subject(), "", false)) {
        rows.push_back({next, row->Position, row->ItemContents});
        next = row->Position + 1;
    }
    rewards->Show(std::move(rows));
}

}
