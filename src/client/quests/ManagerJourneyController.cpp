/*
 * Answers questions about the story by joining the player's quests with the tables of quests,
 * dialogues, characters and fights. The current chapter isn't stored but found again at each call,
 * so a claimed reward moves the story on by itself. Story reacts to loaded and updated quests: it
 * completes a visit that is no longer possible and refreshes the chapter's red dot. Opening the
 * page plays an unseen scene first, and the end of the scene returns to the page. Questions about
 * which chapter opens a feature use the quest table alone, so they also work for chapters the
 * player hasn't reached.
 */
#include "client/quests/ManagerJourneyController.h"

#include "base/core/Format.h"
#include "base/core/Process.h"
#include "client/foundation/Constant.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/GymHooks.h"
#include "client/link/Ask.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/AchievementManager.h"
#include "client/quests/CutScene.h"
#include "client/quests/DayQuestsChain.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/quests/JourneyFight.h"
#include "client/quests/NavigationQuestsGuideHelper.h"
#include "client/quests/Screens.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/training/TrainingHooks.h"
#include "shared/data/Storage.h"
#include "shared/messages/GameEvents.h"
#include "shared/messages/Operations.h"
#include "shared/tables/CharactersGSI.h"
#include "shared/tables/DialoguesGSI.h"
#include "shared/tables/ManagerJourneyFightsGSI.h"
#include "shared/tables/QuestGSI.h"
#include "shared/tables/UnlocksGSI.h"
#include "texts/Popups.h"
#include "texts/Quests.h"
#include "texts/Shop.h"

#include <algorithm>
#include <array>

namespace tolvex {

namespace {

// Left out when CastOf collects people, and used there for quests that remain once the others run
// out.
constexpr std::int16_t JourneyNarrator = 31;
// Characters who know more about a feature than the narrator of the chapter that unlocks it.
constexpr std::array Hosts{std::pair<Unlocks, std::int16_t>(Unlocks::Teams, 9),        // Mama Adaeze
                           std::pair<Unlocks, std::int16_t>(Unlocks::Disciplines, 10), // Professor Lund
                           std::pair<Unlocks, std::int16_t>(Unlocks::Tournaments, 12), // Silas Crane
                           std::pair<Unlocks, std::int16_t>(Unlocks::Gladiator, 20)};  // Commander Osei
constexpr const char* SeenCutScene = "LastChapterCutSceneSeen"; // highest chapter whose scene the player has seen

// Chapters are quests themselves. Their ActionValue is the chapter number, and their row lists the
// quests that belong to them.
bool IsChapter(const UserQuest& quest) {
    return quest.ActionCode() == QuestAction::CompleteChapterX;
}

// Returns the first matching row in the table's order, or null if no chapter opens the feature.
RowPointer<QuestGRSI> ChapterThatOpens(Unlocks feature) {
    for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values())
        if (row->Action == QuestAction::CompleteChapterX &&
            std::ranges::count(row->Unlocks, static_cast<std::int32_t>(feature)) != 0)
            return row;
    return nullptr;
}

// The speaker of the first dialogue line. 0 means that there is no such line, and the methods that
// build sprite names turn it into an empty name.
std::int16_t TellerOf(const IDayQuest& chapter) {
    const auto& lines = chapter.DialoguesIds;
    const auto line = lines.empty() ? nullptr : Storage::GetGrid<DialoguesGSI>()->Get(lines.front());
    return line ? line->CharacterId : std::int16_t{0};
}

// One story quest requires a visit to the newcomer event. It is completed automatically if the event is not available.
void AutoCompleteBlockingProgressQuests() {
    constexpr std::array visit{QuestAction::VisitTrialEvent};
    // While the event can be visited, the player has to do it in person. IsWanted also ends the
    // requests: this runs after each quest update, and once the quest is completed nothing more is
    // sent.
    if (DayQuestsChain::HasValidQuestChain() || IsOnboardingRunning() || !ManagerJourneyController::IsWanted(visit))
        return;
    Ask(Operations::VisitTrialEventOp, {}, {.failure = Failure::IsSilent, .during = InBackground});
}

struct Story : Trackable {
    // Follows both the first load and later updates, since either can make the visit quest current
    // or complete a chapter.
    Story() {
        AchievementManager::OnQuestsLoaded() += {this, &Story::Follow};
        MessageHub::Instance().Subscribe<QuestsUpdatedGM>({this, [this](const QuestsUpdatedGM&) { Follow(); }});
    }
    void Follow() {
        AutoCompleteBlockingProgressQuests();
        NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::CompletedChapter);
    }
};

}

// The lowest chapter whose reward hasn't been claimed. With 3 rewarded, 4 completed and 5 in
// progress, it is 4, so a completed chapter stays current until its reward is taken. Null when no
// such chapter is among the player's quests.
UserQuestPointer ManagerJourneyController::CurrentChapter() {
    UserQuestPointer current;
    for (const UserQuestPointer& quest : AchievementManager::GetStoryQuests())
        if (IsChapter(*quest) && !quest->IsRewarded() &&
            (!current || quest->StorageData()->ActionValue < current->StorageData()->ActionValue))
            current = quest;
    return current;
}

// Counts rows of the table, so the total doesn't depend on the player's progress.
std::int32_t ManagerJourneyController::GetTotalNumberOfChapters() {
    return static_cast<std::int32_t>(
        QuestGSIExt::WithAction(*Storage::GetGrid<QuestGSI>(), QuestAction::CompleteChapterX).size());
}

// Empty while the chapter is in progress or isn't among the player's quests. A rewarded chapter
// still gives its date.
std::optional<ServerDateTime> ManagerJourneyController::GetChapterCompletionDate(std::int32_t number) {
    for (const UserQuestPointer& quest : AchievementManager::GetStoryQuests())
        if (IsChapter(*quest) && quest->StorageData()->ActionValue == number && !quest->IsInProgress())
            return ServerDateTime(quest->CompletedAt);
    return std::nullopt;
}

// Keeps the order of the row's IDs and skips quests that the player doesn't have, so the result
// can be shorter than the row's list.
UserQuests::Quests ManagerJourneyController::QuestsOf(const UserQuest& chapter) {
    UserQuests::Quests quests;
    for (const std::int16_t id : chapter.StorageData()->QuestIds)
        if (auto quest = AchievementManager::GetQuestData(id)) quests.push_back(std::move(quest));
    return quests;
}

std::int32_t ManagerJourneyController::GetCompletedQuestCount(const UserQuest& chapter) {
    // Counts rewarded quests too, because they are no longer in progress either.
    return static_cast<std::int32_t>(
        std::ranges::count_if(QuestsOf(chapter), [](const UserQuestPointer& quest) { return !quest->IsInProgress(); }));
}

std::vector<Unlocks> ManagerJourneyController::UnlocksOf(const UserQuest& chapter) {
    std::vector<Unlocks> opened;
    for (const std::int32_t feature : chapter.StorageData()->Unlocks)
        if (const auto row = Storage::GetGrid<UnlocksGSI>()->Get(feature); row && !row->Hidden)
            opened.push_back(static_cast<Unlocks>(feature));
    return opened;
}

std::string ManagerJourneyController::ReasonToWait(const UserQuest& quest) {
    using namespace ScriptLocalization::Screens_Popup_MangerJourneyPopup;
    // IDs of the quests that must be finished before this one.
    const auto& before = quest.StorageData()->NavigationValues;
    const auto isOpen = [](std::int16_t id) {
        const UserQuestPointer other = AchievementManager::GetQuestData(id);
        // A quest that the player doesn't have counts as unfinished and therefore blocks.
        return !other || other->IsInProgress();
    };
    // The order of these checks decides the message. A finished quest has nothing to wait for, a
    // fight follows its own rules, and a quest without predecessors is left to the navigation
    // helper.
    if (!quest.IsInProgress()) return {};
    if (quest.ActionCode() == QuestAction::DefeatCustomFighterX) return JourneyFight::ReasonToWait(quest);
    if (before.empty()) return NavigationQuestsGuideHelper::ReasonToWait(quest);
    // The running tutorial on base stats takes precedence over the predecessors. Steps 1 to 10
    // send the player to the shop, 11 to 13 ask to place the item, and from 14 on the predecessors
    // decide.
    if (FeaturesTutorialController::IsFeatureBetweenSteps(Unlocks::BaseSkills, 1,
                                                          FeaturesTutorialController::TrainsBaseStats)) {
        constexpr int inShop = 11; // first step after the shop
        return FeaturesTutorialController::GetStepCount(Unlocks::BaseSkills) < inShop ? VisitShopFirst : PlaceItemFirst;
    }
    return std::ranges::any_of(before, isOpen) ? std::string(FinishFirstQuestFirst) : std::string();
}

// Looks only at unfinished quests of the current chapter, so an action required by a later chapter
// isn't wanted yet.
bool ManagerJourneyController::IsWanted(std::span<const QuestAction> actions) {
    const UserQuestPointer chapter = CurrentChapter();
    return chapter && std::ranges::any_of(QuestsOf(*chapter), [&](const UserQuestPointer& quest) {
               return quest->IsInProgress() && std::ranges::count(actions, quest->ActionCode()) != 0;
           });
}

// Page and intro

void ManagerJourneyController::ShowCurrentChapter() {
    const UserQuestPointer chapter = CurrentChapter();
    if (!chapter) return;
    // With 2 stored and chapter 3 current, the scene plays first. Its end stores 3 and calls this
    // method again, which then shows the popup.
    if (UserPlayerPrefs::GetInt(SeenCutScene) < chapter->StorageData()->ActionValue)
        return ShowCurrentChapterCutScene();
    PopupSystem::Instance().Show(Popups::ManagerJourneyProgressPopup);
}

bool ManagerJourneyController::CanReplayCutScene() {
    const UserQuestPointer chapter = CurrentChapter();
    // The first chapter offers no replay; from chapter 2 on it is possible.
    return chapter && chapter->StorageData()->ActionValue > 1;
}

void ManagerJourneyController::ShowCurrentChapterCutScene() {
    const UserQuestPointer chapter = CurrentChapter();
    if (!chapter) return;
    // Remembers the number from the start of the scene, so a chapter that becomes current
    // meanwhile still counts as unseen. The number must be stored before ShowCurrentChapter is
    // called, or the same scene would start over and over.
    const auto finished = [number = chapter->StorageData()->ActionValue] {
        UserPlayerPrefs::SetInt(SeenCutScene, number);
        ShowCurrentChapter();
    };
    // Story owns the callback, because this static method has no object to bind it to.
    CutScene::OfChapter(*chapter).Play({&Process::Get<Story>(), finished});
}

// Characters

std::int16_t ManagerJourneyController::CharacterOf(const UserQuest& chapter) {
    return TellerOf(*chapter.StorageData());
}

std::string ManagerJourneyController::FormatChapterDescription(const UserQuest& chapter) {
    const auto teller = Storage::GetGrid<CharactersGSI>()->Get(CharacterOf(chapter));
    // Must stay ahead of the next line: CharacterOf gives 0 for a chapter without dialogue, and
    // `front` needs at least one ID.
    if (!teller) return {};
    const auto line = Storage::GetGrid<DialoguesGSI>()->Get(chapter.StorageData()->DialoguesIds.front());
    // The dialogue line is a template that takes the manager's name. The finished text is then
    // combined with the name of its speaker.
    return ScriptLocalization::Screens_Quests::SaidBy(
        Format(Culture::Current(), line->Line(), UserController::User()->ManagerName), teller->Name());
}

// Assigns a character to each quest of the chapter, by quest ID. Fights show their opponent, and
// the other quests take people from a queue that starts with the speakers of the chapter and
// continues with the rest of the town. The same chapter with the same quests gives the same cast,
// so faces don't change between visits.
std::map<std::int16_t, std::int16_t> ManagerJourneyController::CastOf(const UserQuest& chapter) {
    const UserQuests::Quests quests = QuestsOf(chapter);
    // Null for other quests and for fights without a row; such quests take a person from the
    // queue.
    const auto fightOf = [](const UserQuest& quest) -> RowPointer<ManagerJourneyFightsGRSI> {
        if (quest.ActionCode() != QuestAction::DefeatCustomFighterX) return nullptr;
        return Storage::GetGrid<ManagerJourneyFightsGSI>()->Get(quest.StorageData()->ActionValue);
    };
    std::vector<std::int16_t> people;
    const auto call = [&](std::int16_t character) {
        const bool fights = std::ranges::any_of(quests, [&](const UserQuestPointer& quest) {
            const auto fight = fightOf(*quest);
            return fight && fight->CharacterId == character;
        });
        // Opponents are kept out of the queue, so that nobody gives a quest and is also the one to
        // defeat. The last check prevents duplicates, since speakers come up again when the town
        // is added.
        if (character != JourneyNarrator && !fights && !std::ranges::count(people, character))
            people.push_back(character);
    };
    for (const std::int32_t line : chapter.StorageData()->DialoguesIds)
        if (const auto row = Storage::GetGrid<DialoguesGSI>()->Get(line)) call(row->CharacterId);
    const auto town = Storage::GetGrid<CharactersGSI>()->Count();
    constexpr std::int32_t apart = 5; // gives each chapter different characters
    // Tries each number from 1 to `town` once, starting at a place that depends on the chapter.
    // With 40 characters, chapter 3 starts at 1 + 15 = 16, goes up to 40 and continues at 1;
    // chapter 4 starts at 21. This relies on character IDs that run from 1 without gaps.
    for (std::int32_t i = 0; i < town; ++i)
        call(static_cast<std::int16_t>(1 + (chapter.StorageData()->ActionValue * apart + i) % town));

    std::map<std::int16_t, std::int16_t> cast;
    // The queue must be complete here, because adding to it would invalidate the iterator. Fights
    // don't advance it, so the other quests use up people in their own order.
    auto next = people.begin();
    for (const UserQuestPointer& quest : quests)
        if (const auto fight = fightOf(*quest))
            cast[quest->StorageQuestId] = static_cast<std::int16_t>(fight->CharacterId);
        else
            cast[quest->StorageQuestId] = next == people.end() ? JourneyNarrator : *next++;
    return cast;
}

std::string ManagerJourneyController::SpriteName(std::int16_t character) {
    return Constant::SpriteName::ManagerJourneySpriteNamePrefix + std::to_string(character);
}

std::string ManagerJourneyController::CurrentCharacterSprite() {
    const UserQuestPointer chapter = CurrentChapter();
    const std::int16_t teller = chapter ? CharacterOf(*chapter) : std::int16_t{0};
    // Empty without a current chapter or a speaker, so callers must expect no sprite.
    return teller == 0 ? std::string() : SpriteName(teller);
}

// Empty when no chapter opens the feature, which differs from a chapter that is still to come.
std::optional<std::int32_t> ManagerJourneyController::GetChapterNumberToUnlock(Unlocks feature) {
    const auto chapter = ChapterThatOpens(feature);
    return chapter ? std::optional(chapter->ActionValue) : std::nullopt;
}

std::string ManagerJourneyController::WhenUseful(Unlocks feature) {
    const auto chapter = GetChapterNumberToUnlock(feature);
    // The player's unlocks are consulted only if a chapter opens the feature. A feature without
    // one gives an empty text even while it is locked.
    const bool isLater = chapter && !UserController::UserUnlocks().IsUnlocked(feature);
    return isLater ? ScriptLocalization::Screens_Shop::UsableAfterChapter(*chapter) : std::string();
}

std::string ManagerJourneyController::GetChapterCharacterToUnlock(Unlocks feature) {
    const auto chapter = ChapterThatOpens(feature);
    if (!chapter) return {};
    const auto host = std::ranges::find(Hosts, feature, &std::pair<Unlocks, std::int16_t>::first);
    // A host replaces the speaker of the chapter: Unlocks::Teams gives character 9, whoever speaks
    // the first line. A feature that no chapter opens has already returned an empty name, even if
    // it has a host.
    const std::int16_t teller = host == Hosts.end() ? TellerOf(*chapter) : host->second;
    return teller == 0 ? std::string() : SpriteName(teller);
}

// 0 tells the gym that no chapter unlocks this tier.
FILL_HOOK(ChapterToUnlockGym, [](std::int32_t tier) {
    return ManagerJourneyController::GetChapterNumberToUnlock(UserUnlocks::GetGymUnlock(tier)).value_or(0);
});
FILL_HOOK(ChapterToUnlockBaseStats,
          [] { return ManagerJourneyController::GetChapterNumberToUnlock(Unlocks::BaseSkills).value_or(0); });
// Works because CurrentChapter keeps a completed chapter until its reward is claimed; the dot goes
// out once the next one becomes current, unless that is completed too.
static const RedDotRule completedChapter(NotificationTypes::CompletedChapter, [] {
    const UserQuestPointer chapter = ManagerJourneyController::CurrentChapter();
    return chapter && chapter->IsCompleted();
});
// Creates Story, whose constructor subscribes to the quest events; without it, nothing here would
// react to loaded quests.
TAKE_PART(InitializeControllers, FeatureStage::Quests, [] { Process::Get<Story>(); });

}
