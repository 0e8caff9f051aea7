/*
 * Takes a picture file from the avatars folder alone, deleting it before it is decoded so that a
 * broken one does not stay behind.
 */
#include "services/orvis/authentication/orvis_avatar.h"

#include "engine/base/log.h"
#include "engine/system/application.h"
#include "engine/system/atomic_file.h"

namespace Orvis {

namespace fs = std::filesystem;

fs::path OrvisAvatar::Folder() { return engine::Application::Get().DataFolder() / "avatars"; }

OrvisAvatar OrvisAvatar::Take(const fs::path& file) {
  OrvisAvatar avatar;
  if (file.empty()) return avatar;
  try {
    // Both sides are resolved first, so avatars/../a.png counts as lying in the data folder and is
    // refused.
    if (fs::weakly_canonical(file).parent_path() != fs::weakly_canonical(Folder()))
      throw std::runtime_error("a file of somebody else");
    // If reading, removing or decoding then throws, this 200 by 200 picture stays in the result
    // beside failed.
    avatar.picture.emplace(200, 200);
    const std::string bytes = engine::ReadFile(file);
    fs::remove(file);
    avatar.picture = engine::Picture::Decode({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()});
  } catch (const std::exception&) {  // Its words may name the player.
    engine::Log::Write(engine::LogKind::Exception, "an avatar could not be read");
    avatar.failed = true;
  }
  return avatar;
}

}  // namespace Orvis
