#pragma once

#include "base/engine/Camera.h"
#include "client/appearance/AppearanceData.h"
#include "client/fightclubs/FightClubTournament.h"

#include <map>

namespace tolvex {

// A fighter's state in their corner.
ENUMERATION(FightClubSlotStatus, std::int32_t, Beaten = 3, WaitingToMoveOn = 4, WaitingToStart = 5, Engaged = 6,
            Fighting = 7, Winner = 8);

// The dark hall of a club, with a row of platforms for each stage. Winners move on to the next row.
class FightClubWorldParent : public Component {
public:
    static FightClubWorldParent* ActiveInstance(); // null outside a club

    struct Corner {
        BracketPointer bracket;
        bool isFirst = false;
        std::size_t stage = 0;
        FightClubSlotStatus status{};
        Ref<SceneObject> figure;
    };
    // By fighter id; contains the latest corner of each fighter.
    const std::map<std::int64_t, Corner>& Corners() const { return corners; }

    void Show(const FightClubTournament& club);
    std::optional<std::int64_t> ShownClub() const { return shownClub; }
    // 0 for the first stage. The index after the last stage shows the winner.
    void MoveToStage(std::size_t stage);
    // The screen position of a fighter's head, from 0 to 1; empty when it is not visible.
    std::optional<Vector3> HeadOnScreen(const Corner& corner) const;

    void Started() override;
    void Frame() override;

    DESCRIBED(FightClubWorldParent)

private:
    void LayPlates(const FightClubTournament& club);
    void Place(Corner& corner, const FightClubTournament& club) const;
    void ShowAwaited(const FightClubTournament& club);
    void Act(Corner& corner, FightClubSlotStatus status) const;
    float WantedDistance() const;

    Ref<Camera> camera;
    std::map<std::int64_t, Corner> corners;
    std::map<std::int32_t, Ref<SceneObject>> awaited; // dark figures on the free corners of the first stage
    std::optional<std::int64_t> shownClub;
    std::size_t stages = 0;
    std::size_t stage = 0;
    float wayLeft = 0; // remaining part of the movement, from 1 to 0
    Vector3 from;
    float distanceFrom = 0;
};

}
