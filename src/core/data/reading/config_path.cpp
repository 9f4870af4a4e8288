/*
 * Puts the copies in a folder of their own inside the data folder.
 */
#include "data/reading/config_path.h"

#include "platform/files/Files.h"

namespace orvanthal {

std::filesystem::path config_path::downloadPath() { return engine::Files::DataFolder() / "downloaded"; }

}  // namespace orvanthal
