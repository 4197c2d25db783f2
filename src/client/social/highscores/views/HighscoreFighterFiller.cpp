/*
 * Turns one ranking entry into a row for a fighter, with level, points, origin and manager. Fill
 * sets the texts first and HighlightUser then chooses between the usual inks and the one for the
 * player's fighters. Values that are missing still get a text, so a row that is filled again
 * doesn't show those of the former entry.
 */
#include "client/social/highscores/views/HighscoreFighterFiller.h"

#include "base/engine/World.h"
#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/fighters/FighterHelper.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "client/widgets/TeamTag.h"
#include "shared/rules/FighterSkillHelper.h"

namespace tolvex {

DESCRIBE(HighscoreFighterFiller, ui::ListRow) {
    FIELDS(rank, fighterName, gym, levelNumber, points, world, flag, background);
}

void HighscoreFighterFiller::Fill(const HighscoreDTO& entry) {
    using Formatter = GlobalizationServiceFormatter;
    rank->SetText(entry.Rank > 0 ? Formatter::NumberToString(entry.Rank) : "–"); // before a champion's first fight
    fighterName->Init(entry.Name, entry.TeamId, entry.TeamTag);
    // This label shows the manager's name, not that of a gym.
    gym->SetText(ui::Markup::Escape(Util::UppercaseFirst(entry.ManagerName)));
    // The level of gladiators is unknown.
    levelNumber->SetText(
        entry.SumSkills > 0 ? Formatter::NumberToString(FighterSkillHelper::GetFighterLevel(entry.SumSkills)) : "");
    points->SetText(Formatter::NumberToString(entry.Score));
    world->SetText(ui::Markup::Escape(entry.World));
    flag->SetSpriteName(Util::FlagSpriteName(entry.NatonalityId));
    // The ids here are fighters' ids, so they are compared with the player's fighters, and several
    // rows may be highlighted.
    HighlightUser(FighterHelper::IsOfPlayer(entry.Id));
}

void HighscoreFighterFiller::HighlightUser(bool isUser) {
    // Set for both cases, so the highlight also goes away when the row gets someone else's
    // fighter.
    background->SetActive(isUser);
    const auto ink = [&](const char* usual) { return ui::Ink::Named(isUser ? "onAccent" : usual); };
    rank->SetColor(ink("secondary"));
    fighterName->NameLabel().SetColor(ink("text"));
    fighterName->TagLabel().SetColor(ink("info"));
    gym->SetColor(ink("secondary"));
    world->SetColor(ink("secondary"));
    levelNumber->SetColor(ink("secondary"));
    points->SetColor(ink("text"));
}

}
