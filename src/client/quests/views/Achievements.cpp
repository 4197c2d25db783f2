/*
 * Fills the list from AchievementManager on each refresh and after each quest update, and follows
 * the quest of a pressed row.
 */
#include "client/quests/views/Achievements.h"

#include "base/ui/ListView.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/quests/AchievementManager.h"
#include "client/quests/views/QuestRow.h"
#include "texts/Common.h"

namespace tolvex {

DESCRIBE(Achievements, VekScreen) {
    FIELDS(achievements);
}

void Achievements::Init() {
    VekScreen::Init();
    achievements->OnPressed += {this, &Achievements::HandlePressed};
}

void Achievements::Shown() {
    Subscribe<QuestsUpdatedGM>({this, [this](const QuestsUpdatedGM&) { RefreshTable(); }});
}

void Achievements::RefreshScreen() {
    ChangeCrossPanelTitle(ScriptLocalization::Game_Common::achievments, Balance::IsShown);
    RefreshTable();
}

void Achievements::RefreshTable() {
    // Fetches the quests anew each time, so the rows show the state after an update.
    achievements->Show(AchievementManager::RefreshFilteredAchievements());
}

void Achievements::HandlePressed(ui::ListRow& row) {
    // The index counts within the entries last given to Show.
    QuestRow::Follow(achievements->EntryAt<UserQuest>(row.Index()));
}

}
