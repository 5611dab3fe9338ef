#include "engine/store/Files.h"
#include "engine/text/Json.h"
#include "game/ui/DialogsData.h"
#include "game/ui/texts/LocalizationStack.h"

#include <gtest/gtest.h>
#include <set>

namespace {

constexpr std::array languages = {"en-US", "pt-BR", "es-ES", "es-MX"};

LocalizationStack StackOf(const char* language) {
    LocalizationStack stack(language);
    stack.InitializeDictionary();
    return stack;
}

std::set<std::string> KeysOf(const std::string& language) {
    const Json table =
        Json::Parse(Files::Read(Files::ResourceFolder() / "texts" / (language + ".json")).value());
    std::set<std::string> keys;
    for (const Json::Member& member : table.Members())
        EXPECT_TRUE(keys.insert(member.name).second) << member.name;
    return keys;
}

}

TEST(Localization, has_the_same_texts_in_every_language) {
    for (const char* language : languages) EXPECT_EQ(KeysOf(language), KeysOf("en-US")) << language;
}

TEST(Localization, has_the_texts_of_every_dialog) {
    const std::set<std::string> keys = KeysOf("en-US");
    for (int type = 0; type <= static_cast<int>(UniversalDialogType::UpsellRoomTier10); ++type) {
        const DialogContentProvider& content =
            DialogsData::GetDialogContent(static_cast<UniversalDialogType>(type));
        if (content.dialogType == UniversalDialogType::Error) continue;
        for (std::string_view key :
             {content.headerId, content.messageId, content.yesMessageId, content.noMessageId}) {
            EXPECT_TRUE(key.empty() || keys.contains(std::string(key))) << key;
        }
    }
}

TEST(Localization, takes_over_what_the_server_changes) {
    LocalizationStack stack = StackOf("pt-BR");
    stack.MergePatch(LocalizationStack::Parse(
        R"({"menu_dialog_close": "Pronto", "news": ["Olá!", "Há uma sala nova."], "empty": "", "number": 3})"));
    EXPECT_EQ(stack.GetValue(" Menu_Dialog_Close\n"), "Pronto");
    EXPECT_EQ(stack.GetValue("news"), "Olá!\nHá uma sala nova.");
    EXPECT_EQ(stack.GetValue("empty"), "empty");
    EXPECT_EQ(stack.GetValue("menu_dialog_no"), "Não");
    EXPECT_THROW(LocalizationStack::Parse("<html>"), std::invalid_argument);
}
