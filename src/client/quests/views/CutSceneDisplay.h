#pragma once

#include "client/gym/GymFighters.h"
#include "client/quests/CutScene.h"
#include "client/screens/views/PopupPanel.h"

#include <deque>

namespace tolvex {

class Camera;
class FighterFigure;
class Texture;
namespace ui {
class Label;
class MultiTweener;
class Picture;
class Sprite;
class TweenAlpha;
}

// A character in a dialogue, who is visible while speaking.
class CutSceneCharacter : public Component {
public:
    // `consecutive`: the same character continues. Characters shown as 3D models need no portrait.
    void ShowLine(const CutScene::Line& line, bool consecutive, bool hasPortrait);
    void Hide();

    DESCRIBED(CutSceneCharacter)

private:
    void ShowPortrait(std::int32_t picture);

    Ref<ui::MultiTweener> entryTweener;
    Ref<ui::Picture> avatar;
    Ref<ui::Label> characterName;
    Ref<ui::Label> lineLabel;
    std::int32_t shownPicture = 0;
};

// Plays a scene of the story. A tap shows the next line, and ends the scene after the last one.
class CutSceneDisplay : public PopupOf<CutScene> {
public:
    using PopupOf::Show;
    void Refresh() override;
    void Show() override;
    void Hidden() override;
    void OnProceed();

    DESCRIBED(CutSceneDisplay)

private:
    void DisplayNextLine();
    void ShowPlace();
    void ShowOpponent(const GymFighters::Fighters& found);
    Routine Open();

    Ref<ui::Label> narrationLabel;
    Ref<ui::TweenAlpha> narrationTweener;
    Ref<ui::Picture> backgroundGraphic;
    Ref<ui::Sprite> arenaBackground;
    Ref<ui::TweenAlpha> curtain; // darkens the background during the dialogue
    Ref<FighterFigure> opponentRenderTexture;
    Ref<CutSceneCharacter> leftCharacter;
    Ref<CutSceneCharacter> rightCharacter;

    std::deque<CutScene::Line> dialoguesLeft;
    std::int16_t currentlySpeakingCharacterID = 0;
    bool leftCharacterSpeaking = false;
    RoutineHandle sceneSequenceRoutine;
    Ref<Camera> coveredGym; // disabled during the scene
};

}
