/*
 * Brings a store to the newest form by running the steps of one ordered list. The version in the
 * file is the number of steps it has had, and therefore also the position of the next one. Each
 * step changes the tables and raises the version in one transaction, so an interrupted upgrade
 * continues where it stopped. Steps hand data on only through the store: later ones rely on the
 * columns, ids and JSON that earlier ones left. A store with content is first copied to a file
 * beside it.
 */
#include "server/store/Migrations.h"

#include "base/core/Json.h"
#include "server/store/Database.h"
#include "server/store/FormerRules.h"

#include <algorithm>
#include <array>
#include <map>
#include <string>
#include <vector>

namespace tolvex::server {

namespace {

// Each text may hold only one statement, because SQLite prepares the first one and ignores what
// follows it.
void RunAll(Database& database, std::initializer_list<const char*> texts) {
    for (const char* text : texts)
        database.Run(text);
}

// A file can have version 0 and already contain these tables. IF NOT EXISTS then keeps them with
// their rows. In `parts`, each account has one JSON text for each name; HideLogins and others
// later rewrite these pieces as a whole.
void AccountsWithPieces(Database& database) {
    RunAll(
        database,
        {
            "CREATE TABLE IF NOT EXISTS accounts (id INTEGER PRIMARY KEY, created INTEGER NOT NULL)",
            "CREATE TABLE IF NOT EXISTS logins (login TEXT PRIMARY KEY, account INTEGER NOT NULL) WITHOUT ROWID",
            "CREATE TABLE IF NOT EXISTS parts (account INTEGER, name TEXT, json TEXT, PRIMARY KEY (account, name)) WITHOUT ROWID",
            "CREATE TABLE IF NOT EXISTS answers (number INTEGER PRIMARY KEY, login TEXT, request TEXT, answer BLOB, UNIQUE (login, request))",
        });
}

// Columns hold what is searched or sorted, and `Rest` holds the other values as JSON.
// AUTOINCREMENT never gives the id of a deleted row to a new one, so old references can't point to
// somebody else. SQLite makes sqlite_sequence with the first such table, so its row can only be
// inserted after that; with 999999 there, the first fighter gets id 1000000. A job is unique by
// Kind and Subject, which lets INSERT OR IGNORE plan it only once. The table `clock` has exactly
// one row.
void MakeSharedTables(Database& database) {
    RunAll(
        database,
        {
            "CREATE TABLE managers (Id INTEGER PRIMARY KEY AUTOINCREMENT, Created INTEGER NOT NULL DEFAULT 0,"
            " ManagerName TEXT NOT NULL DEFAULT '' COLLATE NOCASE, GymName TEXT NOT NULL DEFAULT '' COLLATE NOCASE,"
            " Points INTEGER NOT NULL DEFAULT 0, Trophies INTEGER NOT NULL DEFAULT 0, TeamId INTEGER NOT NULL DEFAULT 0,"
            " LastSeen INTEGER NOT NULL DEFAULT 0, IsMadeUp INTEGER NOT NULL DEFAULT 0, Rest TEXT NOT NULL DEFAULT '{}')",
            "CREATE INDEX managersByName ON managers (ManagerName)",
            "CREATE INDEX managersByPoints ON managers (Points)",
            "CREATE INDEX managersByTrophies ON managers (Trophies)",
            "CREATE INDEX managersByTeam ON managers (TeamId) WHERE TeamId <> 0",

            "CREATE TABLE fighters (Id INTEGER PRIMARY KEY AUTOINCREMENT, UserId INTEGER, Role INTEGER NOT NULL,"
            " WeightClass INTEGER NOT NULL, Level INTEGER NOT NULL, SumSkills INTEGER NOT NULL,"
            " ActivityState INTEGER NOT NULL, Rating REAL NOT NULL, Division INTEGER NOT NULL, Rest TEXT NOT NULL)",
            "CREATE INDEX fightersByOwner ON fighters (UserId)",
            "CREATE INDEX fightersByStrength ON fighters (Role, WeightClass, SumSkills)",
            "CREATE INDEX fightersByRating ON fighters (Role, WeightClass, Rating)",
            // Ids below a million belong to story characters.
            "INSERT INTO sqlite_sequence (name, seq) VALUES ('fighters', 999999)",

            "CREATE TABLE fights (Id INTEGER PRIMARY KEY AUTOINCREMENT, RedId INTEGER NOT NULL, BlueId INTEGER NOT NULL,"
            " RedUserId INTEGER, BlueUserId INTEGER, Category INTEGER NOT NULL, Subject INTEGER NOT NULL,"
            " Date INTEGER NOT NULL, State INTEGER NOT NULL, Rest TEXT NOT NULL)",
            "CREATE INDEX fightsOfRed ON fights (RedId, Date)",
            "CREATE INDEX fightsOfBlue ON fights (BlueId, Date)",
            "CREATE INDEX fightsOfRedUser ON fights (RedUserId, Date)",
            "CREATE INDEX fightsOfBlueUser ON fights (BlueUserId, Date)",
            "CREATE INDEX fightsBySubject ON fights (Category, Subject)",
            "CREATE TABLE records (Fight INTEGER PRIMARY KEY, Date INTEGER NOT NULL, Packed BLOB NOT NULL)",
            "CREATE INDEX recordsByDate ON records (Date)",
            "CREATE TABLE scores (Id INTEGER PRIMARY KEY AUTOINCREMENT, FirstId INTEGER NOT NULL, SecondId INTEGER NOT NULL,"
            " FirstWins INTEGER NOT NULL, SecondWins INTEGER NOT NULL, LastWinnerId INTEGER NOT NULL, Rest TEXT NOT NULL,"
            " UNIQUE (FirstId, SecondId))",
            "CREATE INDEX scoresOfSecond ON scores (SecondId)",

            "CREATE TABLE letters (Id INTEGER PRIMARY KEY AUTOINCREMENT, UserId INTEGER NOT NULL, Sent INTEGER NOT NULL,"
            " Expires INTEGER NOT NULL, Rest TEXT NOT NULL)",
            "CREATE INDEX lettersByOwner ON letters (UserId, Sent)",

            "CREATE TABLE jobs (Id INTEGER PRIMARY KEY AUTOINCREMENT, Due INTEGER NOT NULL, Kind TEXT NOT NULL,"
            " Subject INTEGER NOT NULL, Argument TEXT NOT NULL, Every INTEGER NOT NULL, Progress INTEGER NOT NULL,"
            " Failures INTEGER NOT NULL DEFAULT 0, Error TEXT NOT NULL DEFAULT '', UNIQUE (Kind, Subject))",
            "CREATE INDEX jobsByDue ON jobs (Due, Id)",
            "CREATE TABLE clock (Ahead INTEGER NOT NULL, Reached INTEGER NOT NULL)",
            "INSERT INTO clock VALUES (0, 0)",
        });
}

// A piece that was never stored gives an empty object, so callers need no special case for new
// accounts.
Json PieceOf(Database& database, std::int64_t account, const char* name) {
    auto row = database.Query("SELECT json FROM parts WHERE account = ? AND name = ?", account, name);
    return row.Next() ? Json::Parse(row.Text(0)) : Json(Json::Object{});
}

// The key is the account together with the name, so this replaces the whole former piece. Callers
// must pass everything that is to be kept.
void KeepPiece(Database& database, std::int64_t account, const char* name, const Json& piece) {
    database.Run("INSERT OR REPLACE INTO parts VALUES (?, ?, ?)", account, name, piece.Dump());
}

// Makes a new object with the other members in their former order. Names that don't occur are
// ignored.
Json Without(const Json& object, std::initializer_list<std::string_view> names) {
    Json left(Json::Object{});
    for (const auto& [name, value] : object.Members())
        if (std::ranges::find(names, name) == names.end()) left.Push(name, value);
    return left;
}

Json WithNewIds(const Json& list, const std::map<std::int64_t, std::int64_t>& ids) {
    Json moved(Json::Array{});
    for (const Json& element : list.Elements()) {
        const auto id = ids.find(element["FighterId"].AsInteger());
        // The fighter is no longer in the roster, so the entry would belong to nobody.
        if (id == ids.end()) continue;
        Json copy = element;
        // With 7 mapped to 1000000, {"FighterId": 7, …} becomes {"FighterId": 1000000, …}, and its
        // other members stay.
        copy.Set("FighterId", id->second);
        moved.Append(std::move(copy));
    }
    return moved;
}

// {"3": 120} from [{"FighterId": 7, "SkillId": 3, "SkillPoints": 120}, …].
Json ValuesOf(const Json& list, std::int64_t fighter, const char* key, const char* value) {
    // Stays empty if the list has no entry for the fighter. MoveFighters takes that as the sign of
    // a fighter who has never trained. Ids become text because they are names in a JSON object.
    Json values(Json::Object{});
    for (const Json& element : list.Elements())
        if (element["FighterId"].AsInteger() == fighter) values.Push(element[key].ToText(), element[value]);
    return values;
}

// The points of a fighter who has never trained are spread evenly.
Json SkillsOfBeginner(const Json& fighter) {
    Json skills(Json::Object{});
    // The first ids get what is left after the division, so that the sum stays exact. 100 points
    // on the 14 fight skills are 7 each with 2 left: two skills get 8 and twelve get 7, which is
    // 16 + 84 = 100.
    const auto spread = [&](const auto& ids, std::int64_t points) {
        const std::int64_t count = std::ssize(ids);
        for (std::int64_t i = 0; i < count; ++i)
            skills.Push(std::to_string(ids[static_cast<std::size_t>(i)]),
                        points / count + (i < points % count ? 1 : 0));
    };
    spread(FormerRules::FightSkills, fighter["SumSkills"].AsInteger());
    // Base stats have their own sum and are spread separately: 20 points on three skills give 7, 7
    // and 6.
    spread(FormerRules::BaseSkills, fighter["SumBaseStats"].AsInteger());
    return skills;
}

// Takes the first matching item. A wallet without it, or an account without a wallet, has 0.
std::int64_t CountOf(const Json& wallet, std::int64_t wanted) {
    for (const Json& item : wallet["Items"].Elements())
        if (item["BaseItemId"].AsInteger() == wanted) return item["Count"].AsInteger();
    return 0;
}

// Fighters lose their old ids here, so everything that names a fighter by id must move in the same
// step. Skills and abilities go into the fighter's own row, while running trainings stay with the
// account and get the new ids. The roster piece is deleted last, when nothing needs it any more.
void MoveFighters(Database& database, std::int64_t account) {
    const Json roster = PieceOf(database, account, "RosterState");
    const Json training = PieceOf(database, account, "TrainingState");
    const Json mental = PieceOf(database, account, "MentalTrainingState");
    std::map<std::int64_t, std::int64_t> newIds;
    for (const Json& fighter : roster["Fighters"].Elements()) {
        const std::int64_t oldId = fighter["Id"].AsInteger();
        // These members get columns of their own or come from the table. If they stayed, there
        // would be two values that could drift apart. The weight and MaxSumSkills do stay, because
        // the columns only hold what is derived from them.
        Json rest = Without(fighter, {"Id", "UserId", "Role", "SumSkills", "ActivityState", "Division"});
        Json skills = ValuesOf(training["Skills"], oldId, "SkillId", "SkillPoints");
        // Must come after the search for trained skills, as one trained skill is enough to keep
        // the recorded values.
        if (skills.Size() == 0) skills = SkillsOfBeginner(fighter);
        rest.Set("Skills", std::move(skills));
        rest.Set("Abilities", ValuesOf(mental["Abilities"], oldId, "AbilityId", "LevelId"));
        // Role is 0 for the fighters of players, which RankFighters and MakeArena select by. The
        // level comes from the highest sum of skills ever reached, not from the present one: with
        // 300 now and 500 as the maximum, a fighter has level 5.
        database.Run(
            "INSERT INTO fighters (UserId, Role, WeightClass, Level, SumSkills, ActivityState, Rating, Division, Rest)"
            " VALUES (?, 0, ?, ?, ?, ?, 0, ?, ?)",
            account, FormerRules::WeightClassOf(static_cast<float>(fighter["Info"]["Weight"].AsDouble())),
            FormerRules::FighterLevelOf(fighter["MaxSumSkills"].AsInteger()), fighter["SumSkills"].AsInteger(),
            fighter["ActivityState"].AsInteger(), fighter["Division"].AsInteger(), rest.Dump());
        // Must directly follow the insert, because LastId is about the connection's last inserted
        // row.
        newIds[oldId] = database.LastId();
    }
    // Needs the finished map, so it comes after the loop. The new piece has only the trainings;
    // the skills of the old one are now in the fighters' rows.
    Json trainings(Json::Object{});
    trainings.Push("Trainings", WithNewIds(training["Trainings"], newIds));
    KeepPiece(database, account, "TrainingState", trainings);
    // Only the abilities have moved, so the rest of this piece is kept.
    KeepPiece(database, account, "MentalTrainingState", Without(mental, {"Abilities"}));
    database.Run("DELETE FROM parts WHERE account = ? AND name = 'RosterState'", account);
}

// Moves managers and fighters from JSON to shared tables. Fighters get new ids that no story character has.
void ShareManagersAndFighters(Database& database) {
    MakeSharedTables(database);
    std::map<std::int64_t, std::int64_t> accounts; // with their creation times
    // Read to the end first, so that no query has `accounts` open when it is dropped below.
    for (auto rows = database.Query("SELECT id, created FROM accounts"); rows.Next();)
        accounts[rows.Number(0)] = rows.Number(1);
    for (const auto& [account, created] : accounts) {
        const Json state = PieceOf(database, account, "AccountState");
        Json rest(Json::Object{});
        // Only members that exist are copied. An absent one stays absent instead of becoming an
        // explicit value.
        for (const char* name : {"NationalityId", "AvatarId", "ShowVipStatus", "FightersArePrivate"})
            if (const Json* value = state.Find(name)) rest.Push(name, *value);
        rest.Push("Gym", PieceOf(database, account, "GymState")["Current"].AsInteger());
        // The manager keeps the account's id, so `logins` and `parts` still refer to the right one
        // without a change. The creation time is also used as LastSeen, since nothing better is
        // stored, and Points is the number of Prestige items in the wallet.
        database.Run("INSERT INTO managers (Id, Created, LastSeen, ManagerName, GymName, Points, Rest)"
                     " VALUES (?1, ?2, ?2, ?3, ?4, ?5, ?6)",
                     account, created, state["ManagerName"].AsText(), state["GymName"].AsText(),
                     CountOf(PieceOf(database, account, "WalletState"), FormerRules::Prestige), rest.Dump());
        MoveFighters(database, account);
    }
    // From here on, an account is a row in `managers`.
    database.Run("DROP TABLE accounts");
}

// An entry belongs to one band of its board. Members must always equal the number of entries with
// the same Board and Band; whoever writes one table must keep the other in step. RankFighters and
// RankFightersInOneClass count them anew for this reason.
void RankManagers(Database& database) {
    RunAll(database,
           {"CREATE TABLE rankings (Board INTEGER, Who INTEGER, Band INTEGER NOT NULL, Points INTEGER NOT NULL,"
            " PRIMARY KEY (Board, Who)) WITHOUT ROWID",
            "CREATE INDEX rankingsByPlace ON rankings (Board, Band, Points, Who)",
            "CREATE TABLE rankingBands (Board INTEGER, Band INTEGER, Members INTEGER NOT NULL,"
            " PRIMARY KEY (Board, Band)) WITHOUT ROWID"});
}

// SQLite only adds a NOT NULL column with a default, so existing fighters get Seed 0, which
// ForgetUnchangedPlans later asks for. A relation has a direction: from 5 to 9 and from 9 to 5 are
// two rows, but the same direction can't occur twice.
void MakeTeamsAndFriends(Database& database) {
    RunAll(database,
           {"CREATE TABLE teams (Id INTEGER PRIMARY KEY AUTOINCREMENT, Name TEXT NOT NULL COLLATE NOCASE,"
            " Tag TEXT NOT NULL COLLATE NOCASE, Rest TEXT NOT NULL)",
            "ALTER TABLE fighters ADD COLUMN Seed INTEGER NOT NULL DEFAULT 0",
            "CREATE INDEX teamsByName ON teams (Name)", "CREATE INDEX managersByGymName ON managers (GymName)",
            "CREATE TABLE relations (Id INTEGER PRIMARY KEY AUTOINCREMENT, UserId INTEGER NOT NULL,"
            " OtherId INTEGER NOT NULL, Status INTEGER NOT NULL, Changed INTEGER NOT NULL, Rest TEXT NOT NULL,"
            " UNIQUE (UserId, OtherId))",
            "CREATE INDEX relationsOfOther ON relations (OtherId)"});
}

void MakeCards(Database& database) {
    RunAll(database, {"CREATE TABLE cards (Id INTEGER PRIMARY KEY AUTOINCREMENT, UserId INTEGER NOT NULL,"
                      " Rest TEXT NOT NULL)",
                      "CREATE INDEX cardsByOwner ON cards (UserId)"});
}

// The index begins with EventId and then Ends, so it finds the instances of one event in the order
// in which they end.
void MakeEvents(Database& database) {
    RunAll(database, {"CREATE TABLE eventInstances (Id INTEGER PRIMARY KEY AUTOINCREMENT, EventId INTEGER NOT NULL,"
                      " Ends INTEGER NOT NULL, IsOver INTEGER NOT NULL, Rest TEXT NOT NULL)",
                      "CREATE INDEX eventsByRow ON eventInstances (EventId, Ends)"});
}

// The index arenaGroupsOpen contains only groups whose FirstFight is 0, so SQLite can use it only
// for queries with that condition. A fighter can be in one group at most, as FighterId is unique.
void MakeArena(Database& database) {
    RunAll(database, {"CREATE TABLE arenaGroups (Id INTEGER PRIMARY KEY AUTOINCREMENT, Season INTEGER NOT NULL,"
                      " Division INTEGER NOT NULL, WeightClass INTEGER NOT NULL, FirstFight INTEGER NOT NULL,"
                      " Rest TEXT NOT NULL)",
                      "CREATE INDEX arenaGroupsOpen ON arenaGroups (Division, WeightClass) WHERE FirstFight = 0",
                      "CREATE TABLE arenaMembers (Id INTEGER PRIMARY KEY AUTOINCREMENT, GroupId INTEGER NOT NULL,"
                      " FighterId INTEGER NOT NULL UNIQUE, UserId INTEGER NOT NULL, Rest TEXT NOT NULL)",
                      "CREATE INDEX arenaMembersByGroup ON arenaMembers (GroupId)",
                      "CREATE INDEX arenaMembersByOwner ON arenaMembers (UserId)"});
    // All fighters start in the lowest division.
    database.Run("UPDATE fighters SET Division = ? WHERE Division = 0 AND Role = 0", FormerRules::LowestDivision);
}

// A player has one row in each instance of an event. The first index has Score last, so the
// entries of one instance, partition and board can be read in the order of their scores.
void MakeEventScores(Database& database) {
    RunAll(database,
           {"CREATE TABLE eventParticipants (Id INTEGER PRIMARY KEY AUTOINCREMENT, InstanceId INTEGER NOT NULL,"
            " UserId INTEGER NOT NULL, Score REAL NOT NULL, Partition TEXT NOT NULL, Board INTEGER NOT NULL,"
            " Rest TEXT NOT NULL, UNIQUE (InstanceId, UserId))",
            "CREATE INDEX participantsByScore ON eventParticipants (InstanceId, Partition, Board, Score)",
            "CREATE INDEX participantsByUser ON eventParticipants (UserId)"});
}

// Entries name both the fighter and the owner, each with an index, so either can be looked up
// without the other. Fights refer to tournamentBrackets by Subject in some categories, and
// ForgetFightsOfOthers keeps such fights as long as the bracket exists.
void MakeTournaments(Database& database) {
    RunAll(database,
           {"CREATE TABLE tournaments (Id INTEGER PRIMARY KEY AUTOINCREMENT, Category INTEGER NOT NULL,"
            " State INTEGER NOT NULL, WeightClass INTEGER NOT NULL, FighterLevel INTEGER NOT NULL,"
            " Created INTEGER NOT NULL, Rest TEXT NOT NULL)",
            "CREATE INDEX tournamentsByKind ON tournaments (Category, State, WeightClass)",
            "CREATE TABLE tournamentBrackets (Id INTEGER PRIMARY KEY AUTOINCREMENT, TournamentId INTEGER NOT NULL,"
            " Seed INTEGER NOT NULL, Rest TEXT NOT NULL)",
            "CREATE INDEX bracketsByTournament ON tournamentBrackets (TournamentId, Seed)",
            "CREATE TABLE tournamentEntries (Id INTEGER PRIMARY KEY AUTOINCREMENT, TournamentId INTEGER NOT NULL,"
            " FighterId INTEGER NOT NULL, UserId INTEGER NOT NULL, IsPlayed INTEGER NOT NULL, IsOver INTEGER NOT NULL,"
            " Rest TEXT NOT NULL)",
            "CREATE INDEX entriesByTournament ON tournamentEntries (TournamentId)",
            "CREATE INDEX entriesByOwner ON tournamentEntries (UserId)",
            "CREATE INDEX entriesByFighter ON tournamentEntries (FighterId)",
            "CREATE TABLE privateTournaments (Id INTEGER PRIMARY KEY AUTOINCREMENT, UserId INTEGER NOT NULL,"
            " TournamentId INTEGER NOT NULL, Status INTEGER NOT NULL, Created INTEGER NOT NULL, Rest TEXT NOT NULL)",
            "CREATE INDEX privateTournamentsByOwner ON privateTournaments (UserId)",
            "CREATE INDEX privateTournamentsByTree ON privateTournaments (TournamentId)"});
}

// Needs the tables of RankManagers, so it must come after that step in the list. It enters the
// fighters that have an owner and then counts the bands.
void RankFighters(Database& database) {
    for (auto rows =
             database.Query("SELECT Id, WeightClass, Rating FROM fighters WHERE UserId IS NOT NULL AND Role = 0");
         rows.Next();) {
        // Cuts off the fraction. A rating of 1000.7 in weight class 5 becomes 1000 points on board
        // 30005 in band 159.
        const auto points = static_cast<std::int64_t>(rows.Fraction(2));
        database.Run("INSERT OR REPLACE INTO rankings (Board, Who, Band, Points) VALUES (?, ?, ?, ?)",
                     FormerRules::BoardOfClass(rows.Number(1)), rows.Number(0), FormerRules::BandOf(points), points);
    }
    // Counted from all rankings and not only from the new rows, since the deletion also removes
    // the bands of other boards.
    database.Run("DELETE FROM rankingBands");
    database.Run("INSERT INTO rankingBands SELECT Board, Band, COUNT(*) FROM rankings GROUP BY Board, Band");
}

// The unique Number and TransactionId keep one order or one payment from being stored twice, even
// if it is reported again. Customer is stored in clear text by this step, and HideLogins later
// replaces it with a digest.
void MakeShop(Database& database) {
    RunAll(database,
           {"CREATE TABLE orders (Id INTEGER PRIMARY KEY AUTOINCREMENT, Number TEXT NOT NULL UNIQUE,"
            " Customer TEXT NOT NULL, State INTEGER NOT NULL, Rest TEXT NOT NULL)",
            "CREATE INDEX ordersByCustomer ON orders (Customer, State)",
            "CREATE TABLE purchases (Id INTEGER PRIMARY KEY AUTOINCREMENT, TransactionId TEXT NOT NULL UNIQUE,"
            " UserId INTEGER NOT NULL, Rest TEXT NOT NULL)",
            "CREATE INDEX purchasesByOwner ON purchases (UserId)"});
}

// The accounts that players have in additional worlds.
void MakeWorlds(Database& database) {
    // The account is the key, so it belongs to one player and one world, while a player can have
    // several accounts.
    RunAll(database,
           {"CREATE TABLE worlds (Account INTEGER PRIMARY KEY, Player INTEGER NOT NULL, World INTEGER NOT NULL)",
            "CREATE INDEX worldsByPlayer ON worlds (Player)"});
}

// Ids rise with each message, so the index by Channel and Id also gives the order of writing.
// Messages with OtherId 0 are left out of messagesByReader, which keeps it small but makes it
// useless for queries without OtherId <> 0.
void MakeChat(Database& database) {
    RunAll(
        database,
        {"CREATE TABLE messages (Id INTEGER PRIMARY KEY AUTOINCREMENT, Channel TEXT NOT NULL, UserId INTEGER NOT NULL,"
         " OtherId INTEGER NOT NULL, Created INTEGER NOT NULL, IsUnheard INTEGER NOT NULL, Rest TEXT NOT NULL)",
         "CREATE INDEX messagesByChannel ON messages (Channel, Id)",
         "CREATE INDEX messagesByWriter ON messages (UserId, Created)",
         "CREATE INDEX messagesByReader ON messages (OtherId) WHERE OtherId <> 0",
         "CREATE TABLE ignored (Id INTEGER PRIMARY KEY AUTOINCREMENT, UserId INTEGER NOT NULL,"
         " OtherId INTEGER NOT NULL, Rest TEXT NOT NULL, UNIQUE (UserId, OtherId))"});
}

// Creates member rows for existing teams: the first member becomes the leader, the next ones veterans.
void MakeTeamMembers(Database& database) {
    // Must run its last statement after the table exists. Members are ordered by manager id: for
    // the ids 12, 15, 20 and 31 in one team, the levels are 2, 4, 4 and 1. The time of joining was
    // never stored, so Since gets the creation time of the manager. TeamId 0 means no team and
    // gives no row.
    RunAll(
        database,
        {"CREATE TABLE teamMembers (Id INTEGER PRIMARY KEY AUTOINCREMENT, TeamId INTEGER NOT NULL,"
         " UserId INTEGER NOT NULL, Level INTEGER NOT NULL, Since INTEGER NOT NULL, Rest TEXT NOT NULL DEFAULT '{}',"
         " UNIQUE (TeamId, UserId))",
         "CREATE INDEX teamMembersByUser ON teamMembers (UserId)",
         "ALTER TABLE teams ADD COLUMN IsPrivate INTEGER NOT NULL DEFAULT 0",
         "ALTER TABLE teams ADD COLUMN MinimumGymTier INTEGER NOT NULL DEFAULT 0",
         "ALTER TABLE teams ADD COLUMN MinManagerPoints INTEGER NOT NULL DEFAULT 0",
         "INSERT INTO teamMembers (TeamId, UserId, Level, Since) SELECT TeamId, Id,"
         " CASE ROW_NUMBER() OVER (PARTITION BY TeamId ORDER BY Id) WHEN 1 THEN 2 WHEN 2 THEN 4 WHEN 3 THEN 4 ELSE 1 END,"
         " Created FROM managers WHERE TeamId <> 0"});
}

// A team has at most one row for each weight class.
void MakeTeamBosses(Database& database) {
    RunAll(database, {"CREATE TABLE teamBosses (Id INTEGER PRIMARY KEY AUTOINCREMENT, TeamId INTEGER NOT NULL,"
                      " WeightClass INTEGER NOT NULL, Rest TEXT NOT NULL, UNIQUE (TeamId, WeightClass))"});
}

// A team has one row for each instance, but a fighter has a single row over all of them, because
// FighterId alone is unique. That row must therefore be changed and not added when a new season
// begins. Matchups have one index for each side, since a team can be red or blue and one index
// couldn't serve both.
void MakeTeamSeasons(Database& database) {
    RunAll(database,
           {"CREATE TABLE seasonTeams (Id INTEGER PRIMARY KEY AUTOINCREMENT, InstanceId INTEGER NOT NULL,"
            " TeamId INTEGER NOT NULL, Score INTEGER NOT NULL, TakesPart INTEGER NOT NULL, Place INTEGER NOT NULL,"
            " Rest TEXT NOT NULL, UNIQUE (InstanceId, TeamId))",
            "CREATE INDEX seasonTeamsByScore ON seasonTeams (InstanceId, TakesPart, Score)",
            "CREATE INDEX seasonTeamsByTeam ON seasonTeams (TeamId)",
            "CREATE TABLE seasonFighters (Id INTEGER PRIMARY KEY AUTOINCREMENT, FighterId INTEGER NOT NULL UNIQUE,"
            " TeamId INTEGER NOT NULL, UserId INTEGER NOT NULL, WeightClass INTEGER NOT NULL, Status INTEGER NOT NULL,"
            " Health REAL NOT NULL, Rests INTEGER NOT NULL, Changed INTEGER NOT NULL, Rest TEXT NOT NULL)",
            "CREATE INDEX seasonFightersByTeam ON seasonFighters (TeamId, WeightClass)",
            "CREATE INDEX seasonFightersByOwner ON seasonFighters (UserId)",
            "CREATE TABLE teamMatchups (Id INTEGER PRIMARY KEY AUTOINCREMENT, InstanceId INTEGER NOT NULL,"
            " Stage INTEGER NOT NULL, Seed INTEGER NOT NULL, RedId INTEGER NOT NULL, BlueId INTEGER NOT NULL,"
            " State INTEGER NOT NULL, Date INTEGER NOT NULL, RedPoints INTEGER NOT NULL, BluePoints INTEGER NOT NULL,"
            " Rest TEXT NOT NULL)",
            "CREATE INDEX teamMatchupsByStage ON teamMatchups (InstanceId, Stage, State)",
            "CREATE INDEX teamMatchupsOfRed ON teamMatchups (RedId, InstanceId)",
            "CREATE INDEX teamMatchupsOfBlue ON teamMatchups (BlueId, InstanceId)"});
}

// Here helpSeekers has no AUTOINCREMENT, so an id can be used again after its row was deleted,
// unlike in tickets.
void MakeHelpDesk(Database& database) {
    RunAll(database,
           {"CREATE TABLE tickets (Id INTEGER PRIMARY KEY AUTOINCREMENT, Token TEXT NOT NULL, Rest TEXT NOT NULL)",
            "CREATE INDEX ticketsByToken ON tickets (Token)",
            "CREATE TABLE helpSeekers (Id INTEGER PRIMARY KEY, Token TEXT NOT NULL, Rest TEXT NOT NULL)",
            "CREATE INDEX helpSeekersByToken ON helpSeekers (Token)"});
}

// No other index of `fighters` begins with Division, so a search by it would read the whole table.
void FindByDivision(Database& database) {
    database.Run("CREATE INDEX fightersByDivision ON fighters (Division)");
}

// Quests were one piece of JSON for each player, which kept growing.
void GiveEachQuestItsRow(Database& database) {
    // Status 1 in the index is the number that QuestStatusOf gives for "InProgress"; the two must
    // agree. The key of `deeds` lets one counter exist for each player, action and value.
    RunAll(database, {"CREATE TABLE quests (Id INTEGER PRIMARY KEY, UserId INTEGER NOT NULL, Quest INTEGER NOT NULL,"
                      " Status INTEGER NOT NULL, Progress INTEGER NOT NULL, CompletedAt INTEGER NOT NULL,"
                      " ResetsAt INTEGER NOT NULL, UNIQUE (UserId, Quest))",
                      "CREATE INDEX questsInProgress ON quests (UserId, Quest) WHERE Status = 1",
                      "CREATE TABLE deeds (UserId INTEGER, Action INTEGER, Value INTEGER, Count INTEGER NOT NULL,"
                      " PRIMARY KEY (UserId, Action, Value)) WITHOUT ROWID"});
    for (auto pieces = database.Query("SELECT account, json FROM parts WHERE name = 'QuestState'"); pieces.Next();) {
        // If a quest occurs twice, its first entry stays. A status with an unknown name becomes
        // NULL, which the column forbids, and OR IGNORE then leaves out this quest instead of
        // stopping the whole upgrade.
        const Json piece = Json::Parse(pieces.Text(1));
        for (const Json& quest : piece["Quests"].Elements())
            database.Run("INSERT OR IGNORE INTO quests (UserId, Quest, Status, Progress, CompletedAt, ResetsAt)"
                         " VALUES (?, ?, ?, ?, ?, ?)",
                         pieces.Number(0), quest["StorageQuestId"].AsInteger(),
                         FormerRules::QuestStatusOf(quest["QuestStatus"].AsText()), quest["Progress"].AsInteger(),
                         quest["CompletedAt"].AsInteger(), quest["ResetsAt"].AsInteger());
        // A deed is only kept if its action has a number.
        for (const Json& deed : piece["Done"].Elements())
            if (const auto action = FormerRules::QuestActionOf(deed["Action"].AsText()))
                database.Run("INSERT OR IGNORE INTO deeds VALUES (?, ?, ?, ?)", pieces.Number(0), *action,
                             deed["Value"].AsInteger(), deed["Count"].AsInteger());
    }
    // Only after the loop, whose query still reads these rows.
    database.Run("DELETE FROM parts WHERE name = 'QuestState'");
}

// The order of names now includes the letters of all scripts.
void SortNamesAnew(Database& database) {
    // Rebuilds the indexes that use this collation. Their entries were sorted by the old order,
    // and a search that compares in the new one would turn the wrong way and miss names. "Ä" and
    // "ä", for example, were different before and are equal now.
    database.Run("REINDEX NOCASE");
}

// Only the keys change. The values, such as the tokens of devices, are kept as they are.
Json WithDigestsAsKeys(const Json& object) {
    Json hidden(Json::Object{});
    for (const auto& [key, value] : object.Members())
        hidden.Push(FormerRules::DigestOf(key), value);
    return hidden;
}

// Anybody who knows a login or a device can play with it, so the store keeps only digests.
void HideLogins(Database& database) {
    // The logins are held in memory while their table is dropped and made again, because the new
    // one has other columns under the same name. The clear text is needed once more for the kind
    // and the start, which can't be found from a digest.
    std::map<std::string, std::int64_t> accounts;
    for (auto rows = database.Query("SELECT login, account FROM logins"); rows.Next();)
        accounts[rows.Text(0)] = rows.Number(1);
    RunAll(database, {"DROP TABLE logins", "CREATE TABLE logins (login TEXT PRIMARY KEY, account INTEGER NOT NULL,"
                                           " kind INTEGER NOT NULL, start TEXT NOT NULL) WITHOUT ROWID"});
    for (const auto& [login, account] : accounts) {
        const std::string digest = FormerRules::DigestOf(login);
        database.Run("INSERT INTO logins VALUES (?, ?, ?, ?)", digest, account, FormerRules::KindOf(login),
                     FormerRules::StartOf(login));
        // Answers are found by login, so they must change together with it. Otherwise a repeated
        // request would no longer find its stored answer.
        database.Run("UPDATE answers SET login = ? WHERE login = ?", digest, login);
    }
    // Collected first, because the updates change the very column that this query reads. DISTINCT
    // saves work, as one update covers all orders of a customer.
    std::vector<std::string> customers;
    for (auto rows = database.Query("SELECT DISTINCT Customer FROM orders"); rows.Next();)
        customers.push_back(rows.Text(0));
    for (const std::string& device : customers)
        database.Run("UPDATE orders SET Customer = ? WHERE Customer = ?", FormerRules::DigestOf(device), device);
    // Also collected first, since KeepPiece writes into the table that is being read.
    std::vector<std::int64_t> reached;
    for (auto rows = database.Query("SELECT account FROM parts WHERE name = 'DevicesState'"); rows.Next();)
        reached.push_back(rows.Number(0));
    for (const std::int64_t account : reached) {
        Json devices = PieceOf(database, account, "DevicesState");
        // The other members of the piece are kept, because only this one has devices as its keys.
        devices.Set("TokenOfDevice", WithDigestsAsKeys(devices["TokenOfDevice"]));
        KeepPiece(database, account, "DevicesState", devices);
    }
}

// Backups know by the number of the last transaction how new a store is.
void NumberTransactions(Database& database) {
    // ALTER TABLE can't add a primary key, so the table is made anew and its only row copied with
    // Id 1. The key has another effect: SQLite's sessions skip tables without one, so Recording
    // includes changes of the clock only in this form. The count of transactions begins at 0.
    RunAll(database, {"ALTER TABLE clock RENAME TO formerClock",
                      "CREATE TABLE clock (Id INTEGER PRIMARY KEY, Ahead INTEGER NOT NULL, Reached INTEGER NOT NULL,"
                      " Transactions INTEGER NOT NULL)",
                      "INSERT INTO clock SELECT 1, Ahead, Reached, 0 FROM formerClock", "DROP TABLE formerClock"});
}

// These were one piece of JSON, which the server read for each request of a player who had signed in by e-mail.
void GiveEachEmailTokenItsRow(Database& database) {
    database.Run("CREATE TABLE emailTokens (Digest TEXT PRIMARY KEY) WITHOUT ROWID");
    // Account 0 stands for no player; this piece belongs to the server as a whole.
    const Json piece = PieceOf(database, 0, "EmailLoginState");
    // The digest is the key, so a token that is listed twice gets one row.
    for (const Json& digest : piece["Tokens"].Elements())
        database.Run("INSERT OR IGNORE INTO emailTokens VALUES (?)", digest.AsText());
    database.Run("DELETE FROM parts WHERE account = 0 AND name = 'EmailLoginState'");
}

// Earlier versions never deleted fights without players, nor the scores of their fighters.
void ForgetFightsOfOthers(Database& database) {
    // One real player on either side is enough to keep a fight. A side without an owner is NULL,
    // which matches no manager.
    constexpr auto hasPlayer = "EXISTS (SELECT 1 FROM managers WHERE managers.Id IN (RedUserId, BlueUserId)"
                               " AND NOT IsMadeUp)";
    // Fights in a bracket that still exists are kept even without a player, as the bracket refers
    // to their results.
    constexpr auto isInTree = "Category IN (42, 43, 50) AND EXISTS (SELECT 1 FROM tournamentBrackets"
                              " WHERE tournamentBrackets.Id = Subject)";
    // All four conditions must hold: no record, no player, no bracket and State 2. NOT IN would
    // reject every row if the list contained NULL, but Fight is an integer key and can't be NULL.
    database.Run(std::string("DELETE FROM fights WHERE Id NOT IN (SELECT Fight FROM records) AND NOT ") + hasPlayer +
                 " AND NOT (" + isInTree + ") AND State = 2");
    // Must follow the deletion of fights, on which it depends. A score names its fighters in a
    // fixed order while a fight may have them in either corner, so both orders are compared. One
    // remaining fight of the pair keeps the score.
    database.Run(
        "DELETE FROM scores WHERE NOT EXISTS (SELECT 1 FROM fights WHERE (RedId = FirstId AND BlueId = SecondId)"
        " OR (RedId = SecondId AND BlueId = FirstId))");
}

// The index ordersByCustomer begins with Customer, so it doesn't help to find orders by State
// alone.
void FindOrdersByState(Database& database) {
    database.Run("CREATE INDEX ordersByState ON orders (State)");
}

// A machine whose clock was wrong must not change how far the world is ahead of it.
void RememberMachineTime(Database& database) {
    // The world's time is the machine's time plus Ahead, so the last machine time follows by
    // subtraction: with Reached 1000 and Ahead 300, it is 700. The default 0 only lasts until the
    // second statement.
    RunAll(database, {"ALTER TABLE clock ADD COLUMN Machine INTEGER NOT NULL DEFAULT 0",
                      "UPDATE clock SET Machine = Reached - Ahead"});
}

// Also a second place for the logins: without them, a player whose store is damaged can't return.
void FindLoginsByAccount(Database& database) {
    // A table WITHOUT ROWID adds its key to each index entry. This index therefore holds login,
    // account, kind and start, which are all the columns of the table.
    database.Run("CREATE INDEX loginsByAccount ON logins (account, kind, start)");
}

// Three series of achievements began with their last step. Players who have finished it get the credits of the others.
// For everybody else the series begins again with its first step.
void PayLostAchievements(Database& database) {
    // The BaseItemId of the item that is paid.
    constexpr std::int64_t credits = 1001;
    struct Series {
        std::int64_t last;
        std::int64_t lost;
    };
    for (const auto& [last, lost] : {Series{2147, 155}, Series{2155, 245}, Series{2160, 90}}) {
        std::vector<std::int64_t> players;
        // The list is complete before any wallet is changed. Only quests with the status 3,
        // "Rewarded", count as finished.
        for (auto rows = database.Query("SELECT UserId FROM quests WHERE Quest = ? AND Status = ?", last,
                                        *FormerRules::QuestStatusOf("Rewarded"));
             rows.Next();)
            players.push_back(rows.Number(0));
        for (const std::int64_t player : players) {
            // Read anew for each series, so a player who has finished several gets the sum. With
            // 40 credits, the first two series give 40 + 155 + 245 = 440.
            const Json wallet = PieceOf(database, player, "WalletState");
            Json items(Json::Array{});
            // Each item is a copy, since the wallet itself is constant. All items are appended,
            // changed or not, so the order and the other counts stay.
            for (Json item : wallet["Items"].Elements()) {
                if (item["BaseItemId"].AsInteger() == credits) item.Set("Count", item["Count"].AsInteger() + lost);
                items.Append(std::move(item));
            }
            Json paid = wallet;
            paid.Set("Items", std::move(items));
            KeepPiece(database, player, "WalletState", paid);
        }
        // Without its row, the series has no state left and can start anew. Rows that are
        // "Rewarded" stay, so these players aren't led through it again.
        database.Run("DELETE FROM quests WHERE Quest = ? AND Status <> ?", last,
                     *FormerRules::QuestStatusOf("Rewarded"));
    }
}

// Fighters only get a place and a prize if they remember the championship in which they have fought. Earlier versions
// noted it at the end.
void RememberRunningChampionship(Database& database) {
    constexpr int championsFight = 11;
    // The subquery `running` gives the championship that isn't over, with its start taken from the
    // JSON. If there is none, it has no rows and no fighter changes. Otherwise json_set adds the
    // id to each fighter who is red in a fight of this category since the start, or replaces an
    // older one.
    database.Run("UPDATE fighters SET Rest = json_set(Rest, '$.LastChampionship', running.Id)"
                 " FROM (SELECT Id, json_extract(Rest, '$.Starts') AS Starts FROM eventInstances"
                 " WHERE EventId = ? AND NOT IsOver) AS running WHERE fighters.Id IN"
                 " (SELECT RedId FROM fights WHERE Category = ? AND Subject = 0 AND Date >= Starts)",
                 FormerRules::ChampionshipEvent, championsFight);
}

// Players get in a letter what they don't collect in time. Earlier versions have planned none for events that are over.
void SendRewardsOfEndedEvents(Database& database) {
    std::map<std::int64_t, std::int64_t> letters; // their time, by event
    // Events whose rewards can't be collected have a time of 0 and are left out. For event 19 with
    // Ends 1000, the letter is due at 1000 + 1,209,600 - 1 = 1,210,599.
    for (auto ended = database.Query("SELECT Id, EventId, Ends FROM eventInstances WHERE IsOver"); ended.Next();)
        if (const std::int64_t open = FormerRules::TimeToCollect(ended.Number(1)); open > 0)
            // One second earlier than for later events, because the next run may begin at the end.
            letters[ended.Number(0)] = ended.Number(2) + open - 1;
    // Reached counts ten millionths of a second since the year 1, and Due counts seconds since
    // 2000. For a Reached of 638,000,000,000,000,000, the division gives 63,800,000,000 and the
    // subtraction 717,718,400. A letter is only planned if its time is later than that. A job
    // already planned for the same event stays as it is.
    for (const auto& [event, time] : letters)
        database.Run("INSERT OR IGNORE INTO jobs (Due, Kind, Subject, Argument, Every, Progress)"
                     " SELECT ?1, 'SendEventRewards', ?2, '', 0, 0 FROM clock WHERE ?1 > Reached / 10000000 - ?3",
                     time, event, FormerRules::Year2000);
}

// Without a player's last action, the server can't know whether a response that it repeats is still true.
void NameActorsOfAnswers(Database& database) {
    // Answers from before get actor 0, as their player isn't known from the row.
    RunAll(database, {"ALTER TABLE answers ADD COLUMN actor INTEGER NOT NULL DEFAULT 0",
                      "CREATE INDEX answersByActor ON answers (actor)"});
}

// A response is only repeated to a player who tries again soon.
void DateAnswers(Database& database) {
    // Existing answers get time 0, so they count as very old and not as recent.
    database.Run("ALTER TABLE answers ADD COLUMN time INTEGER NOT NULL DEFAULT 0");
}

// The usual game plan now follows a fighter's skills until the player changes it. Earlier versions saved one for the
// style when the player recruited the fighter.
void ForgetUnchangedPlans(Database& database) {
    // The position in FirstPlans is the number of the style, and a fighter without one counts as
    // 0. The values of the saved plan are joined to one text, so [0, 2, 3, …] becomes "023…", and
    // the plan is removed only if this equals the first plan of the same style. One changed value
    // is enough to keep it. Without a saved plan, the joined text is NULL, which equals nothing,
    // and the fighter stays unchanged.
    for (std::size_t style = 0; style < FormerRules::FirstPlans.size(); ++style)
        database.Run("UPDATE fighters SET Rest = json_remove(Rest, '$.GamePlans.Default') WHERE Seed = 0"
                     " AND ifnull(json_extract(Rest, '$.FighterBackgroundId'), 0) = ?"
                     " AND (SELECT group_concat(value, '') FROM json_each(Rest, '$.GamePlans.Default')) = ?",
                     static_cast<std::int64_t>(style), FormerRules::FirstPlans.at(style));
}

// Earlier versions left fighters who switched their weight class in the ranking of the old one too.
void RankFightersInOneClass(Database& database) {
    // Whole-number division by 10000 selects the boards 30000 to 39999. A fighter of class 4 who
    // is on boards 30003 and 30004 loses the first entry. For a fighter who no longer exists, the
    // class is NULL; IS NOT also deletes that entry, while <> would keep it. The bands are counted
    // afterwards, and one that lost all its members stays with 0.
    RunAll(database, {"DELETE FROM rankings WHERE Board / 10000 = 3"
                      " AND Board IS NOT 30000 + (SELECT WeightClass FROM fighters WHERE Id = Who)",
                      "UPDATE rankingBands SET Members = (SELECT COUNT(*) FROM rankings"
                      " WHERE rankings.Board = rankingBands.Board AND rankings.Band = rankingBands.Band)"});
}

// The steps from each version to the next. Never change a released step: it may only use SQL, Json and FormerRules. Add
// new ones at the end.
constexpr std::array steps{AccountsWithPieces,
                           ShareManagersAndFighters,
                           RankManagers,
                           MakeTeamsAndFriends,
                           MakeCards,
                           RankFighters,
                           MakeEvents,
                           MakeArena,
                           MakeEventScores,
                           MakeShop,
                           MakeWorlds,
                           MakeTournaments,
                           MakeTeamMembers,
                           MakeTeamBosses,
                           MakeChat,
                           MakeTeamSeasons,
                           MakeHelpDesk,
                           FindByDivision,
                           GiveEachQuestItsRow,
                           SortNamesAnew,
                           HideLogins,
                           NumberTransactions,
                           GiveEachEmailTokenItsRow,
                           ForgetFightsOfOthers,
                           FindOrdersByState,
                           RememberMachineTime,
                           FindLoginsByAccount,
                           PayLostAchievements,
                           RememberRunningChampionship,
                           SendRewardsOfEndedEvents,
                           NameActorsOfAnswers,
                           DateAnswers,
                           ForgetUnchangedPlans,
                           RankFightersInOneClass};

}

// Call this outside a transaction: VACUUM can't run within one, and each step begins its own.
void BringUpToDate(Database& database, const std::filesystem::path& file) {
    const int version = database.SchemaVersion();
    // The usual case at a start. It returns before the copy, so a store that is up to date costs
    // only one query.
    if (version == std::ssize(steps)) return;
    if (version > std::ssize(steps))
        throw StoreError(StoreError::Cause::Newer, file.string() + " was written by a newer version of the game.");
    // A new file has no tables and therefore nothing worth copying.
    if (!database.IsEmpty()) {
        // Named after the version it contains: version 12 of "world" becomes "world.12", so copies
        // of different versions don't replace each other.
        const std::string copy = file.string() + "." + std::to_string(version);
        // VACUUM INTO refuses a file that already has content, such as one from an upgrade that
        // was interrupted.
        std::filesystem::remove(copy);
        // Reads through SQLite, so the copy also has what is still in the log. Copying the main
        // file alone would miss that.
        database.Run("VACUUM INTO ?", copy);
    }
    Migrate(database, std::ssize(steps));
}

void Migrate(Database& database, std::ptrdiff_t version) {
    // Limits the wanted version to the existing steps. A smaller one stops the upgrade earlier.
    const auto end = std::min(steps.size(), static_cast<std::size_t>(version));
    // The step at position 0 leads from version 0 to 1. If the store already has the wanted
    // version or a later one, nothing runs; there is no way back.
    for (auto step = static_cast<std::size_t>(database.SchemaVersion()); step < end; ++step)
        database.InTransaction([&] {
            steps[step](database);
            // Within the step's transaction, so either both the changes and the number are stored
            // or neither. Otherwise a step could run twice, and most of them would fail on tables
            // or columns that already exist.
            database.SetSchemaVersion(static_cast<int>(step) + 1);
        });
}

}
