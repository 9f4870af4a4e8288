#include "app/tool/separators.h"

#include "player/store/userData.h"

namespace orvanthal {
namespace {

bool isWide(const std::string& language) { return language == "jp" || language == "cn" || language == "tw"; }

}  // namespace

const std::string& separators::Colon() {
    static const std::string usual = ": ", french = " : ", wide = "：";
    const std::string language = userData::language();
    return isWide(language) ? wide : language == "fr" ? french : usual;
}

const std::string& separators::Comma() {
    static const std::string usual = ", ", wide = "、";
    return isWide(userData::language()) ? wide : usual;
}

std::string separators::InBrackets(const std::string& text) {
    return isWide(userData::language()) ? "（" + text + "）" : " (" + text + ")";
}

}  // namespace orvanthal
