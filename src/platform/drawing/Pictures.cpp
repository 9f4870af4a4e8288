#include <string>
#include <unordered_map>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/drawing/DrawnPicture.h"
#include "platform/drawing/MissingPicture.h"
#include "platform/resources/Resources.h"

namespace engine {
namespace {

std::unordered_map<std::string, PictureRef>& known() {
    // Never deleted, so it can still be used while other static objects are destroyed at exit.
    static auto& pictures = *new std::unordered_map<std::string, PictureRef>;
    return pictures;
}

PictureRef load(const std::string& name, const Asker& asker) {
    const auto file = Resources::File("pictures", name);
    if (!file) {
        asker.ReportMissing("picture", name);
        return std::make_shared<MissingPicture>(name);
    }
    try {
        return std::make_shared<DrawnPicture>(name, *file);
    } catch (...) {
        Log::ErrorOnce("picture \"" + name + "\" can't be used: " + Errors::Text(std::current_exception()));
        return std::make_shared<MissingPicture>(name);
    }
}

}  // namespace

PictureRef Pictures::Get(std::string_view name, const Asker& asker) {
    // The reference stays valid if others are added meanwhile: an unordered_map doesn't move its
    // elements when it grows.
    PictureRef& picture = known()[std::string(name)];
    if (!picture) picture = load(std::string(name), asker);
    return picture;
}

void Pictures::ForgetUnused() {
    std::erase_if(known(), [](const auto& entry) { return entry.second.use_count() == 1; });
}

bool Pictures::Has(std::string_view name) { return Resources::File("pictures", name).has_value(); }

}  // namespace engine
