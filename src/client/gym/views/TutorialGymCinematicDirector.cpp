/*
 * Plays a film in the gym's scene: the hook switches off the gym's camera and makes the director
 * from its template under the gym, which then creates a champion and starts the time sequence. The
 * end of that sequence calls onFinished.
 */
#include "client/gym/views/TutorialGymCinematicDirector.h"

#include "base/engine/Template.h"
#include "client/appearance/AnimatorCommunicator.h"
#include "client/appearance/FighterModelController.h"
#include "client/fights/FakeFight.h"
#include "client/gym/GymHooks.h"
#include "client/gym/views/GymCameraManager.h"
#include "client/gym/views/GymType.h"

namespace tolvex {

DESCRIBE(TutorialGymCinematicDirector, Component) {
    FIELDS(timeStretcher, boomTweeners, showcase);
}

void TutorialGymCinematicDirector::StartCinematic(const Delegate<>& onFinished) {
    using enum UI_Fighter_Moves;
    AppearanceData champion = FakeFight::TutorialWinner()->GetAppearanceData();
    // Replaces the whole list, so the belt is the only entry left in it.
    champion.AvailableWearableStuff = {WearableStuffType::BigBelt}; // the champion has just won it
    SceneObject* const winner = FighterModelController::CreateFighter(champion, showcase.Get());
    winner->GetOrAddComponent<AnimatorCommunicator>()->DisplayMoves({IDLE_ARMSTRETCH, IDLE_SHAKEOUT, IDLE_SHAKEOUT,
                                                                     IDLE_INTIMIDATE, IDLE_PUNCHES, IDLE_BREATHING,
                                                                     IDLE_WEIGHTSHIFT, IDLE_BREATHING});
    // The camera moves back as the world starts to move.
    const TimeStretcher::Cue drawBack{{this, [this] { boomTweeners->TweenAllForward(); }}};
    // The first cue is empty; the second one starts the camera's tweens.
    timeStretcher->StartSequence(onFinished, {{}, drawBack});
}

// The film is part of the gym's scene.
FILL_HOOK(ShowGymFilm, [](const Delegate<>& onFinished) {
    GymType* const gym = GymType::Current();
    // Without a gym there is nothing to film, but the caller still waits for its callback.
    if (!gym) return onFinished();
    gym->CameraManager().Camera()->SetEnabled(false);
    TemplateOf<TutorialGymCinematicDirector>("Tutorial/TutorialCameraPackage")
        .Make(&gym->Object())
        ->StartCinematic(onFinished);
});

FILL_HOOK(SkipGymFilm, [] {
    // No pointer to the film is kept, so it is searched for in the world. If none is running,
    // skipping does nothing.
    if (auto* const film = World::Current().FindComponent<TutorialGymCinematicDirector>()) film->SkipCinematic();
});

}
