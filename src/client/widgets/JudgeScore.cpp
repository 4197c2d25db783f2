/*
 * Fills in one judge's name, points and color, with the name and color chosen by the judge's id.
 */
#include "client/widgets/JudgeScore.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "texts/Fights.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// Any id outside 1 to 3, including 0, gets the white judge's name.
std::string NameOf(std::size_t judgeID) {
    switch (judgeID) {
    case 1:
        return Screens_Result::BlueJudge;
    case 2:
        return Screens_Result::PinkJudge;
    case 3:
        return Screens_Result::YellowJudge;
    default:
        return Screens_Result::WhiteJudge;
    }
}

}

DESCRIBE(JudgeScore, Component) {
    FIELDS(judgeNameLabel, scoreLabel, backgroundSprite, judgeColors);
}

void JudgeScore::Init(std::size_t judgeID, std::int32_t left, std::int32_t right) {
    // An id beyond the configured colors falls back to white instead of reading past the list.
    const Color color = judgeID < judgeColors.size() ? judgeColors[judgeID] : ui::Ink::Named("white");
    judgeNameLabel->SetText(NameOf(judgeID));
    judgeNameLabel->SetColor(color);
    scoreLabel->SetText(Screens_Result::ScoreFormatting(std::to_string(left), std::to_string(right)));
    // Keeps the background's own opacity and replaces only its tint.
    backgroundSprite->SetColor(color.WithAlpha(backgroundSprite->Alpha()));
}

}
