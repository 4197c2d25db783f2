/*
 * Plays through the life of a training against a server: starting, finishing, cancelling, paying
 * for an early end, and the popups that follow. The fixture logs in as a beginner and picks one
 * fighter and one item, from which the tests build their requests. The first tests send operations
 * directly and compare error codes, while later ones go through the client's collecting functions
 * and watch popups and callbacks. Both kinds read the fighter back from the gym, and a jump in
 * time is what makes a training end by itself.
 */
#include "shared/enums/ActivityStateType.h"
#include "shared/enums/AssetEntryType.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Items.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Training.h"
#include "support/GameClient.h"

#include "base/ui/Button.h"
#include "client/fighters/views/LevelUpPopup.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/gym/Gym.h"
#include "client/player/GameMoments.h"
#include "client/player/UserData.h"
#include "client/screens/PopupSystem.h"
#include "client/training/FighterStatus.h"
#include "client/training/Screens.h"
#include "client/training/TrainingCollectingFunctions.h"
#include "client/training/TrainingHooks.h"
#include "client/training/TrainingOffers.h"
#include "client/training/Trainings.h"
#include "client/training/views/FighterAtWork.h"
#include "client/training/views/SkillChangeScreen.h"

namespace tolvex {
namespace {

// The lambda below captures nothing, so the count has to live outside the tests. It survives from
// one test to the next, and whoever reads it sets it to 0 first.
int offers = 0;
STAND_IN_FOR(OfferAfterLevelUp, [] { ++offers; });

struct TrainingOperationsTest : GameClient {
    static constexpr std::uint8_t punches = 2;
    std::int64_t fighter = 0;
    std::int64_t bag = 0;

    // The login batch has to be received before the gym is read, because the fighter and the item
    // are taken from it. Should there be no item with ID 2, the bag stays 0.
    TrainingOperationsTest() {
        Login("beginner");
        LoginBatchReceived(Ask(Operations::LoginBatchOp));
        fighter = Gym::Current()->AllFighters().begin()->first;
        for (const auto& [id, item] : Gym::Current()->Items())
            if (item->ID() == 2) bag = id;
    }
    // Both callbacks write to the same variable: 0 for success, the given code for a refusal. If
    // neither comes in time, the expectation fails and the result is -1, so silence can't pass for
    // either. The identity type makes the compiler take the request type from the operation alone.
    template<class Request, class Response>
    std::int16_t Refusal(const Operation<Request, Response>& operation, std::type_identity_t<Request> request) {
        std::optional<std::int16_t> code;
        Service::Get<INetworkService>().SendOperationRequest(operation, request,
                                                             {this, [&](const Response&) { code = 0; }},
                                                             {this, [&](std::int16_t given) { code = given; }});
        EXPECT_TRUE(StepUntil([&] { return code.has_value(); }));
        return code.value_or(-1);
    }
    // This plan is accepted for a free fighter whose bag is in place. Tests of refusals change a
    // single field, so that nothing else can be the cause.
    StartTrainingRequest Plan() const {
        StartTrainingRequest request;
        request.FighterId = fighter;
        request.GymItemId = bag;
        request.StorageTrainerId = 2;
        request.SkillId = punches;
        request.Multiplier = 1;
        return request;
    }
    // Fits any request that has a FighterId. The other fields keep their defaults, and callers set
    // them afterwards if they matter.
    template<class Request>
    Request For() const {
        Request request;
        request.FighterId = fighter;
        return request;
    }
    // Looks the fighter up on each call, so the values are current. Tests copy the numbers that
    // they want to compare later.
    const FighterSimpleDTO& Fighter() const { return *Gym::Current()->GetFighter(fighter)->fighterSimpleDTO(); }
    // The state is a set of bits and may hold other activities too, so only the one for training
    // is tested.
    bool IsTraining() const {
        return (Fighter().ActivityState & static_cast<std::int32_t>(ActivityStateType::Training)) != 0;
    }
};

std::int16_t Code(CustomErrorCode code) {
    return static_cast<std::int16_t>(code);
}

TEST_F(TrainingOperationsTest, ATrainingTakesTimeAndImprovesTheFighter) {
    const std::int32_t skills = Fighter().SumSkills;
    const double stamina = Fighter().LastStaminaValue;
    Ask(Operations::StartTrainingOp, Plan());
    EXPECT_TRUE(IsTraining());
    EXPECT_LT(Fighter().LastStaminaValue, stamina);
    // Asks for a new login batch to see that the server has stored the training too, and only
    // once.
    EXPECT_EQ(Ask(Operations::LoginBatchOp).Trainings.size(), 1U);
    EXPECT_EQ(Refusal(Operations::StartTrainingOp, Plan()), Code(CustomErrorCode::StartTrainingFailed));
    EXPECT_EQ(Refusal(Operations::FinishTrainingOp, For<FinishTrainingRequest>()),
              Code(CustomErrorCode::CanNotFinishTrainingInProgress));

    // This jump is long enough for the planned training to end. The same request that was refused
    // above now succeeds.
    Advance(86400);
    const auto finished = Ask(Operations::FinishTrainingOp, For<FinishTrainingRequest>());
    EXPECT_EQ(finished.Fighter->Id, fighter);
    EXPECT_FALSE(IsTraining());
    EXPECT_GT(Fighter().SumSkills, skills);
    // Finishing removes the training, so a second attempt gets another code than the one for a
    // training in progress.
    EXPECT_EQ(Refusal(Operations::FinishTrainingOp, For<FinishTrainingRequest>()),
              Code(CustomErrorCode::CanNotFindTraining));
}

TEST_F(TrainingOperationsTest, RefusesTrainingsWithoutBenefit) {
    const auto refuses = [&](const StartTrainingRequest& plan) {
        // Compares with the exact code, so a success, a missing answer or another error doesn't
        // count as this refusal.
        return Refusal(Operations::StartTrainingOp, plan) == Code(CustomErrorCode::StartTrainingFailed);
    };
    StartTrainingRequest unknownSkill = Plan();
    unknownSkill.SkillId = 14; // neither the bag nor the trainer improves it
    EXPECT_TRUE(refuses(unknownSkill));
    StartTrainingRequest tooLong = Plan();
    tooLong.Multiplier = 2;
    EXPECT_TRUE(refuses(tooLong)) << "longer trainings come later";
    UnPutGymItemRequest away;
    away.GymItemIds = {bag};
    // This comes last, because without the bag the other plans might be refused for the wrong
    // reason.
    Ask(Operations::UnPutGymItemOp, away);
    EXPECT_TRUE(refuses(Plan())) << "the bag lies in the store room";
}

TEST_F(TrainingOperationsTest, OnlyAPaymentEndsATrainingEarly) {
    const std::int32_t skills = Fighter().SumSkills;
    Ask(Operations::StartTrainingOp, Plan());
    Ask(Operations::CancelTrainingOp, For<CancelTrainingRequest>());
    EXPECT_FALSE(IsTraining());
    // Cancelling gives no part of the improvement, so the sum is the same as before the start.
    EXPECT_EQ(Fighter().SumSkills, skills);

    Ask(Operations::StartTrainingOp, Plan());
    CompleteTrainingRequest byVideo = For<CompleteTrainingRequest>();
    byVideo.UseTrainingAd = true;
    // The refused request leaves the training running, and the paid one below needs it.
    EXPECT_EQ(Refusal(Operations::CompleteTrainingOp, byVideo), Code(CustomErrorCode::CompleteTrainingFailed));
    // The balance is read right before paying, so the difference can only come from this
    // completion.
    const std::int32_t credits = UserController::UserEconomy().Tokens().Count;
    Ask(Operations::CompleteTrainingOp, For<CompleteTrainingRequest>());
    EXPECT_LT(UserController::UserEconomy().Tokens().Count, credits);
    EXPECT_GT(Fighter().SumSkills, skills);

    // A training that has ended by itself costs nothing to complete.
    Ask(Operations::StartTrainingOp, Plan());
    // Read again, because the payment above has already lowered the balance.
    const std::int32_t left = UserController::UserEconomy().Tokens().Count;
    Advance(86400);
    Ask(Operations::CompleteTrainingOp, For<CompleteTrainingRequest>());
    EXPECT_EQ(UserController::UserEconomy().Tokens().Count, left);
    EXPECT_FALSE(IsTraining());
}

TEST_F(TrainingOperationsTest, AFinishedTrainingKeepsItsResult) {
    const std::int32_t skills = Fighter().SumSkills;
    Ask(Operations::StartTrainingOp, Plan());
    Advance(86400);
    // Once its time is over, a training can't be cancelled any more, so its result can't be thrown
    // away by this request.
    EXPECT_EQ(Refusal(Operations::CancelTrainingOp, For<CancelTrainingRequest>()),
              Code(CustomErrorCode::CancelTrainingFailed));
    UnPutGymItemRequest away;
    away.GymItemIds = {bag};
    // Even with this flag the ended training counts as finished: the fighter is free and keeps the
    // improvement.
    away.CancelOngoingTrainings = true;
    Ask(Operations::UnPutGymItemOp, away);
    EXPECT_FALSE(IsTraining());
    EXPECT_GT(Fighter().SumSkills, skills);
}

TEST_F(TrainingOperationsTest, ATrainingIsNotCollectedEarlyButCanBeCancelled) {
    std::vector<bool> heard;
    const Delegate<bool> hear(this, [&](bool value) { heard.push_back(value); });
    // Waits for the total number of answers since the start of the test, not for new ones, so the
    // calls below pass 2 and then 3.
    const auto waitFor = [&](std::size_t answers) { return StepUntil([&] { return heard.size() == answers; }, 10); };
    Ask(Operations::StartTrainingOp, Plan());
    ASSERT_TRUE(Trainings::Find(fighter));
    TrainingCollectingFunctions::CollectFinishedTraining(fighter, hear); // too early
    // The second call gets an answer of its own, false like the first, so no caller is left
    // waiting.
    TrainingCollectingFunctions::CollectFinishedTraining(fighter, hear); // while the first request is running
    ASSERT_TRUE(waitFor(2));
    EXPECT_EQ(heard, (std::vector{false, false}));
    EXPECT_TRUE(IsTraining());

    TrainingCollectingFunctions::CancelTraining(fighter, hear);
    ASSERT_TRUE(waitFor(3));
    EXPECT_TRUE(heard.back());
    // The client's own list has to forget the training as well, not only the fighter's state.
    EXPECT_FALSE(Trainings::Find(fighter));
}

TEST_F(TrainingOperationsTest, ShowsTheResultBeforeTheCallback) {
    // The fixture's constructor doesn't start these services, so tests that work with popups do it
    // themselves.
    VekServiceRegistar::RegisterAndRunAllServices();
    std::vector<bool> heard;
    const Delegate<bool> hear(this, [&](bool value) { heard.push_back(value); });
    // Finding the popup isn't enough, because it is kept after it was hidden. It must also be
    // active.
    const auto seesResult = [&] {
        const auto* const result = PopupSystem::Instance().GetPopup<SkillChangeScreen>();
        return result && result->IsActive();
    };
    Ask(Operations::StartTrainingOp, Plan());
    Advance(86400);
    TrainingCollectingFunctions::CollectFinishedTraining(fighter, hear);
    ASSERT_TRUE(StepUntil(seesResult, 10));
    // The result is on the screen, but the caller hasn't heard anything, so it can't open
    // something else on top of it.
    EXPECT_TRUE(heard.empty());
    PopupSystem::Instance().HidePopup<SkillChangeScreen>();
    // There is no step in between, so hiding the popup must call the callback at once.
    EXPECT_EQ(heard, std::vector{true}) << "the fighter is free";

    heard.clear();
    Ask(Operations::StartTrainingOp, Plan());
    const std::int32_t credits = UserController::UserEconomy().Tokens().Count;
    // No time has passed since the start, so this ends the training early and has to cost
    // something.
    TrainingCollectingFunctions::EarlyRecoverFighter(*Gym::Current()->GetFighter(fighter), hear, {}, false);
    ASSERT_TRUE(StepUntil(seesResult, 10));
    EXPECT_LT(UserController::UserEconomy().Tokens().Count, credits);
    EXPECT_TRUE(heard.empty());
    PopupSystem::Instance().HidePopup<SkillChangeScreen>();
    EXPECT_EQ(heard, std::vector{true}) << "no new training has started";
}

// A player who has chosen a fighter for a fight would press the main button, and pay for a training by mistake.
TEST_F(TrainingOperationsTest, AResultOffersTheSameTrainingOnlyToPlayersWhoWantToTrain) {
    VekServiceRegistar::RegisterAndRunAllServices();
    for (const auto& [action, isOffered] : {std::pair(FighterAction::Fight, false), {FighterAction::Train, true}}) {
        std::optional<bool> isFree;
        Ask(Operations::StartTrainingOp, Plan());
        Advance(86400);
        // The check returns false at once, as the fighter isn't free yet. The real answer comes
        // through the callback after the result has been closed.
        EXPECT_FALSE(FighterIsFreeCheck(Gym::Current()->GetFighter(fighter), action,
                                        {this, [&](bool value) { isFree = value; }}));
        ASSERT_TRUE(StepUntil([] { return PopupSystem::Instance().IsShowingPopup(); }, 10));
        const SceneObject& result = PopupSystem::Instance().CurrentShowingPopup()->Object();
        // Exactly one of the two buttons is active: "repeat" for a player who came to train,
        // "done" for one who wants to fight.
        EXPECT_EQ(result.FindDeepChild("repeat")->ActiveSelf(), isOffered);
        EXPECT_EQ(result.FindDeepChild("done")->ActiveSelf(), !isOffered);
        PopupSystem::Instance().HidePopup<SkillChangeScreen>();
        // Closing the result frees the fighter in both cases, whichever button was offered.
        EXPECT_EQ(isFree, true);
    }
}

// The popup is kept, but the fighter may look different after the next training.
TEST_F(TrainingOperationsTest, TheResultShowsTheFightersNewLook) {
    constexpr std::int32_t green = 0x00FF00FF;
    VekServiceRegistar::RegisterAndRunAllServices();
    // Shows the result, waits until the fighter's model is there, and hides the popup again. The
    // returned reference doesn't keep the model alive, so it turns false when the model is
    // destroyed.
    const auto showResult = [&] {
        PopupSystem::Instance().Show(
            Popups::SkillChangeScreen,
            EndedTraining{.training = {.FighterId = fighter, .GymItemId = bag, .SKillId = punches}});
        const auto* const work =
            PopupSystem::Instance().CurrentShowingPopup()->Object().GetComponentInChildren<FighterAtWork>();
        EXPECT_TRUE(StepUntil([&] { return work->Model(); }, 10));
        PopupSystem::Instance().HidePopup<SkillChangeScreen>();
        return Ref<SceneObject>(work->Model());
    };
    const Ref<SceneObject> before = showResult();
    // Showing the same look a second time must keep the first model instead of building another.
    showResult();
    EXPECT_TRUE(before) << "nothing has changed yet";
    const FighterInfoDTO& now = *Fighter().Info;
    // The request describes the whole look, so everything is copied from the present one. The hair
    // colour is then the only difference, and it alone has to bring a new model.
    UpdateFighterCustomizationRequest look;
    look.FighterId = fighter;
    look.SkinType = now.SkinType;
    look.Gender = now.Gender;
    look.FirstName = now.FirstName;
    look.LastName = now.LastName;
    look.Weight = now.Weight;
    look.AssetIds.assign(now.AssetIds.begin(), now.AssetIds.end());
    look.Colors = now.AssetColors;
    look.Colors[static_cast<std::uint8_t>(AssetEntryType::Hair)] = green;
    look.NationalityId = now.NatonalityId;
    look.CityId = now.CityId;
    Ask(Operations::UpdateFighterCustomizationOp, look);
    showResult();
    // The old model may take a few steps to disappear, so the test waits for it instead of
    // checking at once.
    EXPECT_TRUE(StepUntil([&] { return !before; }, 10));
}

TEST_F(TrainingOperationsTest, OnlyANewLevelBringsAnOffer) {
    // Replaces the beginner from the constructor. The stored fighter and bag belong to that other
    // account, so this test uses only the fighter that it picks below.
    Login("veteran");
    LoginBatchReceived(Ask(Operations::LoginBatchOp));
    VekServiceRegistar::RegisterAndRunAllServices();
    PopupSystem& popups = PopupSystem::Instance();
    const FighterPointer trained = Gym::Current()->OwnedFighters().front(); // the best one
    const EndedTraining ended{.training = {.FighterId = trained->ID(), .SKillId = punches}};
    // Earlier tests may have raised the shared count.
    offers = 0;
    for (const bool hasRisen : {false, true}) {
        trained->IsLevelUp = hasRisen;
        popups.Show(Popups::SkillChangeScreen, ended);
        // Closes the result with the back button, which must lead to the level-up popup just as
        // other ways out would.
        popups.CurrentShowingPopup()->CloseOnBackButton();
        EXPECT_EQ(popups.IsShowingPopup(), hasRisen);
        // The offer has to wait until the level-up popup is closed as well, so it is still 0 in
        // both rounds here.
        EXPECT_EQ(offers, 0);
        // In the first round there is no such popup and the call must change nothing. In the
        // second it brings the single offer.
        popups.HidePopup<LevelUpPopup>();
        EXPECT_EQ(offers, hasRisen ? 1 : 0);
    }
}

TEST_F(TrainingOperationsTest, ReportsABusyFighterWhenThePlayerCannotPay) {
    VekServiceRegistar::RegisterAndRunAllServices();
    Ask(Operations::StartTrainingOp, Plan());
    // Changes only the client's copy of the balance, after the training has started, so that
    // paying for its end is impossible.
    UserController::UserEconomy().UpdateCountableItem(std::array{CountableItemDTO{.BaseItemId = 1001, .Count = 0}});
    std::optional<bool> isFree;
    TrainingCollectingFunctions::EarlyRecoverFighter(*Gym::Current()->GetFighter(fighter),
                                                     {this, [&](bool value) { isFree = value; }}, {}, false);
    // Nothing is stepped before this, so the refusal must come at once from the client, without
    // asking the server.
    EXPECT_EQ(isFree, false);
    EXPECT_TRUE(IsTraining());
}

TEST_F(TrainingOperationsTest, AllTrainingsCanBeEndedWithoutPopups) {
    // Returns false when no answer comes in time, so a missing answer can't look like success.
    const auto endAll = [&] {
        std::optional<bool> areAllFree;
        TrainingCollectingFunctions::FinishAllTrainings({this, [&](bool value) { areAllFree = value; }});
        EXPECT_TRUE(StepUntil([&] { return areAllFree.has_value(); }, 10));
        return areAllFree.value_or(false);
    };
    const std::int32_t skills = Fighter().SumSkills;
    Ask(Operations::StartTrainingOp, Plan());
    Advance(86400);
    // The training has ended by itself here, so it is collected and the skills rise.
    EXPECT_TRUE(endAll());
    const std::int32_t trained = Fighter().SumSkills;
    EXPECT_GT(trained, skills) << "finished training isn't lost";

    Ask(Operations::StartTrainingOp, Plan());
    // This one has just begun. It is ended without any gain, so the sum stays at the value reached
    // before.
    EXPECT_TRUE(endAll());
    EXPECT_FALSE(IsTraining());
    EXPECT_EQ(Fighter().SumSkills, trained);
    EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup());
}

TEST_F(TrainingOperationsTest, DecliningAnEarlyEndKeepsThePlan) {
    VekServiceRegistar::RegisterAndRunAllServices();
    Ask(Operations::StartTrainingOp, Plan());
    const TrainingSkill skill({AllSkillsEnum::Punches, 10}, 1, false);
    int changes = 0;
    // Accepts the offer to end the training early, which opens a question, and presses the named
    // button in it directly, without a pointer.
    const auto hurry = [&](const char* answer) {
        const Delegate<> changed(this, [&] { ++changes; });
        TrainingOffers::For(TrainingEquipment(2), skill, changed, {})->accept();
        const SceneObject& question = PopupSystem::Instance().CurrentShowingPopup()->Object();
        question.FindDeepChild(answer)->GetComponent<ui::Button>()->OnClick();
    };
    // Declining comes first because it leaves the training running, so the same question can be
    // asked again.
    hurry("cancelButton");
    EXPECT_EQ(changes, 0);
    hurry("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return PopupSystem::Instance().GetPopup<SkillChangeScreen>(); }, 10));
    PopupSystem::Instance().HidePopup<SkillChangeScreen>();
    // The counter is read after the result was closed, and it must show one change from confirming
    // and none from declining.
    EXPECT_EQ(changes, 1);
}
}
}
