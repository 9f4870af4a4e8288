/*
 * Explains one resource in a window, starting from its key. SetUI turns the key into a table id,
 * and the resource's type then decides which placeholders of the description are filled and with
 * what. Elements also get their word put into the title. The key itself names the picture.
 */
#include "dialogs/info/Dialog_infoMaterial.h"

#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/tool.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "dialogs/info/elementWord.h"

namespace orvanthal {
namespace {

std::string mergeDesc(int id) {
    const std::string& desc = json_resource::desc(id);
    const std::string& result = json_resource::fusion_result(id);
    // A resource that merges into nothing, or whose text has no place for the counts, keeps its
    // description as it stands.
    if (result.empty() || desc.find("{count_before}") == std::string::npos) return desc;
    const std::string& amount = json_resource::Get_result_amount(id);
    // A dash or a tilde anywhere marks a range: "2-4" is written as its two ends with " ~ "
    // between them, while "3" is coloured whole.
    const bool isRange = amount.find_first_of("-~") != std::string::npos;
    const std::string after = isRange ? Highlighted(json_resource::Get_result_amount_min(id)) + " ~ " +
                                            Highlighted(json_resource::Get_result_amount_max(id))
                                      : tool::Set_yellow(amount);
    return Filled(desc, {{"{count_before}", Highlighted(json_resource::fusion_price(id))},
                         {"{count_after}", after},
                         {"{name}", json_resource::name(result)}});
}

// Gives what stands between the first two underscores: in "box_rare_1" begin is 4, the next
// underscore is at 8, and the 4 characters "rare" come out. Without a second underscore substr
// stops at the end of the key. Without any, npos + 1 wraps to 0 and the whole key is returned.
std::string secondPieceOf(const std::string& key) {
    const size_t begin = key.find('_') + 1;
    return key.substr(begin, key.find('_', begin) - begin);
}

std::string resourceDesc(int id) {
    const std::string& key = json_resource::key(id);
    const std::string& type = json_resource::type(id);
    const std::string& name = json_resource::name(id);
    const std::string& desc = json_resource::desc(id);
    if (type == "material") return mergeDesc(id);
    if (type == "scroll") return Filled(desc, {{"{name}", name}});
    if (type == "element") {
        const std::string element = Filled(json::strUI(text::elementOf), {{"{name}", elementWord(key)}});
        return Filled(desc, {{"{name}", element}});
    }
    if (type == "item") {
        return Filled(
            desc, {{"{count}", tool::Set_yellow("1")}, {"{name}", name}, {"{grade}", secondPieceOf(key)}});
    }
    return desc;
}

}  // namespace

void Dialog_infoMaterial::Show(const std::string& key) {
    if (window.Open(Press_close)) SetUI(key);
}

void Dialog_infoMaterial::SetUI(const std::string& item_key) {
    const int id = json_resource::id(item_key);
    std::string title = json_resource::name(id);
    if (json_resource::type(id) == "element") title = Filled(title, {{"{name}", elementWord(item_key)}});
    window.Text("layout/title/t").SetText(title);
    window.Text("layout/detail/t").SetText(resourceDesc(id));
    window.Image("layout/detail/icon/sprite").SetPicture("new/icon/resource/" + item_key);
    // Dialog_infoItem names the same window and can show this frame there; no grade is passed
    // here, so it is hidden.
    window.Get("layout/detail/icon/grade").SetActive(false);
}

}  // namespace orvanthal
