/*
 * Opens the configured page or mail address for a type name; an unknown type, an empty address or
 * "disable" does nothing.
 */
#include "app/config/configs.h"
#include "app/tool/tool.h"
#include "platform/device/Device.h"

namespace orvanthal {
namespace {

std::string addressOf(std::string_view type) {
    if (type == "url_email") return configs::URL_EMAIL;
    if (type == "url_google") return configs::URL_GOOGLE;
    if (type == "url_apple") return configs::URL_APPLE;
    if (type == "url_privacy") return configs::URL_PRIVACY();
    if (type == "url_term") return configs::URL_TERM();
    if (type == "url_notice") return configs::URL_NOTICE;
    return "";
}

}  // namespace

void tool::Open_url(std::string_view type) {
    std::string address = addressOf(type);
    if (address.empty() || address == "disable") return;
    // This has to follow the check for empty, since the prefix would turn an empty address into
    // "mailto:" and open it.
    if (type == "url_email" && !address.starts_with("mailto:")) address.insert(0, "mailto:");
    // Addresses come from a document: the device opens web pages and mails only.
    engine::Device::OpenAddress(address);
}

}  // namespace orvanthal
