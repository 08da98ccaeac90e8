#pragma once
#include <sndfile.h>
#include <unistd.h>

#include <cmath>
#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

/// A tone, as the file that artists deliver.
inline std::string Tone(double seconds) {
  const std::string path = std::filesystem::temp_directory_path() / ("tone" + std::to_string(getpid()) + ".ogg");
  SF_INFO info{.samplerate = 8000, .channels = 1, .format = SF_FORMAT_OGG | SF_FORMAT_VORBIS};
  SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
  std::vector<float> samples(static_cast<size_t>(seconds * info.samplerate));
  for (size_t i = 0; i < samples.size(); i++) samples[i] = std::sin(static_cast<float>(i) * 0.3f) / 2;
  sf_write_float(file, samples.data(), static_cast<sf_count_t>(samples.size()));
  sf_close(file);
  std::ifstream in(path, std::ios::binary);
  std::string bytes{std::istreambuf_iterator<char>(in), {}};
  std::filesystem::remove(path);
  return bytes;
}
