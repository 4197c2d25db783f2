/*
 * Compares the free space of the data folder with what the game needs and warns the player through
 * popups. The outcome is kept in a player preference, so a shortage that was already announced
 * stays silent in later checks until enough space is free again. A full disk is judged separately,
 * from the bytes free at that moment, and Watch repeats that test during the game.
 */
#include "client/startup/DiskReporting.h"

#include "base/core/Enumeration.h"
#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "client/foundation/Constant.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/screens/PopupSystem.h"
#include "texts/Popups.h"
#include "texts/Trouble.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// Skip: this device doesn't report its free space, so it isn't checked again.
ENUMERATION(PopupState, std::int32_t, NotSeen = 0, Seen = 1, Skip = 2);

constexpr std::int64_t spaceInMBMargin = 50;
constexpr std::int64_t Megabyte = 1024 * 1024;
constexpr std::uintmax_t LeastSpace = 2 * Megabyte;
constexpr double SecondsBetweenLooks = 10;

const IntPlayerPrefs lowStorageWarning(Constant::PlayerPref::PlayerSeenLowStorageWarning);

}

void DiskReporting::CheckEnoughStorageSpace(int spaceInMB, const Delegate<>& callback) {
    const auto state = static_cast<PopupState>(lowStorageWarning.GetValue());
    const auto keep = [](PopupState next) { lowStorageWarning.SetValue(static_cast<std::int32_t>(next)); };
    if (state == PopupState::Skip) return callback();

    std::error_code error;
    const auto space = std::filesystem::space(Application::Get().dataFolder, error);
    if (error) {
        Log::e("Checking storage exception " + error.message());
        // The preference outlasts this run, so after one failed query later checks go straight to
        // the callback.
        keep(PopupState::Skip);
        return callback();
    }
    const auto available = static_cast<std::int64_t>(space.available) / Megabyte;
    Log::i("Checking available disk space. Current available: " + std::to_string(available) +
               "MB message warning state: " + Enumeration::Name(state),
           LogGroup::Device);

    // Free space was rounded down to whole megabytes: a request for 100 MB needs 150, and 149.9
    // counts as 149, which is too little.
    const bool isEnough = available >= spaceInMB + spaceInMBMargin;
    if (isEnough || (state == PopupState::Seen && !IsFull())) {
        // Once there is enough space again, the next shortage is announced anew.
        if (isEnough && state == PopupState::Seen) keep(PopupState::NotSeen);
        return callback();
    }
    keep(PopupState::Seen);
    PopupSystem::Instance().ShowMessagePopup(IsFull() ? Game_Trouble::diskFull : Screens_Popup::lowStorage, callback);
}

bool DiskReporting::IsFull() {
    std::error_code error;
    const auto space = std::filesystem::space(Application::Get().dataFolder, error);
    // A failed query counts as not full, so it can't raise a false alarm.
    return !error && space.available < LeastSpace;
}

Routine DiskReporting::Watch() {
    for (bool wasFull = IsFull();; wasFull = IsFull()) {
        co_await RealSeconds(SecondsBetweenLooks);
        // Only the change from free to full is announced; a disk that stays full isn't reported
        // every ten seconds.
        if (!wasFull && IsFull()) PopupSystem::Instance().ShowMessagePopup(Game_Trouble::diskFull);
    }
}

}
