/*
 * Fetches push messages by asking the partner again and again. Register gets a token and raises
 * OnTokenReceived, then Look asks for messages 30 seconds after each answer. If the partner
 * doesn't answer, the client waits 300 seconds and registers anew. Later runs the delayed steps,
 * and Stop ends the chain by clearing isRunning.
 */
#include "client/partners/push/MessagingClient.h"

#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/partners/PartnerLink.h"

namespace tolvex {

namespace {

constexpr float secondsBetweenLooks = 30;
constexpr float secondsWithoutPartner = 300;

CarriedMessage Read(const Json& json) {
    CarriedMessage message{.title = json["Title"].AsText(), .body = json["Body"].AsText()};
    for (const auto& [name, value] : json["Data"].Members())
        message.data[name] = value.AsText();
    return message;
}

}

void MessagingClient::Start() {
    if (std::exchange(isRunning, true)) return;
    Register();
}

void MessagingClient::Stop() {
    isRunning = false;
    // The token is empty if registration was never answered, and then there is nothing to forget.
    if (!token.empty()) PartnerLink::Ask("Push/Forget", Json(Json::Object{{"Token", token}}));
    token.clear();
}

void MessagingClient::Later(float seconds, void (MessagingClient::*what)()) {
    // At most one step waits, whichever it is. After a Stop and a quick Start, an older Look may
    // still be waiting: the one that Register wants is dropped, and the older one goes on with the
    // new token.
    if (std::exchange(isWaiting, true)) return;
    Service::Get<IFrameHookService>().DelayInvoke(seconds, {this, [this, what] {
                                                                isWaiting = false;
                                                                if (isRunning) (this->*what)();
                                                            }});
}

void MessagingClient::Register() {
    PartnerLink::Ask("Push/Register", Json(Json::Object{}), {this, [this](const Json* answer) {
                                                                 if (!answer || !isRunning)
                                                                     return Later(secondsWithoutPartner,
                                                                                  &MessagingClient::Register);
                                                                 token = (*answer)["Token"].AsText();
                                                                 OnTokenReceived(token);
                                                                 Later(secondsBetweenLooks, &MessagingClient::Look);
                                                             }});
}

void MessagingClient::Look() {
    PartnerLink::Ask("Push/Take", Json(Json::Object{{"Token", token}}),
                     {this, [this](const Json* answer) {
                          // An answer that arrives after Stop is dropped together with its
                          // messages.
                          if (!isRunning) return;
                          if (answer)
                              for (const Json& message : (*answer)["Messages"].Elements())
                                  OnMessageReceived.RaiseEach(Read(message));
                          if (answer) return Later(secondsBetweenLooks, &MessagingClient::Look);
                          // The partner may have lost the address.
                          Later(secondsWithoutPartner, &MessagingClient::Register);
                      }});
}

}
