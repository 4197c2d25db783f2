/*
 * Turns one ranking entry into a row with the manager, the gym, the score and the origin. Fill
 * sets the texts and then passes on whether the entry is the player's, and HighlightUser colours
 * the labels to match. Both run in full for each entry, so a row that is filled again keeps
 * nothing of the former one.
 */
#include "client/social/highscores/views/HighScoreGymFiller.h"

#include "base/core/Text.h"
#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/screens/PopupSystem.h"
#include "client/social/profiles/Screens.h"
#include "client/widgets/TeamTag.h"

namespace tolvex {

DESCRIBE(HighScoreGymFiller, ui::ListRow) {
    FIELDS(rank, userName, gym, valueLabel, world, flag, background);
    HANDLERS(OnInfoPressed);
}

void HighScoreGymFiller::Fill(const HighscoreDTO& entry) {
    rank->SetText(GlobalizationServiceFormatter::NumberToString(entry.Rank));
    userName->SetText(ui::Markup::Escape(Util::UppercaseFirst(entry.ManagerName)));
    gym->Init(Util::UppercaseFirst(entry.Name), entry.TeamId, entry.TeamTag);
    valueLabel->SetText(GlobalizationServiceFormatter::NumberToString(entry.Score));
    world->SetText(ui::Markup::Escape(entry.World));
    flag->SetSpriteName(Util::FlagSpriteName(entry.NatonalityId));
    // The id is a manager's user id even when gyms are ranked; OnInfoPressed relies on this as
    // well.
    HighlightUser(entry.Id == UserController::CurrentOrLastUserID());
}

void HighScoreGymFiller::HighlightUser(bool isUser) {
    background->SetActive(isUser);
    // On the player's row the usual ink is ignored: the tag changes from "info" to "onAccent",
    // like the other labels.
    const auto ink = [&](const char* usual) { return ui::Ink::Named(isUser ? "onAccent" : usual); };
    rank->SetColor(ink("secondary"));
    userName->SetColor(ink("text"));
    gym->NameLabel().SetColor(ink("secondary"));
    world->SetColor(ink("secondary"));
    gym->TagLabel().SetColor(ink("info"));
    valueLabel->SetColor(ink("text"));
}

void HighScoreGymFiller::OnInfoPressed() {
    PopupSystem::Instance().Show(Popups::ManagerProfile, Id());
}

}
