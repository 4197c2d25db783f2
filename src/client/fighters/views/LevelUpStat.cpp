/*
 * Fills a row with an improved value and lets its number count up. Fill stores the line and writes
 * every text, then Frame advances the shared progress and rewrites only the new value until the
 * count is complete.
 */
#include "client/fighters/views/LevelUpStat.h"

#include "base/engine/World.h"
#include "texts/Common.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(LevelUpStat, ui::ListRow) {
    FIELDS(icon, word, before, arrow, after, gain);
}

namespace {

// Counts fast at first, then slower.
std::string Counted(const GainLine& line, float part) {
    // Halfway through the time, sin(Pi / 4) is about 0.71, so a count from 10 to 20 already stands
    // near 17.
    return line.between(std::sin(part * Pi / 2));
}

}

GainLine GainLine::Counted(std::string icon, std::string word, float before, float after,
                           std::string (*write)(float value)) {
    return {std::move(icon),
            std::move(word),
            write(before),
            write(after),
            after > before ? ScriptLocalization::Game_Common::UnitIncrease(write(after - before)) : std::string(),
            [=](float part) { return write(std::lerp(before, after, part)); }};
}

// Don't restart the count when other rows are added.
void LevelUpStat::Fill(const GainLine& line) {
    // Must run before shown is overwritten, as it compares the old line with the new one.
    if (line.word != shown.word || line.after != shown.after) part = 0;
    shown = line;
    icon->SetSpriteName(line.icon);
    word->SetText(line.word);
    before->SetText(line.before);
    before->Object().SetActive(!line.before.empty());
    arrow->SetActive(!line.before.empty());
    after->SetText(line.between ? Counted(line, part) : line.after);
    gain->SetText(line.gain);
}

void LevelUpStat::Frame() {
    constexpr float seconds = 0.8F;
    if (!shown.between || part >= 1) return;
    // The limit of 1 makes the count end on the new value, however long the last frame took.
    part = std::min(part + World::Current().GetTime().Delta() / seconds, 1.F);
    after->SetText(Counted(shown, part));
}

}
