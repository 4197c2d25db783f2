#pragma once

#include "base/engine/Camera.h"
#include "client/appearance/AppearanceData.h"
#include "client/fightclubs/FightClubTournament.h"

#include <map>

namespace tolvex {

// How somebody stands in his corner.
ENUMERATION(FightClubSlotStatus, std::int32_t, Beaten = 3, WaitingToMoveOn = 4, WaitingToStart = 5, Engaged = 6,
            Fighting = 7, Winner = 8);

// The dark in which a club meets: a row of plates for each stage, one behind the other. Whoever wins steps on to the next.
class FightClubWorldParent : public Component {
public:
    static FightClubWorldParent* ActiveInstance(); // null outside

    struct Corner {
        BracketPointer bracket;
        bool isFirst = false;
        std::size_t stage = 0;
        FightClubSlotStatus status{};
        Ref<SceneObject> figure;
    };
    // By fighter, each where he has come to.
    const std::map<std::int64_t, Corner>& Corners() const { return corners; }

    void Show(const FightClubTournament& club);
    // 0 for the first. One behind the last shows the winner.
    void MoveToStage(std::size_t stage);
    // Where somebody's head is on the screen, from 0 to 1; nothing when he is not in view.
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
    std::map<std::int32_t, Ref<SceneObject>> awaited; // shades on the corners of the first stage that are free
    std::size_t stages = 0;
    std::size_t stage = 0;
    float wayLeft = 0; // of the glide, from 1 to 0
    Vector3 from;
    float distanceFrom = 0;
};

}
