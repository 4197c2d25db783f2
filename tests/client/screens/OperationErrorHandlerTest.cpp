#include "client/link/OperationErrorHandler.h"

#include "client/foundation/PopupHooks.h"
#include "client/screens/ScreensFixture.h"

namespace tolvex {
namespace {

std::vector<std::string> done;
STAND_IN_FOR(OpenShopForFunds,
             [](ShopEntrance entrance) { done.emplace_back(entrance == ShopEntrance::Bank ? "bank" : "shop"); });

constexpr std::int16_t Code(CustomErrorCode code) {
    return static_cast<std::int16_t>(code);
}

struct OperationErrorHandlerTest : ScreensTest {
    struct SomeTexts : Texts::Provider {
        // One error has its own text, and the other errors have none, which forces the general
        // message. Any further term returns itself.
        std::optional<std::string> Find(std::string_view term, std::string_view) const override {
            if (term == "ErrorMessages/InsufficientFunds") return "Too little money.";
            if (term == "Game/Connection/operationFailCodeMessage") return "Failed: {0}";
            return term.starts_with("ErrorMessages/") ? std::nullopt : std::optional(std::string(term));
        }
    };

    OperationErrorHandlerTest() {
        done.clear();
        Texts::SetProvider(std::make_shared<SomeTexts>());
    }
    static Delegate<> Okay() {
        return [] { done.emplace_back("okay"); };
    }
};

TEST_F(OperationErrorHandlerTest, HasATextForEveryCode) {
    EXPECT_EQ(OperationErrorHandler::GetErrorMessage(Code(CustomErrorCode::InsufficientFunds)), "Too little money.");
    // Without its own text, the code's name fills the {0} of the general message. 12345 has no
    // name, so the number is used.
    EXPECT_EQ(OperationErrorHandler::GetErrorMessage(Code(CustomErrorCode::GymAlreadyBought)),
              "Failed: GymAlreadyBought");
    EXPECT_EQ(OperationErrorHandler::GetErrorMessage(12345), "Failed: 12345");
}

TEST_F(OperationErrorHandlerTest, LeadsPlayersWithoutMoneyToTheBank) {
    OperationErrorHandler::SimpleMessageShowPopup(Code(CustomErrorCode::InsufficientFunds), Okay(), {{1000, 500}});
    ASSERT_TRUE(Popups().CurrentOpenPopup());
    EXPECT_EQ(Popups().CurrentOpenPopup()->Configuration().Cost, (ItemIdCounts{{1000, 500}}));
    // The caller's callback has to run before the bank opens, and the order in done proves it.
    Popups().CurrentOpenPopup()->OnConfirmClicked();
    EXPECT_EQ(done, (std::vector<std::string>{"okay", "bank"}));
}

}
}
