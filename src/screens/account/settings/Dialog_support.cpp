/*
 * Opens a window with one button per entry of EmailSender::topics, so its layout needs a button
 * for each key; a press hands that key to EmailSender::Send.
 */
#include "account/settings/Dialog_support.h"

#include <string>

#include "account/settings/EmailSender.h"

namespace orvanthal {
namespace {

std::string topicButton(const EmailSender::Topic& topic) {
    return "layout/info/btn_" + std::string(topic.key);
}

}  // namespace

void Dialog_support::Show() {
    if (!window.Open(Hide)) return;
    for (const EmailSender::Topic& topic : EmailSender::topics) {
        // The reference stays valid after the loop, because topics is a static array.
        window.Button(topicButton(topic)).OnPress([&topic] { EmailSender::Send(topic.key); });
    }
    SetUI();
}

void Dialog_support::Hide() { window.Close(); }

void Dialog_support::SetUI() {
    window.Label("layout/t_title", text::support);
    window.Label("layout/t_desc", text::pickATopic);
    for (const EmailSender::Topic& topic : EmailSender::topics)
        window.Label(topicButton(topic) + "/t", topic.name);
}

}  // namespace orvanthal
