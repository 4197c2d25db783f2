/*
 * Prepares a world in which single widgets can be built and read without playing the game. The
 * constructor loads the resource index and the texts, then signs in a player by publishing the
 * login message. Tests then build a widget from a template file or from YAML and look at the texts
 * and colours of its labels.
 */
#pragma once

#include "base/engine/Resources.h"
#include "base/engine/Template.h"
#include "base/engine/World.h"
#include "base/ui/Label.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/language/LanguageSource.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserInfo.h"
#include "shared/messages/Items.h"
#include "shared/messages/Login.h"
#include "support/Folders.h"

#include <gtest/gtest.h>

namespace tolvex {

// A player with some money, and the game's real templates.
struct WidgetsTest : testing::Test {
    static constexpr double Frame = 1.0 / 60;

    World world;

    WidgetsTest() {
        Resources::Get().ReadIndex(InBuild("share/resources.index"));
        Texts::SetProvider(std::make_shared<LanguageSource>("LocKitLanguages"));
        UserController::HasUserData(); // listens from now on
        UserInfoResponse player;
        player.Id = 7;
        player.ManagerName = "Rosa Keller";
        // HasUserData has to be called before this line, as it makes the controller listen; User()
        // below relies on the player that this message brings.
        MessageHub::Instance().Publish(UserInformationReceivedGM(nullptr, player));
        UserController::User()->OnboardCompletionTime = DateTime(1);
        Own(CurrencyType::Cash, 1500);
        Own(CurrencyType::Credits, 10);
    }
    static void Own(CurrencyType currency, std::int32_t count) {
        UserController::UserEconomy().UpdateCountableItem(
            std::array{CountableItemDTO{.BaseItemId = static_cast<std::int16_t>(currency), .Count = count}});
    }
    template<class T>
    static T& Make(const std::string& path) {
        // Each step is dereferenced directly, so the path must exist and the template's topmost
        // object must itself carry a T.
        return *Template::Load(*Resources::Get().Find(path, Template::FileEndings))->Make()->GetComponent<T>();
    }
    template<class T>
    static T& Parse(const std::string& yaml) {
        return *Template::Parse("test.yaml", yaml)->Make()->GetComponent<T>();
    }
    // The label is the name of an object below the widget, not its text, and the object must
    // exist.
    static const std::string& TextOf(const Component& widget, std::string_view label) {
        return widget.Object().Find(label)->GetComponent<ui::Label>()->Text();
    }
    static Color ColorOf(const Component& widget, std::string_view label) {
        return widget.Object().Find(label)->GetComponent<ui::Label>()->Color();
    }
};

}
