#pragma once

#include "server/gym/Gym.h"
#include "server/tables/Fighter.h"
#include "shared/messages/Quests.h"
#include "shared/messages/Recruiting.h"
#include "shared/messages/Training.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/QuestGSI.h"
#include "support/StoredWorld.h"

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace tolvex::server {

// A player who never pays and visits the game for ten minutes each time. Every action is a request, as from the game,
// and every decision uses what the game shows.
class FreePlayer {
public:
    // Others come only when a task needs more fighters.
    enum class Recruits { Everybody, Women, Heavyweights, Grapplers, Nobody };
    struct Habits {
        std::vector<int> hours{8, 13, 20}; // of the day's visits
        bool comesAtWeekends = false;      // only
        bool leavesAfterLessons = false;   // for a day, after each step of the tutorial
        bool throwsAllAway = false;        // after each chapter
        bool resetsSkills = false;         // uses each free reset to train cheap skills again
        bool leavesCompetitions = false;   // sells a fighter or changes the weight class while they compete
        Recruits recruits = Recruits::Everybody;
    };
    // The world must have been created without `tutorialDone`.
    FreePlayer(StoredWorld& world, const std::string& login, Habits habits);

    void LiveADay();
    // Days since the account was created; the first day is 1.
    double Day() const;
    bool IsStoryOver() const { return seen.quests.contains(lastChapter) && IsRewarded(lastChapter); }

    int ChaptersDone() const;

    std::int64_t Id() const { return id; }
    // The player's possessions now, in one line.
    std::string Summary() const;
    // The events so far, with one line for each chapter, gym and opponent, the income of each week, and the current
    // state.
    std::string Diary() const;

    // Called after each visit, for what else a test wants to see or do.
    std::function<void()> onVisit;

private:
    struct Sight {
        std::int32_t now = 0;
        std::map<std::int16_t, std::int32_t> wallet;
        GymState gym;
        std::vector<TrainingDTO> trainings;
        std::vector<Fighter> fighters; // the strongest first
        std::map<std::int16_t, UserQuestDTO> quests;
        std::set<std::int32_t> unlocks;
    };
    using Task = RowPointer<QuestGRSI>;

    // Sends a request. False if the server refuses it.
    template<class Request, class Response>
    bool Do(const Operation<Request, Response>& operation, const std::type_identity_t<Request>& request,
            Response* response = nullptr);
    void Look();
    void LookAtGym(); // only the items, trainers and the wallet, which is quicker
    void Pass(std::int32_t seconds);
    void Note(const std::string& line);
    void NoteIncome();

    std::int32_t Has(CurrencyType currency) const;
    bool IsUnlocked(Unlocks feature) const { return seen.unlocks.contains(static_cast<std::int32_t>(feature)); }
    bool IsRewarded(std::int16_t quest) const { return seen.quests.at(quest).QuestStatus == QuestStatus::Rewarded; }
    // The open task of the current chapter with this action, or null.
    Task Wanted(QuestAction action) const;
    int HighestTier() const;
    bool HasLastTier() const;

    void FinishFirstSteps();
    void LeaveFor(std::int32_t seconds);
    std::int32_t UntilVisitAt(int hour) const;
    std::int32_t UntilNextVisit() const;
    void Visit(bool isFirstOfDay);
    void TakeGifts();
    void CollectIncome();
    void CollectRewards();
    void OpenChests();
    void OpenEventChests();
    bool IsOpen(const QuestGRSI& row) const;
    void DoSmallTasks();

    void ImproveGym();
    RowPointer<GymTypeGRSI> NextGym() const;
    bool IsMoving() const;
    bool BuyNextGym();
    std::int32_t SavedForNextGym() const;
    void HireTrainers(std::int32_t saved);
    void BuyMachines(std::int32_t saved);
    void BuyFasterMachines();
    void Decorate(std::int32_t saved);
    void UpgradeItems(std::int32_t saved);
    bool Buy(std::int16_t item, std::int32_t saved);
    bool PlaceItems();
    void ChooseIncome();

    void ThrowAllAway();

    void Recruit();
    bool NeedsFighters() const;
    bool Likes(const RecruitableFighterDTO& recruit) const;
    void FinishTrainings();
    void ResetSkills();
    std::vector<Fighter> Trainees() const;
    void Train(bool leaves);
    bool StartTraining(const Fighter& fighter, bool leaves, std::set<std::int64_t>& taken);
    double Need(const Fighter& fighter, std::uint8_t skill) const;
    void Refresh();
    void ChooseTalents();
    void TrainMinds();
    void BuyPerks();
    void PlayCards();
    void BuyCards();

    void FightCampaign();
    int ChanceOf(const Fighter& fighter, std::int64_t opponent);
    void FightForStory();
    void JoinTournaments();
    void FightOthers();
    void FightForBelts();
    void LeaveCompetitions();
    void JoinTeam();

    StoredWorld& world;
    Habits habits;
    std::int64_t id = 0;
    std::int32_t born = 0;
    std::int16_t lastChapter = 0;
    Sight seen;
    std::set<std::int64_t> tired;      // fighters without strength for a training on this visit
    std::map<std::int32_t, int> tries; // by story opponent
    std::map<std::string, int> refusals;
    std::map<std::int64_t, std::string> events; // the latest result of each
    std::string diary;
    int refills = 0;                     // of the day
    std::set<std::int16_t> openedChests; // of the day
    int gifts = 0;
    std::int32_t lastSale = 0; // during a competition
    int weeks = 0;             // whose income is in the diary
};

}
