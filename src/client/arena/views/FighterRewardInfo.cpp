/*
 * Shows the rewards for an event's places, with a season countdown that only the championship has.
 */
#include "client/arena/views/FighterRewardInfo.h"

#include "base/ui/ListView.h"
#include "client/arena/GrandChampionship.h"
#include "client/events/widgets/FighterRewardInfoElements.h"
#include "client/widgets/RealtimeTimer.h"
#include "texts/Common.h"

namespace tolvex {

DESCRIBE(FighterRewardInfo, PopupPanel) {
    FIELDS(rewards, takesAFight, seasonTimer);
}

void FighterRewardInfo::Refresh() {
    rewards->Show(RewardOfPlaces::Of(Subject()));
    const bool isOfChampionship = Subject() == GameEventType::ChampionshipDivision;
    takesAFight->SetActive(isOfChampionship);
    // The popup can be refreshed for another event type, so a countdown left from the championship
    // has to be cleared.
    if (!isOfChampionship) return seasonTimer->ClearAndHide();
    using namespace ScriptLocalization;
    // The server needs a moment to change seasons.
    const DateTime turn = GrandChampionship::NextTurn() + TimeSpan::FromSeconds(10);
    // The callback registered for 0 is Refresh itself, which then asks for the next turn and
    // chooses the label for the season state of that moment.
    seasonTimer->StartupNewCountdown(turn,
                                     GrandChampionship::IsGrandChampionshipOngoing()
                                         ? Game_Common::SeasonEndIn.Text()
                                         : Game_Common::NewSeasonStartIn.Text(),
                                     {{0, {this, &FighterRewardInfo::Refresh}}});
}

}
