#pragma once

#include "base/core/Delegate.h"
#include "base/core/Enumeration.h"
#include "client/player/UserQuest.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex {

struct ManagerJourneyFightsGRSI;

// A dialogue scene of the story, shown line by line. A chapter begins with one, and its last fight has one before and
// one after it.
struct CutScene {
    MEMBER_ENUMERATION(CutSceneType, std::int32_t, Chapter = 0, Prefight = 1, PostFight_Win = 2, PostFight_Lose = 3);
    struct Line {
        std::int16_t character = 0;
        std::string text;
    };

    static CutScene OfChapter(const UserQuest& chapter);
    static CutScene OfFight(const ManagerJourneyFightsGRSI& fight, CutSceneType type);
    // The asset id of a character's large portrait; 0 for none.
    static std::int32_t PortraitOf(std::int16_t character);
    void Play(const Delegate<>& whenFinished) const;

    CutSceneType type = CutSceneType::Chapter;
    std::string narration; // shown before the first line
    std::vector<Line> lines;
    std::int32_t picture = 0;  // only for chapters
    std::int32_t arena = 0;    // only for fights
    std::int16_t opponent = 0; // only for fights; shown as a 3D model
};

}
