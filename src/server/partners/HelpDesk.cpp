/*
 * Runs a help desk that replies to players with standard texts. A client without a login is known
 * by a token; whoever has the token can list, read and continue its tickets. Writing adds an entry
 * to a ticket, puts the letter into a report file and plans a job, which adds the answer minutes
 * later and notifies the accounts that have stored this token. The handlers at the end tie the
 * token to a game account: they keep it, send it at login, and delete its tickets when the account
 * ends.
 */
#include "base/core/Errors.h"
#include "base/core/Files.h"
#include "base/core/Format.h"
#include "base/core/Process.h"
#include "base/core/SecureRandom.h"
#include "base/core/Text.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Operations.h"
#include "server/foundation/PartnerEnd.h"
#include "server/foundation/Phrases.h"
#include "server/foundation/Transaction.h"
#include "server/tables/Ticket.h"
#include "shared/messages/Account.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"

#include <algorithm>
#include <array>

namespace tolvex::server {

namespace {

constexpr std::int32_t minutesUntilAnswer = 3;
constexpr std::size_t longestText = 4000;
constexpr std::size_t longestWord = 200;
constexpr std::size_t largestReport = std::size_t{2} << 20;
constexpr std::size_t mostTickets = 50; // for each player; older ones are deleted
constexpr std::size_t mostEntries = 100;
// Anyone can write without a login, so the help desk only keeps the newest tickets and reports of all players.
constexpr std::int64_t mostOfAll = 10'000;
// Counts report files, not tickets: a ticket outlives its file by far, because up to 10,000
// tickets are kept.
constexpr std::int64_t mostTicketReports = 200;

// Each name needs two phrases, such as `Support/Articles/Stamina/Title` and
// `Support/Articles/Stamina/Text`.
constexpr std::array articles{"Stamina",     "Fights",     "Teams",  "Purchase",
                              "LostAccount", "Connection", "Report", "DeleteData"};

// The standard answer for each subject.
struct Subject {
    // Compared with a ticket's whole tags in `subjects`, but searched for anywhere within the
    // subject line in `reports`.
    std::string_view tag;
    const char* answer;
};
constexpr std::array subjects = std::to_array<Subject>({
    {"iap", "Purchase"},
    {"lost-account", "LostAccount"},
    {"game-issue", "GameIssue"},
    {"game-related-questions", "Question"},
    {"game-suggestion/review", "Idea"},
    {"game-startup-failure/editor", "Loading"},
    {"game-startup-failure/android", "Loading"},
    {"game-startup-failure/ios", "Loading"},
});
// Reports that the client sends by itself have a tag in the subject line.
constexpr std::array reports = std::to_array<Subject>({
    {"-Member#", "Member"},
    {"-Chat#", "Member"},
    {"-Support#", "Ban"},
});

const std::string& Phrase(const std::string& language, const std::string& term) {
    return Process::Get<Phrases>().Get(language, "Support/" + term);
}

// Later rules override earlier ones: tags, then the subject line, then an earlier answer. A ticket
// tagged `iap` starts with `Purchase`; if its subject contains `-Chat#`, it gets `Member`; once it
// has any answer, it gets `FollowUp`. Without a match it stays `GameIssue`. The player's name is
// passed to the phrase as its argument.
std::string AnswerTo(const Ticket& ticket) {
    std::string answer = "GameIssue";
    for (const Subject& subject : subjects)
        if (std::ranges::find(ticket.Tags, subject.tag) != ticket.Tags.end()) answer = subject.answer;
    for (const Subject& report : reports)
        if (ticket.Subject.find(report.tag) != std::string::npos) answer = report.answer;
    if (std::ranges::any_of(ticket.Entries, &TicketEntry::IsAnswer)) answer = "FollowUp";
    return Format(Phrase(ticket.Language, "Answers/" + answer), ticket.Name);
}

// Answers a ticket with a standard text. The operator can read what players write in the folder `reports`.
const JobKind answer("HelpDeskAnswers", [](Transaction& tx, Job& job) {
    Ticket* const ticket = tx.Change<Ticket>(job.Subject);
    // Each message plans a job of its own, so by the time one runs, the ticket may be deleted or
    // already answered by the job of an earlier message.
    if (!ticket || ticket->IsAnswered()) return;
    ticket->Entries.push_back({.IsAnswer = true, .Time = tx.Now(), .Text = AnswerTo(*ticket)});
    ticket->HasNews = true;
    // Several accounts can have stored the same token, and each of them is told.
    for (const HelpSeeker* seeker : tx.ReadAll<HelpSeeker>("WHERE Token = ?", ticket->Token))
        tx.Push(seeker->Id, CustomEventCode::ZenDeskTicketReplay, TicketReplyEventDTO{ticket->Id});
});

std::filesystem::path ReportOf(std::int64_t ticket) {
    return PartnerEnd::Files() / "reports" / ("ticket-" + std::to_string(ticket) + ".log");
}

// Unknown tickets and those of another token get the same error, so a caller can't find out which
// numbers exist. An empty token is refused even before the comparison.
Ticket& FindOwn(Transaction& tx, const HelpDeskRequest& request) {
    Ticket* const ticket = tx.Change<Ticket>(request.Ticket);
    if (!ticket || request.Token.empty() || ticket->Token != request.Token)
        throw FormatError("There is no such ticket.");
    return *ticket;
}

void Forget(Transaction& tx, const Ticket& ticket) {
    // The report may be gone long before its ticket, so a missing file is no error here.
    std::error_code isMissing;
    std::filesystem::remove(ReportOf(ticket.Id), isMissing);
    tx.Remove<Ticket>(ticket.Id);
}

Ticket& Open(Transaction& tx, const HelpDeskRequest& request, const std::string& token) {
    const auto own = tx.ReadAll<Ticket>("WHERE Token = ? ORDER BY Id", token);
    // The list is sorted by Id, so the front is this token's oldest ticket. With 50 tickets one
    // goes before the new one is added, which keeps the number at 50.
    if (own.size() >= mostTickets) Forget(tx, *own.front());
    Ticket ticket;
    ticket.Token = token;
    ticket.Subject = request.Subject.substr(0, longestText);
    ticket.Tags = request.Tags;
    Ticket& opened = tx.Add(std::move(ticket));
    // Both limits for all players work by distance between Ids, one deletion for each new ticket.
    // Ticket 12,000 deletes the report of ticket 11,800 and the whole ticket 2,000. For the first
    // tickets the difference is zero or negative, where nothing is found.
    std::error_code isMissing;
    std::filesystem::remove(ReportOf(opened.Id - mostTicketReports), isMissing);
    if (const Ticket* oldest = tx.Read<Ticket>(opened.Id - mostOfAll)) Forget(tx, *oldest);
    return opened;
}

// Returns the token under which the ticket is stored, which is a new one if the client sent none.
// All sizes are checked before anything is changed.
std::string Write(Transaction& tx, const HelpDeskRequest& request) {
    const auto isLong = [](const std::string& word) { return word.size() > longestWord; };
    if (Text::IsBlank(request.Text) || request.Text.size() > longestText || request.Report.size() > largestReport ||
        request.Tags.size() > 20 || std::ranges::any_of(request.Tags, isLong) || isLong(request.Name) ||
        isLong(request.Language) || isLong(request.Token))
        throw FormatError("The request is empty or too long.");
    const std::string token = request.Token.empty() ? SecureRandom::Hex(16) : request.Token;
    // Ticket 0 asks for a new ticket. Any other number must belong to the token in the request, so
    // a client without a token can't continue a ticket.
    Ticket& ticket = request.Ticket == 0 ? Open(tx, request, token) : FindOwn(tx, request);
    if (ticket.Entries.size() >= mostEntries) throw FormatError("The ticket has too many entries.");
    ticket.Language = request.Language;
    ticket.Name = request.Name;
    ticket.HasNews = false;
    ticket.Entries.push_back({.IsAnswer = false, .Time = tx.Now(), .Text = request.Text});
    std::string letter = Text::OnOneLine(request.Name + ": " + request.Text) + '\n' + request.Report + '\n';
    // A letter without a report is appended to the existing file. One with a report starts the
    // file anew, so reports of up to 2 MiB don't pile up in it.
    if (request.Report.empty()) letter = Files::Read(ReportOf(ticket.Id)).value_or("") + letter;
    Files::Write(ReportOf(ticket.Id), letter, Files::Readers::OnlyTheUser);
    answer.Plan(tx, tx.Now() + minutesUntilAnswer * 60, ticket.Id);
    return token;
}

std::vector<HelpArticle> ListArticles(const std::string& language) {
    std::vector<HelpArticle> listed;
    // The copy into a `std::string` is needed because the names are plain character pointers,
    // which `+` can't join to a literal.
    for (const std::string article : articles)
        listed.push_back({.Title = Phrase(language, "Articles/" + article + "/Title"),
                          .Text = Phrase(language, "Articles/" + article + "/Text")});
    return listed;
}

std::vector<HelpTicket> ListTickets(Transaction& tx, const std::string& token) {
    std::vector<HelpTicket> listed;
    // A client that has never written has no token yet and gets an empty list.
    if (!token.empty())
        for (const Ticket* ticket : tx.ReadAll<Ticket>("WHERE Token = ? ORDER BY Id DESC", token))
            listed.push_back(*ticket);
    return listed;
}

const PartnerEnd desk("HelpDesk", [](Transaction& tx, std::string_view step, const Json& asked) {
    const auto request = FromJson<HelpDeskRequest>(asked);
    HelpDeskAnswer told{.Token = request.Token, .Articles = {}, .Tickets = {}};
    if (step == "Articles")
        told.Articles = ListArticles(request.Language);
    else if (step == "Write")
        told.Token = Write(tx, request);
    else if (step == "Read")
        FindOwn(tx, request).HasNews = false;
    else if (step != "Tickets")
        throw FormatError("The help desk does not know this step.");
    // Listed after the step, with the token that `Write` may have just created, so the reply
    // already shows the new ticket or the cleared news.
    told.Tickets = ListTickets(tx, told.Token);
    return ToJson(told);
});

// The game server only stores the player's token for the help desk.
const Handles keepToken(Operations::ZenDeskAccessTokenOp, [](Player& player, const ZenDeskAccessTokenRequest& request,
                                                             ZenDeskAccessTokenResponse& response) {
    constexpr std::uint8_t keep = 1;
    constexpr std::size_t longest = 4096;
    // Any other action changes nothing and just reads what is stored.
    if (request.ActionId == keep) {
        if (std::max({request.ZenDeskAccessToken.size(), request.ZenDeskSupportStorage.size(),
                      request.ZenDeskUserId.size()}) > longest)
            throw Refusal(CustomErrorCode::ZenDeskAccessTokenFailed);
        HelpSeeker& seeker = *player.Tx.Change<HelpSeeker>(player.Id());
        seeker.Token = request.ZenDeskAccessToken;
        seeker.SupportStorage = request.ZenDeskSupportStorage;
        seeker.UserId = request.ZenDeskUserId;
    }
    const HelpSeeker& seeker = *player.Tx.Read<HelpSeeker>(player.Id());
    response.ZenDeskAccessToken = seeker.Token;
    response.ZenDeskSupportStorage = seeker.SupportStorage;
    response.ZenDeskUserId = seeker.UserId;
});

const Adds<LoginBatchResponse> tellToken([](Player& player, LoginBatchResponse& response) {
    response.ZenDeskAccessToken = player.Tx.Read<HelpSeeker>(player.Id())->Token;
});

const Adds<AccountEnd> forget([](Player& player, AccountEnd&) {
    // The token must be read before the `HelpSeeker` is removed, since it is the account's only
    // link to its tickets.
    const std::string token = player.Tx.Read<HelpSeeker>(player.Id())->Token;
    if (!token.empty())
        for (const Ticket* ticket : player.Tx.ReadAll<Ticket>("WHERE Token = ?", token))
            Forget(player.Tx, *ticket);
    player.Tx.Remove<HelpSeeker>(player.Id());
});

}

}
