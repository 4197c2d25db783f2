#pragma once

#include "base/core/Delegate.h"
#include "base/core/Enumeration.h"
#include "client/player/UserQuest.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex {

struct ManagerJourneyFightsGRSI;

// A scene of the manager's story: people speak, one line after the other. A chapter begins with one; the fight at its end has
// one before it, and another after it.
struct CutScene {
    MEMBER_ENUMERATION(CutSceneType, std::int32_t, Chapter = 0, Prefight = 1, PostFight_Win = 2, PostFight_Lose = 3);
    struct Line {
        std::int16_t character = 0;
        std::string text;
    };

    static CutScene OfChapter(const UserQuest& chapter);
    static CutScene OfFight(const ManagerJourneyFightsGRSI& fight, CutSceneType type);
    // The asset of a character's large portrait; 0 for who has none.
    static std::int32_t PortraitOf(std::int16_t character);
    void Play(const Delegate<>& whenFinished) const;

    CutSceneType type = CutSceneType::Chapter;
    std::string narration; // is told before anybody speaks
    std::vector<Line> lines;
    std::int32_t picture = 0;   // of the chapter; of a fight there is
    std::int32_t arena = 0;     // where it is held, and
    std::int16_t opponent = 0;  // the character who stands there, alive
};

}
