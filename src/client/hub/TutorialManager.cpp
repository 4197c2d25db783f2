/*
 * Runs the tutorial as one routine: a fight film with dialogue, a film in a busy gym, then a line
 * in the player's own gym. The step reached is saved, so a run can resume after the fight. Play
 * wraps the steps, catches exceptions and brings the player to the main screen in either case. A
 * forced step, kept for the process, replaces the saved one and blocks writes to it. Films and
 * dialogue report back through flags, which the routines wait for.
 */
#include "client/hub/TutorialManager.h"

#include "base/core/Format.h"
#include "base/core/Json.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/Texts.h"
#include "client/device/resources/AssetsLoader.h"
#include "client/fights/FightManager.h"
#include "client/foundation/Constant.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/Gym.h"
#include "client/gym/GymHooks.h"
#include "client/hub/Screens.h"
#include "client/hub/TutorialGym.h"
#include "client/link/Ask.h"
#include "client/partners/VekAnalytics.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"

namespace tolvex {

DESCRIBE(TutorialManager, Component) {}

namespace {

const std::string stepKey = "sync_tutorial_key";
// The highest value of the type, so a finished tutorial passes each "less than" check on steps and
// AgreeWithServer never lowers it.
constexpr std::uint8_t end = 255;
constexpr std::uint8_t InFirstGym = 3;
constexpr std::uint8_t InOwnGym = 4;

// An override for the process; it isn't saved. Empty means the saved step applies.
struct Forced {
    std::optional<std::uint8_t> step;
};

// The analytics IDs of the moments around the tutorial's dialogue.
namespace Told {
constexpr std::int32_t Beginning = -1;
constexpr std::int32_t Fight = 1;
constexpr std::int32_t Film = 2;
constexpr std::int32_t AllSeen = 1000;
constexpr std::int32_t End = -2;
}

// Dialogue whose speaker has a fixed place on the screen.
DialogueData LineFor(std::uint8_t step) {
    const Json settings = Json::Parse(AssetsLoader::GetTutorialTextAsset("TutorialStepSettings").value_or("{}"));
    for (const Json& line : settings["steps"].Elements()) {
        // The first line with a matching ID wins. With no match or no asset, the function returns
        // a default DialogueData.
        if (line["stepID"].AsInteger() != step) continue;
        const bool hasButton = line["useButton"].AsBool();
        const Vector2 place{static_cast<float>(line["messagePosX"].AsDouble()),
                            static_cast<float>(line["messagePosY"].AsDouble())};
        return {.text = Texts::Get("Tutorial/V2Steps/message_" + std::to_string(step)),
                .position = place,
                .avatar = static_cast<DialogueAvatar>(line["AvatarSprite"].AsInteger(1)),
                .duration = static_cast<float>(line["DelayBeforeHide"].AsDouble(-1)),
                .holdDuration = static_cast<float>(line["DelayBeforeShow"].AsDouble(-1)),
                .blockOtherActions = hasButton,
                .isConfirmBtnActive = hasButton,
                .canHideOnTap = false};
    }
    return {};
}

// A flag that a callback sets. It outlives the routine that waits for it, because a reload can stop the routine.
using Flag = std::shared_ptr<bool>;
Flag NewFlag() {
    return std::make_shared<bool>(false);
}
// The lambda writes through a reference to the flag's value, so the flag itself is passed along as
// the delegate's owner.
Delegate<> Sets(const Flag& flag) {
    return {flag, [&value = *flag] { value = true; }};
}

}

void TutorialManager::Force(std::optional<std::uint8_t> step) {
    Process::Get<Forced>().step = step;
}

std::uint8_t TutorialManager::LocalTutorialStep() {
    const auto& forced = Process::Get<Forced>().step;
    return forced ? *forced : static_cast<std::uint8_t>(UserPlayerPrefs::GetInt(stepKey));
}
void TutorialManager::SetLocalTutorialStep(std::uint8_t step) {
    // Writes are dropped while a step is forced, so a forced run doesn't touch the saved progress
    // until FinishTutorial lifts the force.
    if (!Process::Get<Forced>().step) UserPlayerPrefs::SetInt(stepKey, step);
}
bool TutorialManager::HasTutorialPassed() {
    const std::uint8_t step = LocalTutorialStep();
    // In a normal run any saved step other than 0 counts as passed, so 3, saved after the fight,
    // is enough. In a forced run it takes 255, otherwise forcing step 3 would count as passed at
    // once.
    return Process::Get<Forced>().step ? step == end : step != 0;
}

void TutorialManager::ClearTutorial() {
    if (!HasTutorialPassed()) SetLocalTutorialStep(end);
}

// Moves the saved step up, never down. With 0 here and 255 on the server, the step becomes 255 and
// nothing is sent. With 3 here and 0 there, the step stays 3 and the end is reported again.
void TutorialManager::AgreeWithServer(std::uint8_t known) {
    if (Process::Get<Forced>().step) return;
    if (LocalTutorialStep() < known) SetLocalTutorialStep(known);
    // The message at the end of the tutorial may not have reached the server, or the player closed the game before it.
    if (HasTutorialPassed() && known != end) SendTutorialStepToServer();
}

void TutorialManager::ContinueTutorialFromLoading() {
    isTutorial = true;
    steps = StartRoutine(Play());
}

// Stops the routine where it stands and hides its dialogue. FinishTutorial doesn't run, so the
// saved step stays as it is and no screen is opened.
void TutorialManager::Abandon() {
    if (!isTutorial) return;
    steps.Stop();
    Service::Get<IDialogueService>().Hide();
    isTutorial = false;
    gymScene.reset();
}

// If the tutorial fails, the player still gets to their own gym.
Routine TutorialManager::Play() {
    // C++ doesn't allow co_await in a catch handler, so the return to the player's gym stands
    // after the block, where success and failure both reach it.
    try {
        co_await PlaySteps();
    } catch (const std::exception& error) {
        Log::ex(Format("Tutorial Preparation Step Exception! Step: {0}.", LocalTutorialStep()), error);
        VekAnalytics::SendEvent(Constant::AnalyticsEvent::TutorialException, {{"stepIndex", LocalTutorialStep()}});
    }
    VekAnalytics::SendTutorialStep(Told::AllSeen, 0);
    VekAnalytics::SendTutorialStep(Told::End, 0);
    // Still set only if the steps failed after the switch to the tutorial gym; a complete run has
    // already gone back.
    if (gymScene) co_await Enter(std::nullopt);
    FinishTutorial();
}

bool TutorialManager::BeginsWithFight() {
    return LocalTutorialStep() < InFirstGym;
}

// Each part checks the step again, so a run can begin in the middle. Saved step 0 plays
// everything, 3 starts with the gym film, and 4 goes straight to the last line.
Routine TutorialManager::PlaySteps() {
    VekAnalytics::SendTutorialStep(Told::Beginning, 0);
    if (BeginsWithFight()) {
        VekAnalytics::SendTutorialStep(Told::Fight, 0);
        co_await WatchFight();
        // Saved right after the fight, so a restart from here doesn't show it again.
        SetLocalTutorialStep(InFirstGym);
    }
    if (LocalTutorialStep() < InOwnGym) {
        VekAnalytics::SendTutorialStep(Told::Film, 1);
        VekAnalytics::SendTutorialStep(Told::Film, 0);
        co_await Enter(GymTemplateType::SmallSuburban);
        VekAnalytics::SendTutorialStep(Told::Film, 2);
        co_await WatchGym();
        VekAnalytics::SendTutorialStep(InFirstGym, 0);
        co_await Say(InFirstGym);
        co_await Enter(std::nullopt);
    }
    VekAnalytics::SendTutorialStep(InOwnGym, 0);
    co_await Say(InOwnGym);
}

// The player can skip the film; a touch shows the button for it.
template<class Film>
void TutorialManager::Begin(const Film& film) {
    // Reset before the film starts, otherwise the end of the previous film would end this one at
    // once.
    isFilmOver = false;
    film(Delegate<>(this, &TutorialManager::Skip));
    ScreensManager::Instance().OpenNewBundleScreenWithoutBackground(Screens::Tutorial_TutorialCinematic);
}

Routine TutorialManager::WatchFight() {
    Begin(&FightManager::ActivateTutorialFight);
    for (const std::uint8_t step : {1, 2}) {
        if (isFilmOver) break;
        const Flag isSaid = NewFlag();
        Service::Get<IDialogueService>().Show(LineFor(step), Sets(isSaid));
        // Waits for the line or the end of the film, whichever comes first. If the film is over,
        // the loop stops before the next line.
        co_await Until([&] { return *isSaid || isFilmOver; });
    }
    // The lines can be done before the film is, so this waits for the rest of it.
    co_await Until([this] { return isFilmOver; });
    Service::Get<IDialogueService>().Hide();
}

Routine TutorialManager::WatchGym() {
    Begin(ShowGymFilm);
    co_await Until([this] { return isFilmOver; });
    // Also called when the film ran to its end, so both ways out go through the same call.
    SkipGymFilm();
    ScreensManager::Instance().CloseAllScreens();
}

Routine TutorialManager::Say(std::uint8_t step) {
    const Flag isSaid = NewFlag();
    Service::Get<IDialogueService>().Show(LineFor(step), Sets(isSaid));
    co_await Until([&] { return *isSaid; });
}

// Replaces one gym with the other behind the mask.
Routine TutorialManager::Enter(std::optional<GymTemplateType> gym) {
    // The order matters. The mask hides the change, then the data is replaced before the scene
    // loads and the members are spawned, and the mask goes once the world is shown and set up. A
    // value for gym means the tutorial gym, nullopt the player's own.
    ScreensManager::Instance().CloseAllScreens({.showBackgroundMask = true});
    // Set before the first wait, so if loading throws, Play can tell which gym was being entered.
    gymScene = gym;
    gym ? TutorialGym::Furnish() : TutorialGym::Leave();
    const Flag isLoaded = NewFlag();
    LoadGymScene(Sets(isLoaded));
    co_await Until([&] { return *isLoaded; });
    const Flag isFilled = NewFlag();
    SpawnGymMembers(Sets(isFilled));
    co_await Until([&] { return *isFilled; });
    ShowGymWorld(true, {});
    SetUpSpawnedGym({}, true);
    ScreensManager::Instance().HideBackMask();
}

void TutorialManager::FinishTutorial() {
    isTutorial = false;
    // Must come before the next line, because SetLocalTutorialStep does nothing while a step is
    // forced.
    Force(std::nullopt);
    SetLocalTutorialStep(end);
    SendTutorialStepToServer();
    ScreensManager::Instance().OpenMainScreen();
}

void TutorialManager::SendTutorialStepToServer() {
    // Sends the final step as a single byte, whatever the local step is. A failure stays silent,
    // and AgreeWithServer sends it again when the server reports another step.
    Ask(Operations::SetClientDataOp, {.ClientData = {end}, .Hash = 1}, {.failure = Failure::IsSilent});
}

FILL_HOOK(IsTutorialRunning, [] {
    // Asks without creating the manager; if there is none, no tutorial is running.
    const TutorialManager* const tutorial = TutorialManager::TryInstance();
    return tutorial && tutorial->IsTutorial();
});
FILL_HOOK(TutorialGymScene, []() -> std::optional<GymTemplateType> {
    const TutorialManager* const tutorial = TutorialManager::TryInstance();
    return tutorial ? tutorial->CurrentGymScene() : std::nullopt;
});

}
