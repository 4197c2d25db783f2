/*
 * Presents a newly signed fighter with a sound, the name, the weight class, a badge for the
 * fighter's past and a figure that performs a move. Refresh reads all of it from the popup's
 * subject, which must not be null. Hide empties the figure again.
 */
#include "client/recruiting/views/RecruitSuccessPopup.h"

#include "base/core/Format.h"
#include "base/core/RandomGenerator.h"
#include "base/ui/Markup.h"
#include "client/device/audio/AudioManager.h"
#include "client/fighters/FighterHelper.h"
#include "client/foundation/Constant.h"
#include "client/gym/Gym.h"

namespace tolvex {

DESCRIBE(RecruitSuccessPopup, PopupPanel) {
    FIELDS(figure, nameLabel, note, fighterBackgroundSprite, rosterFull);
}

namespace {

// Repeats a move from the fighter's past. Wrestling needs a partner; without a past, any move is shown.
void ShowBackground(FighterFigure& figure, const AppearanceData& look, FighterRecruitBackground background) {
    using enum FighterRecruitBackground;
    // The upper bound of RandomRange is exclusive, hence the + 1 that lets MuayThaiKnees be drawn
    // too. The draw comes before the tests below because it can also yield Wrestling or BJJ.
    if (background == None)
        background = static_cast<FighterRecruitBackground>(
            CustomRandom::RandomRange(static_cast<int>(Wrestling), static_cast<int>(MuayThaiKnees) + 1));
    if (background == Wrestling) return figure.ShowMove(look, UI_Fighter_Moves::TAKEDOWN);
    if (background == BJJ) return figure.ShowMove(look, UI_Fighter_Moves::SUBMISSION);
    figure.Show(look);
    // Without a moves component the fighter is still shown, just without a move.
    if (auto* const moves = figure.Moves())
        moves->DisplayRecruitmentFighterBackgroundMove(static_cast<std::int32_t>(background));
}

}

void RecruitSuccessPopup::Refresh() {
    const FighterInfo& fighter = *Subject();
    const auto background = static_cast<std::int32_t>(fighter.RecruitBackground());
    AudioManager::Instance().PlaySound(UISound::FighterRecruited);
    nameLabel->SetText(ui::Markup::Escape(fighter.GetFullName()));
    note->SetText(FighterHelper::WeightClassString(fighter.WeightclassID()));
    // A background of 0 hides the badge, even though the figure then performs a randomly drawn
    // move.
    fighterBackgroundSprite->Object().SetActive(background != 0);
    fighterBackgroundSprite->SetSpriteName(Format(Constant::SpriteName::FightStyleSpriteName, background));
    rosterFull->SetActive(Gym::Current()->IsRosterFull());
    ShowBackground(*figure, AppearanceData(fighter.ID(), *fighter.fighterSimpleDTO()->Info),
                   fighter.RecruitBackground());
}

void RecruitSuccessPopup::Hide() {
    PopupPanel::Hide();
    figure->Show(nullptr);
}

}
