#pragma once

#include "base/core/Event.h"

#include <map>
#include <string>

namespace tolvex {

// A push message from outside the game.
struct CarriedMessage {
    std::string title;
    std::string body;
    std::map<std::string, std::string> data;
};

// The partner that delivers push messages. It gives this device an address, the token, and delivers messages to it
// while the game runs.
class MessagingClient : public Trackable {
public:
    Event<const std::string&> OnTokenReceived;
    Event<const CarriedMessage&> OnMessageReceived;

    void Start();
    // The old address gets no more messages.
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
