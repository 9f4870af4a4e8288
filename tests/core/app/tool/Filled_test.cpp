#include "app/tool/Filled.h"

#include <gtest/gtest.h>

#include "player/store/userData.h"

using namespace orvanthal;

TEST(Filled, WritesLabelsAsWordsOfASentence) {
    const struct {
        const char* language;
        const char* text;
        const char* word;
        const char* result;
    } cases[] = {
        {"en", "Not enough {name}", "Gems", "Not enough gems"},
        {"en", "{name}: full!", "Deck", "Deck: full!"},
        {"en", "Tap a {name}.", "<color=#FFB324>Part</color>", "Tap a <color=#FFB324>part</color>."},
        {"en", "Open it! {name} ({name})", "Box", "Open it! Box (Box)"},
        {"en", "More {name}", "HP", "More HP"},
        {"de", "Nicht genug {name}", "Juwelen", "Nicht genug Juwelen"},
        {"vn", "Không đủ {name}", "Đá tử thần", "Không đủ đá tử thần"},
        {"ru", "Не хватает {name}", "Самоцветы", "Не хватает самоцветы"},
        {"es", "¿{name}? Faltan: {name}", "Gemas", "¿Gemas? Faltan: Gemas"},
        {"jp", "{name}が足りません", "ジェム", "ジェムが足りません"},
    };
    for (const auto& [language, text, word, result] : cases) {
        userData::data_sys.Set("language", language);
        EXPECT_EQ(FilledWithWords(text, {{"{name}", word}}), result);
    }
}
