#include "platform/auth/SessionFile.h"

#include "platform/files/Files.h"

namespace engine {
namespace {

std::string contentOf(const std::filesystem::path& file) {
    return std::filesystem::is_regular_file(file) ? Files::Read(file).value_or("") : "";
}

}  // namespace

SessionFile::SessionFile(const std::string& name)
    : file(Files::DataFolder() / name), spare(Files::DataFolder() / (name + ".spare")) {}

std::vector<std::string> SessionFile::Read() const {
    if (!std::filesystem::exists(file)) return {};
    return {contentOf(file), contentOf(spare)};
}

void SessionFile::Write(std::string_view session) const {
    Files::Write(spare, session);
    Files::Write(file, session);
}

void SessionFile::Delete() const {
    Files::Delete(file);
    Files::Delete(spare);
}

void SessionFile::SetAside() const { Files::SetAside(file); }

}  // namespace engine
