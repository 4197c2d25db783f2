/*
 * Tests that a name field takes each new suggestion until a name is set in it.
 */
#include "client/settings/views/NameField.h"

#include "base/engine/Template.h"
#include "support/UiFixture.h"

namespace tolvex {
namespace {

using NameFieldTest = ui::UiTest;

TEST_F(NameFieldTest, SuggestionsNeverReplaceATypedName) {
    auto& field = *Template::Get("GUI/Widgets/NameField")->Make(root)->GetComponent<NameField>();
    field.Suggest("Rosa Keller");
    EXPECT_EQ(field.Name(), "Rosa Keller");
    field.Suggest("Ivo Lindqvist");
    EXPECT_EQ(field.Name(), "Ivo Lindqvist");
    field.SetName("Carl");
    field.Suggest("Rosa Keller");
    EXPECT_EQ(field.Name(), "Carl");
    // Emptying the field counts as having no name, so suggestions are welcome again.
    field.SetName("");
    field.Suggest("Rosa Keller");
    EXPECT_EQ(field.Name(), "Rosa Keller");
}

}
}
