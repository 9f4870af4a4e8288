/*
 * Notes one known type in the log, passes over others, and leaves the version message to
 * Dialog_system.
 */
#include "app/windows/Dialog.h"

#include "app/tool/tool.h"
#include "app/windows/Dialog_system.h"

namespace orvanthal {

void Dialog::Show(std::string_view type) {
    if (type == "disagreeGdpr") tool::tshow("GDPR disagree");
}

void Dialog::Show_versionUpdate() { Dialog_system::Show_versionUpdate(); }

}  // namespace orvanthal
