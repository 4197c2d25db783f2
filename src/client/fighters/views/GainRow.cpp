/*
 * Displays one gain as a row and lets its number run from the old value to the new one. Fill
 * writes the texts, and Frame then moves the number on for 0.8 seconds if the line has a function
 * for the values in between.
 */
#include "client/fighters/views/GainRow.h"

#include "base/engine/World.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(GainRow) {
    d.Base<ui::ListRow>()
        .Field("icon", &GainRow::icon)
        .Field("word", &GainRow::word)
        .Field("before", &GainRow::before)
        .Field("arrow", &GainRow::arrow)
        .Field("after", &GainRow::after);
}

GainLine GainLine::Counted(std::string icon, std::string word, float before, float after,
                           std::string (*write)(float value)) {
    return {std::move(icon), std::move(word), write(before), write(after),
            [=](float part) { return write(std::lerp(before, after, part)); }};
}

// Other rows join the list while this one still counts.
void GainRow::Fill(const GainLine& line) {
    // The count restarts only for a different gain, so filling the row again with the same line
    // keeps its progress.
    if (line.word != shown.word || line.after != shown.after) part = 0;
    shown = line;
    icon->SetSpriteName(line.icon);
    word->SetText(line.word);
    before->SetText(line.before);
    before->Object().SetActive(!line.before.empty());
    arrow->SetActive(!line.before.empty());
    after->SetText(line.between ? line.between(part) : line.after);
}

void GainRow::Frame() {
    constexpr float seconds = 0.8F;
    if (!shown.between || part >= 1) return;
    part = std::min(part + World::Current().GetTime().Delta() / seconds, 1.F);
    // The sine makes the count slow down towards its end: at half the time, 0.71 of the way is
    // done.
    after->SetText(shown.between(std::sin(part * Pi / 2)));
}

}
