/*
 * Gives server-made managers something to say in channels and private chats. Once a minute a
 * repeated job walks the channels in use, and AddMessages fills the time since the last message.
 * HandleChannelMessage and HandlePrivateMessage instead plan a delayed job for one player, which
 * reads that player's newest message, guesses its topic and answers it. The lines come from
 * Phrase, which returns a text key and its values instead of a sentence; ReadBy turns them into
 * the reader's language. Phrase and ReadBy must therefore agree on the number and order of the
 * values.
 */
#include "server/social/Voices.h"

#include "base/core/CustomDate.h"
#include "base/core/Format.h"
#include "base/core/Process.h"
#include "base/core/RandomGenerator.h"
#include "base/core/Seconds.h"
#include "base/core/Text.h"
#include "server/foundation/Adds.h"
#include "server/foundation/DiceOf.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Phrases.h"
#include "server/people/Career.h"
#include "server/people/Growth.h"
#include "server/player/Account.h"
#include "server/social/Chat.h"
#include "server/social/Friends.h"
#include "server/social/TeamLife.h"
#include "server/tables/EventInstance.h"
#include "server/tables/Fighter.h"
#include "server/tables/Manager.h"
#include "server/tables/Message.h"
#include "shared/data/Storage.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/UserHelper.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GameEventToplistRewardGSI.h"
#include "shared/tables/NationalityGSI.h"
#include "shared/tables/RegionGSI.h"

#include <algorithm>
#include <array>

namespace tolvex::server {

// The latest lines of each channel, from old to new. Private chats count as one channel without a name.
struct SaidState {
    // An entry is the channel's name directly followed by the text key. It occurs once, because
    // Phrase removes the old entry before it adds the new one.
    std::vector<std::string> Lines;
    DESCRIBED(SaidState)
};

DESCRIBE(SaidState) {
    FIELDS(Lines);
}

namespace {

using Accounts::LanguageOf;

// "Managers/<topic>/<way of speaking>/<number>"
constexpr std::array<const char*, 4> ways{"Friendly", "Proud", "Dry", "Shy"};
constexpr int linesOfEach = 4;
constexpr std::size_t remembered = 300;

std::string ResultOf(RandomGenerator& random) {
    constexpr std::array<const char*, 4> results{"ko", "tko", "submission", "points"};
    return std::string("Game/Fight/") + results[static_cast<std::size_t>(random.Below(results.size()))];
}

// The text key of a running event with a ranking and chests, which the lines speak of; empty without one. Each event that
// has a ranking has chests too.
std::string EventNow(Transaction& tx) {
    // If several events qualify, the one that ends first wins.
    for (const EventInstance* event :
         tx.ReadAll<EventInstance>("WHERE NOT IsOver AND Ends > ? ORDER BY Ends", tx.Now())) {
        const auto row = Storage::GetGrid<GameEventGSI>()->Get(event->EventId);
        if (row && event->Starts <= tx.Now() && row->IsShownInEventCenter &&
            Storage::GetGrid<GameEventToplistRewardGSI>()->HasToplist(event->EventId))
            return "Storage/GameEvents/Name/" + row->LocKey;
    }
    return {};
}

// Whether the fighter has reached a new level since yesterday.
bool HasRisen(Fighter fighter, std::int32_t now) {
    // The parameter is a copy, since Growth::Bring changes the fighter. The level that the skills
    // give for yesterday is then compared with the Level that the fighter carries.
    Growth::Bring(fighter, now - day);
    return FighterSkillHelper::GetFighterLevel(fighter.SumSkills) < fighter.Level;
}

// Chooses the line for a topic that was used longest ago in the channel, and returns its text key and values, for
// ReadBy. `other` is the manager whom the speaker addresses or mentions.
std::string Phrase(Transaction& tx, RandomGenerator& random, const Manager& speaker, const std::string& channel,
                   const std::string& subject, const std::string& other, const std::string& boss = {}) {
    auto fighters = tx.ReadAll<Fighter>("WHERE UserId = ? AND Role = 0 ORDER BY SumSkills DESC LIMIT 3", speaker.Id);
    if (subject == "LevelUp") {
        std::erase_if(fighters, [&](const Fighter* fighter) { return !HasRisen(*fighter, tx.Now()); });
        // This happens at most once, because the second call has another subject.
        if (fighters.empty()) return Phrase(tx, random, speaker, channel, "TrashTalk", other);
    }
    if (fighters.empty()) return {};
    const Fighter& fighter =
        *fighters[static_cast<std::size_t>(random.Below(static_cast<std::int32_t>(fighters.size())))];

    // The sum gives different ways to teammates, whose seeds differ by multiples of `teams`, and to neighbouring seeds.
    const std::string way = ways[static_cast<std::size_t>(speaker.Seed + speaker.Seed / Career::teams) % ways.size()];
    const std::string kind = "Managers/" + subject + "/" + way + "/";
    auto& phrases = Process::Get<Phrases>();
    auto& said = tx.World().Get<SaidState>().Lines;
    std::vector<std::string> lines;
    // The random start decides between lines that are equally old below. If it is 2, the numbers
    // are 3, 4, 1 and 2. A number without an English text is left out, so a topic may have fewer
    // lines.
    const int first = random.Below(linesOfEach);
    for (int i = 0; i < linesOfEach; ++i)
        if (const std::string term = kind + std::to_string((first + i) % linesOfEach + 1);
            !phrases.Get("en", term).empty())
            lines.push_back(term);
    if (lines.empty()) return {};
    // Counts the entries from the newest back to the line. With 10 entries, the newest has
    // distance 0 and a line that isn't among them has 10, so unused lines come first.
    const std::string line = *std::ranges::max_element(lines, {}, [&](const std::string& each) {
        return std::find(said.rbegin(), said.rend(), channel + each) - said.rbegin();
    });
    std::erase(said, channel + line);
    said.push_back(channel + line);
    if (said.size() > remembered) said.erase(said.begin());

    const std::string event = subject == "Event" ? EventNow(tx) : "";
    // Seven values on seven lines, in the order in which ReadBy takes them apart. The event and
    // the boss may be empty, but their line breaks stay, so that the count is right. The line, the
    // result and the event are text keys, which ReadBy translates.
    return Format("{0}\n{1}\n{2}\n{3}\n{4}\n{5}\n{6}", line, other, ResultOf(random), fighter.Info->FirstName,
                  static_cast<int>(fighter.Level), event, boss);
}

// The words in lower case, each with a space before and after it.
std::string WordsOf(std::string_view text) {
    // "Hi, all!" becomes " hi all ": the comma adds a space, and the blank after it adds none. Two
    // spaces never meet, on which Says relies.
    std::string words = " ";
    for (std::string lower = Text::ToLower(text); const char32_t letter : Text::CodePoints(lower)) {
        constexpr char32_t dot = U'\u0307'; // remains of a Turkish capital i
        if (letter == dot) continue;
        constexpr std::u32string_view marks = U".,!?;:-'\"()[]{}~…’“”«»¿¡。、！？，：；؟،";
        const bool isApart = Text::IsWhiteSpace(letter) || marks.find(letter) != std::u32string_view::npos;
        if (!isApart)
            Text::Append(words, letter);
        else if (words.back() != ' ')
            words += ' ';
    }
    return words.back() == ' ' ? words : words + ' ';
}

// "knock*" matches every word that begins with it.
bool Says(const std::string& words, std::string_view wanted) {
    const bool begins = !wanted.starts_with('*');
    const bool ends = !wanted.ends_with('*');
    // A side without a star gets a space, so "hi" searches for " hi " and doesn't match "this",
    // while "knock*" searches for " knock" and matches "knocked". An empty entry becomes two
    // spaces and so matches nothing. WordsOf turns apostrophes and other marks into spaces, so an
    // entry that contains one of them can't match.
    std::string part(wanted.substr(begins ? 0 : 1, wanted.size() - (begins ? 0 : 1) - (ends ? 0 : 1)));
    if (begins) part.insert(0, 1, ' ');
    if (ends) part += ' ';
    return words.find(part) != std::string::npos;
}

// Guesses the topic of the player's last message in a channel from single words; empty if it is unknown.
std::string TopicOf(Transaction& tx, std::int64_t player, const std::string& channel) {
    const auto* said = tx.ReadFirst<Message>("WHERE Channel = ? AND UserId = ? ORDER BY Id DESC", channel, player);
    const std::string text = said ? said->Text : "";
    // The first match wins, so the order matters: a message with words of both "Hello" and "Fight"
    // is about the fight.
    constexpr std::array<const char*, 8> topics{"Human", "HowAreYou", "Thanks", "Praise",
                                                "Bye",   "Team",      "Fight",  "Hello"};
    const std::string words = WordsOf(text);
    auto& phrases = Process::Get<Phrases>();
    for (const std::string topic : topics) {
        if (topic == "Team" && UserHelper::IsTeamChannelByName(channel)) continue; // as in "Hi team!"
        for (const std::string& spoken : {LanguageOf(tx, player), std::string("en")}) {
            const std::string& known = phrases.Get(spoken, "Managers/Words/" + topic);
            if (std::ranges::any_of(Text::Split(known, '|'), [&](std::string_view one) { return Says(words, one); }))
                return topic;
        }
    }
    // Reached when no known word was found. The search goes by code points, because the question
    // marks of other scripts take several bytes.
    const auto letters = Text::CodePoints(text);
    return letters.find_first_of(U"?？؟") != std::u32string::npos ? "Question" : "";
}

// The kind of answer to a topic; empty if there is none.
std::string AnswerTo(const std::string& topic, const Manager& speaker) {
    // The topic is what the player said, the result is the subject of a line for Phrase. Topics
    // without a rule of their own, such as "Human" or "Bye", serve as subjects themselves.
    if (topic == "HowAreYou") return "Well";
    if (topic == "Thanks") return "Welcome";
    if (topic == "Praise") return "Thanks";
    if (topic == "Fight") return "TrashTalk";
    if (topic == "Team") return speaker.TeamId == 0 ? "LooksForTeam" : "Question";
    return topic == "Hello" ? "Answer" : topic;
}

// Seconds until the next message. They only depend on the last message's time, so the server can calculate them again.
// Channels with more listeners are livelier.
std::int32_t PauseAfter(std::int32_t time, const std::string& channel) {
    // The channel is part of the seed, so that two channels whose last messages have the same time
    // don't move in step. The pauses are above zero, which lets the loop in AddMessages end.
    RandomGenerator random = DiceOf({time, static_cast<std::int64_t>(std::hash<std::string>()(channel))});
    if (channel == Chat::Everybody) return random.Between(2 * minute, 15 * minute);
    if (UserHelper::IsTeamChannelByName(channel)) return random.Between(6 * minute, 50 * minute);
    return random.Between(10 * minute, 80 * minute);
}

// An SQL condition for the members of a channel, with one placeholder.
struct Members {
    const char* condition;
    std::int64_t value = 0;
};
// Rows leave out the default country.
Members From(std::uint8_t country) {
    return {"IFNULL(json_extract(Rest, '$.NationalityId'), 1) = ?", country};
}

std::optional<Members> MembersOf(const std::string& channel) {
    // With the default value 0 this admits every other Id, and it still has the one placeholder
    // that SpeakersOf fills.
    if (channel == Chat::Everybody) return Members{"Id <> ?"};
    // The team's id is what follows the first underscore, so a name that goes on with "_42" there
    // gives 42.
    if (UserHelper::IsTeamChannelByName(channel))
        return Members{"TeamId = ?", std::stoll(channel.substr(channel.find('_') + 1))};
    for (const auto& [id, country] : Storage::GetGrid<NationalityGSI>()->Values())
        if (country->LocKey == channel) return From(id);
    return std::nullopt;
}

std::vector<std::int64_t> SpeakersOf(Transaction& tx, const std::string& channel) {
    std::vector<std::int64_t> speakers;
    const auto add = [&](const Members& members) {
        for (auto rows = tx.GetDatabase().Query(
                 "SELECT Id FROM managers WHERE IsMadeUp AND " + std::string(members.condition), members.value);
             rows.Next();)
            speakers.push_back(rows.Number(0));
    };
    if (const auto members = MembersOf(channel)) {
        add(*members);
        return speakers;
    }
    // A region has no condition of its own, so the managers of its countries are put together. An
    // unknown channel leaves the list empty.
    for (const auto& [regionId, region] : Storage::GetGrid<RegionGSI>()->Values())
        if (region->LocKey == channel)
            for (const auto& [id, country] : Storage::GetGrid<NationalityGSI>()->Values())
                if (country->RegionId == regionId) add(From(id));
    return speakers;
}

std::string SubjectOf(Transaction& tx, RandomGenerator& random, const Manager& speaker, const std::string& channel,
                      std::int32_t when) {
    // At 23:00, for instance, one message in four says good night. The later checks see just what
    // the earlier ones let through.
    const int hourOfDay = CustomDate::ToDateTime(when).ToLocal().Hour();
    if ((hourOfDay >= 22 || hourOfDay < 2) && random.Below(4) == 0) return "GoodNight";
    if (random.Below(8) == 0 && !EventNow(tx).empty()) return "Event";
    if (speaker.TeamId == 0 && channel == Chat::Everybody && random.Below(3) == 0) return "LooksForTeam";
    constexpr std::array<const char*, 7> subjects{"Won", "Won", "Lost", "LevelUp", "Greeting", "Joke", "TrashTalk"};
    return subjects[static_cast<std::size_t>(random.Below(subjects.size()))];
}

void BeSeen(Transaction& tx, std::int64_t manager, std::int32_t when) {
    // The time may lie in the past for messages that fill a gap, so MAX keeps a later time from
    // being set back.
    tx.GetDatabase().Run("UPDATE managers SET LastSeen = MAX(LastSeen, ?) WHERE Id = ?", when, manager);
}

void SpeakUp(Transaction& tx, const std::string& channel, const std::vector<std::int64_t>& speakers,
             std::int64_t before, std::int32_t when) {
    RandomGenerator& random = CustomRandom::Random();
    const auto draw = [&] {
        return speakers[static_cast<std::size_t>(random.Below(static_cast<std::int32_t>(speakers.size())))];
    };
    const std::int64_t id = draw();
    // Half of the time the manager speaks to whoever wrote last, unless that is 0 for nobody.
    std::int64_t other = before != 0 && random.Below(2) == 0 ? before : draw();
    // This ends only if the list holds a second id, which is why AddMessages stops when there are
    // fewer than two speakers.
    while (other == id) // without a message now, the next player to join would add it
        other = draw();
    const Manager& speaker = *tx.Read<Manager>(id);
    const std::string text = Phrase(tx, random, speaker, channel, SubjectOf(tx, random, speaker, channel, when),
                                    tx.Read<Manager>(other)->ManagerName);
    if (text.empty()) return;
    BeSeen(tx, id, when);
    Chat::Post(tx, id, channel, text, {}, when);
}

// Combines both ids of a private chat into one number.
constexpr std::int64_t most = 1'000'000'000;

// The same for a player and a channel.
std::int64_t TalkIn(const std::string& channel, std::int64_t player) {
    // Player 12 with a remainder of 345 gives 12'000'000'345, and dividing by 1'000'000'000 gives
    // 12 back. The channel's name can't be recovered from the number, so the greeting job carries
    // it in its argument.
    return player * most + static_cast<std::int64_t>(std::hash<std::string>()(channel) % most);
}

}

// Answers a private message. If the topic is unknown, the manager talks about themselves; after some messages they say
// goodbye.
static const JobKind managerAnswer("ManagerAnswers", [](Transaction& tx, Job& job) {
    const std::int64_t player = job.Subject / most;
    const Manager* speaker = tx.Read<Manager>(job.Subject % most);
    const Manager* other = tx.Read<Manager>(player);
    if (!speaker || !speaker->IsMadeUp || !other || other->Gym == 0) return;
    constexpr std::int32_t oneTalk = 6 * hour;
    // Counts what the manager has written to this player in the last six hours, which shows how
    // far the talk has gone.
    auto row = tx.GetDatabase().Query("SELECT COUNT(*) FROM messages WHERE UserId = ? AND OtherId = ? AND Created > ?",
                                      speaker->Id, player, tx.Now() - oneTalk);
    const std::int64_t said = row.Next() ? row.Number(0) : 0;
    RandomGenerator& random = CustomRandom::Random();
    constexpr std::array<const char*, 4> topics{"Won", "LevelUp", "Joke", "TrashTalk"};
    constexpr std::int64_t longestTalk = 10;
    const std::string channel = UserHelper::GenerateUserChannelId(player, speaker->Id);
    std::string subject = AnswerTo(TopicOf(tx, player, channel), *speaker);
    // An unknown topic is answered at counts 0, 1 and 2, a known one up to 9. At exactly 3 or 10 a
    // manager out of patience says goodbye. That message raises the count, so another unknown
    // topic at 4 meets silence, while a known one at 4 still gets an answer.
    const bool isPatient = said < (subject.empty() ? 3 : longestTalk);
    if (!isPatient && said != 3 && said != longestTalk) return;
    if (!isPatient)
        subject = "Busy";
    else if (subject.empty())
        subject = said == 0 ? "Answer" : topics[static_cast<std::size_t>(random.Below(topics.size()))];
    // The empty channel name makes the private chats share one history of lines.
    const std::string text = Phrase(tx, random, *speaker, "", subject, other->ManagerName);
    if (text.empty()) return;
    BeSeen(tx, speaker->Id, tx.Now());
    Chat::Write(tx, speaker->Id, player, text);
});

// A manager in the channel answers a player's message, or at least greets them.
static const JobKind greeting("ManagerGreets", [](Transaction& tx, Job& job) {
    const std::string& channel = job.Argument;
    const Manager* player = tx.Read<Manager>(job.Subject / most);
    const auto speakers = SpeakersOf(tx, channel);
    if (!player || speakers.empty()) return;
    RandomGenerator& random = CustomRandom::Random();
    const Manager& speaker =
        *tx.Read<Manager>(speakers[static_cast<std::size_t>(random.Below(static_cast<std::int32_t>(speakers.size())))]);
    // Read when the job runs, so several quick messages get one answer, to the newest.
    const std::string topic = TopicOf(tx, player->Id, channel);
    const std::string subject = topic.empty() || topic == "Hello" ? "Greeting" : AnswerTo(topic, speaker);
    const std::string text = Phrase(tx, random, speaker, channel, subject, player->ManagerName);
    if (text.empty()) return;
    BeSeen(tx, speaker.Id, tx.Now());
    Chat::Post(tx, speaker.Id, channel, text);
});

// "<id of the winner, or 0> <the boss>"
static const JobKind bossTalk("ManagerTellsOfBoss", [](Transaction& tx, Job& job) {
    const Manager* speaker = tx.Read<Manager>(job.Subject);
    if (!speaker || speaker->TeamId == 0) return;
    // The first space divides, so the boss's name may contain spaces: "17 The Wall" gives 17 and
    // "The Wall".
    const std::size_t gap = job.Argument.find(' ');
    const Manager* winner = tx.Read<Manager>(std::stoll(job.Argument.substr(0, gap)));
    RandomGenerator& random = CustomRandom::Random();
    const std::string channel = Chat::TeamChannel(speaker->TeamId);
    const std::string text = Phrase(tx, random, *speaker, channel, winner ? "BossBeaten" : "Boss",
                                    winner ? winner->ManagerName : "", job.Argument.substr(gap + 1));
    if (text.empty()) return;
    BeSeen(tx, speaker->Id, tx.Now());
    Chat::Post(tx, speaker->Id, channel, text);
});

static const JobKind friendship("ManagerAccepts", [](Transaction& tx, Job& job) {
    const std::int64_t player = job.Subject / most;
    const std::int64_t manager = job.Subject % most;
    const Manager* asked = tx.Read<Manager>(manager);
    if (!asked || !asked->IsMadeUp) return;
    BeSeen(tx, manager, tx.Now());
    Friends::Accept(tx, manager, player);
});

// Missed runs needn't be repeated, because AddMessages fills the whole gap in one go.
static const JobKind chatter(
    "ManagersTalk",
    [](Transaction& tx, Job&) {
        for (const std::string& channel : Chat::ChannelsInUse(tx))
            Voices::AddMessages(tx, channel);
    },
    JobKind::Missed::OnlyTheLast);

void Voices::AddMessages(Transaction& tx, const std::string& channel) {
    constexpr std::int32_t longestGap = 5 * hour; // nobody scrolls further back
    // The walk starts here if the channel has no newer message. Five hours are longer than the
    // longest pause of 80 minutes, so a silent channel with enough speakers has a message due in
    // the first call.
    std::int32_t last = tx.Now() - longestGap;
    std::int64_t speaker = 0;
    if (const Message* newest = tx.ReadFirst<Message>("WHERE Channel = ? ORDER BY Id DESC", channel)) {
        last = std::max(last, newest->Created);
        speaker = newest->UserId;
    }
    std::vector<std::int64_t> speakers;
    // The steps depend on the last message's time and not on the moment of the call. If that was
    // 10:00 and the pause is 12 minutes, a call at 10:05 adds nothing, and one at 10:30 adds a
    // message dated 10:12 and goes on from there.
    for (std::int32_t next = last + PauseAfter(last, channel); next <= tx.Now(); next += PauseAfter(next, channel)) {
        if (channel == Chat::RecruitmentChannel()) {
            TeamLife::CallForMembers(tx, next);
            continue;
        }
        // The query for speakers waits until a message is due, so a call that adds nothing does
        // without it.
        if (speakers.empty()) speakers = SpeakersOf(tx, channel);
        if (speakers.size() < 2) return;
        SpeakUp(tx, channel, speakers, speaker, next);
        // Only the first new message can address the sender of the one that was there before.
        speaker = 0;
    }
}

std::string Voices::ReadBy(Transaction& tx, std::int64_t reader, const std::string& message) {
    const auto parts = Text::Split(message, '\n');
    if (parts.size() == 1) return message; // players write on one line
    const std::string language = LanguageOf(tx, reader);
    const auto in = [&](std::size_t i) { return Process::Get<Phrases>().Get(language, std::string(parts[i])); };
    // The marks keep a Hebrew or Arabic name from turning the sentence around it.
    const auto name = [&](std::size_t i) { return "\u2068" + std::string(parts[i]) + "\u2069"; };
    if (parts.size() != 7 || in(0).empty()) return "…"; // from a version with other values or lines
    // The placeholders of a line start at the second part: {0} is the other manager, {1} the
    // result, {2} the fighter's first name, {3} the level, {4} the event and {5} the boss.
    return Format(in(0), name(1), in(2), name(3), parts[4], in(5), name(6));
}

void Voices::TellOfBoss(Transaction& tx, std::int64_t manager, const std::string& boss, std::int64_t winner) {
    bossTalk.Plan(tx, tx.Now() + CustomRandom::RandomRange(8, 90), manager, std::to_string(winner) + " " + boss);
}

void Voices::HandleChannelMessage(Transaction& tx, std::int64_t player, const std::string& channel) {
    const std::int64_t talk = TalkIn(channel, player);
    if (greeting.IsPlanned(tx, talk)) return;   // one answer for all recent messages
    constexpr std::int32_t known = 30 * minute; // players who wrote here recently aren't greeted again
    auto row = tx.GetDatabase().Query("SELECT COUNT(*) FROM messages WHERE Channel = ? AND UserId = ? AND Created > ?",
                                      channel, player, tx.Now() - known);
    // The new message must be stored before this call, as it is counted too. A count of 1 is
    // therefore a first message, and 2 or more make the player known.
    const bool isKnown = row.Next() && row.Number(0) > 1;
    const std::string topic = TopicOf(tx, player, channel);
    // Known players still get answers to other topics, but no second greeting.
    if (isKnown && (topic.empty() || topic == "Hello")) return;
    greeting.Plan(tx, tx.Now() + CustomRandom::RandomRange(8, 90), talk, channel);
}

void Voices::HandlePrivateMessage(Transaction& tx, std::int64_t player, std::int64_t manager) {
    const Manager* listener = tx.Read<Manager>(manager);
    const std::int64_t talk = player * most + manager;
    if (!listener->IsMadeUp || managerAnswer.IsPlanned(tx, talk)) return; // one answer for all recent messages
    managerAnswer.Plan(tx, tx.Now() + CustomRandom::RandomRange(6, 4 * minute), talk);
}

void Voices::HandleFriendRequest(Transaction& tx, std::int64_t player, std::int64_t manager) {
    if (!tx.Read<Manager>(manager)->IsMadeUp) return;
    friendship.Plan(tx, tx.Now() + CustomRandom::RandomRange(10, 20 * minute), player * most + manager);
}

static const Adds<ServerStart, Transaction> planTalk([](Transaction& tx, ServerStart&) {
    if (!chatter.IsPlanned(tx)) chatter.Repeat(tx, tx.Now() + minute, minute);
});

}
