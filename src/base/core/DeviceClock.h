#pragma once

#include "base/core/DateTime.h"

#include <filesystem>

// The clock for DateTime::UtcNow: the device's, or one that a test controls.
namespace tolvex::DeviceClock {

DateTime Now();
// The time since the machine started, including sleep. Setting the machine's clock doesn't change it.
TimeSpan Uptime();

void Freeze(DateTime at);
void Advance(TimeSpan span);
// Makes the device's clock wrong by this much, without any time passing. 0 makes it right again.
void SetWrong(TimeSpan by);
void Release();

// Keeps the time that a test controls in this file. All processes that share a file have the same time.
void Share(const std::filesystem::path& file);
void StopSharing();

}
