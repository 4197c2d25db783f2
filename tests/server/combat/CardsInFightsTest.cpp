/*
 * Checks that each card changes the right effect, for the right fighter, at the right moment. No
 * fight is computed: a ring holds two contenders, the tests announce moves, outcomes and rounds to
 * them by hand, and then read the factors of their bonuses. A second test puts on each stat alone
 * and compares its worth with the value it was given.
 */
#include "base/core/Files.h"
#include "base/core/Process.h"
#include "server/combat/Triggers.h"
#include "shared/data/Storage.h"
#include "shared/tables/DisciplineEffectGSI.h"
#include "shared/tables/DisciplineStatGSI.h"
#include "support/Folders.h"

#include <functional>
#include <gtest/gtest.h>

namespace tolvex::server {
namespace {

using enum FightEffect;
using enum MoveOutcomeEnum;

struct GameTables {
    GameTables() { Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1); }
};

// Two equal fighters, one of them with a card, and the events of their fight.
struct Ring {
    std::shared_ptr<const FightRules> rules = FightRules::For({});
    Corner red{.maxHealth = 1000}, blue{.maxHealth = 1000};
    FightClock clock{.rounds = 3, .roundTime = 60, .round = 1};
    // These are built from the rules and corners above, so they have to be declared after them.
    Contender me, other;

    explicit Ring(std::vector<Bonus> worn)
        : red{.maxHealth = 1000, .bonuses = std::move(worn)}, me(*rules, red, blue), other(*rules, blue, red) {
        // Both start round 1 before a test does anything, so a card that works from the start is
        // already in effect when the ring is ready.
        me.StartRound(clock, 1);
        other.StartRound(clock, 1);
    }
    const FightMove& Find(const std::function<bool(const FightMove&)>& test) const {
        // Takes the move with the lowest id that fits. If none does, the exception fails the test
        // instead of letting it go on without a move.
        for (std::uint8_t id = 1; id < 250; ++id)
            if (const FightMove* move = rules->Move(id); move && move->id && test(*move)) return *move;
        throw std::logic_error("There is no such move.");
    }
    void Try(Contender& mover, MoveGroup group, MoveOutcomeEnum outcome, bool isCombo = false) {
        // Moves to the body are left out, so that a punch in a case never sets off a card that
        // waits for a body hit.
        const FightMove& move = Find([&](const FightMove& one) { return one.group == group && !one.hitsTheBody; });
        Contender& target = &mover == &me ? other : me;
        // The move is announced before its outcome, as some cards react to the attempt and others
        // to how it ends.
        AnnounceMove(mover, target, move, isCombo, clock);
        AnnounceOutcome(mover, target, move, outcome, isCombo);
    }
    void HitTheBody() { AnnounceOutcome(me, other, Find(std::mem_fn(&FightMove::hitsTheBody)), Success, false); }
    // A harmless move by the opponent, which gives the cards an occasion to notice health, daze or
    // time that a case has just set by hand.
    void GoOn() { Try(other, MoveGroup::Generic, Success); }
    void StartRound(int round) {
        clock.round = round;
        me.StartRound(clock, 1);
    }
};

std::vector<Bonus> CardOf(std::int32_t discipline) {
    std::vector<Bonus> bonuses;
    // One card can have several rows at level 5, and all of them are worn together.
    for (const auto& [key, row] : Storage::GetGrid<DisciplineEffectGSI>()->Values())
        if (row->DisciplineId == discipline && row->DisciplineLevel == 5) bonuses.emplace_back(*row);
    return bonuses;
}

TEST(CardsInFights, DoWhatTheirTextsSay) {
    const Process process;
    const GameTables tables;
    struct Case {
        std::int32_t discipline;
        const char* name;
        std::function<void(Ring&)> before; // nothing changes yet
        std::function<void(Ring&)> happens;
        FightEffect effect;
        int direction = 1;
        bool isOther = false;
    };
    const auto nothing = [](Ring&) {};
    using enum MoveGroup;
    // Most cases first do something similar that must not set off the card, which pins down its
    // condition: second_wind stays idle at 40 percent of health and works at 30. Cards in effect
    // from the start have a null first step, because there is no moment without them. The ring
    // opens in round 1, so early_bird goes to round 2 first and then back.
    const Case cases[] = {
        {1, "iron_chin", nothing, [](Ring& r) { r.Try(r.other, Punches, Success); }, damage_taken, -1},
        {2, "slow_starter", nothing, [](Ring& r) { r.StartRound(2); }, damage},
        {3, "early_bird", [](Ring& r) { r.StartRound(2); }, [](Ring& r) { r.StartRound(1); }, initiative},
        {4, "counterpuncher", [](Ring& r) { r.Try(r.other, Punches, Miss); },
         [](Ring& r) { r.Try(r.other, Punches, Block); }, critical_chance},
        {5, "body_snatcher", [](Ring& r) { r.Try(r.me, Punches, Success); }, [](Ring& r) { r.HitTheBody(); },
         energy_regeneration, -1, true},
        {6, "leg_collector", [](Ring& r) { r.Try(r.other, LowKicks, Success); },
         [](Ring& r) { r.Try(r.me, LowKicks, Success); }, initiative, -1, true},
        {7, "cage_cutter", nullptr, nothing, clinch_control},
        {8, "magnet", nothing, [](Ring& r) { r.Try(r.me, Takedowns, Success); }, ground_control},
        {9, "cat_back", nothing, [](Ring& r) { r.Try(r.other, Takedowns, Success); }, takedown_defense},
        {10, "cold_hands", nothing, [](Ring& r) { r.Try(r.me, Submission, Success); }, submission_chance},
        {11, "butter_skin", nothing, [](Ring& r) { r.Try(r.other, Submission, Success); }, submission_defense},
        {12, "second_wind", [](Ring& r) { r.me.health = 0.4 * r.me.maxHealth, r.GoOn(); },
         [](Ring& r) { r.me.health = 0.3 * r.me.maxHealth, r.GoOn(); }, health_regeneration},
        {13, "last_stand", [](Ring& r) { r.me.health = 0.3 * r.me.maxHealth, r.GoOn(); },
         [](Ring& r) { r.me.health = 0.2 * r.me.maxHealth, r.GoOn(); }, damage},
        {14, "bell_ringer", [](Ring& r) { r.GoOn(); }, [](Ring& r) { r.clock.before = 121, r.GoOn(); },
         critical_chance},
        {15, "elbow_room", [](Ring& r) { r.Try(r.me, Punches, Success); },
         [](Ring& r) { r.Try(r.me, Elbows, Success); }, cut_chance},
        {16, "drumbeat", [](Ring& r) { r.Try(r.me, Punches, Success); },
         [](Ring& r) { r.Try(r.me, Punches, Success, true); }, combo_chance},
        {17, "fog_horn", [](Ring& r) { r.GoOn(); }, [](Ring& r) { r.other.dazed = 3, r.GoOn(); }, damage},
        {18, "marathon", nullptr, nothing, energy},
        {19, "ghost_step", [](Ring& r) { r.Try(r.other, Punches, Success); },
         [](Ring& r) { r.Try(r.other, Punches, Miss); }, evasion},
        {20, "deep_roots", nothing, [](Ring& r) { r.Try(r.other, Takedowns, Block); }, takedown_defense},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.name);
        Ring ring(CardOf(one.discipline));
        const auto factor = [&](const Contender& fighter) { return fighter.bonuses.Factor(one.effect); };
        const Contender& touched = one.isOther ? ring.other : ring.me;
        if (one.before) {
            one.before(ring);
            EXPECT_EQ(factor(touched), 1);
        }
        one.happens(ring);
        // The direction turns a wanted decrease into a positive number: a factor of 0.9 with
        // direction -1 gives 0.1. A change of 5 percent or less fails.
        EXPECT_GT(one.direction * (factor(touched) - 1), 0.05);
        // Exactly 1, since a fighter without an active bonus must have an untouched factor.
        EXPECT_EQ(factor(one.isOther ? ring.me : ring.other), 1) << "the other one isn't affected";
    }
}

TEST(CardsInFights, StatsHelpTheirWearer) {
    const Process process;
    const GameTables tables;
    for (const auto& [key, row] : Storage::GetGrid<DisciplineStatGSI>()->Values()) {
        const Ring ring({Bonus(*row, 10)});
        const auto effect = Enumeration::Parse<FightEffect>(row->Effect).value();
        // A stat changes either the factor or the points, and the sum shows whichever it was. A
        // value of 10 gives 1.1 - 1 + 0 = 0.1 as a percentage and 1 - 1 + 10 = 10 as an absolute
        // bonus. For damage_taken less is better, so the factor falls to 0.9.
        const double worth = ring.me.bonuses.Factor(effect) - 1 + ring.me.bonuses.Points(effect);
        EXPECT_NEAR(worth,
                    row->EffectType == FightEngineEffectType::Absolute ? 10
                    : effect == damage_taken                           ? -0.1
                                                                       : 0.1,
                    1e-9)
            << row->LocKey;
    }
}

}
}
