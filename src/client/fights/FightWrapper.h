#pragma once

#include "client/fighters/FighterInfo.h"
#include "shared/data/ItemIdCount.h"
#include "shared/messages/Fights.h"

namespace tolvex {

// A fight from its request until it has been shown. The player's side is on the left.
class FightWrapper {
public:
    FightWrapper(FighterPointer left, FighterPointer right, Record<FightDTO> fight, tolvex::FightCategory category,
                 double leftTrophyChange, double rightTrophyChange, ItemIdCounts reward, bool isReplay,
                 std::int32_t arenaID);
    // Uses the default arena for this kind of fight.
    FightWrapper(FighterPointer left, FighterPointer right, const FightResponse& response,
                 tolvex::FightCategory category, bool isReplay = false);
    // Without a record, which is loaded later.
    FightWrapper(FighterPointer left, FighterPointer right, const FightHistoryDTO& history,
                 tolvex::FightCategory category, bool isReplay);
    static FightWrapper OfCampaign(FighterPointer left, FighterPointer right, Record<FightDTO> fight,
                                   std::int32_t arenaID, ItemIdCounts reward);

    FighterPointer LeftFighter;
    FighterPointer RightFighter;
    Record<FightDTO> FightData;
    tolvex::FightCategory FightCategory{};
    double LeftFighterTrophyChange = 0; // a replay changes nothing
    double RightFighterTrophyChange = 0;
    ItemIdCounts Reward;
    bool IsReplay = false;
    std::int32_t ArenaID = 0;

    FightResultTypesEnum FightResultType() const { return FightData->WinTypeId; }
    // Whether the screens that led to the fight are closed.
    bool ShouldCloseScreensWhenEnteringFight() const;
    // Null when the player owns neither fighter.
    FighterPointer GetAnyOwnedFighter() const;
    // The player's own fighter or gladiator. Null when the player only watches.
    FighterPointer GetSupportedFighter() const;
    bool IsLeftRed() const { return FightData->IsFighterRed(LeftFighter->ID()); }
    // Empty after a tie.
    std::optional<std::int64_t> GetWinnerID() const;
};

}
