#pragma once

#include "base/core/DateTime.h"

#include <filesystem>

// The clock for DateTime::UtcNow: the device's, or one that a test controls.
namespace tolvex::DeviceClock {

DateTime Now();

void Freeze(DateTime at);
void Advance(TimeSpan span);
void Release();

// Keeps the time that a test controls in this file. All processes that share a file have the same time.
void Share(const std::filesystem::path& file);
void StopSharing();

}
