/*
 * Loads the game and then either opens a chosen screen in place of this view or shows tournament
 * data for testing. After loading, the view subscribes to errors and bracket updates, lists the
 * gym's fighters and requests the tournament teams. Joining a tournament and moving time forward
 * both end in that same request, which renews the text. OnTest replaces the text with a table of
 * cash rewards until the teams are shown again.
 */
#include "client/devtools/scenes/views/TestTournaments.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/MainThread.h"
#include "base/core/Text.h"
#include "base/ui/Label.h"
#include "client/devtools/AccountAging.h"
#include "client/devtools/scenes/GameLoader.h"
#include "client/fighters/FighterChoice.h"
#include "client/player/AdminTools.h"
#include "client/screens/ScreensManager.h"

#include <algorithm>

namespace tolvex {

using TournamentController::OfficialTournaments;

DESCRIBE(TestTournaments, Component) {
    FIELDS(openScreen, status, gymFighters, tournamentsData, tournamentTickets, proceed);
    HANDLERS(OnTest, OnJoinTournament, UpdateTournaments, ProceedTournament);
}

namespace {

constexpr auto group = LogGroup::Tournaments;
const Color Loading{1, 0.92156863F, 0.015686275F, 1};
const Color Success{0, 1, 0, 1};
const Color Trouble{1, 0, 0, 1};

// Takes the first cash entry and ignores other rewards; without one the result is 0.
std::int32_t CashIn(const ItemIdCounts& rewards) {
    const auto cash = std::ranges::find(rewards, CurrencyType::Cash, &ItemIdCount::CurrencyType);
    return cash == rewards.end() ? 0 : cash->Count;
}

}

void TestTournaments::Started() {
    status->SetColor(Loading);
    GameLoader::Instance().StartFullLoading(false, {this, &TestTournaments::HandleLoaded});
}

void TestTournaments::HandleLoaded() {
    // With a screen chosen, this view is destroyed before it subscribes to anything or requests
    // data.
    if (openScreen != Screens::NotDefined) {
        ScreensManager::Instance().Open(openScreen);
        return Object().Destroy();
    }
    UpdateStatusLabel(true, "Finished Loading");
    proceed->SetActive(AdminTools::AdminToolsAllowed(AdminTools::AdminToolsType::Tournament));
    // Subscribed only now, so errors logged during loading do not reach the status label through
    // this handler.
    Log::Subscribe(LogCategory::Error, {this, &TestTournaments::HandleError});
    OfficialTournaments::Instance().OnBracketUpdated += {this, &TestTournaments::OnBracketUpdated};
    gymFighters->OnPressed += {this, [this](ui::ListRow& row) { gymFighters->Choose(row.Id()); }};
    ShowFighters();
    UpdateTournaments();
}

void TestTournaments::ShowFighters() {
    std::vector<FighterSelectElementData> entries;
    for (const auto& [id, fighter] : Gym::Current()->AllFighters())
        entries.push_back({fighter, FighterSelectMode::FighterSelectUnranked});
    // Read before the entries are moved into the list. The last fighter is preselected, and 0 is
    // used for an empty gym.
    const std::int64_t last = entries.empty() ? 0 : entries.back().Fighter->ID();
    gymFighters->Show(std::move(entries));
    gymFighters->Choose(last);
}

// An empty text changes only the colour and keeps the previous message. Other text is escaped,
// since log messages may contain characters the label would take for markup.
void TestTournaments::UpdateStatusLabel(bool success, const std::string& text) {
    if (!text.empty()) status->SetText(ui::Markup::Escape(text));
    status->SetColor(success ? Success : Trouble);
}

// Any thread may write to the log.
void TestTournaments::HandleError(const LogEntry& entry) {
    // Captures a reference to the view and a copy of the message, because this runs later: the
    // entry may be gone by then, and a destroyed view is skipped.
    MainThread::Run([own = Ref(this), message = entry.message] {
        if (own) own->UpdateStatusLabel(false, message);
    });
}

void TestTournaments::UpdateTournaments() {
    OfficialTournaments::Instance().GetTournamentTeams({this, &TestTournaments::ShowTeams});
}

void TestTournaments::ShowTeams(const std::vector<Entry>& teams, bool) {
    std::vector<std::string> lines;
    for (const auto& [fighter, team] : teams) {
        // A fighter may have no team, or a team without a tournament; the line then ends after the
        // separator. Fighter 12 in tournament 5, eliminated at stage 2, gives "12 :: 5", the name,
        // "stage 2" and "out".
        const bool takesPart = team && team->Tournament;
        std::string line = Format("{0} :: {1}", fighter->ID(), takesPart ? std::to_string(team->Tournament->Id) : "");
        if (takesPart)
            line += Format(", {0}, stage {1}{2}", ui::Markup::Escape(fighter->GetFullName()),
                           team->TournamentPlacementStage, team->IsEliminated ? ", out" : "");
        lines.push_back(std::move(line));
        // From now on, its brackets report their changes.
        if (takesPart) OfficialTournaments::Instance().GetBrackets(team->Tournament->Id, {});
    }
    tournamentsData->SetText(Text::Join(lines, "\n"));
    tournamentTickets->SetText(Format("{0:yyyy-MM-dd HH:mm}  Tickets: {1}", CustomDate::ServerNow(),
                                      OfficialTournaments::UserCurrentTicketsAmount()));
}

void TestTournaments::OnBracketUpdated(const TournamentBracketDTO& bracket) {
    UpdateStatusLabel(true, Format("UPDated: bracket id: {0} seed: {1}", bracket.BracketId, bracket.Seed));
}

void TestTournaments::OnJoinTournament() {
    // Captured by the callback below, so the message names the fighter who was sent even if
    // another row is chosen before the answer arrives.
    const std::int64_t fighter = gymFighters->Chosen();
    OfficialTournaments::Instance().JoinTournament(
        fighter, {this, [this, fighter](const TournamentDTO& tournament) { HandleJoined(fighter, tournament); }},
        {this, [this](std::int16_t code) { UpdateStatusLabel(false, Format("Tournament join error: {0}", code)); }});
}

void TestTournaments::HandleJoined(std::int64_t fighter, const TournamentDTO& tournament) {
    UpdateStatusLabel(true, Format("Tournament fighter {0} join: result - {1}", fighter, tournament.Id));
    // The teams on display were fetched before this fighter joined.
    UpdateTournaments();
}

void TestTournaments::ProceedTournament() {
    // With 120 minutes left until the next fight, 121 are passed on, which leads past its start
    // and not just up to it. The teams are requested again once that is done.
    const TimeSpan left = ServerDateTime::LeftUntil(OfficialTournaments::GetTimeOfNextFight());
    AccountAging::Proceed(left + TimeSpan::FromMinutes(1), {this, &TestTournaments::UpdateTournaments});
}

void TestTournaments::OnTest() {
    // The whole table is worked out for the lowest level that may join, from stage 1 up to and
    // including the last, followed by the reward for winning.
    const std::int32_t level = OfficialTournaments::MinFightersLevelToJoin();
    std::vector<std::string> lines;
    for (std::int32_t stage = 1; stage <= OfficialTournaments::MaxStagesAmount; ++stage)
        lines.push_back(
            Format("{0} ::: {1}", stage, CashIn(OfficialTournaments::GetStageRewards(level, stage, false))));
    lines.push_back(Format("First Place ::: {0}", CashIn(OfficialTournaments::GetTournamentWinRewards(level))));
    for (const std::string& line : lines)
        Log::i(line, group);
    tournamentsData->SetText(Text::Join(lines, "\n"));
}

}
