#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/Sprite.h"
#include "client/appearance/FighterPortrait.h"
#include "client/fightclubs/FightClub.h"

namespace tolvex {

class MultiCurrencyDisplay;
class RealtimeTimer;
namespace ui {
class Button;
}

struct FightClubEntry {
    TournamentController::FightClub::ParticipantPointer participant;
    TournamentController::FightClub::ClubPointer club; // null while it is unknown
    Delegate<> onAction;
    bool isOfEvent = false; // in the game event, each weight class has its own ticket
};

// A fighter in the club list: their progress, and the available action.
class FightClubFighterInformation : public ui::RowOf<FightClubEntry> {
public:
    void ActionButtonPressed();

    DESCRIBED(FightClubFighterInformation)

protected:
    void Fill(const FightClubEntry& entry) override;
    std::int64_t IdOf(const FightClubEntry& entry) const override { return entry.participant->FighterData->ID(); }

private:
    Delegate<> onAction;
    Ref<FighterPortrait> face;
    Ref<ui::Label> name;
    Ref<ui::Label> note;
    Ref<ui::Label> level;
    Ref<ui::Label> header;
    Ref<ui::Label> description;
    Ref<SceneObject> medal;
    Ref<ui::Sprite> live; // visible while the fighter is in a club
    Ref<ui::Button> act;
};

// A fighter who could join a club: the possible reward, or why they can't join yet.
class FightClubFighterJoin : public ui::RowOf<FightClubEntry> {
public:
    void ActionButtonPressed() { shown.onAction(); }

    DESCRIBED(FightClubFighterJoin)

protected:
    void Fill(const FightClubEntry& entry) override;
    std::int64_t IdOf(const FightClubEntry& entry) const override { return entry.participant->FighterData->ID(); }

private:
    void SetupJoinPossibility();

    FightClubEntry shown;
    Ref<FighterPortrait> face;
    Ref<ui::Label> name, note, level;
    Ref<ui::Sprite> ticket; // for the game event
    Ref<SceneObject> prize, act;
    Ref<MultiCurrencyDisplay> firstPlaceRewards;
    Ref<RealtimeTimer> inactiveReason;
};

}
