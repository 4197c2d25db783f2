#pragma once

#include "base/core/DateTime.h"
#include "server/store/Backup.h"
#include "server/store/Database.h"
#include "server/store/LogKeeper.h"
#include "server/store/Login.h"
#include "server/store/Rescue.h"

#include <cstdint>
#include <filesystem>
#include <optional>
#include <set>
#include <string>
#include <utility>
#include <vector>

namespace tolvex::server {

// All data of the server, in one SQLite file. Shared data are rows, see Transaction.h; this class handles the logins,
// the JSON parts and the saved responses.
class Store {
public:
    // Restores a damaged file from its backup. Without a recent backup, everything that is still readable is copied from
    // the damaged file, which is kept under another name.
    explicit Store(const std::filesystem::path& file, RepairProgress progress = {});

    Database& GetDatabase() { return *database; }
    // The state when the file was opened: empty, or damaged and renamed to this name.
    bool WasEmpty() const { return wasEmpty; }
    const std::string& DamagedFile() const { return damagedFile; }
    // The server's time of the restored state, if the store was damaged or missing.
    std::optional<DateTime> RestoredTo() const { return restoredTo; }
    // The things that players have lost then; see Rescue.
    const std::set<std::string>& Lost() const { return lost; }
    // Makes the backups; call its Keep regularly.
    Backup& Copies() { return *backup; }
    // Call this when the features have made anew what was lost. If the server ends before, `Lost` stays the same.
    void EndRepair();
    // Marks the store as damaged, for damage that isn't detected when it is opened. The next start restores it.
    void Distrust() const;

    // Finds the manager of a login, which consists of its id and kind.
    std::optional<std::int64_t> FindAccount(std::string_view login);
    // Earlier versions kept e-mail addresses as they were written, and only the player knows how. When they come with such
    // a login, this lets them also come without capitals, unless that opens another account.
    void ForgetCapitals(std::string_view login);
    std::int64_t AddAccount(std::string_view login, std::int32_t created);
    // Adds another login for the same player.
    void LinkLogin(std::string_view login, std::int64_t account);
    void ForgetLogins(std::int64_t account);
    std::vector<KeptLogin> LoginsOf(std::int64_t account);
    // The tokens of e-mail logins. Players get one when they enter the code that was sent to their address.
    void AddToken(const std::string& address, const std::string& token);
    bool HasToken(const std::string& address, const std::string& token);
    // True if logins have changed since the last call.
    bool HaveLoginsChanged() { return std::exchange(haveLoginsChanged, false); }

    // Named JSON parts of one account, or of the whole world under 0.
    std::optional<std::string> ReadPart(std::int64_t account, std::string_view name);
    void WritePart(std::int64_t account, std::string_view name, std::string_view json);
    void DeleteParts(std::int64_t account);

    // Saved responses by request id, so that a repeated request isn't executed again.
    std::optional<std::string> FindAnswer(std::string_view login, std::string_view requestId);
    // `actor` is the account whose action this was, or 0 for requests that a player may repeat at any time.
    void KeepAnswer(std::string_view login, std::string_view requestId, std::string_view answer, std::int64_t actor,
                    std::int32_t time);
    // The id of the last request with which this player has done something, on any device. Empty if that was before
    // `since`.
    std::string LastAction(std::int64_t account, std::int32_t since);

private:
    void Open();
    void Close();
    void Repair();
    void TakeRepaired();
    void PutAside(const std::string& ending);

    std::filesystem::path file;
    RepairProgress progress;
    std::unique_ptr<Database> database;
    std::unique_ptr<LogKeeper> logKeeper;
    std::unique_ptr<Backup> backup;
    std::optional<DateTime> restoredTo;
    std::set<std::string> lost;
    std::string damagedFile;
    bool wasEmpty = false;
    bool haveLoginsChanged = false;
};

}
