/*
 * Counts a label from one number to another, fast at first and slower towards the end. StartLerp
 * prepares the values, Frame advances them, and Write formats each text, with the maximum if it
 * isn't zero.
 */
#include "client/widgets/NumberLerper.h"

#include "base/engine/World.h"
#include "base/ui/Label.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "texts/Common.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(NumberLerper, Component) {
    FIELDS(numberLabel, duration, initialDelay);
}

void NumberLerper::SetInstantValueWithMax(std::int32_t value, std::int32_t max) {
    isRunning = false;
    numberAfterLerp = value;
    maximum = max;
    Write(value);
}

void NumberLerper::StartLerp(std::int32_t before, std::int32_t after, std::int32_t maxValue) {
    // Has to come first: it shows the start number, but also stops the animation and overwrites
    // the target.
    SetInstantValueWithMax(before, maxValue);
    numberBeforeLerp = before;
    numberAfterLerp = after;
    progress = -initialDelay;
    isRunning = true;
}

void NumberLerper::Frame() {
    if (!isRunning) return;
    progress += World::Current().GetTime().Delta();
    // Negative progress is clamped to 0, which holds the start number during the delay. Without a
    // duration the number jumps after the delay.
    const float part = duration > 0 ? std::clamp(progress / duration, 0.F, 1.F) : progress >= 0 ? 1.F : 0.F;
    // As a double, since the difference of two such integers can overflow.
    const double way = static_cast<double>(numberAfterLerp) - numberBeforeLerp;
    isRunning = part < 1;
    // From 0 to 100, half the time gives about 71. The last step writes the exact target.
    Write(isRunning ? numberBeforeLerp + way * std::sin(part * Pi / 2) : numberAfterLerp);
}

void NumberLerper::Hidden() {
    if (isRunning) SetInstantValueWithMax(numberAfterLerp, maximum);
}

void NumberLerper::Write(double value) {
    const auto number = [](double of) { return GlobalizationServiceFormatter::NumberToString(of); };
    numberLabel->SetText(maximum != 0 ? Game_Common::Unit1OutOfUnit2(number(value), number(maximum)) : number(value));
}

}
