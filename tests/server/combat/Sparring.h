/*
 * Plays many computed fights between corners made to order and sums up how they end. Sparring
 * loads the game's tables and gets the rules once; Make builds a corner from a level, a style and
 * a bent. Fight asks the caller's function for each setup, computes the fights on several threads
 * and merges the partial tallies, which Win and Percent turn into percentages.
 */
#pragma once

#include "base/core/Files.h"
#include "base/core/Process.h"
#include "server/combat/FightComputation.h"
#include "server/people/Schooling.h"
#include "shared/data/Storage.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/GameBalanceHandler.h"

#include "support/Folders.h"

#include <algorithm>
#include <future>
#include <map>
#include <thread>

namespace tolvex::server {

struct Tally {
    int fights = 0;
    double redWins = 0; // a draw counts as half
    std::map<FightResultTypesEnum, int> ends;
    // The index is the number of rounds in the record: a fight that is stopped in round 2 counts
    // at index 2. There is room for three rounds.
    int endsInRound[4] = {};

    void Add(const FightDTO& fight) {
        ++fights;
        redWins += fight.FightResult == FightResult::Tie ? 0.5 : fight.FightResult == FightResult::RedWinner;
        ++ends[fight.WinTypeId];
        if (fight.WinTypeId < FightResultTypesEnum::Points) ++endsInRound[fight.Rounds.size()];
    }
    Tally& operator+=(const Tally& more) {
        fights += more.fights;
        redWins += more.redWins;
        for (const auto& [kind, count] : more.ends)
            ends[kind] += count;
        for (std::size_t round = 0; round < std::size(endsInRound); ++round)
            endsInRound[round] += more.endsInRound[round];
        return *this;
    }
    // Three red wins and one draw in four fights give 100 * 3.5 / 4 = 87.5. Without any fights the
    // result is not a number.
    double Win() const { return 100 * redWins / fights; }
    double Percent(std::initializer_list<FightResultTypesEnum> kinds) const {
        double sum = 0;
        for (const FightResultTypesEnum kind : kinds)
            sum += ends.contains(kind) ? ends.at(kind) : 0;
        return 100 * sum / fights;
    }
};

// Fighters as the server makes them, with the game's own tables.
struct Sparring {
    static constexpr std::uint8_t styles = 6;

    Sparring() {
        Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
        rules = FightRules::For({});
    }
    // Levels begin at 0: 7.5 is half-way through the game's level 8. Style 0 is without a style.
    Corner Make(double level, std::uint8_t style = 0, double bent = 0.4) const {
        Corner corner;
        corner.plan = rules->DefaultPlan();
        for (const auto& [tactic, points] : Schooling::PlanOf(style))
            corner.plan[tactic] = points;
        for (const auto& [skill, points] : Schooling::SkillsAt(level, style, bent))
            corner.skills[skill] = points;
        // Health is derived from the skill points, so this must follow the last change of a skill.
        SetHealth(corner);
        return corner;
    }
    double PointsOf(const Corner& corner) const {
        double sum = 0;
        for (const std::uint8_t skill : rules->FightSkills())
            sum += corner.skills[skill];
        return sum;
    }
    // As for a fighter with these skills.
    void SetHealth(Corner& corner) const {
        const auto points = static_cast<std::int32_t>(PointsOf(corner));
        corner.maxHealth = GameBalanceHandler::GetFighterMaxHealth(FighterSkillHelper::GetFighterLevel(points),
                                                                   corner.skills[SkillIds::condition]);
    }
    // On several threads. The same fights for each setup, so that small differences are visible.
    template<class Make>
    Tally Fight(const Make& make, int count) const {
        // hardware_concurrency returns 0 when it can't tell, and at least one worker is needed.
        const int workers = static_cast<int>(std::max(1U, std::thread::hardware_concurrency()));
        std::vector<std::future<Tally>> parts;
        for (int worker = 0; worker < workers; ++worker)
            parts.push_back(std::async(std::launch::async, [&, worker] {
                Tally tally;
                // With 4 workers, worker 1 takes the fights 1, 5, 9 and so on. The last argument
                // depends on i alone, so the number of threads doesn't change the tally. Several
                // threads call make at once, so it must not change shared data.
                for (int i = worker; i < count; i += workers)
                    tally.Add(ComputeFight(*rules, make(i), 1000 + 7919 * i));
                return tally;
            }));
        Tally all;
        // get waits for its worker and throws again here what the worker has thrown.
        for (auto& part : parts)
            all += part.get();
        return all;
    }

    Process process;
    std::shared_ptr<const FightRules> rules;
};

}
