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

    // A corner by its stage and its place there, which both start at 0.
    using Place = std::pair<std::size_t, std::int32_t>;
    // The dark figures on all corners that no fighter has reached yet.
    const std::map<Place, Ref<SceneObject>>& Awaited() const { return awaited; }

    void Show(const FightClubTournament& club);
    std::optional<std::int64_t> ShownClub() const { return shownClub; }
    // 0 for the first stage. The index after the last stage shows the winner.
    void MoveToStage(std::size_t stage);
    // These give a position on the screen, from 0 to 1, and in `z` the size of things there: 1 for the stage in front.
    // They are empty when it isn't visible.
    std::optional<Vector3> HeadOnScreen(std::size_t ofStage, const SceneObject& figure) const;
    std::optional<Vector3> FootOnScreen(std::size_t ofStage) const; // in front of the stage's platforms

    void Started() override;
    void Frame() override;

    DESCRIBED(FightClubWorldParent)

private:
    void LayPlates(const FightClubTournament& club);
    void PutInPlace(Corner& corner, const FightClubTournament& club) const;
    void ShowAwaited(const FightClubTournament& club);
    Ref<SceneObject> MakeAwaited(std::uint8_t weightClass, Vector3 place);
    void Act(Corner& corner, FightClubSlotStatus status) const;
    float WantedDistance() const;
    std::size_t InFront() const;
    std::optional<Vector3> OnScreen(std::size_t ofStage, Vector3 place) const;

    Ref<Camera> camera;
    std::map<std::int64_t, Corner> corners;
    std::map<Place, Ref<SceneObject>> awaited;
    std::optional<std::int64_t> shownClub;
    std::size_t stages = 0;
    std::size_t stage = 0;
    float wayLeft = 0; // remaining part of the movement, from 1 to 0
    Vector3 from;
    float distanceFrom = 0;
};

}
