#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

struct sqlite3;

namespace tolvex::server {

// Everything the server remembers, in one SQLite file.
class Store {
public:
    struct Account {
        std::int64_t id = 0;
        std::string login;        // the login id and its kind
        std::int64_t created = 0; // seconds since 2000
    };

    explicit Store(const std::filesystem::path& file);

    // Runs all of it or, when it throws, none.
    void InTransaction(const std::function<void()>& work);

    std::optional<Account> FindAccount(const std::string& login) const;
    std::optional<Account> FindAccount(std::int64_t id) const;
    Account AddAccount(const std::string& login, std::int64_t created);
    // Another login for the same player.
    void LinkLogin(const std::string& login, std::int64_t account);
    std::vector<std::int64_t> AllAccounts() const;

    // Named pieces of JSON, of one account or, under 0, of the whole game world.
    std::optional<std::string> ReadPart(std::int64_t account, const std::string& name) const;
    void WritePart(std::int64_t account, const std::string& name, const std::string& json);
    void DeleteParts(std::int64_t account);

    // Answers by request id, so that a request that comes again is not carried out again.
    std::optional<std::string> FindAnswer(const std::string& login, const std::string& requestId) const;
    void KeepAnswer(const std::string& login, const std::string& requestId, const std::string& answer);

private:
    class Statement;

    std::shared_ptr<sqlite3> database;
};

}
