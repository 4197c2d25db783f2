#pragma once

#include "base/core/Text.h"
#include "support/GameClient.h"

#include <array>
#include <cerrno>
#include <fcntl.h>
#include <poll.h>
#include <sys/wait.h>
#include <unistd.h>

// GoogleTest skips this part in normal runs because of its prefix.
#define OTHER_GAME(fixture, name) TEST_F(fixture, DISABLED_##name)

namespace tolvex {

// The game of another player on the same server. It needs its own process, because a game has only one player. So the
// test program starts itself again, and runs only the part that carries out the orders of the first one:
//
//   OTHER_GAME(RivalsTest, TheOther) {
//       OtherGame::Obey(*this, [&](const std::string& order) { return order == "accept" ? Accept() : Decline(); });
//   }
//   OtherGame rival(server, "RivalsTest.TheOther");
//   const std::string answer = rival.Tell("accept");
class OtherGame {
public:
    OtherGame(const LocalServer& server, const std::string& test) {
        std::array<int, 2> down{};
        std::array<int, 2> up{};
        if (pipe(down.data()) != 0 || pipe(up.data()) != 0) throw std::runtime_error("No pipe.");
        const std::string program = std::filesystem::read_symlink("/proc/self/exe");
        const std::string filter = "--gtest_filter=" + Text::Replace(test, ".", ".DISABLED_");
        const std::string place = server.Place();
        child = fork();
        if (child == 0) {
            prctl(PR_SET_PDEATHSIG, SIGKILL);
            setenv(LocalServer::OfAnother, place.c_str(), 1);
            unsetenv("GTEST_TOTAL_SHARDS"); // runs only this test
            unsetenv("GTEST_SHARD_INDEX");
            // The pipes may already have these numbers, in any order.
            const int reading = fcntl(down[0], F_DUPFD, Answers + 1);
            const int writing = fcntl(up[1], F_DUPFD, Answers + 1);
            dup2(reading, Orders);
            dup2(writing, Answers);
            for (const int end : {down[0], down[1], up[0], up[1], reading, writing})
                if (end != Orders && end != Answers) close(end);
            execl(program.c_str(), program.c_str(), filter.c_str(), "--gtest_also_run_disabled_tests", nullptr);
            _exit(127);
        }
        close(down[0]);
        close(up[1]);
        orders = down[1];
        answers = up[0];
    }
    ~OtherGame() {
        close(orders);
        close(answers);
        waitpid(child, nullptr, 0);
    }
    OtherGame(const OtherGame&) = delete;

    // Orders and answers are one line each. Waits for the answer; it is empty when the other game has failed.
    std::string Tell(const std::string& order) const {
        const std::string line = order + "\n";
        if (write(orders, line.data(), line.size()) != std::ssize(line)) return "";
        return ReadLine(answers);
    }

    // Continues the game between orders, and ends with the test that sends them. Only one of the two games moves the
    // clock that they share: this one while the other waits for an answer.
    template<class CarryOut>
    static void Obey(ServerTest& game, CarryOut carryOut) {
        const auto isTold = [] {
            pollfd waiting{.fd = Orders, .events = POLLIN, .revents = 0};
            return poll(&waiting, 1, 0) > 0;
        };
        if (!game.world) game.OpenWorld();
        while (true) {
            game.world->movesClock = false;
            const std::string order = game.StepUntil(isTold, 600) ? ReadLine(Orders) : "";
            if (order.empty()) return;
            game.world->movesClock = true;
            const std::string answer = carryOut(order) + "\n";
            if (write(Answers, answer.data(), answer.size()) != std::ssize(answer)) return;
        }
    }

private:
    static constexpr int Orders = 30; // higher than all descriptors that the program opens at its start
    static constexpr int Answers = 31;

    static std::string ReadLine(int from) {
        std::string line;
        for (char c = 0; c != '\n';) {
            const ssize_t count = read(from, &c, 1);
            if (count < 0 && errno == EINTR) continue;
            if (count != 1) break;
            if (c != '\n') line += c;
        }
        return line;
    }

    pid_t child = 0;
    int orders = -1;
    int answers = -1;
};

}
