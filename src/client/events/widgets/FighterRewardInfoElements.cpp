/*
 * Turns an event's table of top-list rewards into ranges of places and shows one range in each
 * list row. RewardOfPlaces::Of builds the entries, and Fill copies one entry into the widgets
 * named in FIELDS.
 */
#include "client/events/widgets/FighterRewardInfoElements.h"

#include "base/ui/Label.h"
#include "client/appearance/widgets/AssetPicture.h"
#include "client/events/GameEventController.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/widgets/MultiCurrencyDisplay.h"

namespace tolvex {

DESCRIBE(FighterRewardInfoElements, ui::ListRow) {
    FIELDS(places, belt, reward, clothes);
}

std::vector<RewardOfPlaces> RewardOfPlaces::Of(GameEventType event, const std::string& partition) {
    std::vector<RewardOfPlaces> rows;
    // A source row names only its last place, so the first place follows from the row before:
    // positions 1, 3 and 10 become 1–1, 2–3 and 4–10. This relies on rows in ascending order.
    std::int32_t next = 1;
    for (const auto& row : GameEventController::GetGameEventTopListRewards(event, partition)) {
        rows.push_back({next, row->Position, row->ItemContents, row->AssetContents,
                        row->Position == 1 && event == GameEventType::ChampionshipDivision});
        next = row->Position + 1;
    }
    return rows;
}

void FighterRewardInfoElements::Fill(const RewardOfPlaces& entry) {
    const auto number = [](std::int32_t place) { return GlobalizationServiceFormatter::NumberToString(place); };
    places->SetText(entry.from == entry.to ? number(entry.to) : number(entry.from) + "–" + number(entry.to));
    belt->SetActive(entry.hasBelt);
    reward->Init(entry.rewards);
    for (std::size_t i = 0; i < clothes.size(); ++i) {
        // Pictures beyond the entry's clothes, or whose lookup gives null, are hidden. Clothes
        // beyond the available pictures are not shown.
        const AssetEntryPointer piece =
            i < entry.clothes.size() ? AssetsDatabase::GetAssetEntry(entry.clothes[i]) : nullptr;
        clothes[i]->Object().SetActive(piece != nullptr);
        if (piece) clothes[i]->Show(piece->AssetType, piece->Id);
    }
}

}
