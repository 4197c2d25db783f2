/*
 * Runs a server on database files that are old, too new or damaged, and checks what is left on the
 * disk and what players get back. Each test prepares files in the folder of StoredWorld, starts
 * the server with Open and then looks at the greeting, the tables or the raw bytes. Whoever
 * changes a file directly has to close the server or the database first, so that the next Open
 * finds the finished file.
 */
#include "server/store/Store.h"

#include "base/core/Files.h"
#include "server/operations/MentalTraining.h"
#include "server/operations/QuestBook.h"
#include "server/operations/Roster.h"
#include "server/operations/Training.h"
#include "server/tables/Manager.h"
#include "support/StoredWorld.h"

#include <algorithm>

namespace tolvex::server {

namespace {

struct StoreTest : StoredWorld {
    // The base class is built first, so its folder already exists here.
    std::filesystem::path file = folder / "server.db";
    std::vector<std::string> Names() const {
        std::vector<std::string> names;
        for (const auto& entry : std::filesystem::directory_iterator(folder.Path()))
            names.push_back(entry.path().filename());
        return names;
    }
};

}

TEST_F(StoreTest, UpgradesAnOldFileAndAllReferencesToItsFighters) {
    {
        // The block closes this database before the server opens the same file.
        Database old(file);
        const std::string text = Files::Read(InSource("tests/server/OldStore.sql")).value();
        // Splits the script at each semicolon that ends a line; one inside a line doesn't split.
        // Adding 2 skips the semicolon and the line break. The last statement needs both as well,
        // or it isn't run.
        for (std::size_t begin = 0, end = 0; (end = text.find(";\n", begin)) != std::string::npos; begin = end + 2)
            old.Run(text.substr(begin, end - begin));
    }
    Open();
    EXPECT_FALSE(server->GetStore().WasEmpty());
    EXPECT_TRUE(std::filesystem::exists(folder / "server.db.0")) << "the copy";
    // Whoever knows a login can play with it.
    server->GetStore().Rows().Run("PRAGMA wal_checkpoint(TRUNCATE)");
    // The checkpoint has moved all changes from the log into the main file, so these bytes are the
    // current state. The login must not be readable in them, yet FindAccount still finds the
    // account by it below.
    EXPECT_EQ(Files::Read(file).value().find("beginnerGuest"), std::string::npos);
    using enum std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(file).permissions(), owner_read | owner_write);
    EXPECT_EQ(std::filesystem::status(folder.Path()).permissions(), owner_all);
    Do([&](Transaction& work) {
        Player& player = work.PlayerOf(server->GetStore().FindAccount("beginnerGuest").value());
        EXPECT_EQ(player.Profile().ManagerName, "Gonzalo Jenkins");
        EXPECT_EQ(player.Profile().Gym, 1);
        const auto fighters = Roster::All(player);
        // Ends only the lambda if it fails, which is enough to protect the indexes below.
        ASSERT_EQ(fighters.size(), 2U);
        EXPECT_GE(fighters[0]->Id, 1'000'000) << "below lie the characters of the story";
        EXPECT_EQ(fighters[0]->Info->FirstName, "Layla");
        EXPECT_EQ(fighters[0]->WeightClass, 3);
        EXPECT_EQ(fighters[0]->Skills.At(2), 11);
        EXPECT_EQ(fighters[1]->Skills.At(2), 5) << "who never trained has his points spread evenly";
        EXPECT_EQ(fighters[1]->Abilities.At(2), 3);
        const auto& trainings = player.Get<TrainingState>().Trainings;
        ASSERT_EQ(trainings.size(), 1U);
        // The fighter's id has to be the new one here too, or the training would belong to nobody.
        EXPECT_EQ(trainings.front().FighterId, fighters[0]->Id);
        EXPECT_EQ(QuestBook(player).Find(101).value().QuestStatus, QuestStatus::InProgress);
        EXPECT_EQ(QuestBook(player).Done(QuestAction::TrainFighter).at(0).Count, 7);
    });
}

TEST_F(StoreTest, LeavesAFileOfANewerVersionUnchanged) {
    Open();
    server.reset();
    // The temporary database is closed at the end of this statement, so the bytes read next are
    // complete.
    Database(file).Run("PRAGMA user_version = 99");
    const auto before = Files::Read(file);
    try {
        Open();
        // Reached only if Open accepts the file.
        FAIL();
    } catch (const StoreError& error) {
        EXPECT_EQ(error.Why(), StoreError::Cause::Newer);
    }
    EXPECT_EQ(Files::Read(file), before);
}

TEST_F(StoreTest, SetsADamagedFileAsideAndReportsIt) {
    EXPECT_NE(Open().Greeting().find(" | new world"), std::string::npos);
    AddManager("1Guest");
    // Any note follows a bar, so a world that was simply loaded again must have none.
    EXPECT_EQ(Open().Greeting().find(" | "), std::string::npos);
    server.reset();

    std::string bytes = Files::Read(file).value();
    const std::size_t middle = bytes.size() / 2;
    // Only the second half is overwritten. The start of the file still looks like a database, so
    // the damage lies deeper.
    std::ranges::fill(bytes.begin() + static_cast<std::ptrdiff_t>(middle), bytes.end(), '\x17');
    Files::Write(file, bytes);
    const std::string greeting = Open().Greeting();
    const auto place = greeting.find("damaged: ");
    ASSERT_NE(place, std::string::npos) << greeting;
    // The greeting ends with the name of the file set aside, and 9 is the length of "damaged: ".
    EXPECT_EQ(Files::Read(folder / greeting.substr(place + 9)), bytes) << "nothing is ever deleted";
}

TEST_F(StoreTest, ReplacesDamagedCertificates) {
    Open();
    for (const char* name : {"certificate.pem", "certificate.key"}) {
        server.reset();
        // These are 10 bytes, so more than 100 afterwards means that the file was written anew.
        Files::Write(folder / name, "-----BEGIN");
        Open();
        EXPECT_GT(Files::Read(folder / name).value().size(), 100U) << name;
    }
}

}
