/*
 * Follows a player's fighters through the client: from the login to changed records, additional
 * data, resting and unsaved plans. The fixture logs in as a veteran and takes one fighter; most
 * tests then feed altered copies of records back in through another login, PropertyChanges or
 * SetFighterSimpleDTO. Several of them compare object identity, because a fighter keeps its object
 * while its record is replaced. The gym, the user data and the server's clock are reached through
 * static calls, so the login comes first.
 */
#include "base/core/CustomDate.h"
#include "client/fighters/IFighterService.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/gym/Gym.h"
#include "client/link/PropertyChanges.h"
#include "client/partners/push/ComingNotices.h"
#include "client/player/GameMoments.h"
#include "client/player/UserGymData.h"
#include "client/training/RestingHelper.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "support/GameClient.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

class GymFightersTest : public GameClient {
protected:
    GymFightersTest() {
        VekServiceRegistar::RegisterAndRunAllServices();
        Login("veteran");
        login = Ask(Operations::LoginBatchOp);
        LoginBatchReceived(login);
        // Possible only after LoginBatchReceived has filled the gym, and only if the player owns a
        // fighter, as front() of an empty list is undefined.
        fighter = Gym::Current()->OwnedFighters().front();
    }

    // The fighter's newest record with a change.
    Record<FighterSimpleDTO> Changed(const std::function<void(FighterSimpleDTO&)>& change) const {
        // A copy, because the fighter still holds the old record: changed in place, it would leave
        // SetFighterSimpleDTO no difference to report.
        auto record = std::make_shared<FighterSimpleDTO>(*fighter->fighterSimpleDTO());
        change(*record);
        return record;
    }
    void Apply(const ChangePropertiesDTO& changes) { PropertyChanges::Apply(changes); }

    LoginBatchResponse login;
    FighterPointer fighter;
};

TEST_F(GymFightersTest, AnotherLoginKeepsTheFighterObjects) {
    const std::size_t count = login.Fighters.size();
    const std::int64_t gone = Gym::Current()->OwnedFighters().back()->ID();
    std::erase_if(login.Fighters.Emplace(), [&](const auto& one) { return one->Id == gone; });
    auto stranger = std::make_shared<FighterSimpleDTO>(*fighter->fighterSimpleDTO());
    stranger->Id = 77;
    login.Fighters.push_back(std::move(stranger));
    LoginBatchReceived(login); // the same count, but one fighter was replaced
    EXPECT_EQ(Gym::Current()->AllFighters().Size(), count);
    // Compares the pointers, not the records: whoever holds a FighterPointer from before the login
    // must see the new data.
    EXPECT_EQ(Gym::Current()->GetFighter(fighter->ID()), fighter);
    EXPECT_EQ(Gym::Current()->GetFighter(gone), nullptr);
    EXPECT_NE(Gym::Current()->GetFighter(77), nullptr);
}

// Another version of the server may send less than this game needs.
TEST_F(GymFightersTest, AnIncompleteRecordCostsNobodyElse) {
    const FighterPointer other = Gym::Current()->OwnedFighters().back();
    const std::string name = fighter->GetFullName();
    const std::size_t count = Gym::Current()->AllFighters().Size();
    const auto incomplete = [&](std::int64_t id) {
        return Changed([&](FighterSimpleDTO& record) {
            record.Id = id;
            record.Info = nullptr;
        });
    };
    auto complete = std::make_shared<FighterSimpleDTO>(*other->fighterSimpleDTO());
    complete->SumSkills += 5;
    ChangePropertiesDTO changes;
    // The complete record comes last. If the first incomplete one ended the loop, SumSkills of the
    // other fighter would stay 5 too low.
    changes.ChangedFighters.Emplace() = {incomplete(77), incomplete(fighter->ID()), complete};
    Apply(changes);
    EXPECT_EQ(Gym::Current()->OwnedFighters().size(), count) << "the unknown fighter isn't added";
    EXPECT_EQ(fighter->GetFullName(), name);
    EXPECT_GT(fighter->WeightclassID(), 0) << "the known fighter keeps the last complete record";
    EXPECT_EQ(other->fighterSimpleDTO()->SumSkills, complete->SumSkills);
}

TEST_F(GymFightersTest, NotifiesWhenTheLastFighterIsRested) {
    const auto comes = [] {
        std::vector<ComingNotice> notices;
        ListComingNotices(notices);
        std::erase_if(notices,
                      [](const ComingNotice& notice) { return notice.message != PushMessage::FullStaminaReminder; });
        return notices;
    };
    const auto tire = [&](const FighterPointer& one, double stamina) {
        auto record = std::make_shared<FighterSimpleDTO>(*one->fighterSimpleDTO());
        record->LastStaminaValue = stamina;
        // Stamina is counted on from this date, so an old date would add what the fighter has
        // regained since then.
        record->StaminaRecalculationDate = CustomDate::ToCustomDate(CustomDate::ServerNow());
        one->SetFighterSimpleDTO(std::move(record));
    };
    for (const FighterPointer& one : Gym::Current()->OwnedFighters())
        tire(one, one->StaminaMaxCap());
    EXPECT_TRUE(comes().empty());
    tire(fighter, fighter->StaminaMaxCap() / 2);
    ASSERT_EQ(comes().size(), 1);
    const DateTime half = comes().front().when;
    // From 0 the way to the cap is longer than from half of it, so the one notice moves to a later
    // time instead of a second one appearing.
    tire(Gym::Current()->OwnedFighters().back(), 0);
    ASSERT_EQ(comes().size(), 1);
    EXPECT_GT(comes().front().when, half);
    CustomDate::UpdateServerTime(comes().front().when + TimeSpan::FromSeconds(1));
    EXPECT_TRUE(comes().empty()) << "all fighters are fully rested";
}

TEST_F(GymFightersTest, SortsTheBestFightersFirst) {
    const auto owned = Gym::Current()->OwnedFighters();
    // Equal levels may follow each other: 5, 5, 3 counts as sorted by std::greater, while 3, 5
    // doesn't.
    EXPECT_TRUE(std::ranges::is_sorted(owned, std::greater(), &FighterInfo::Level));
    EXPECT_EQ(owned.size(), Gym::Current()->AllFighters().Size());
    EXPECT_EQ(Gym::Current()->MaxRoster(), 0) << "there is no gym yet";
    // Set directly in the user data, without another login, so MaxRoster has to look the gym up
    // when it is called.
    UserController::UserGymData()->CurrentGymId = 1;
    EXPECT_GT(Gym::Current()->MaxRoster(), 0);
}

TEST_F(GymFightersTest, ANewRecordReportsItsChanges) {
    fighter = Gym::Current()->OwnedFighters().back(); // the strongest have no next level
    std::string heard;
    fighter->OnStaminaUpdated += {this, [&](const FighterInfo&) { heard += "stamina "; }};
    fighter->OnGCPromoted += {this, [&](const FighterInfo&) { heard += "promoted "; }};
    fighter->OnDtoUpdated += {this, [&](const FighterInfo&) { heard += "record "; }};
    const std::int32_t before = fighter->fighterSimpleDTO()->MaxSumSkills;

    // Leaves the fighter in division 2, so that the 1 below is a promotion. This step itself must
    // report nothing but the new record.
    fighter->SetFighterSimpleDTO(Changed([](FighterSimpleDTO& record) { record.Division = 2; }));
    EXPECT_EQ(std::exchange(heard, ""), "record ");
    EXPECT_FALSE(fighter->IsLevelUp);

    fighter->SetFighterSimpleDTO(Changed([](FighterSimpleDTO& record) {
        record.MaxSumSkills += 2000;
        record.LastStaminaValue = 1;
        record.StaminaRecalculationDate = CustomDate::ToCustomDate(CustomDate::ServerNow());
        record.Division = 1;
    }));
    EXPECT_EQ(heard, "stamina promoted record ");
    EXPECT_TRUE(fighter->IsLevelUp);
    EXPECT_EQ(fighter->LastMaxSumSkills, before);
    EXPECT_TRUE(fighter->SecondsToNextStaminaPoint());
}

TEST_F(GymFightersTest, LoadsSkillsAndPlansOnceAndThenFollowsTheServer) {
    int loaded = 0;
    const Delegate<> count(this, [&] { ++loaded; });
    Gym::LoadSingleAdditionalDTO(fighter, count);
    EXPECT_TRUE(StepUntil([&] { return loaded == 1; }));
    // No step follows this call: with the data already there, the callback has to run before the
    // call returns.
    Gym::LoadSingleAdditionalDTO(fighter, count);
    EXPECT_EQ(loaded, 2) << "the data is loaded";
    EXPECT_GT(fighter->GetSkillValue(AllSkillsEnum::Punches), 0);
    EXPECT_FALSE(fighter->GetTactic("Default").empty());
    // Equal addresses: an unknown name gives a reference to the default plan itself, not to a
    // copy.
    EXPECT_EQ(&fighter->GetTactic("of nobody"), &fighter->GetTactic("Default"));

    ChangePropertiesDTO changes;
    auto skill = std::make_shared<FighterSkillFullDTO>();
    skill->FighterId = fighter->ID();
    skill->SkillId = static_cast<std::uint8_t>(AllSkillsEnum::Punches);
    skill->SkillPoints = 123;
    changes.ChangedFighterSkills.Emplace().push_back(skill);
    auto rest = std::make_shared<RestingFighterDTO>();
    rest->FighterId = fighter->ID();
    rest->FinishedAt = CustomDate::ToCustomDate(CustomDate::ServerNow()) + 60;
    changes.AddedRestingFighters.Emplace().push_back(rest);
    Apply(changes);
    EXPECT_EQ(fighter->GetSkillValue(AllSkillsEnum::Punches), 123);
    EXPECT_TRUE(fighter->IsResting());
    EXPECT_NEAR(RestingHelper::Get().GetTimeToFinish(fighter->ID()), 60, 2);
    CustomDate::UpdateServerTime(CustomDate::ServerNow() + TimeSpan::FromSeconds(61));
    world->Run(0.1);
    EXPECT_FALSE(fighter->IsResting());
}

TEST_F(GymFightersTest, AnUnsavedPlanSurvivesANewerRecord) {
    int loaded = 0;
    const auto load = [&] {
        fighter->MarkFighterAdditionalOutdated();
        Gym::LoadSingleAdditionalDTO(fighter, {this, [&] { ++loaded; }});
        // The count is captured after the request, so the answer has to arrive in a later step;
        // one given within the call would be waited for in vain.
        EXPECT_TRUE(StepUntil([&, before = loaded] { return loaded > before; }));
    };
    load();
    Pull(R"({"path": "GameRequest/UpdateFighterTactic", "delay": 10000})"); // the plan stays unsaved
    constexpr std::uint8_t tactic = 7;
    // Picks a value that differs from the server's: 0 becomes 1, and 3 would become 0. Otherwise
    // the last check would pass even if the plan were lost.
    const auto points = static_cast<std::uint8_t>(fighter->GetTactic("Arena")[tactic] == 0 ? 1 : 0);
    fighter->UpdateTactics("Arena", tactic, points);
    Service::Get<IFighterService>().TacticChanged(fighter, "Arena");
    load();
    EXPECT_EQ(fighter->GetTactic("Arena")[tactic], points);
}

TEST_F(GymFightersTest, AGladiatorsPlanForAllFightsChangesOnlyGladiatorPlans) {
    const auto gladiator =
        std::make_shared<FighterInfo>(Changed([](FighterSimpleDTO& record) { record.Role = FighterRole::Gladiator; }));
    gladiator->UpdateTactics("Gladiator", 7, 1);
    auto& service = Service::Get<IFighterService>();
    service.ApplyTacticsToAll(gladiator, "Gladiator");
    // Has the same ID but no plans yet, so after the restoring it lists just those the service had
    // remembered as unsaved.
    FighterInfo newer(gladiator->fighterSimpleDTO());
    service.RestoreUnsavedTactics(newer);
    // Exact and in key order: a further plan such as Arena would fail this.
    EXPECT_THAT(newer.Tactics(), testing::ElementsAre(testing::Key("Defense"), testing::Key("Gladiator")));
}

TEST_F(GymFightersTest, FullRecordsOfOwnFightersUpdateTheSameObject) {
    GymFighters::Fighters loaded;
    // ID 1 leads to no entry in the result, not even an empty one.
    Gym::CompleteFighterFromIDs({1, fighter->ID()}, {this, [&](const auto& all) { loaded = all; }});
    EXPECT_TRUE(StepUntil([&] { return !loaded.empty(); }));
    EXPECT_THAT(loaded, testing::ElementsAre(fighter));
}

}
}
