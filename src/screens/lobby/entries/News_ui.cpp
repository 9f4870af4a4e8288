/*
 * Keeps the node for the list's rows in trContent once Pre has run, and writes the window's three
 * labels anew with each Refresh.
 */
#include "lobby/entries/News_ui.h"

#include "app/tool/tool.h"
#include "data/json.h"
#include "platform/ui/Text.h"

namespace orvanthal {

void News_ui::Pre() { trContent = GetNode().Get("layout/scrollView/viewport/content"); }

void News_ui::Refresh() {
    tool::SetLabel(GetNode().Get<engine::Text>("layout/t_title"), json::strUI(text::news));
    tool::SetLabel(GetNode().Get<engine::Text>("layout/t_desc"), json::strUI(text::newsDesc));
    tool::SetLabel(GetNode().Get<engine::Text>("layout/close/t"), json::strUI(text::close));
}

}  // namespace orvanthal
