/*
 * Plays a scene as a popup: background and narration first, then the dialogue line by line.
 * Refresh copies the lines into dialoguesLeft and resets both speakers, Show starts the timed
 * opening, and DisplayNextLine takes one line from the front, called by the opening or by a tap.
 * Speakers alternate between two CutSceneCharacter panels, and the opponent has a figure in place
 * of a portrait. Textures and the opponent's data arrive later through callbacks, which first
 * check whether they are still wanted. Hidden switches the gym camera on again.
 */
#include "client/quests/views/CutSceneDisplay.h"

#include "base/core/Format.h"
#include "base/engine/Camera.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/MultiTweener.h"
#include "base/ui/Sprite.h"
#include "base/ui/TweenAlpha.h"
#include "client/appearance/FighterFigure.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/screens/ScreenHooks.h"
#include "shared/data/Storage.h"
#include "shared/tables/CharactersGSI.h"

namespace tolvex {

DESCRIBE(CutSceneCharacter, Component) {
    FIELDS(entryTweener, avatar, characterName, lineLabel);
}
DESCRIBE(CutSceneDisplay, PopupPanel) {
    FIELDS(narrationLabel, narrationTweener, backgroundGraphic, arenaBackground, curtain, opponentRenderTexture,
           leftCharacter, rightCharacter);
    HANDLERS(OnProceed);
}

namespace {

constexpr Color InLight{1, 1, 1, 1};
constexpr Color InShade{0.2F, 0.23F, 0.3F, 1}; // an opponent who listens

}

// Characters

void CutSceneCharacter::ShowLine(const CutScene::Line& line, bool consecutive, bool hasPortrait) {
    const auto character = Storage::GetGrid<CharactersGSI>()->Get(line.character);
    Object().SetActive(true);
    characterName->SetText(character ? character->Name() : std::string());
    ShowPortrait(hasPortrait ? CutScene::PortraitOf(line.character) : 0);
    const std::string text = ui::Markup::Escape(line.text); // the text contains the player's name
    if (consecutive) return lineLabel->BlinkAndSwitch(text);
    lineLabel->SetText(text);
    entryTweener->ResetAll();
    entryTweener->TweenAllForward();
}

void CutSceneCharacter::ShowPortrait(std::int32_t picture) {
    // Stores the new id and compares the old one, so the same portrait is neither cleared nor
    // requested again.
    if (std::exchange(shownPicture, picture) == picture) return;
    avatar->SetTexture(nullptr);
    if (picture == 0) return;
    const auto arrived = [this](std::int32_t id, const std::shared_ptr<Texture>& texture) {
        // Another portrait may have been asked for meanwhile: if 8 follows 5, a late 5 is dropped.
        if (shownPicture == id) avatar->SetTexture(texture);
    };
    AssetsDatabase::RequestFile<Texture>(picture, {this, arrived}, 0);
}

void CutSceneCharacter::Hide() {
    // Resetting the id also makes a portrait that is still loading be ignored.
    ShowPortrait(0);
    Object().SetActive(false);
}

// Scene

void CutSceneDisplay::Refresh() {
    const CutScene& scene = Subject();
    dialoguesLeft.assign(scene.lines.begin(), scene.lines.end());
    for (const CutScene::Line& line : scene.lines) // loads all portraits before the characters speak
        if (const std::int32_t portrait = CutScene::PortraitOf(line.character))
            AssetsDatabase::RequestFile<Texture>(portrait, {}, 0);
    // 0 means that nobody has spoken. With the side on false, the first speaker flips it and gets
    // the left panel.
    currentlySpeakingCharacterID = 0;
    leftCharacterSpeaking = false;
    leftCharacter->Hide();
    rightCharacter->Hide();
    narrationLabel->SetText(ui::Markup::Escape(scene.narration));
    ShowPlace();
}

void CutSceneDisplay::ShowPlace() {
    const CutScene& scene = Subject();
    const bool isFight = scene.arena != 0;
    arenaBackground->Object().SetActive(isFight);
    if (isFight) arenaBackground->SetSpriteName(Format("Arena{0}Blur", scene.arena));
    backgroundGraphic->Object().SetActive(!isFight);
    // Removes the picture of an earlier scene while the new one loads.
    backgroundGraphic->SetTexture(nullptr);
    const auto arrived = [this](std::int32_t id, const std::shared_ptr<Texture>& texture) {
        if (Subject().picture == id) backgroundGraphic->SetTexture(texture);
    };
    if (scene.picture != 0) AssetsDatabase::RequestFile<Texture>(scene.picture, {this, arrived}, -1);

    opponentRenderTexture->Object().SetActive(isFight);
    if (const auto character = Storage::GetGrid<CharactersGSI>()->Get(scene.opponent))
        GymFighters::BatchLoadFightersSimpleData({character->FighterId}, {this, &CutSceneDisplay::ShowOpponent});
}

// The opponent raises their fists after a win, and hangs their head after a defeat.
void CutSceneDisplay::ShowOpponent(const GymFighters::Fighters& found) {
    // The popup may have closed before the data arrived.
    if (!Object().ActiveSelf() || found.empty() || !found.front()) return;
    const FighterInfo& fighter = *found.front();
    opponentRenderTexture->Show(AppearanceData(fighter.ID(), *fighter.fighterSimpleDTO()->Info));
    AnimatorCommunicator* const moves = opponentRenderTexture->Moves();
    if (!moves) return;
    if (Subject().type == CutScene::CutSceneType::PostFight_Lose) moves->DisplayMove(UI_Fighter_Moves::DUKESUP);
    if (Subject().type == CutScene::CutSceneType::PostFight_Win) moves->DisplayMove(UI_Fighter_Moves::MOPE);
}

void CutSceneDisplay::Show() {
    PopupOf::Show();
    Camera* const gym = GymCamera();
    if (gym && gym->Enabled()) {
        // Remembered only if it was on, so that Hidden doesn't enable a camera that was off
        // before.
        coveredGym = gym;
        gym->SetEnabled(false);
    }
    sceneSequenceRoutine = StartRoutine(Open());
}

void CutSceneDisplay::Hidden() {
    if (coveredGym) coveredGym->SetEnabled(true);
    coveredGym = nullptr;
    opponentRenderTexture->ui::StudioView::Show(nullptr);
}

// The first line comes about two seconds after the start, unless a tap stops the routine first.
Routine CutSceneDisplay::Open() {
    constexpr double timeAfterBackgroundFade = 1, timerAfterNarrationFade = 1;
    narrationTweener->ResetToBeginning();
    curtain->ResetToBeginning();
    co_await Seconds(timeAfterBackgroundFade);
    narrationTweener->PlayForward();
    co_await Seconds(timerAfterNarrationFade);
    DisplayNextLine();
}

void CutSceneDisplay::DisplayNextLine() {
    if (dialoguesLeft.empty()) return;
    // Only before the first line, and only outside an arena.
    if (currentlySpeakingCharacterID == 0 && Subject().arena == 0) curtain->PlayForward();
    const CutScene::Line line = dialoguesLeft.front();
    dialoguesLeft.pop_front();
    // With speakers 3, 3, 7 the first flips to the left, the second goes on there, and 7 flips to
    // the right. A third speaker would take the left panel again.
    const bool goesOn = std::exchange(currentlySpeakingCharacterID, line.character) == line.character;
    if (!goesOn) leftCharacterSpeaking = !leftCharacterSpeaking;
    const bool isOpponent = line.character == Subject().opponent;
    opponentRenderTexture->SetColor(isOpponent ? InLight : InShade);
    (leftCharacterSpeaking ? rightCharacter : leftCharacter)->Hide();
    (leftCharacterSpeaking ? leftCharacter : rightCharacter)->ShowLine(line, goesOn, !isOpponent);
}

// A tap also skips the wait for the first line.
void CutSceneDisplay::OnProceed() {
    // Otherwise the opening could still call DisplayNextLine and skip ahead after the tap.
    sceneSequenceRoutine.Stop();
    narrationTweener->Finish();
    // The last line stays until one more tap: if the first tap cuts the opening short, a scene
    // with two lines closes on the third.
    if (dialoguesLeft.empty())
        Hide();
    else
        DisplayNextLine();
}

}
