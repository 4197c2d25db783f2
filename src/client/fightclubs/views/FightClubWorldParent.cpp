/*
 * Builds the hall of a club from its brackets and works out where its parts appear on the screen.
 * Show lays the plates, gives fighters a figure in their latest corner and fills free corners with
 * dark figures; existing figures are reused, so it can run on every update. MoveToStage starts a
 * movement that Frame carries out by sliding the whole hall, while the camera changes just its
 * distance and height. Call Show first, because the number of stages decides how far away the
 * camera must be. HeadOnScreen and FootOnScreen then serve the labels of the screen above.
 */
#include "client/fightclubs/views/FightClubWorldParent.h"

#include "base/engine/Application.h"
#include "base/engine/Template.h"
#include "base/engine/World.h"
#include "client/appearance/AnimatorCommunicator.h"
#include "client/appearance/AppearanceGuru.h"
#include "client/appearance/FighterModelController.h"

#include <algorithm>
#include <cmath>
#include <set>

namespace tolvex {

DESCRIBE(FightClubWorldParent, Component) {
    FIELDS(camera);
}

namespace {

// In meters.
constexpr float betweenPairs = 2.7F;
constexpr float besideMiddle = 0.6F; // distance from the center of a pair
constexpr float betweenStages = 6.5F;
constexpr float rise = 1.15F; // of each stage over the previous one, so that its fighters are seen over those in front
constexpr float headHeight = 1.95F;

// Turns a bracket's seed into its index in the row: seed 6 in a stage that starts at seed 4 gives
// 2. A seed below the start counts as 0.
std::size_t PlaceIn(const FightClubTournament::Stage& stage, const TournamentBracketDTO& bracket) {
    return static_cast<std::size_t>(std::max(bracket.Seed - stage.SeedFrom, 0));
}

// Local to the hall and centered on x = 0: a row of 4 has its pairs at -4.05, -1.35, 1.35 and
// 4.05. Callers that need the middle of a row pass place 0 and size 1.
Vector3 MiddleOf(std::size_t stage, std::size_t place, std::int32_t size) {
    return {(static_cast<float>(place) - static_cast<float>(size - 1) / 2) * betweenPairs,
            static_cast<float>(stage) * rise, static_cast<float>(stage) * betweenStages};
}

FightClubSlotStatus StatusOf(const TournamentBracketDTO& bracket, std::int64_t fighter, bool isFinal) {
    using enum FightClubSlotStatus;
    // A decided bracket comes first, whatever its time says. After that, a missing time or
    // opponent means that the fighter has to wait.
    if (bracket.WinnerFighterId) {
        if (bracket.WinnerFighterId != fighter) return Beaten;
        return isFinal ? Winner : WaitingToMoveOn;
    }
    if (!bracket.NextRound || !bracket.FirstFighterId || !bracket.SecondFighterId) return WaitingToStart;
    constexpr double ready = 6; // seconds before the fight when the fighters get ready
    // With 6 seconds left the fighter is still Engaged, with 5 Fighting. Nothing here watches the
    // clock, so the figure changes when Show runs next.
    return ServerDateTime::LeftUntil(*bracket.NextRound).TotalSeconds() >= ready ? Engaged : Fighting;
}

}

FightClubWorldParent* FightClubWorldParent::ActiveInstance() {
    SceneObject* const found = World::Current().FindWithTag("WorldParent");
    return found ? found->GetComponent<FightClubWorldParent>() : nullptr;
}

void FightClubWorldParent::Started() {
    distanceFrom = WantedDistance();
}

void FightClubWorldParent::Show(const FightClubTournament& club) {
    shownClub = club.Id();
    if (stages != club.Stages().size()) LayPlates(club);
    std::map<std::int64_t, Corner> latest;
    // Stages are visited in order and later entries overwrite earlier ones, so a fighter who won
    // in stage 0 and has a bracket in stage 1 ends up with the corner in stage 1.
    for (std::size_t i = 0; i < club.Stages().size(); ++i)
        for (const auto& [id, bracket] : club.Stages()[i].AllBrackets)
            for (const bool isFirst : {true, false})
                if (const auto& fighter = isFirst ? bracket->FirstFighterId : bracket->SecondFighterId)
                    latest[*fighter] = {.bracket = bracket, .isFirst = isFirst, .stage = i};
    for (auto& [fighter, corner] : latest) {
        const auto known = corners.find(fighter);
        const auto& info = corner.isFirst ? corner.bracket->FirstFighterInfo : corner.bracket->SecondFighterInfo;
        if (known != corners.end()) {
            // The same figure moves on with its fighter. The status comes along so that Act can
            // tell whether anything has changed.
            corner.figure = known->second.figure;
            corner.status = known->second.status;
        } else if (info) {
            corner.figure = FighterModelController::CreateGymFighter(AppearanceData(fighter, *info), &Object());
        }
        if (!corner.figure) continue;
        PutInPlace(corner, club);
        Act(corner, StatusOf(*corner.bracket, fighter, corner.stage + 1 == club.Stages().size()));
    }
    // Replaced after the loop, which still looks up the previous corners.
    corners = std::move(latest);
    ShowAwaited(club);
}

// Collects the corners that have a fighter, removes the dark figures standing there, and then
// fills the corners that have neither. Remaining figures are left alone, so their random looks
// don't change with each update.
void FightClubWorldParent::ShowAwaited(const FightClubTournament& club) {
    std::set<Place> taken;
    for (std::size_t i = 0; i < club.Stages().size(); ++i)
        for (const auto& [id, bracket] : club.Stages()[i].AllBrackets) {
            // Each bracket has two neighboring corners: the one at place 3 has corners 6 and 7.
            const auto corner = 2 * static_cast<std::int32_t>(PlaceIn(club.Stages()[i], *bracket));
            if (bracket->FirstFighterId) taken.emplace(i, corner);
            if (bracket->SecondFighterId) taken.emplace(i, corner + 1);
        }
    for (const Place& place : taken)
        if (const auto found = awaited.find(place); found != awaited.end()) {
            // Destroyed before the erase, after which `found` is no longer valid.
            found->second->Destroy();
            awaited.erase(found);
        }
    // The dark figures match the player's fighter, or weight class 1 if the player has none in
    // this club.
    const std::uint8_t weightClass = club.UserFighter() ? club.UserFighter()->WeightclassID() : 1;
    // Halving a corner gives its pair, and the remainder its side: corner 5 belongs to pair 2 and
    // stands 0.6 to the right of its center.
    for (std::size_t i = 0; i < club.Stages().size(); ++i)
        for (std::int32_t corner = 0; corner < 2 * club.Stages()[i].Size; ++corner)
            if (!taken.contains({i, corner}) && !awaited.contains({i, corner}))
                awaited[{i, corner}] =
                    MakeAwaited(weightClass, MiddleOf(i, static_cast<std::size_t>(corner / 2), club.Stages()[i].Size) +
                                                 Vector3(corner % 2 == 0 ? -besideMiddle : besideMiddle, 0, 0));
}

// The place is local to the hall, so the figure moves along with it. It is turned by 180 degrees
// toward the camera, which stands at negative z.
Ref<SceneObject> FightClubWorldParent::MakeAwaited(std::uint8_t weightClass, Vector3 place) {
    SceneObject* const figure = FighterModelController::CreateGymFighter(
        AppearanceGuru::GetRandomAppearanceForWeightClass(weightClass), &Object());
    FighterModelController::MakeShade(*figure, Color(0.08F, 0.1F, 0.16F, 1));
    figure->SetLocalPosition(place);
    figure->SetLocalRotation(Quaternion::FromEuler({0, 180, 0}));
    figure->GetOrAddComponent<AnimatorCommunicator>()->DisplayMoves({UI_Fighter_Moves::IDLE_BREATHING});
    return figure;
}

void FightClubWorldParent::LayPlates(const FightClubTournament& club) {
    stages = club.Stages().size();
    // One plate carries a pair, so a stage of size 4 gets 4 plates for its 8 corners.
    for (std::size_t i = 0; i < stages; ++i)
        for (std::int32_t place = 0; place < club.Stages()[i].Size; ++place) {
            SceneObject* const plate = Template::Get("Gear/ClubPlate")->Make(&Object());
            plate->SetLocalPosition(MiddleOf(i, static_cast<std::size_t>(place), club.Stages()[i].Size));
        }
}

// Opponents face each other before a fight.
void FightClubWorldParent::PutInPlace(Corner& corner, const FightClubTournament& club) const {
    const auto& shown = club.Stages()[corner.stage];
    // Applies to one side of the deciding bracket. The beaten finalist shares that bracket but
    // keeps their place at the side, while the winner moves to the middle and half a meter
    // forward.
    const bool isWinner = club.GetWinner() && corner.bracket == club.GetWinner() &&
                          corner.bracket->WinnerFighterId ==
                              (corner.isFirst ? corner.bracket->FirstFighterId : corner.bracket->SecondFighterId);
    const float side = corner.isFirst ? -1.F : 1.F;
    Vector3 place = MiddleOf(corner.stage, PlaceIn(shown, *corner.bracket), shown.Size);
    place.x += isWinner ? 0 : side * besideMiddle;
    place.z += isWinner ? -0.5F : 0;
    corner.figure->SetLocalPosition(place);
    const bool faceEachOther = !corner.bracket->WinnerFighterId && corner.bracket->NextRound;
    // Before the fight the left fighter turns to 118 degrees and the right one to 242, so they
    // face each other but stay half open to the camera. Otherwise both look straight ahead at 180.
    corner.figure->SetLocalRotation(Quaternion::FromEuler({0, 180 + (faceEachOther ? side * 62 : 0), 0}));
}

void FightClubWorldParent::Act(Corner& corner, FightClubSlotStatus status) const {
    using enum UI_Fighter_Moves;
    auto* const moves = corner.figure->GetOrAddComponent<AnimatorCommunicator>();
    // Show runs on every update, and without this check the moves would start over each time. A
    // new corner has status 0, which is none of the named values, so its first call gets through.
    if (corner.status == status) return;
    corner.status = status;
    switch (status) {
    case FightClubSlotStatus::Beaten:
        FighterModelController::Darken(*corner.figure);
        return moves->DisplayMoves({MOPE});
    case FightClubSlotStatus::Engaged:
        return moves->DisplayMoves({DUKESUP});
    case FightClubSlotStatus::Fighting:
        return moves->DisplayMoves({PUNCH, HIGHKICK, PUNCH, LOWKICK});
    case FightClubSlotStatus::WaitingToMoveOn:
    case FightClubSlotStatus::Winner:
        return moves->DisplayMoves({CHEER, IDLE_BREATHING});
    // Of the results of StatusOf, this leaves WaitingToStart.
    default:
        return moves->DisplayMoves({IDLE_CALM_COLLECTION});
    }
}

void FightClubWorldParent::MoveToStage(std::size_t wanted) {
    // Repeated calls for the same stage must not restart the movement.
    if (stage == wanted) return;
    // Starts from where the hall and camera are now, so a new target in the middle of a movement
    // causes no jump. The distance is taken before `stage` changes, because WantedDistance depends
    // on it.
    from = Object().LocalPosition();
    distanceFrom = camera ? -camera->Object().LocalPosition().z : WantedDistance();
    stage = wanted;
    wayLeft = 1;
}

// The index of the stage that the camera shows, also when the winner is shown.
std::size_t FightClubWorldParent::InFront() const {
    // With 3 stages, index 3 for the winner gives 2, the final. Counting at least one stage keeps
    // the unsigned subtraction from wrapping around before the first Show.
    return std::min(stage, std::max<std::size_t>(stages, 1) - 1);
}

// Far enough to show all pairs of a stage, also on a narrow screen.
float FightClubWorldParent::WantedDistance() const {
    // The number of pairs halves with each stage: a club of 3 stages shows 4, then 2, then 1.
    const auto pairs = static_cast<float>(1U << (std::max<std::size_t>(stages, 1) - 1 - InFront()));
    const Vector2 screen = Application::Get().screenSize;
    // 1 at 16:9 or wider, about 1.33 at 4:3, and at most 2.2 on an upright screen. The inner
    // limits prevent divisions by zero.
    const float narrow = std::clamp(16.F / 9 / std::max(screen.x / std::max(screen.y, 1.F), 0.1F), 1.F, 2.2F);
    return (1.7F + 1.62F * pairs) * narrow;
}

// Moves the stages to the light, which stays in place.
void FightClubWorldParent::Frame() {
    constexpr float seconds = 1.6F;
    // Falls from 1 to 0 in 1.6 seconds and stays there. The position is still set in every frame,
    // so the camera also follows a change of the screen size.
    wayLeft = std::max(0.F, wayLeft - World::Current().GetTime().Delta() / seconds);
    const float t = 1 - wayLeft;
    // Starts and ends gently: a quarter of the time covers about 0.16 of the way, and half the
    // time covers half.
    const float smooth = t * t * (3 - 2 * t);
    // The opposite of the stage's own position brings it to the origin: for index 2 the hall moves
    // to (0, -2.3, -13).
    const Vector3 wanted = MiddleOf(InFront(), 0, 1) * -1.F;
    Object().SetLocalPosition(from + (wanted - from) * smooth);
    if (!camera) return;
    const float distance = distanceFrom + (WantedDistance() - distanceFrom) * smooth;
    // The camera rises as it moves back, so at a distance of 8 it is 2.29 high. MoveToStage reads
    // the distance back from this z.
    camera->Object().SetLocalPosition({0, 1.25F + 0.13F * distance, -distance});
}

std::optional<Vector3> FightClubWorldParent::HeadOnScreen(std::size_t ofStage, const SceneObject& figure) const {
    return OnScreen(ofStage, figure.Position() + Vector3(0, headHeight, 0));
}

std::optional<Vector3> FightClubWorldParent::FootOnScreen(std::size_t ofStage) const {
    const Vector3 inFront(0, -0.5F, -1.3F);
    constexpr float lowest = 0.175F; // above the texts at the foot of the screen
    auto seen = OnScreen(ofStage, Object().ToWorld(MiddleOf(ofStage, 0, 1) + inFront));
    if (seen) seen->y = std::max(seen->y, lowest);
    return seen;
}

std::optional<Vector3> FightClubWorldParent::OnScreen(std::size_t ofStage, Vector3 place) const {
    // Rows before the one in front have been passed, so their labels disappear.
    if (!camera || ofStage < InFront()) return std::nullopt;
    const Vector3 seen = camera->WorldToViewport(place);
    // Leaves out what is behind the camera or beyond the left and right edges. The height isn't
    // checked, so FootOnScreen can still raise a name that is too low.
    if (seen.z <= 0 || seen.x < 0 || seen.x > 1) return std::nullopt;
    // The size is the distance of the front row divided by the depth of this place: 8 to 16 gives
    // 0.5. Nearer things stay at 1.
    return Vector3(seen.x, seen.y, std::min(-camera->Object().LocalPosition().z / seen.z, 1.F));
}

}
