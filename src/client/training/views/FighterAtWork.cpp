#include "client/training/views/FighterAtWork.h"

#include "base/engine/Renderer.h"
#include "client/appearance/AppearanceData.h"
#include "client/appearance/FighterLook.h"
#include "client/appearance/FighterModelController.h"
#include "client/training/TrainingHooks.h"

#include <algorithm>
#include <array>
#include <tuple>

namespace tolvex {

namespace {

constexpr float Distance = 5.2F;
// Low, because the name and the bars cover the foot of the picture. But on a jump box, the head must still be in it.
constexpr float EyeHeight = 0.95F;
constexpr float Reach = 0.45F; // the fighter uses objects that are closer than this

// Whether the line passes through a box: it must be between all three pairs of walls at the same time.
bool Crosses(const Bounds& box, Vector3 from, Vector3 to) {
    float enters = 0, leaves = 1;
    for (const auto& [lowest, highest, start, end] :
         {std::tuple(box.lowest.x, box.highest.x, from.x, to.x), std::tuple(box.lowest.y, box.highest.y, from.y, to.y),
          std::tuple(box.lowest.z, box.highest.z, from.z, to.z)}) {
        const float way = end - start;
        if (way == 0 && (start < lowest || start > highest)) return false;
        if (way == 0) continue;
        const auto [first, second] = std::minmax({(lowest - start) / way, (highest - start) / way});
        enters = std::max(enters, first);
        leaves = std::min(leaves, second);
    }
    return enters < leaves;
}

bool IsBetween(const SceneObject& machine, Vector3 eye, Vector3 person) {
    return std::ranges::any_of(machine.GetComponentsInChildren<MeshRenderer>(), [&](const MeshRenderer* part) {
        return part->mesh &&
               Crosses(part->mesh->GetBounds(), part->Object().ToLocal(eye), part->Object().ToLocal(person));
    });
}

}

DESCRIBE(FighterAtWork, ui::StudioView) {}

void FighterAtWork::ShowTraining(const FighterPointer& fighter, std::int16_t itemId, std::uint8_t skill) {
    const Work work{fighter->ID(), AppearanceData(*fighter->fighterSimpleDTO()->Info).AppearanceUID(), itemId, skill};
    if (shown == work) return;
    if (shown.fighter != work.fighter) Show(nullptr);
    shown = work;
    ShowFighterAtWork(fighter, itemId, skill, {this, [this, work](SceneObject* scene) {
                                                   if (shown == work)
                                                       Begin(scene);
                                                   else if (scene)
                                                       scene->Destroy();
                                               }});
}

void FighterAtWork::Begin(SceneObject* scene) {
    if (scene)
        for (const FighterLook* person : scene->GetComponentsInChildren<FighterLook>(Inactive::Include))
            FighterModelController::BringNear(person->Object());
    Show(scene);
    const auto* const trainee = scene ? scene->GetComponentInChildren<FighterLook>(Inactive::Include) : nullptr;
    if (trainee) PlaceCamera(trainee->Object());
}

// The fighter is on the left and faces right; the machine may extend beyond the picture. The camera doesn't draw what
// is far in front of the fighter, such as the near side of a cage. If the machine still hides the fighter, the camera
// moves to the other side, or behind a fighter who faces a wall.
void FighterAtWork::PlaceCamera(const SceneObject& trainee) {
    const Vector3 at = trainee.Position();
    const Vector3 eyes(0, EyeHeight, 0);
    Vector3 ahead = trainee.Forward();
    ahead.y = 0;
    const Vector3 aside(-ahead.z, 0, ahead.x);
    struct View {
        float side;
        float towardsFront; // fraction of the way from the fighter's side to the front
    };
    constexpr std::array views{View{1, 0.4F}, View{-1, 0.4F}, View{1, -0.5F}};
    const auto direction = [&](const View& view) {
        return (aside * view.side - ahead * view.towardsFront).Normalized();
    };
    const auto isFree = [&](const View& view) {
        return !IsBetween(*Model(), at + eyes - direction(view) * Distance, at + eyes - direction(view) * Reach);
    };
    const auto free = std::ranges::find_if(views, isFree);
    const View& view = free == views.end() ? views.front() : *free;
    // Fighters run along long machines. They sit or lie on others, so the picture needs room behind them, too.
    const float machine = Dot(Model()->Position() - at, ahead);
    const float middle = machine > 1 ? machine : std::clamp(machine, 0.25F, 0.45F);
    SceneObject& camera = Place()->GetCamera().Object();
    camera.SetPosition(at + ahead * middle + eyes - direction(view) * Distance);
    camera.SetRotation(Quaternion::Looking(direction(view)));
}

}
