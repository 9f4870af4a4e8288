#include "app/windows/Dialog.h"

#include "account/Dialog_system.h"
#include "app/tool/tool.h"

namespace orvanthal {

void Dialog::Show(std::string_view type) {
    if (type == "disagreeGdpr") tool::tshow("GDPR disagree");
}

void Dialog::Show_versionUpdate() { Dialog_system::Show_versionUpdate(); }

}  // namespace orvanthal
