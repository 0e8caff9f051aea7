/*
 * Finds the length of an Ogg Vorbis file without decoding it, from the sample rate near its start
 * and the sample position in its last page. Only these two parts are read.
 */
#include "engine/sound/audio_clip.h"

#include <bit>
#include <cstring>
#include <fstream>

namespace engine {

namespace {

static_assert(std::endian::native == std::endian::little, "numbers in Ogg files have their lowest byte first");

template <class Number>
Number NumberAt(const std::string& bytes, size_t position) {
  // Stays 0 when the bytes do not reach that far, which Read takes for a failure.
  Number number = 0;
  if (position + sizeof number <= bytes.size()) std::memcpy(&number, bytes.data() + position, sizeof number);
  return number;
}

std::string ReadPart(std::ifstream& in, std::streamoff begin, size_t size) {
  std::string part(size, '\0');
  // A read that hit the end of the file leaves error flags, with which the next seek would fail.
  in.clear();
  in.seekg(begin);
  in.read(part.data(), std::streamsize(size));
  part.resize(size_t(in.gcount()));
  return part;
}

}  // namespace

std::unique_ptr<AudioClip> AudioClip::Read(const std::string& file) {
  constexpr std::streamoff longestPage = 65307;
  std::ifstream in(file, std::ios::binary | std::ios::ate);
  if (!in) return nullptr;
  const std::streamoff size = in.tellg();
  const std::string head = ReadPart(in, 0, 64);
  // As long as an Ogg page can be, so the start of the last page lies within it.
  const std::string tail = ReadPart(in, std::max<std::streamoff>(0, size - longestPage), size_t(longestPage));

  // The first page tells the samples a second, the last one how many samples there are up to its end.
  const size_t format = head.find("\x01vorbis");
  const size_t lastPage = tail.rfind("OggS");
  const auto rate = format == std::string::npos ? 0 : NumberAt<uint32_t>(head, format + 12);
  const auto samples = lastPage == std::string::npos ? 0 : NumberAt<int64_t>(tail, lastPage + 6);
  if (rate == 0 || samples <= 0) return nullptr;

  auto clip = std::make_unique<AudioClip>();
  clip->file = file;
  // 441000 samples at 44100 a second make 10 seconds.
  clip->length = double(samples) / rate;
  return clip;
}

}  // namespace engine
