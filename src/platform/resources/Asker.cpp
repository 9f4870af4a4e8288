#include "platform/resources/Asker.h"

#include <filesystem>

#include "platform/base/Log.h"
#include "platform/scene/Attributes.h"
#include "platform/scene/Object.h"

namespace engine {

void Asker::ReportMissing(std::string_view kind, std::string_view name) const {
    Log::ErrorOnce(std::string(kind) + " \"" + std::string(name) + "\" is missing, asked for by " + Text());
}

std::string Asker::Text() const {
    if (const auto* thing = std::get_if<const Object*>(&who)) return (*thing)->Path();
    if (const auto* element = std::get_if<const Attributes*>(&who)) return (*element)->Where();
    const auto& line = std::get<std::source_location>(who);
    return std::filesystem::path(line.file_name()).filename().string() + ":" + std::to_string(line.line());
}

}  // namespace engine
