#pragma once

#include "base/core/Event.h"

#include <map>
#include <string>

namespace tolvex {

// What somebody outside the game tells its player.
struct CarriedMessage {
    std::string title;
    std::string body;
    std::map<std::string, std::string> data;
};

// The partner who carries push messages. He gives this device an address, its token, and hands over what came to it as long
// as the game runs.
class MessagingClient : public Trackable {
public:
    Event<const std::string&> OnTokenReceived;
    Event<const CarriedMessage&> OnMessageReceived;

    void Start();
    // Nothing comes to the old address any more.
    void Stop();

private:
    void Register();
    void Look();
    void Later(float seconds, void (MessagingClient::*what)());

    std::string token;
    bool isRunning = false;
    bool isWaiting = false;
};

}
