#pragma once

#include "base/core/Delegate.h"
#include "base/core/Json.h"

#include <functional>
#include <optional>
#include <set>
#include <string>

namespace tolvex {

// Tells partners what the player has earned from them, such as a watched advertisement. Each report is kept on the
// device and repeated until the partner answers, even after a restart.
class EarnedReports : public Trackable {
public:
    // In seconds. Then the player is told that the reward comes later.
    static constexpr float LongestWait = 8;

    static EarnedReports& Get();

    // `heard` gets the partner's answer, unless the game ends or another player logs in before it arrives.
    template<Described Answer, Described Request>
    void Send(const std::string& path, const Request& request, const Delegate<const Answer&>& heard) {
        Send(path, ToJson(request), [heard](const Json& json) {
            std::optional<Answer> answer;
            try {
                answer = FromJson<Answer>(json);
            } catch (const std::exception&) {
                return false;
            }
            heard(*answer);
            return true;
        });
    }
    // Sends what an earlier run of the game couldn't report for this player.
    void SendKept();
    // Whether a report to this path still has no answer.
    static bool IsWaiting(const std::string& path);

private:
    using Reader = std::function<bool(const Json&)>; // false for an unreadable answer, which counts as none

    void Send(const std::string& path, const Json& question, const Reader& read);
    void Try(const std::string& report, float pause, const Reader& read);

    std::set<std::string> underWay; // the keys of the reports, which contain the player
};

}
