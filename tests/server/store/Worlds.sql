-- version 0
-- accounts
CREATE TABLE accounts (id INTEGER PRIMARY KEY, created INTEGER NOT NULL);
INSERT INTO accounts VALUES (1, 851376340);
-- answers
CREATE TABLE answers (number INTEGER PRIMARY KEY, login TEXT, request TEXT, answer BLOB, UNIQUE (login, request));
INSERT INTO answers VALUES (1, 'beginnerGuest', 'r1', X'0102');
-- logins
CREATE TABLE logins (login TEXT PRIMARY KEY, account INTEGER NOT NULL REFERENCES accounts) WITHOUT ROWID;
INSERT INTO logins VALUES ('beginnerGuest', 1);
-- parts
CREATE TABLE parts (account INTEGER, name TEXT, json TEXT, PRIMARY KEY (account, name)) WITHOUT ROWID;
INSERT INTO parts VALUES (1, 'AccountState', '{"ManagerName":"Gonzalo Jenkins","GymName":"Rampart Gym","NationalityId":1,"ShowVipStatus":false,"FightersArePrivate":false,"ClientData":[255],"OnboardingCompletedTicks":639336579403092951,"Cohorts":[],"Unlocks":[8,26]}');
INSERT INTO parts VALUES (1, 'BonusState', '{"ClaimedDailyWebRewards":[],"ClaimedGrowthFundRewards":[],"JoinedSocials":[],"OpenedChests":[],"UnlockedAssets":[]}');
INSERT INTO parts VALUES (1, 'DevicesState', '{"TokenOfDevice":{"phone-1":"push-1"}}');
INSERT INTO parts VALUES (1, 'GymState', '{"Current":1,"Owned":[1],"Items":[{"Changed":851376340,"Generated":851376340,"Frozen":0,"Current":0,"Id":1,"StorageItemId":1,"HasEntranceConnection":false,"UnCollectedPrestige":0},{"Changed":851376340,"Generated":851376340,"Frozen":0,"Current":0,"Id":2,"StorageItemId":2,"HasEntranceConnection":false,"UnCollectedPrestige":0}],"Trainers":[{"Created":851376340,"StorageTrainerId":1},{"Created":851376340,"StorageTrainerId":2}],"LastItemId":2}');
INSERT INTO parts VALUES (1, 'MentalTrainingState', '{"Abilities":[{"AbilityId":2,"LevelId":3,"FighterId":10002}],"PurchaseDay":0,"PurchasesOnThatDay":0}');
INSERT INTO parts VALUES (1, 'QuestState', '{"Quests":[{"CompletedAt":0,"Progress":0,"QuestStatus":"InProgress","StorageQuestId":101,"ResetsAt":0},{"CompletedAt":0,"Progress":0,"QuestStatus":"InProgress","StorageQuestId":102,"ResetsAt":0},{"CompletedAt":0,"Progress":0,"QuestStatus":"InProgress","StorageQuestId":103,"ResetsAt":0},{"CompletedAt":0,"Progress":0,"QuestStatus":"InProgress","StorageQuestId":104,"ResetsAt":0},{"CompletedAt":0,"Progress":0,"QuestStatus":"InProgress","StorageQuestId":105,"ResetsAt":0},{"CompletedAt":0,"Progress":0,"QuestStatus":"InProgress","StorageQuestId":100,"ResetsAt":0}],"Done":[{"Action":"TrainFighter","Count":7,"Value":2}]}');
INSERT INTO parts VALUES (1, 'RosterState', '{"Fighters":[{"Id":10001,"Info":{"Age":21,"CityId":0,"EthnicityId":0,"FirstName":"Layla","Height":181,"LastName":"Bouzid","NatonalityId":67,"Weight":62.0,"Gender":2,"SkinType":6,"AssetColors":{}},"IsRecruited":true,"Records":[],"MaxHealth":621,"MaxEnergy":100,"GVGFighter":false,"ActivityState":9,"LastTrainingTime":0,"RestedSurplus":0,"SumSkills":66,"UserId":1,"LastStaminaValue":94.00880573546455,"StaminaRecalculationDate":851376341,"LastFightclubDate":0,"MaxStaminaCap":100.0,"BonusStaminaRecoverySpeed":0.0,"SumBaseStats":30,"Division":0,"TeamId":0,"FighterBackgroundId":0,"GrandChampionTickets":0,"TimesLeftToBuyGrandChampionTickets":0,"MaxSumSkills":66,"PreviousDivision":0,"GcRegistrationStatus":"NeverRegistered","TeamOfficialTournamentJoins":0,"TeamFightClubJoins":0,"Role":"User"},{"Id":10002,"Info":{"Age":28,"CityId":0,"EthnicityId":0,"FirstName":"Devin","Height":185,"LastName":"Ortega","NatonalityId":1,"Weight":70.0,"Gender":1,"SkinType":2,"AssetColors":{}},"IsRecruited":true,"Records":[],"MaxHealth":621,"MaxEnergy":100,"GVGFighter":false,"ActivityState":1,"LastTrainingTime":0,"RestedSurplus":0,"SumSkills":60,"UserId":1,"LastStaminaValue":100.0,"StaminaRecalculationDate":851376340,"LastFightclubDate":0,"MaxStaminaCap":100.0,"BonusStaminaRecoverySpeed":0.0,"SumBaseStats":30,"Division":0,"TeamId":0,"FighterBackgroundId":0,"GrandChampionTickets":0,"TimesLeftToBuyGrandChampionTickets":0,"MaxSumSkills":60,"PreviousDivision":0,"GcRegistrationStatus":"NeverRegistered","TeamOfficialTournamentJoins":0,"TeamFightClubJoins":0,"Role":"User"}],"LastFighterId":10002}');
INSERT INTO parts VALUES (1, 'TrainingState', '{"Trainings":[{"Created":851376341,"FighterId":10001,"GymItemId":2,"StorageTrainerId":2,"StorageTrainingId":2,"FinishesAt":851376371,"TrainingFlag":0,"Multiplier":1,"SKillId":2,"InitialSkillPoints":11,"InitialSumSkillPoints":66}],"Skills":[{"SkillId":1,"SkillPoints":5,"FighterId":10001},{"SkillId":2,"SkillPoints":11,"FighterId":10001},{"SkillId":3,"SkillPoints":5,"FighterId":10001},{"SkillId":7,"SkillPoints":5,"FighterId":10001},{"SkillId":8,"SkillPoints":4,"FighterId":10001},{"SkillId":9,"SkillPoints":4,"FighterId":10001},{"SkillId":10,"SkillPoints":4,"FighterId":10001},{"SkillId":11,"SkillPoints":4,"FighterId":10001},{"SkillId":12,"SkillPoints":4,"FighterId":10001},{"SkillId":13,"SkillPoints":4,"FighterId":10001},{"SkillId":14,"SkillPoints":4,"FighterId":10001},{"SkillId":15,"SkillPoints":4,"FighterId":10001},{"SkillId":16,"SkillPoints":4,"FighterId":10001},{"SkillId":17,"SkillPoints":4,"FighterId":10001},{"SkillId":4,"SkillPoints":10,"FighterId":10001},{"SkillId":5,"SkillPoints":10,"FighterId":10001},{"SkillId":6,"SkillPoints":10,"FighterId":10001}]}');
INSERT INTO parts VALUES (1, 'WalletState', '{"Items":[{"BaseItemId":1000,"Count":3000},{"BaseItemId":1001,"Count":99},{"BaseItemId":1002,"Count":0},{"BaseItemId":1012,"Count":2},{"BaseItemId":1017,"Count":10},{"BaseItemId":1028,"Count":3},{"BaseItemId":1024,"Count":10},{"BaseItemId":1027,"Count":1},{"BaseItemId":1030,"Count":0},{"BaseItemId":1010,"Count":1},{"BaseItemId":1019,"Count":0},{"BaseItemId":6000,"Count":3},{"BaseItemId":1016,"Count":1},{"BaseItemId":1039,"Count":0}]}');
-- version 1
-- version 2
-- accounts
-- clock
CREATE TABLE clock (Ahead INTEGER NOT NULL, Reached INTEGER NOT NULL);
INSERT INTO clock VALUES (0, 0);
-- fighters
CREATE TABLE fighters (Id INTEGER PRIMARY KEY AUTOINCREMENT, UserId INTEGER, Role INTEGER NOT NULL, WeightClass INTEGER NOT NULL, Level INTEGER NOT NULL, SumSkills INTEGER NOT NULL, ActivityState INTEGER NOT NULL, Rating REAL NOT NULL, Division INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX fightersByOwner ON fighters (UserId);
CREATE INDEX fightersByRating ON fighters (Role, WeightClass, Rating);
CREATE INDEX fightersByStrength ON fighters (Role, WeightClass, SumSkills);
INSERT INTO fighters VALUES (1000000, 1, 0, 3, 1, 66, 9, 0.0, 0, '{"Info":{"Age":21,"CityId":0,"EthnicityId":0,"FirstName":"Layla","Height":181,"LastName":"Bouzid","NatonalityId":67,"Weight":62.0,"Gender":2,"SkinType":6,"AssetColors":{}},"IsRecruited":true,"Records":[],"MaxHealth":621,"MaxEnergy":100,"GVGFighter":false,"LastTrainingTime":0,"RestedSurplus":0,"LastStaminaValue":94.00880573546455,"StaminaRecalculationDate":851376341,"LastFightclubDate":0,"MaxStaminaCap":100.0,"BonusStaminaRecoverySpeed":0.0,"SumBaseStats":30,"TeamId":0,"FighterBackgroundId":0,"GrandChampionTickets":0,"TimesLeftToBuyGrandChampionTickets":0,"MaxSumSkills":66,"PreviousDivision":0,"GcRegistrationStatus":"NeverRegistered","TeamOfficialTournamentJoins":0,"TeamFightClubJoins":0,"Skills":{"1":5,"2":11,"3":5,"7":5,"8":4,"9":4,"10":4,"11":4,"12":4,"13":4,"14":4,"15":4,"16":4,"17":4,"4":10,"5":10,"6":10},"Abilities":{}}');
INSERT INTO fighters VALUES (1000001, 1, 0, 4, 1, 60, 1, 0.0, 0, '{"Info":{"Age":28,"CityId":0,"EthnicityId":0,"FirstName":"Devin","Height":185,"LastName":"Ortega","NatonalityId":1,"Weight":70.0,"Gender":1,"SkinType":2,"AssetColors":{}},"IsRecruited":true,"Records":[],"MaxHealth":621,"MaxEnergy":100,"GVGFighter":false,"LastTrainingTime":0,"RestedSurplus":0,"LastStaminaValue":100.0,"StaminaRecalculationDate":851376340,"LastFightclubDate":0,"MaxStaminaCap":100.0,"BonusStaminaRecoverySpeed":0.0,"SumBaseStats":30,"TeamId":0,"FighterBackgroundId":0,"GrandChampionTickets":0,"TimesLeftToBuyGrandChampionTickets":0,"MaxSumSkills":60,"PreviousDivision":0,"GcRegistrationStatus":"NeverRegistered","TeamOfficialTournamentJoins":0,"TeamFightClubJoins":0,"Skills":{"1":5,"2":5,"3":5,"7":5,"8":4,"9":4,"10":4,"11":4,"12":4,"13":4,"14":4,"15":4,"16":4,"17":4,"4":10,"5":10,"6":10},"Abilities":{"2":3}}');
INSERT INTO fighters VALUES (1000002, 1, 0, 5, 1, 70, 1, 350.5, 0, '{"Skills":{"1":70}}');
-- fights
CREATE TABLE fights (Id INTEGER PRIMARY KEY AUTOINCREMENT, RedId INTEGER NOT NULL, BlueId INTEGER NOT NULL, RedUserId INTEGER, BlueUserId INTEGER, Category INTEGER NOT NULL, Subject INTEGER NOT NULL, Date INTEGER NOT NULL, State INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX fightsBySubject ON fights (Category, Subject);
CREATE INDEX fightsOfBlue ON fights (BlueId, Date);
CREATE INDEX fightsOfBlueUser ON fights (BlueUserId, Date);
CREATE INDEX fightsOfRed ON fights (RedId, Date);
CREATE INDEX fightsOfRedUser ON fights (RedUserId, Date);
-- jobs
CREATE TABLE jobs (Id INTEGER PRIMARY KEY AUTOINCREMENT, Due INTEGER NOT NULL, Kind TEXT NOT NULL, Subject INTEGER NOT NULL, Argument TEXT NOT NULL, Every INTEGER NOT NULL, Progress INTEGER NOT NULL, Failures INTEGER NOT NULL DEFAULT 0, Error TEXT NOT NULL DEFAULT '', UNIQUE (Kind, Subject));
CREATE INDEX jobsByDue ON jobs (Due, Id);
-- letters
CREATE TABLE letters (Id INTEGER PRIMARY KEY AUTOINCREMENT, UserId INTEGER NOT NULL, Sent INTEGER NOT NULL, Expires INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX lettersByOwner ON letters (UserId, Sent);
-- managers
CREATE TABLE managers (Id INTEGER PRIMARY KEY AUTOINCREMENT, Created INTEGER NOT NULL DEFAULT 0, ManagerName TEXT NOT NULL DEFAULT '' COLLATE NOCASE, GymName TEXT NOT NULL DEFAULT '' COLLATE NOCASE, Points INTEGER NOT NULL DEFAULT 0, Trophies INTEGER NOT NULL DEFAULT 0, TeamId INTEGER NOT NULL DEFAULT 0, LastSeen INTEGER NOT NULL DEFAULT 0, IsMadeUp INTEGER NOT NULL DEFAULT 0, Rest TEXT NOT NULL DEFAULT '{}');
CREATE INDEX managersByName ON managers (ManagerName);
CREATE INDEX managersByPoints ON managers (Points);
CREATE INDEX managersByTeam ON managers (TeamId) WHERE TeamId <> 0;
CREATE INDEX managersByTrophies ON managers (Trophies);
INSERT INTO managers VALUES (1, 851376340, 'Gonzalo Jenkins', 'Rampart Gym', 0, 0, 0, 851376340, 0, '{"NationalityId":1,"ShowVipStatus":false,"FightersArePrivate":false,"Gym":1}');
-- parts
CREATE TABLE parts (account INTEGER, name TEXT, json TEXT, PRIMARY KEY (account, name)) WITHOUT ROWID;
INSERT INTO parts VALUES (1, 'AccountState', '{"ManagerName":"Gonzalo Jenkins","GymName":"Rampart Gym","NationalityId":1,"ShowVipStatus":false,"FightersArePrivate":false,"ClientData":[255],"OnboardingCompletedTicks":639336579403092951,"Cohorts":[],"Unlocks":[8,26]}');
INSERT INTO parts VALUES (1, 'BonusState', '{"ClaimedDailyWebRewards":[],"ClaimedGrowthFundRewards":[],"JoinedSocials":[],"OpenedChests":[],"UnlockedAssets":[]}');
INSERT INTO parts VALUES (1, 'DevicesState', '{"TokenOfDevice":{"phone-1":"push-1"}}');
INSERT INTO parts VALUES (1, 'GymState', '{"Current":1,"Owned":[1],"Items":[{"Changed":851376340,"Generated":851376340,"Frozen":0,"Current":0,"Id":1,"StorageItemId":1,"HasEntranceConnection":false,"UnCollectedPrestige":0},{"Changed":851376340,"Generated":851376340,"Frozen":0,"Current":0,"Id":2,"StorageItemId":2,"HasEntranceConnection":false,"UnCollectedPrestige":0}],"Trainers":[{"Created":851376340,"StorageTrainerId":1},{"Created":851376340,"StorageTrainerId":2}],"LastItemId":2}');
INSERT INTO parts VALUES (1, 'MentalTrainingState', '{"PurchaseDay":0,"PurchasesOnThatDay":0}');
INSERT INTO parts VALUES (1, 'QuestState', '{"Quests":[{"CompletedAt":0,"Progress":0,"QuestStatus":"InProgress","StorageQuestId":101,"ResetsAt":0},{"CompletedAt":0,"Progress":0,"QuestStatus":"InProgress","StorageQuestId":102,"ResetsAt":0},{"CompletedAt":0,"Progress":0,"QuestStatus":"InProgress","StorageQuestId":103,"ResetsAt":0},{"CompletedAt":0,"Progress":0,"QuestStatus":"InProgress","StorageQuestId":104,"ResetsAt":0},{"CompletedAt":0,"Progress":0,"QuestStatus":"InProgress","StorageQuestId":105,"ResetsAt":0},{"CompletedAt":0,"Progress":0,"QuestStatus":"InProgress","StorageQuestId":100,"ResetsAt":0}],"Done":[{"Action":"TrainFighter","Count":7,"Value":2}]}');
INSERT INTO parts VALUES (1, 'TrainingState', '{"Trainings":[{"Created":851376341,"FighterId":1000000,"GymItemId":2,"StorageTrainerId":2,"StorageTrainingId":2,"FinishesAt":851376371,"TrainingFlag":0,"Multiplier":1,"SKillId":2,"InitialSkillPoints":11,"InitialSumSkillPoints":66}]}');
INSERT INTO parts VALUES (1, 'WalletState', '{"Items":[{"BaseItemId":1000,"Count":3000},{"BaseItemId":1001,"Count":99},{"BaseItemId":1002,"Count":0},{"BaseItemId":1012,"Count":2},{"BaseItemId":1017,"Count":10},{"BaseItemId":1028,"Count":3},{"BaseItemId":1024,"Count":10},{"BaseItemId":1027,"Count":1},{"BaseItemId":1030,"Count":0},{"BaseItemId":1010,"Count":1},{"BaseItemId":1019,"Count":0},{"BaseItemId":6000,"Count":3},{"BaseItemId":1016,"Count":1},{"BaseItemId":1039,"Count":0}]}');
-- records
CREATE TABLE records (Fight INTEGER PRIMARY KEY, Date INTEGER NOT NULL, Packed BLOB NOT NULL);
CREATE INDEX recordsByDate ON records (Date);
-- scores
CREATE TABLE scores (Id INTEGER PRIMARY KEY AUTOINCREMENT, FirstId INTEGER NOT NULL, SecondId INTEGER NOT NULL, FirstWins INTEGER NOT NULL, SecondWins INTEGER NOT NULL, LastWinnerId INTEGER NOT NULL, Rest TEXT NOT NULL, UNIQUE (FirstId, SecondId));
CREATE INDEX scoresOfSecond ON scores (SecondId);
-- version 3
-- rankingBands
CREATE TABLE rankingBands (Board INTEGER, Band INTEGER, Members INTEGER NOT NULL, PRIMARY KEY (Board, Band)) WITHOUT ROWID;
-- rankings
CREATE TABLE rankings (Board INTEGER, Who INTEGER, Band INTEGER NOT NULL, Points INTEGER NOT NULL, PRIMARY KEY (Board, Who)) WITHOUT ROWID;
CREATE INDEX rankingsByPlace ON rankings (Board, Band, Points, Who);
-- version 4
-- fighters
CREATE TABLE fighters (Id INTEGER PRIMARY KEY AUTOINCREMENT, UserId INTEGER, Role INTEGER NOT NULL, WeightClass INTEGER NOT NULL, Level INTEGER NOT NULL, SumSkills INTEGER NOT NULL, ActivityState INTEGER NOT NULL, Rating REAL NOT NULL, Division INTEGER NOT NULL, Rest TEXT NOT NULL, Seed INTEGER NOT NULL DEFAULT 0);
CREATE INDEX fightersByOwner ON fighters (UserId);
CREATE INDEX fightersByRating ON fighters (Role, WeightClass, Rating);
CREATE INDEX fightersByStrength ON fighters (Role, WeightClass, SumSkills);
INSERT INTO fighters VALUES (1000000, 1, 0, 3, 1, 66, 9, 0.0, 0, '{"Info":{"Age":21,"CityId":0,"EthnicityId":0,"FirstName":"Layla","Height":181,"LastName":"Bouzid","NatonalityId":67,"Weight":62.0,"Gender":2,"SkinType":6,"AssetColors":{}},"IsRecruited":true,"Records":[],"MaxHealth":621,"MaxEnergy":100,"GVGFighter":false,"LastTrainingTime":0,"RestedSurplus":0,"LastStaminaValue":94.00880573546455,"StaminaRecalculationDate":851376341,"LastFightclubDate":0,"MaxStaminaCap":100.0,"BonusStaminaRecoverySpeed":0.0,"SumBaseStats":30,"TeamId":0,"FighterBackgroundId":0,"GrandChampionTickets":0,"TimesLeftToBuyGrandChampionTickets":0,"MaxSumSkills":66,"PreviousDivision":0,"GcRegistrationStatus":"NeverRegistered","TeamOfficialTournamentJoins":0,"TeamFightClubJoins":0,"Skills":{"1":5,"2":11,"3":5,"7":5,"8":4,"9":4,"10":4,"11":4,"12":4,"13":4,"14":4,"15":4,"16":4,"17":4,"4":10,"5":10,"6":10},"Abilities":{}}', 0);
INSERT INTO fighters VALUES (1000001, 1, 0, 4, 1, 60, 1, 0.0, 0, '{"Info":{"Age":28,"CityId":0,"EthnicityId":0,"FirstName":"Devin","Height":185,"LastName":"Ortega","NatonalityId":1,"Weight":70.0,"Gender":1,"SkinType":2,"AssetColors":{}},"IsRecruited":true,"Records":[],"MaxHealth":621,"MaxEnergy":100,"GVGFighter":false,"LastTrainingTime":0,"RestedSurplus":0,"LastStaminaValue":100.0,"StaminaRecalculationDate":851376340,"LastFightclubDate":0,"MaxStaminaCap":100.0,"BonusStaminaRecoverySpeed":0.0,"SumBaseStats":30,"TeamId":0,"FighterBackgroundId":0,"GrandChampionTickets":0,"TimesLeftToBuyGrandChampionTickets":0,"MaxSumSkills":60,"PreviousDivision":0,"GcRegistrationStatus":"NeverRegistered","TeamOfficialTournamentJoins":0,"TeamFightClubJoins":0,"Skills":{"1":5,"2":5,"3":5,"7":5,"8":4,"9":4,"10":4,"11":4,"12":4,"13":4,"14":4,"15":4,"16":4,"17":4,"4":10,"5":10,"6":10},"Abilities":{"2":3}}', 0);
INSERT INTO fighters VALUES (1000002, 1, 0, 5, 1, 70, 1, 350.5, 0, '{"Skills":{"1":70}}', 0);
-- managers
CREATE TABLE managers (Id INTEGER PRIMARY KEY AUTOINCREMENT, Created INTEGER NOT NULL DEFAULT 0, ManagerName TEXT NOT NULL DEFAULT '' COLLATE NOCASE, GymName TEXT NOT NULL DEFAULT '' COLLATE NOCASE, Points INTEGER NOT NULL DEFAULT 0, Trophies INTEGER NOT NULL DEFAULT 0, TeamId INTEGER NOT NULL DEFAULT 0, LastSeen INTEGER NOT NULL DEFAULT 0, IsMadeUp INTEGER NOT NULL DEFAULT 0, Rest TEXT NOT NULL DEFAULT '{}');
CREATE INDEX managersByGymName ON managers (GymName);
CREATE INDEX managersByName ON managers (ManagerName);
CREATE INDEX managersByPoints ON managers (Points);
CREATE INDEX managersByTeam ON managers (TeamId) WHERE TeamId <> 0;
CREATE INDEX managersByTrophies ON managers (Trophies);
INSERT INTO managers VALUES (1, 851376340, 'Gonzalo Jenkins', 'Rampart Gym', 0, 0, 0, 851376340, 0, '{"NationalityId":1,"ShowVipStatus":false,"FightersArePrivate":false,"Gym":1}');
INSERT INTO managers VALUES (2, 851376342, 'Member 2', 'Gym 2', 0, 0, 1, 0, 0, '{}');
INSERT INTO managers VALUES (3, 851376343, 'Member 3', 'Gym 3', 0, 0, 1, 0, 0, '{}');
INSERT INTO managers VALUES (4, 851376344, 'Member 4', 'Gym 4', 0, 0, 1, 0, 0, '{}');
INSERT INTO managers VALUES (5, 851376345, 'Member 5', 'Gym 5', 0, 0, 1, 0, 0, '{}');
INSERT INTO managers VALUES (6, 851376346, 'Member 6', 'Gym 6', 0, 0, 1, 0, 0, '{}');
-- relations
CREATE TABLE relations (Id INTEGER PRIMARY KEY AUTOINCREMENT, UserId INTEGER NOT NULL, OtherId INTEGER NOT NULL, Status INTEGER NOT NULL, Changed INTEGER NOT NULL, Rest TEXT NOT NULL, UNIQUE (UserId, OtherId));
CREATE INDEX relationsOfOther ON relations (OtherId);
-- teams
CREATE TABLE teams (Id INTEGER PRIMARY KEY AUTOINCREMENT, Name TEXT NOT NULL COLLATE NOCASE, Tag TEXT NOT NULL COLLATE NOCASE, Rest TEXT NOT NULL);
CREATE INDEX teamsByName ON teams (Name);
INSERT INTO teams VALUES (1, 'Anvils', 'ANV', '{}');
-- version 5
-- cards
CREATE TABLE cards (Id INTEGER PRIMARY KEY AUTOINCREMENT, UserId INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX cardsByOwner ON cards (UserId);
-- version 6
-- rankingBands
CREATE TABLE rankingBands (Board INTEGER, Band INTEGER, Members INTEGER NOT NULL, PRIMARY KEY (Board, Band)) WITHOUT ROWID;
INSERT INTO rankingBands VALUES (30003, 0, 1);
INSERT INTO rankingBands VALUES (30004, 0, 2);
INSERT INTO rankingBands VALUES (30005, 135, 1);
-- rankings
CREATE TABLE rankings (Board INTEGER, Who INTEGER, Band INTEGER NOT NULL, Points INTEGER NOT NULL, PRIMARY KEY (Board, Who)) WITHOUT ROWID;
CREATE INDEX rankingsByPlace ON rankings (Board, Band, Points, Who);
INSERT INTO rankings VALUES (30003, 1000000, 0, 0);
INSERT INTO rankings VALUES (30004, 1000001, 0, 0);
INSERT INTO rankings VALUES (30004, 1000002, 0, 0);
INSERT INTO rankings VALUES (30005, 1000002, 135, 350);
-- version 7
-- eventInstances
CREATE TABLE eventInstances (Id INTEGER PRIMARY KEY AUTOINCREMENT, EventId INTEGER NOT NULL, Ends INTEGER NOT NULL, IsOver INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX eventsByRow ON eventInstances (EventId, Ends);
-- version 8
-- arenaGroups
CREATE TABLE arenaGroups (Id INTEGER PRIMARY KEY AUTOINCREMENT, Season INTEGER NOT NULL, Division INTEGER NOT NULL, WeightClass INTEGER NOT NULL, FirstFight INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX arenaGroupsOpen ON arenaGroups (Division, WeightClass) WHERE FirstFight = 0;
-- arenaMembers
CREATE TABLE arenaMembers (Id INTEGER PRIMARY KEY AUTOINCREMENT, GroupId INTEGER NOT NULL, FighterId INTEGER NOT NULL UNIQUE, UserId INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX arenaMembersByGroup ON arenaMembers (GroupId);
CREATE INDEX arenaMembersByOwner ON arenaMembers (UserId);
-- fighters
CREATE TABLE fighters (Id INTEGER PRIMARY KEY AUTOINCREMENT, UserId INTEGER, Role INTEGER NOT NULL, WeightClass INTEGER NOT NULL, Level INTEGER NOT NULL, SumSkills INTEGER NOT NULL, ActivityState INTEGER NOT NULL, Rating REAL NOT NULL, Division INTEGER NOT NULL, Rest TEXT NOT NULL, Seed INTEGER NOT NULL DEFAULT 0);
CREATE INDEX fightersByOwner ON fighters (UserId);
CREATE INDEX fightersByRating ON fighters (Role, WeightClass, Rating);
CREATE INDEX fightersByStrength ON fighters (Role, WeightClass, SumSkills);
INSERT INTO fighters VALUES (1000000, 1, 0, 3, 1, 66, 9, 0.0, 10, '{"Info":{"Age":21,"CityId":0,"EthnicityId":0,"FirstName":"Layla","Height":181,"LastName":"Bouzid","NatonalityId":67,"Weight":62.0,"Gender":2,"SkinType":6,"AssetColors":{}},"IsRecruited":true,"Records":[],"MaxHealth":621,"MaxEnergy":100,"GVGFighter":false,"LastTrainingTime":0,"RestedSurplus":0,"LastStaminaValue":94.00880573546455,"StaminaRecalculationDate":851376341,"LastFightclubDate":0,"MaxStaminaCap":100.0,"BonusStaminaRecoverySpeed":0.0,"SumBaseStats":30,"TeamId":0,"FighterBackgroundId":0,"GrandChampionTickets":0,"TimesLeftToBuyGrandChampionTickets":0,"MaxSumSkills":66,"PreviousDivision":0,"GcRegistrationStatus":"NeverRegistered","TeamOfficialTournamentJoins":0,"TeamFightClubJoins":0,"Skills":{"1":5,"2":11,"3":5,"7":5,"8":4,"9":4,"10":4,"11":4,"12":4,"13":4,"14":4,"15":4,"16":4,"17":4,"4":10,"5":10,"6":10},"Abilities":{}}', 0);
INSERT INTO fighters VALUES (1000001, 1, 0, 4, 1, 60, 1, 0.0, 10, '{"Info":{"Age":28,"CityId":0,"EthnicityId":0,"FirstName":"Devin","Height":185,"LastName":"Ortega","NatonalityId":1,"Weight":70.0,"Gender":1,"SkinType":2,"AssetColors":{}},"IsRecruited":true,"Records":[],"MaxHealth":621,"MaxEnergy":100,"GVGFighter":false,"LastTrainingTime":0,"RestedSurplus":0,"LastStaminaValue":100.0,"StaminaRecalculationDate":851376340,"LastFightclubDate":0,"MaxStaminaCap":100.0,"BonusStaminaRecoverySpeed":0.0,"SumBaseStats":30,"TeamId":0,"FighterBackgroundId":0,"GrandChampionTickets":0,"TimesLeftToBuyGrandChampionTickets":0,"MaxSumSkills":60,"PreviousDivision":0,"GcRegistrationStatus":"NeverRegistered","TeamOfficialTournamentJoins":0,"TeamFightClubJoins":0,"Skills":{"1":5,"2":5,"3":5,"7":5,"8":4,"9":4,"10":4,"11":4,"12":4,"13":4,"14":4,"15":4,"16":4,"17":4,"4":10,"5":10,"6":10},"Abilities":{"2":3}}', 0);
INSERT INTO fighters VALUES (1000002, 1, 0, 5, 1, 70, 1, 350.5, 10, '{"Skills":{"1":70}}', 0);
-- version 9
-- eventParticipants
CREATE TABLE eventParticipants (Id INTEGER PRIMARY KEY AUTOINCREMENT, InstanceId INTEGER NOT NULL, UserId INTEGER NOT NULL, Score REAL NOT NULL, Partition TEXT NOT NULL, Board INTEGER NOT NULL, Rest TEXT NOT NULL, UNIQUE (InstanceId, UserId));
CREATE INDEX participantsByScore ON eventParticipants (InstanceId, Partition, Board, Score);
CREATE INDEX participantsByUser ON eventParticipants (UserId);
-- version 10
-- orders
CREATE TABLE orders (Id INTEGER PRIMARY KEY AUTOINCREMENT, Number TEXT NOT NULL UNIQUE, Customer TEXT NOT NULL, State INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX ordersByCustomer ON orders (Customer, State);
INSERT INTO orders VALUES (1, '0a1b', 'phone-1', 1, '{}');
-- purchases
CREATE TABLE purchases (Id INTEGER PRIMARY KEY AUTOINCREMENT, TransactionId TEXT NOT NULL UNIQUE, UserId INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX purchasesByOwner ON purchases (UserId);
-- version 11
-- worlds
CREATE TABLE worlds (Account INTEGER PRIMARY KEY, Player INTEGER NOT NULL, World INTEGER NOT NULL);
CREATE INDEX worldsByPlayer ON worlds (Player);
-- version 12
-- privateTournaments
CREATE TABLE privateTournaments (Id INTEGER PRIMARY KEY AUTOINCREMENT, UserId INTEGER NOT NULL, TournamentId INTEGER NOT NULL, Status INTEGER NOT NULL, Created INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX privateTournamentsByOwner ON privateTournaments (UserId);
CREATE INDEX privateTournamentsByTree ON privateTournaments (TournamentId);
-- tournamentBrackets
CREATE TABLE tournamentBrackets (Id INTEGER PRIMARY KEY AUTOINCREMENT, TournamentId INTEGER NOT NULL, Seed INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX bracketsByTournament ON tournamentBrackets (TournamentId, Seed);
-- tournamentEntries
CREATE TABLE tournamentEntries (Id INTEGER PRIMARY KEY AUTOINCREMENT, TournamentId INTEGER NOT NULL, FighterId INTEGER NOT NULL, UserId INTEGER NOT NULL, IsPlayed INTEGER NOT NULL, IsOver INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX entriesByFighter ON tournamentEntries (FighterId);
CREATE INDEX entriesByOwner ON tournamentEntries (UserId);
CREATE INDEX entriesByTournament ON tournamentEntries (TournamentId);
-- tournaments
CREATE TABLE tournaments (Id INTEGER PRIMARY KEY AUTOINCREMENT, Category INTEGER NOT NULL, State INTEGER NOT NULL, WeightClass INTEGER NOT NULL, FighterLevel INTEGER NOT NULL, Created INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX tournamentsByKind ON tournaments (Category, State, WeightClass);
-- version 13
-- teamMembers
CREATE TABLE teamMembers (Id INTEGER PRIMARY KEY AUTOINCREMENT, TeamId INTEGER NOT NULL, UserId INTEGER NOT NULL, Level INTEGER NOT NULL, Since INTEGER NOT NULL, Rest TEXT NOT NULL DEFAULT '{}', UNIQUE (TeamId, UserId));
CREATE INDEX teamMembersByUser ON teamMembers (UserId);
INSERT INTO teamMembers VALUES (1, 1, 2, 2, 851376342, '{}');
INSERT INTO teamMembers VALUES (2, 1, 3, 4, 851376343, '{}');
INSERT INTO teamMembers VALUES (3, 1, 4, 4, 851376344, '{}');
INSERT INTO teamMembers VALUES (4, 1, 5, 1, 851376345, '{}');
INSERT INTO teamMembers VALUES (5, 1, 6, 1, 851376346, '{}');
-- teams
CREATE TABLE teams (Id INTEGER PRIMARY KEY AUTOINCREMENT, Name TEXT NOT NULL COLLATE NOCASE, Tag TEXT NOT NULL COLLATE NOCASE, Rest TEXT NOT NULL, IsPrivate INTEGER NOT NULL DEFAULT 0, MinimumGymTier INTEGER NOT NULL DEFAULT 0, MinManagerPoints INTEGER NOT NULL DEFAULT 0);
CREATE INDEX teamsByName ON teams (Name);
INSERT INTO teams VALUES (1, 'Anvils', 'ANV', '{}', 0, 0, 0);
-- version 14
-- teamBosses
CREATE TABLE teamBosses (Id INTEGER PRIMARY KEY AUTOINCREMENT, TeamId INTEGER NOT NULL, WeightClass INTEGER NOT NULL, Rest TEXT NOT NULL, UNIQUE (TeamId, WeightClass));
-- version 15
-- ignored
CREATE TABLE ignored (Id INTEGER PRIMARY KEY AUTOINCREMENT, UserId INTEGER NOT NULL, OtherId INTEGER NOT NULL, Rest TEXT NOT NULL, UNIQUE (UserId, OtherId));
-- messages
CREATE TABLE messages (Id INTEGER PRIMARY KEY AUTOINCREMENT, Channel TEXT NOT NULL, UserId INTEGER NOT NULL, OtherId INTEGER NOT NULL, Created INTEGER NOT NULL, IsUnheard INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX messagesByChannel ON messages (Channel, Id);
CREATE INDEX messagesByReader ON messages (OtherId) WHERE OtherId <> 0;
CREATE INDEX messagesByWriter ON messages (UserId, Created);
-- version 16
-- seasonFighters
CREATE TABLE seasonFighters (Id INTEGER PRIMARY KEY AUTOINCREMENT, FighterId INTEGER NOT NULL UNIQUE, TeamId INTEGER NOT NULL, UserId INTEGER NOT NULL, WeightClass INTEGER NOT NULL, Status INTEGER NOT NULL, Health REAL NOT NULL, Rests INTEGER NOT NULL, Changed INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX seasonFightersByOwner ON seasonFighters (UserId);
CREATE INDEX seasonFightersByTeam ON seasonFighters (TeamId, WeightClass);
-- seasonTeams
CREATE TABLE seasonTeams (Id INTEGER PRIMARY KEY AUTOINCREMENT, InstanceId INTEGER NOT NULL, TeamId INTEGER NOT NULL, Score INTEGER NOT NULL, TakesPart INTEGER NOT NULL, Place INTEGER NOT NULL, Rest TEXT NOT NULL, UNIQUE (InstanceId, TeamId));
CREATE INDEX seasonTeamsByScore ON seasonTeams (InstanceId, TakesPart, Score);
CREATE INDEX seasonTeamsByTeam ON seasonTeams (TeamId);
-- teamMatchups
CREATE TABLE teamMatchups (Id INTEGER PRIMARY KEY AUTOINCREMENT, InstanceId INTEGER NOT NULL, Stage INTEGER NOT NULL, Seed INTEGER NOT NULL, RedId INTEGER NOT NULL, BlueId INTEGER NOT NULL, State INTEGER NOT NULL, Date INTEGER NOT NULL, RedPoints INTEGER NOT NULL, BluePoints INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX teamMatchupsByStage ON teamMatchups (InstanceId, Stage, State);
CREATE INDEX teamMatchupsOfBlue ON teamMatchups (BlueId, InstanceId);
CREATE INDEX teamMatchupsOfRed ON teamMatchups (RedId, InstanceId);
-- version 17
-- helpSeekers
CREATE TABLE helpSeekers (Id INTEGER PRIMARY KEY, Token TEXT NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX helpSeekersByToken ON helpSeekers (Token);
-- tickets
CREATE TABLE tickets (Id INTEGER PRIMARY KEY AUTOINCREMENT, Token TEXT NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX ticketsByToken ON tickets (Token);
-- version 18
-- fighters
CREATE TABLE fighters (Id INTEGER PRIMARY KEY AUTOINCREMENT, UserId INTEGER, Role INTEGER NOT NULL, WeightClass INTEGER NOT NULL, Level INTEGER NOT NULL, SumSkills INTEGER NOT NULL, ActivityState INTEGER NOT NULL, Rating REAL NOT NULL, Division INTEGER NOT NULL, Rest TEXT NOT NULL, Seed INTEGER NOT NULL DEFAULT 0);
CREATE INDEX fightersByDivision ON fighters (Division);
CREATE INDEX fightersByOwner ON fighters (UserId);
CREATE INDEX fightersByRating ON fighters (Role, WeightClass, Rating);
CREATE INDEX fightersByStrength ON fighters (Role, WeightClass, SumSkills);
INSERT INTO fighters VALUES (1000000, 1, 0, 3, 1, 66, 9, 0.0, 10, '{"Info":{"Age":21,"CityId":0,"EthnicityId":0,"FirstName":"Layla","Height":181,"LastName":"Bouzid","NatonalityId":67,"Weight":62.0,"Gender":2,"SkinType":6,"AssetColors":{}},"IsRecruited":true,"Records":[],"MaxHealth":621,"MaxEnergy":100,"GVGFighter":false,"LastTrainingTime":0,"RestedSurplus":0,"LastStaminaValue":94.00880573546455,"StaminaRecalculationDate":851376341,"LastFightclubDate":0,"MaxStaminaCap":100.0,"BonusStaminaRecoverySpeed":0.0,"SumBaseStats":30,"TeamId":0,"FighterBackgroundId":0,"GrandChampionTickets":0,"TimesLeftToBuyGrandChampionTickets":0,"MaxSumSkills":66,"PreviousDivision":0,"GcRegistrationStatus":"NeverRegistered","TeamOfficialTournamentJoins":0,"TeamFightClubJoins":0,"Skills":{"1":5,"2":11,"3":5,"7":5,"8":4,"9":4,"10":4,"11":4,"12":4,"13":4,"14":4,"15":4,"16":4,"17":4,"4":10,"5":10,"6":10},"Abilities":{}}', 0);
INSERT INTO fighters VALUES (1000001, 1, 0, 4, 1, 60, 1, 0.0, 10, '{"Info":{"Age":28,"CityId":0,"EthnicityId":0,"FirstName":"Devin","Height":185,"LastName":"Ortega","NatonalityId":1,"Weight":70.0,"Gender":1,"SkinType":2,"AssetColors":{}},"IsRecruited":true,"Records":[],"MaxHealth":621,"MaxEnergy":100,"GVGFighter":false,"LastTrainingTime":0,"RestedSurplus":0,"LastStaminaValue":100.0,"StaminaRecalculationDate":851376340,"LastFightclubDate":0,"MaxStaminaCap":100.0,"BonusStaminaRecoverySpeed":0.0,"SumBaseStats":30,"TeamId":0,"FighterBackgroundId":0,"GrandChampionTickets":0,"TimesLeftToBuyGrandChampionTickets":0,"MaxSumSkills":60,"PreviousDivision":0,"GcRegistrationStatus":"NeverRegistered","TeamOfficialTournamentJoins":0,"TeamFightClubJoins":0,"Skills":{"1":5,"2":5,"3":5,"7":5,"8":4,"9":4,"10":4,"11":4,"12":4,"13":4,"14":4,"15":4,"16":4,"17":4,"4":10,"5":10,"6":10},"Abilities":{"2":3}}', 0);
INSERT INTO fighters VALUES (1000002, 1, 0, 5, 1, 70, 1, 350.5, 10, '{"Skills":{"1":70}}', 0);
-- version 19
-- deeds
CREATE TABLE deeds (UserId INTEGER, Action INTEGER, Value INTEGER, Count INTEGER NOT NULL, PRIMARY KEY (UserId, Action, Value)) WITHOUT ROWID;
INSERT INTO deeds VALUES (1, 6, 2, 7);
-- parts
CREATE TABLE parts (account INTEGER, name TEXT, json TEXT, PRIMARY KEY (account, name)) WITHOUT ROWID;
INSERT INTO parts VALUES (1, 'AccountState', '{"ManagerName":"Gonzalo Jenkins","GymName":"Rampart Gym","NationalityId":1,"ShowVipStatus":false,"FightersArePrivate":false,"ClientData":[255],"OnboardingCompletedTicks":639336579403092951,"Cohorts":[],"Unlocks":[8,26]}');
INSERT INTO parts VALUES (1, 'BonusState', '{"ClaimedDailyWebRewards":[],"ClaimedGrowthFundRewards":[],"JoinedSocials":[],"OpenedChests":[],"UnlockedAssets":[]}');
INSERT INTO parts VALUES (1, 'DevicesState', '{"TokenOfDevice":{"phone-1":"push-1"}}');
INSERT INTO parts VALUES (1, 'GymState', '{"Current":1,"Owned":[1],"Items":[{"Changed":851376340,"Generated":851376340,"Frozen":0,"Current":0,"Id":1,"StorageItemId":1,"HasEntranceConnection":false,"UnCollectedPrestige":0},{"Changed":851376340,"Generated":851376340,"Frozen":0,"Current":0,"Id":2,"StorageItemId":2,"HasEntranceConnection":false,"UnCollectedPrestige":0}],"Trainers":[{"Created":851376340,"StorageTrainerId":1},{"Created":851376340,"StorageTrainerId":2}],"LastItemId":2}');
INSERT INTO parts VALUES (1, 'MentalTrainingState', '{"PurchaseDay":0,"PurchasesOnThatDay":0}');
INSERT INTO parts VALUES (1, 'TrainingState', '{"Trainings":[{"Created":851376341,"FighterId":1000000,"GymItemId":2,"StorageTrainerId":2,"StorageTrainingId":2,"FinishesAt":851376371,"TrainingFlag":0,"Multiplier":1,"SKillId":2,"InitialSkillPoints":11,"InitialSumSkillPoints":66}]}');
INSERT INTO parts VALUES (1, 'WalletState', '{"Items":[{"BaseItemId":1000,"Count":3000},{"BaseItemId":1001,"Count":99},{"BaseItemId":1002,"Count":0},{"BaseItemId":1012,"Count":2},{"BaseItemId":1017,"Count":10},{"BaseItemId":1028,"Count":3},{"BaseItemId":1024,"Count":10},{"BaseItemId":1027,"Count":1},{"BaseItemId":1030,"Count":0},{"BaseItemId":1010,"Count":1},{"BaseItemId":1019,"Count":0},{"BaseItemId":6000,"Count":3},{"BaseItemId":1016,"Count":1},{"BaseItemId":1039,"Count":0}]}');
-- quests
CREATE TABLE quests (Id INTEGER PRIMARY KEY, UserId INTEGER NOT NULL, Quest INTEGER NOT NULL, Status INTEGER NOT NULL, Progress INTEGER NOT NULL, CompletedAt INTEGER NOT NULL, ResetsAt INTEGER NOT NULL, UNIQUE (UserId, Quest));
CREATE INDEX questsInProgress ON quests (UserId, Quest) WHERE Status = 1;
INSERT INTO quests VALUES (1, 1, 101, 1, 0, 0, 0);
INSERT INTO quests VALUES (2, 1, 102, 1, 0, 0, 0);
INSERT INTO quests VALUES (3, 1, 103, 1, 0, 0, 0);
INSERT INTO quests VALUES (4, 1, 104, 1, 0, 0, 0);
INSERT INTO quests VALUES (5, 1, 105, 1, 0, 0, 0);
INSERT INTO quests VALUES (6, 1, 100, 1, 0, 0, 0);
-- version 20
-- version 21
-- answers
CREATE TABLE answers (number INTEGER PRIMARY KEY, login TEXT, request TEXT, answer BLOB, UNIQUE (login, request));
INSERT INTO answers VALUES (1, '1cfdd6da092a6414d1757a3394bc78dc221cefe7785cc1b69dd975318b68f760', 'r1', X'0102');
-- logins
CREATE TABLE logins (login TEXT PRIMARY KEY, account INTEGER NOT NULL, kind INTEGER NOT NULL, start TEXT NOT NULL) WITHOUT ROWID;
INSERT INTO logins VALUES ('1cfdd6da092a6414d1757a3394bc78dc221cefe7785cc1b69dd975318b68f760', 1, 0, '');
-- orders
CREATE TABLE orders (Id INTEGER PRIMARY KEY AUTOINCREMENT, Number TEXT NOT NULL UNIQUE, Customer TEXT NOT NULL, State INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX ordersByCustomer ON orders (Customer, State);
INSERT INTO orders VALUES (1, '0a1b', 'aba4c53b97d1fdaf1cc07d3fd6c94bd2346670e31b724be886d8c1e8109257c5', 1, '{}');
-- parts
CREATE TABLE parts (account INTEGER, name TEXT, json TEXT, PRIMARY KEY (account, name)) WITHOUT ROWID;
INSERT INTO parts VALUES (1, 'AccountState', '{"ManagerName":"Gonzalo Jenkins","GymName":"Rampart Gym","NationalityId":1,"ShowVipStatus":false,"FightersArePrivate":false,"ClientData":[255],"OnboardingCompletedTicks":639336579403092951,"Cohorts":[],"Unlocks":[8,26]}');
INSERT INTO parts VALUES (1, 'BonusState', '{"ClaimedDailyWebRewards":[],"ClaimedGrowthFundRewards":[],"JoinedSocials":[],"OpenedChests":[],"UnlockedAssets":[]}');
INSERT INTO parts VALUES (1, 'DevicesState', '{"TokenOfDevice":{"aba4c53b97d1fdaf1cc07d3fd6c94bd2346670e31b724be886d8c1e8109257c5":"push-1"}}');
INSERT INTO parts VALUES (1, 'GymState', '{"Current":1,"Owned":[1],"Items":[{"Changed":851376340,"Generated":851376340,"Frozen":0,"Current":0,"Id":1,"StorageItemId":1,"HasEntranceConnection":false,"UnCollectedPrestige":0},{"Changed":851376340,"Generated":851376340,"Frozen":0,"Current":0,"Id":2,"StorageItemId":2,"HasEntranceConnection":false,"UnCollectedPrestige":0}],"Trainers":[{"Created":851376340,"StorageTrainerId":1},{"Created":851376340,"StorageTrainerId":2}],"LastItemId":2}');
INSERT INTO parts VALUES (1, 'MentalTrainingState', '{"PurchaseDay":0,"PurchasesOnThatDay":0}');
INSERT INTO parts VALUES (1, 'TrainingState', '{"Trainings":[{"Created":851376341,"FighterId":1000000,"GymItemId":2,"StorageTrainerId":2,"StorageTrainingId":2,"FinishesAt":851376371,"TrainingFlag":0,"Multiplier":1,"SKillId":2,"InitialSkillPoints":11,"InitialSumSkillPoints":66}]}');
INSERT INTO parts VALUES (1, 'WalletState', '{"Items":[{"BaseItemId":1000,"Count":3000},{"BaseItemId":1001,"Count":99},{"BaseItemId":1002,"Count":0},{"BaseItemId":1012,"Count":2},{"BaseItemId":1017,"Count":10},{"BaseItemId":1028,"Count":3},{"BaseItemId":1024,"Count":10},{"BaseItemId":1027,"Count":1},{"BaseItemId":1030,"Count":0},{"BaseItemId":1010,"Count":1},{"BaseItemId":1019,"Count":0},{"BaseItemId":6000,"Count":3},{"BaseItemId":1016,"Count":1},{"BaseItemId":1039,"Count":0}]}');
-- version 22
-- clock
CREATE TABLE clock (Id INTEGER PRIMARY KEY, Ahead INTEGER NOT NULL, Reached INTEGER NOT NULL, Transactions INTEGER NOT NULL);
INSERT INTO clock VALUES (1, 0, 0, 0);
-- fights
CREATE TABLE fights (Id INTEGER PRIMARY KEY AUTOINCREMENT, RedId INTEGER NOT NULL, BlueId INTEGER NOT NULL, RedUserId INTEGER, BlueUserId INTEGER, Category INTEGER NOT NULL, Subject INTEGER NOT NULL, Date INTEGER NOT NULL, State INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX fightsBySubject ON fights (Category, Subject);
CREATE INDEX fightsOfBlue ON fights (BlueId, Date);
CREATE INDEX fightsOfBlueUser ON fights (BlueUserId, Date);
CREATE INDEX fightsOfRed ON fights (RedId, Date);
CREATE INDEX fightsOfRedUser ON fights (RedUserId, Date);
INSERT INTO fights VALUES (1, 1000000, 1000002, 1, NULL, 14, 0, 851376400, 2, '{}');
INSERT INTO fights VALUES (2, 1000002, 1000003, NULL, NULL, 14, 0, 851376400, 2, '{}');
-- parts
CREATE TABLE parts (account INTEGER, name TEXT, json TEXT, PRIMARY KEY (account, name)) WITHOUT ROWID;
INSERT INTO parts VALUES (0, 'EmailLoginState', '{"Tokens":["q83v"]}');
INSERT INTO parts VALUES (1, 'AccountState', '{"ManagerName":"Gonzalo Jenkins","GymName":"Rampart Gym","NationalityId":1,"ShowVipStatus":false,"FightersArePrivate":false,"ClientData":[255],"OnboardingCompletedTicks":639336579403092951,"Cohorts":[],"Unlocks":[8,26]}');
INSERT INTO parts VALUES (1, 'BonusState', '{"ClaimedDailyWebRewards":[],"ClaimedGrowthFundRewards":[],"JoinedSocials":[],"OpenedChests":[],"UnlockedAssets":[]}');
INSERT INTO parts VALUES (1, 'DevicesState', '{"TokenOfDevice":{"aba4c53b97d1fdaf1cc07d3fd6c94bd2346670e31b724be886d8c1e8109257c5":"push-1"}}');
INSERT INTO parts VALUES (1, 'GymState', '{"Current":1,"Owned":[1],"Items":[{"Changed":851376340,"Generated":851376340,"Frozen":0,"Current":0,"Id":1,"StorageItemId":1,"HasEntranceConnection":false,"UnCollectedPrestige":0},{"Changed":851376340,"Generated":851376340,"Frozen":0,"Current":0,"Id":2,"StorageItemId":2,"HasEntranceConnection":false,"UnCollectedPrestige":0}],"Trainers":[{"Created":851376340,"StorageTrainerId":1},{"Created":851376340,"StorageTrainerId":2}],"LastItemId":2}');
INSERT INTO parts VALUES (1, 'MentalTrainingState', '{"PurchaseDay":0,"PurchasesOnThatDay":0}');
INSERT INTO parts VALUES (1, 'TrainingState', '{"Trainings":[{"Created":851376341,"FighterId":1000000,"GymItemId":2,"StorageTrainerId":2,"StorageTrainingId":2,"FinishesAt":851376371,"TrainingFlag":0,"Multiplier":1,"SKillId":2,"InitialSkillPoints":11,"InitialSumSkillPoints":66}]}');
INSERT INTO parts VALUES (1, 'WalletState', '{"Items":[{"BaseItemId":1000,"Count":3000},{"BaseItemId":1001,"Count":99},{"BaseItemId":1002,"Count":0},{"BaseItemId":1012,"Count":2},{"BaseItemId":1017,"Count":10},{"BaseItemId":1028,"Count":3},{"BaseItemId":1024,"Count":10},{"BaseItemId":1027,"Count":1},{"BaseItemId":1030,"Count":0},{"BaseItemId":1010,"Count":1},{"BaseItemId":1019,"Count":0},{"BaseItemId":6000,"Count":3},{"BaseItemId":1016,"Count":1},{"BaseItemId":1039,"Count":0}]}');
-- scores
CREATE TABLE scores (Id INTEGER PRIMARY KEY AUTOINCREMENT, FirstId INTEGER NOT NULL, SecondId INTEGER NOT NULL, FirstWins INTEGER NOT NULL, SecondWins INTEGER NOT NULL, LastWinnerId INTEGER NOT NULL, Rest TEXT NOT NULL, UNIQUE (FirstId, SecondId));
CREATE INDEX scoresOfSecond ON scores (SecondId);
INSERT INTO scores VALUES (1, 1000000, 1000002, 1, 0, 1000000, '{}');
INSERT INTO scores VALUES (2, 1000002, 1000003, 1, 0, 1000002, '{}');
-- version 23
-- emailTokens
CREATE TABLE emailTokens (Digest TEXT PRIMARY KEY) WITHOUT ROWID;
INSERT INTO emailTokens VALUES ('q83v');
-- parts
CREATE TABLE parts (account INTEGER, name TEXT, json TEXT, PRIMARY KEY (account, name)) WITHOUT ROWID;
INSERT INTO parts VALUES (1, 'AccountState', '{"ManagerName":"Gonzalo Jenkins","GymName":"Rampart Gym","NationalityId":1,"ShowVipStatus":false,"FightersArePrivate":false,"ClientData":[255],"OnboardingCompletedTicks":639336579403092951,"Cohorts":[],"Unlocks":[8,26]}');
INSERT INTO parts VALUES (1, 'BonusState', '{"ClaimedDailyWebRewards":[],"ClaimedGrowthFundRewards":[],"JoinedSocials":[],"OpenedChests":[],"UnlockedAssets":[]}');
INSERT INTO parts VALUES (1, 'DevicesState', '{"TokenOfDevice":{"aba4c53b97d1fdaf1cc07d3fd6c94bd2346670e31b724be886d8c1e8109257c5":"push-1"}}');
INSERT INTO parts VALUES (1, 'GymState', '{"Current":1,"Owned":[1],"Items":[{"Changed":851376340,"Generated":851376340,"Frozen":0,"Current":0,"Id":1,"StorageItemId":1,"HasEntranceConnection":false,"UnCollectedPrestige":0},{"Changed":851376340,"Generated":851376340,"Frozen":0,"Current":0,"Id":2,"StorageItemId":2,"HasEntranceConnection":false,"UnCollectedPrestige":0}],"Trainers":[{"Created":851376340,"StorageTrainerId":1},{"Created":851376340,"StorageTrainerId":2}],"LastItemId":2}');
INSERT INTO parts VALUES (1, 'MentalTrainingState', '{"PurchaseDay":0,"PurchasesOnThatDay":0}');
INSERT INTO parts VALUES (1, 'TrainingState', '{"Trainings":[{"Created":851376341,"FighterId":1000000,"GymItemId":2,"StorageTrainerId":2,"StorageTrainingId":2,"FinishesAt":851376371,"TrainingFlag":0,"Multiplier":1,"SKillId":2,"InitialSkillPoints":11,"InitialSumSkillPoints":66}]}');
INSERT INTO parts VALUES (1, 'WalletState', '{"Items":[{"BaseItemId":1000,"Count":3000},{"BaseItemId":1001,"Count":99},{"BaseItemId":1002,"Count":0},{"BaseItemId":1012,"Count":2},{"BaseItemId":1017,"Count":10},{"BaseItemId":1028,"Count":3},{"BaseItemId":1024,"Count":10},{"BaseItemId":1027,"Count":1},{"BaseItemId":1030,"Count":0},{"BaseItemId":1010,"Count":1},{"BaseItemId":1019,"Count":0},{"BaseItemId":6000,"Count":3},{"BaseItemId":1016,"Count":1},{"BaseItemId":1039,"Count":0}]}');
-- version 24
-- fights
CREATE TABLE fights (Id INTEGER PRIMARY KEY AUTOINCREMENT, RedId INTEGER NOT NULL, BlueId INTEGER NOT NULL, RedUserId INTEGER, BlueUserId INTEGER, Category INTEGER NOT NULL, Subject INTEGER NOT NULL, Date INTEGER NOT NULL, State INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX fightsBySubject ON fights (Category, Subject);
CREATE INDEX fightsOfBlue ON fights (BlueId, Date);
CREATE INDEX fightsOfBlueUser ON fights (BlueUserId, Date);
CREATE INDEX fightsOfRed ON fights (RedId, Date);
CREATE INDEX fightsOfRedUser ON fights (RedUserId, Date);
INSERT INTO fights VALUES (1, 1000000, 1000002, 1, NULL, 14, 0, 851376400, 2, '{}');
-- scores
CREATE TABLE scores (Id INTEGER PRIMARY KEY AUTOINCREMENT, FirstId INTEGER NOT NULL, SecondId INTEGER NOT NULL, FirstWins INTEGER NOT NULL, SecondWins INTEGER NOT NULL, LastWinnerId INTEGER NOT NULL, Rest TEXT NOT NULL, UNIQUE (FirstId, SecondId));
CREATE INDEX scoresOfSecond ON scores (SecondId);
INSERT INTO scores VALUES (1, 1000000, 1000002, 1, 0, 1000000, '{}');
-- version 25
-- orders
CREATE TABLE orders (Id INTEGER PRIMARY KEY AUTOINCREMENT, Number TEXT NOT NULL UNIQUE, Customer TEXT NOT NULL, State INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX ordersByCustomer ON orders (Customer, State);
CREATE INDEX ordersByState ON orders (State);
INSERT INTO orders VALUES (1, '0a1b', 'aba4c53b97d1fdaf1cc07d3fd6c94bd2346670e31b724be886d8c1e8109257c5', 1, '{}');
-- version 26
-- clock
CREATE TABLE clock (Id INTEGER PRIMARY KEY, Ahead INTEGER NOT NULL, Reached INTEGER NOT NULL, Transactions INTEGER NOT NULL, Machine INTEGER NOT NULL DEFAULT 0);
INSERT INTO clock VALUES (1, 0, 0, 0, 0);
-- version 27
-- logins
CREATE TABLE logins (login TEXT PRIMARY KEY, account INTEGER NOT NULL, kind INTEGER NOT NULL, start TEXT NOT NULL) WITHOUT ROWID;
CREATE INDEX loginsByAccount ON logins (account, kind, start);
INSERT INTO logins VALUES ('1cfdd6da092a6414d1757a3394bc78dc221cefe7785cc1b69dd975318b68f760', 1, 0, '');
-- version 28
-- eventInstances
CREATE TABLE eventInstances (Id INTEGER PRIMARY KEY AUTOINCREMENT, EventId INTEGER NOT NULL, Ends INTEGER NOT NULL, IsOver INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX eventsByRow ON eventInstances (EventId, Ends);
INSERT INTO eventInstances VALUES (1, 3, 851300000, 1, '{"Number":2,"Starts":851200000}');
INSERT INTO eventInstances VALUES (2, 1, 851400000, 0, '{"Number":5,"Starts":851376000}');
-- fighters
CREATE TABLE fighters (Id INTEGER PRIMARY KEY AUTOINCREMENT, UserId INTEGER, Role INTEGER NOT NULL, WeightClass INTEGER NOT NULL, Level INTEGER NOT NULL, SumSkills INTEGER NOT NULL, ActivityState INTEGER NOT NULL, Rating REAL NOT NULL, Division INTEGER NOT NULL, Rest TEXT NOT NULL, Seed INTEGER NOT NULL DEFAULT 0);
CREATE INDEX fightersByDivision ON fighters (Division);
CREATE INDEX fightersByOwner ON fighters (UserId);
CREATE INDEX fightersByRating ON fighters (Role, WeightClass, Rating);
CREATE INDEX fightersByStrength ON fighters (Role, WeightClass, SumSkills);
INSERT INTO fighters VALUES (1000000, 1, 0, 3, 1, 66, 9, 0.0, 10, '{"Info":{"Age":21,"CityId":0,"EthnicityId":0,"FirstName":"Layla","Height":181,"LastName":"Bouzid","NatonalityId":67,"Weight":62.0,"Gender":2,"SkinType":6,"AssetColors":{}},"IsRecruited":true,"Records":[],"MaxHealth":621,"MaxEnergy":100,"GVGFighter":false,"LastTrainingTime":0,"RestedSurplus":0,"LastStaminaValue":94.00880573546455,"StaminaRecalculationDate":851376341,"LastFightclubDate":0,"MaxStaminaCap":100.0,"BonusStaminaRecoverySpeed":0.0,"SumBaseStats":30,"TeamId":0,"FighterBackgroundId":0,"GrandChampionTickets":0,"TimesLeftToBuyGrandChampionTickets":0,"MaxSumSkills":66,"PreviousDivision":0,"GcRegistrationStatus":"NeverRegistered","TeamOfficialTournamentJoins":0,"TeamFightClubJoins":0,"Skills":{"1":5,"2":11,"3":5,"7":5,"8":4,"9":4,"10":4,"11":4,"12":4,"13":4,"14":4,"15":4,"16":4,"17":4,"4":10,"5":10,"6":10},"Abilities":{}}', 0);
INSERT INTO fighters VALUES (1000001, 1, 0, 4, 1, 60, 1, 0.0, 10, '{"Info":{"Age":28,"CityId":0,"EthnicityId":0,"FirstName":"Devin","Height":185,"LastName":"Ortega","NatonalityId":1,"Weight":70.0,"Gender":1,"SkinType":2,"AssetColors":{}},"IsRecruited":true,"Records":[],"MaxHealth":621,"MaxEnergy":100,"GVGFighter":false,"LastTrainingTime":0,"RestedSurplus":0,"LastStaminaValue":100.0,"StaminaRecalculationDate":851376340,"LastFightclubDate":0,"MaxStaminaCap":100.0,"BonusStaminaRecoverySpeed":0.0,"SumBaseStats":30,"TeamId":0,"FighterBackgroundId":0,"GrandChampionTickets":0,"TimesLeftToBuyGrandChampionTickets":0,"MaxSumSkills":60,"PreviousDivision":0,"GcRegistrationStatus":"NeverRegistered","TeamOfficialTournamentJoins":0,"TeamFightClubJoins":0,"Skills":{"1":5,"2":5,"3":5,"7":5,"8":4,"9":4,"10":4,"11":4,"12":4,"13":4,"14":4,"15":4,"16":4,"17":4,"4":10,"5":10,"6":10},"Abilities":{"2":3}}', 0);
INSERT INTO fighters VALUES (1000002, 1, 0, 5, 1, 70, 1, 350.5, 10, '{"Skills":{"1":70}}', 0);
INSERT INTO fighters VALUES (1000004, 1, 0, 5, 1, 7000, 1, 9000.0, 1, '{"Skills":{"1":70},"GcRegistrationStatus":"Registered"}', 0);
-- fights
CREATE TABLE fights (Id INTEGER PRIMARY KEY AUTOINCREMENT, RedId INTEGER NOT NULL, BlueId INTEGER NOT NULL, RedUserId INTEGER, BlueUserId INTEGER, Category INTEGER NOT NULL, Subject INTEGER NOT NULL, Date INTEGER NOT NULL, State INTEGER NOT NULL, Rest TEXT NOT NULL);
CREATE INDEX fightsBySubject ON fights (Category, Subject);
CREATE INDEX fightsOfBlue ON fights (BlueId, Date);
CREATE INDEX fightsOfBlueUser ON fights (BlueUserId, Date);
CREATE INDEX fightsOfRed ON fights (RedId, Date);
CREATE INDEX fightsOfRedUser ON fights (RedUserId, Date);
INSERT INTO fights VALUES (1, 1000000, 1000002, 1, NULL, 14, 0, 851376400, 2, '{}');
INSERT INTO fights VALUES (3, 1000004, 1000002, 1, NULL, 11, 0, 851376500, 2, '{}');
-- version 29
-- fighters
CREATE TABLE fighters (Id INTEGER PRIMARY KEY AUTOINCREMENT, UserId INTEGER, Role INTEGER NOT NULL, WeightClass INTEGER NOT NULL, Level INTEGER NOT NULL, SumSkills INTEGER NOT NULL, ActivityState INTEGER NOT NULL, Rating REAL NOT NULL, Division INTEGER NOT NULL, Rest TEXT NOT NULL, Seed INTEGER NOT NULL DEFAULT 0);
CREATE INDEX fightersByDivision ON fighters (Division);
CREATE INDEX fightersByOwner ON fighters (UserId);
CREATE INDEX fightersByRating ON fighters (Role, WeightClass, Rating);
CREATE INDEX fightersByStrength ON fighters (Role, WeightClass, SumSkills);
INSERT INTO fighters VALUES (1000000, 1, 0, 3, 1, 66, 9, 0.0, 10, '{"Info":{"Age":21,"CityId":0,"EthnicityId":0,"FirstName":"Layla","Height":181,"LastName":"Bouzid","NatonalityId":67,"Weight":62.0,"Gender":2,"SkinType":6,"AssetColors":{}},"IsRecruited":true,"Records":[],"MaxHealth":621,"MaxEnergy":100,"GVGFighter":false,"LastTrainingTime":0,"RestedSurplus":0,"LastStaminaValue":94.00880573546455,"StaminaRecalculationDate":851376341,"LastFightclubDate":0,"MaxStaminaCap":100.0,"BonusStaminaRecoverySpeed":0.0,"SumBaseStats":30,"TeamId":0,"FighterBackgroundId":0,"GrandChampionTickets":0,"TimesLeftToBuyGrandChampionTickets":0,"MaxSumSkills":66,"PreviousDivision":0,"GcRegistrationStatus":"NeverRegistered","TeamOfficialTournamentJoins":0,"TeamFightClubJoins":0,"Skills":{"1":5,"2":11,"3":5,"7":5,"8":4,"9":4,"10":4,"11":4,"12":4,"13":4,"14":4,"15":4,"16":4,"17":4,"4":10,"5":10,"6":10},"Abilities":{}}', 0);
INSERT INTO fighters VALUES (1000001, 1, 0, 4, 1, 60, 1, 0.0, 10, '{"Info":{"Age":28,"CityId":0,"EthnicityId":0,"FirstName":"Devin","Height":185,"LastName":"Ortega","NatonalityId":1,"Weight":70.0,"Gender":1,"SkinType":2,"AssetColors":{}},"IsRecruited":true,"Records":[],"MaxHealth":621,"MaxEnergy":100,"GVGFighter":false,"LastTrainingTime":0,"RestedSurplus":0,"LastStaminaValue":100.0,"StaminaRecalculationDate":851376340,"LastFightclubDate":0,"MaxStaminaCap":100.0,"BonusStaminaRecoverySpeed":0.0,"SumBaseStats":30,"TeamId":0,"FighterBackgroundId":0,"GrandChampionTickets":0,"TimesLeftToBuyGrandChampionTickets":0,"MaxSumSkills":60,"PreviousDivision":0,"GcRegistrationStatus":"NeverRegistered","TeamOfficialTournamentJoins":0,"TeamFightClubJoins":0,"Skills":{"1":5,"2":5,"3":5,"7":5,"8":4,"9":4,"10":4,"11":4,"12":4,"13":4,"14":4,"15":4,"16":4,"17":4,"4":10,"5":10,"6":10},"Abilities":{"2":3}}', 0);
INSERT INTO fighters VALUES (1000002, 1, 0, 5, 1, 70, 1, 350.5, 10, '{"Skills":{"1":70}}', 0);
INSERT INTO fighters VALUES (1000004, 1, 0, 5, 1, 7000, 1, 9000.0, 1, '{"Skills":{"1":70},"GcRegistrationStatus":"Registered","LastChampionship":2}', 0);
INSERT INTO fighters VALUES (1000005, 1, 0, 5, 1, 70, 1, 0.0, 10, '{"FighterBackgroundId":2,"GamePlans":{"Default":{"1":0,"2":6,"3":4,"4":3,"5":0,"6":0,"7":7,"8":0,"9":0,"10":0,"11":0,"12":0,"13":7,"14":0,"15":0,"16":0,"17":0,"18":1,"19":0,"20":3,"21":0,"22":0,"23":0,"24":1,"25":0,"26":0},"Defense":{"1":0,"2":6,"3":4,"4":3,"5":0,"6":0,"7":7,"8":0,"9":0,"10":0,"11":0,"12":0,"13":7,"14":0,"15":0,"16":0,"17":0,"18":1,"19":0,"20":3,"21":0,"22":0,"23":0,"24":1,"25":0,"26":0}}}', 0);
INSERT INTO fighters VALUES (1000006, 1, 0, 5, 1, 70, 1, 0.0, 10, '{"FighterBackgroundId":2,"GamePlans":{"Default":{"1":0,"2":6,"3":4,"4":3,"5":0,"6":0,"7":7,"8":0,"9":0,"10":0,"11":0,"12":0,"13":7,"14":0,"15":0,"16":0,"17":0,"18":1,"19":0,"20":3,"21":0,"22":0,"23":0,"24":0,"25":1,"26":0},"Defense":{"1":0,"2":6,"3":4,"4":3,"5":0,"6":0,"7":7,"8":0,"9":0,"10":0,"11":0,"12":0,"13":7,"14":0,"15":0,"16":0,"17":0,"18":1,"19":0,"20":3,"21":0,"22":0,"23":0,"24":1,"25":0,"26":0}}}', 0);
-- version 30
-- jobs
CREATE TABLE jobs (Id INTEGER PRIMARY KEY AUTOINCREMENT, Due INTEGER NOT NULL, Kind TEXT NOT NULL, Subject INTEGER NOT NULL, Argument TEXT NOT NULL, Every INTEGER NOT NULL, Progress INTEGER NOT NULL, Failures INTEGER NOT NULL DEFAULT 0, Error TEXT NOT NULL DEFAULT '', UNIQUE (Kind, Subject));
CREATE INDEX jobsByDue ON jobs (Due, Id);
INSERT INTO jobs VALUES (1, 851386399, 'SendEventRewards', 1, '', 0, 0, 0, '');
-- version 31
-- answers
CREATE TABLE answers (number INTEGER PRIMARY KEY, login TEXT, request TEXT, answer BLOB, actor INTEGER NOT NULL DEFAULT 0, UNIQUE (login, request));
CREATE INDEX answersByActor ON answers (actor);
INSERT INTO answers VALUES (1, '1cfdd6da092a6414d1757a3394bc78dc221cefe7785cc1b69dd975318b68f760', 'r1', X'0102', 0);
-- version 32
-- answers
CREATE TABLE answers (number INTEGER PRIMARY KEY, login TEXT, request TEXT, answer BLOB, actor INTEGER NOT NULL DEFAULT 0, time INTEGER NOT NULL DEFAULT 0, UNIQUE (login, request));
CREATE INDEX answersByActor ON answers (actor);
INSERT INTO answers VALUES (1, '1cfdd6da092a6414d1757a3394bc78dc221cefe7785cc1b69dd975318b68f760', 'r1', X'0102', 0, 0);
-- version 33
-- fighters
CREATE TABLE fighters (Id INTEGER PRIMARY KEY AUTOINCREMENT, UserId INTEGER, Role INTEGER NOT NULL, WeightClass INTEGER NOT NULL, Level INTEGER NOT NULL, SumSkills INTEGER NOT NULL, ActivityState INTEGER NOT NULL, Rating REAL NOT NULL, Division INTEGER NOT NULL, Rest TEXT NOT NULL, Seed INTEGER NOT NULL DEFAULT 0);
CREATE INDEX fightersByDivision ON fighters (Division);
CREATE INDEX fightersByOwner ON fighters (UserId);
CREATE INDEX fightersByRating ON fighters (Role, WeightClass, Rating);
CREATE INDEX fightersByStrength ON fighters (Role, WeightClass, SumSkills);
INSERT INTO fighters VALUES (1000000, 1, 0, 3, 1, 66, 9, 0.0, 10, '{"Info":{"Age":21,"CityId":0,"EthnicityId":0,"FirstName":"Layla","Height":181,"LastName":"Bouzid","NatonalityId":67,"Weight":62.0,"Gender":2,"SkinType":6,"AssetColors":{}},"IsRecruited":true,"Records":[],"MaxHealth":621,"MaxEnergy":100,"GVGFighter":false,"LastTrainingTime":0,"RestedSurplus":0,"LastStaminaValue":94.00880573546455,"StaminaRecalculationDate":851376341,"LastFightclubDate":0,"MaxStaminaCap":100.0,"BonusStaminaRecoverySpeed":0.0,"SumBaseStats":30,"TeamId":0,"FighterBackgroundId":0,"GrandChampionTickets":0,"TimesLeftToBuyGrandChampionTickets":0,"MaxSumSkills":66,"PreviousDivision":0,"GcRegistrationStatus":"NeverRegistered","TeamOfficialTournamentJoins":0,"TeamFightClubJoins":0,"Skills":{"1":5,"2":11,"3":5,"7":5,"8":4,"9":4,"10":4,"11":4,"12":4,"13":4,"14":4,"15":4,"16":4,"17":4,"4":10,"5":10,"6":10},"Abilities":{}}', 0);
INSERT INTO fighters VALUES (1000001, 1, 0, 4, 1, 60, 1, 0.0, 10, '{"Info":{"Age":28,"CityId":0,"EthnicityId":0,"FirstName":"Devin","Height":185,"LastName":"Ortega","NatonalityId":1,"Weight":70.0,"Gender":1,"SkinType":2,"AssetColors":{}},"IsRecruited":true,"Records":[],"MaxHealth":621,"MaxEnergy":100,"GVGFighter":false,"LastTrainingTime":0,"RestedSurplus":0,"LastStaminaValue":100.0,"StaminaRecalculationDate":851376340,"LastFightclubDate":0,"MaxStaminaCap":100.0,"BonusStaminaRecoverySpeed":0.0,"SumBaseStats":30,"TeamId":0,"FighterBackgroundId":0,"GrandChampionTickets":0,"TimesLeftToBuyGrandChampionTickets":0,"MaxSumSkills":60,"PreviousDivision":0,"GcRegistrationStatus":"NeverRegistered","TeamOfficialTournamentJoins":0,"TeamFightClubJoins":0,"Skills":{"1":5,"2":5,"3":5,"7":5,"8":4,"9":4,"10":4,"11":4,"12":4,"13":4,"14":4,"15":4,"16":4,"17":4,"4":10,"5":10,"6":10},"Abilities":{"2":3}}', 0);
INSERT INTO fighters VALUES (1000002, 1, 0, 5, 1, 70, 1, 350.5, 10, '{"Skills":{"1":70}}', 0);
INSERT INTO fighters VALUES (1000004, 1, 0, 5, 1, 7000, 1, 9000.0, 1, '{"Skills":{"1":70},"GcRegistrationStatus":"Registered","LastChampionship":2}', 0);
INSERT INTO fighters VALUES (1000005, 1, 0, 5, 1, 70, 1, 0.0, 10, '{"FighterBackgroundId":2,"GamePlans":{"Defense":{"1":0,"2":6,"3":4,"4":3,"5":0,"6":0,"7":7,"8":0,"9":0,"10":0,"11":0,"12":0,"13":7,"14":0,"15":0,"16":0,"17":0,"18":1,"19":0,"20":3,"21":0,"22":0,"23":0,"24":1,"25":0,"26":0}}}', 0);
INSERT INTO fighters VALUES (1000006, 1, 0, 5, 1, 70, 1, 0.0, 10, '{"FighterBackgroundId":2,"GamePlans":{"Default":{"1":0,"2":6,"3":4,"4":3,"5":0,"6":0,"7":7,"8":0,"9":0,"10":0,"11":0,"12":0,"13":7,"14":0,"15":0,"16":0,"17":0,"18":1,"19":0,"20":3,"21":0,"22":0,"23":0,"24":0,"25":1,"26":0},"Defense":{"1":0,"2":6,"3":4,"4":3,"5":0,"6":0,"7":7,"8":0,"9":0,"10":0,"11":0,"12":0,"13":7,"14":0,"15":0,"16":0,"17":0,"18":1,"19":0,"20":3,"21":0,"22":0,"23":0,"24":1,"25":0,"26":0}}}', 0);
-- version 34
-- rankingBands
CREATE TABLE rankingBands (Board INTEGER, Band INTEGER, Members INTEGER NOT NULL, PRIMARY KEY (Board, Band)) WITHOUT ROWID;
INSERT INTO rankingBands VALUES (30003, 0, 1);
INSERT INTO rankingBands VALUES (30004, 0, 1);
INSERT INTO rankingBands VALUES (30005, 135, 1);
-- rankings
CREATE TABLE rankings (Board INTEGER, Who INTEGER, Band INTEGER NOT NULL, Points INTEGER NOT NULL, PRIMARY KEY (Board, Who)) WITHOUT ROWID;
CREATE INDEX rankingsByPlace ON rankings (Board, Band, Points, Who);
INSERT INTO rankings VALUES (30003, 1000000, 0, 0);
INSERT INTO rankings VALUES (30004, 1000001, 0, 0);
INSERT INTO rankings VALUES (30005, 1000002, 135, 350);
