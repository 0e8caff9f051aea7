/*
 * Reads the command line into Options by way of one table, Choices, which also yields the text of
 * --help. Read looks up the entry for an argument and calls its reader, which checks the value and
 * stores it. An unknown option, a missing value or one that a reader refuses ends in a
 * runtime_error whose text is meant for the player, and no Options are returned.
 */
#include "engine/program/options.h"

#include <charconv>
#include <stdexcept>

#include "engine/base/format.h"

namespace engine {

namespace {

[[noreturn]] void Expected(const char* what, std::string_view found) {
  throw std::runtime_error(fmt::format("expected {}, not \"{}\".", what, found));
}

/// Reads numbers divided by the given signs, such as 1024x600, and nothing else.
template <size_t Count>
std::array<uint64_t, Count> NumbersOf(std::string_view text, std::string_view signs, const char* what) {
  std::array<uint64_t, Count> numbers{};
  const char *at = text.data(), *end = at + text.size();
  for (size_t i = 0; i < Count; ++i) {
    // For an unsigned number from_chars accepts neither a sign nor a leading blank, and it reports
    // overflow, so "-5", an empty text and a number beyond 64 bits are all refused.
    auto [next, error] = std::from_chars(at, end, numbers[i]);
    const bool last = i + 1 == Count;
    // Each number but the last must be followed by its sign, and the last by the end of the text.
    // 1024x600 stops at the x, skips it and ends after 600; 1024 alone ends too early, 1024x600x
    // too late. No sign is looked up for the last number, so a single one needs none.
    if (error != std::errc() || (last ? next != end : next == end || *next != signs[i])) Expected(what, text);
    at = next + 1;
  }
  return numbers;
}

void ReadSeed(Options& options, std::string_view text) {
  options.seed = NumbersOf<1>(text, "", "--seed with a whole number")[0];
}

void ReadSize(Options& options, std::string_view text) {
  constexpr auto what = "--size with a width and a height from 320x180 to 7680x4320, such as 1024x600";
  const auto [width, height] = NumbersOf<2>(text, "x", what);
  // Compared in 64 bits, before the casts to int could cut a huge number down to one that fits.
  if (width < 320 || height < 180 || width > 7680 || height > 4320) Expected(what, text);
  options.width = int(width);
  options.height = int(height);
}

void ReadNow(Options& options, std::string_view text) {
  constexpr auto what = "--now with a date and a time such as 2026-12-24T12:00";
  using namespace std::chrono;
  const auto [y, m, d, hour, minute] = NumbersOf<5>(text, "--T:", what);
  // Can be built even from 30 February; it is ok() below that refuses such a day.
  const year_month_day date{year(int(y)), month(unsigned(m)), day(unsigned(d))};
  // The clock counts nanoseconds in 64 bits, which ends in 2262.
  if (y < 1970 || y > 2200 || !date.ok() || hour > 23 || minute > 59) Expected(what, text);
  options.now = sys_days(date) + hours(hour) + minutes(minute);
}

// A null `value` means that the option takes none; otherwise it is the example shown both in the
// help and when the value is missing.
struct Choice {
  const char *name, *value, *help;
  void (*read)(Options& options, std::string_view text);
};

constexpr Choice Choices[] = {
    {"--headless", nullptr, "no window and no sound, fixed steps as fast as the processor allows",
     [](Options& options, std::string_view) { options.headless = true; }},
    {"--data", "DIR", "the player's folder; headless runs begin with an empty one of their own",
     [](Options& options, std::string_view text) { options.data = text; }},
    {"--cloud", "DIR", "what several players' folders share; within the player's folder where a run has its own",
     [](Options& options, std::string_view text) { options.cloud = text; }},
    {"--scene", "NAME", "the scene to begin with",
     [](Options& options, std::string_view text) { options.scene = text; }},
    {"--seed", "N", "what chance is drawn from; headless runs with the same one are the same", ReadSeed},
    {"--size", "1024x600", "the window's size in pixels", ReadSize},
    {"--now", "2026-12-24T12:00", "the date and time at which a headless run begins", ReadNow},
    {"--tester", "NAME", "opens the tools for testers, and greets this one",
     [](Options& options, std::string_view text) { options.tester = text; }},
    {"--script", "FILE",
     "plays the lines of a file: wait, reach, tap, twice, drag, wheel, key, type, away, sleep, shot, call, expect, die",
     [](Options& options, std::string_view text) { options.script = text; }},
    {"--help", nullptr, "this list", [](Options& options, std::string_view) { options.help = true; }},
};

}  // namespace

Options Options::Read(int count, const char* const* arguments) {
  Options options;
  for (int i = 1; i < count; ++i) {
    const std::string_view name = arguments[i];
    const auto* choice = std::ranges::find(Choices, name, [](const Choice& one) { return std::string_view(one.name); });
    if (choice == std::end(Choices))
      throw std::runtime_error(fmt::format("there is no option \"{}\"; --help lists them.", name));
    // Steps on to the value only if the option takes one. With --seed as the last of 3 arguments,
    // i goes from 2 to 3, which is `count`, and this throws.
    if (choice->value && ++i == count)
      throw std::runtime_error(fmt::format("{} needs a value, such as {} {}.", name, name, choice->value));
    choice->read(options, choice->value ? arguments[i] : "");
  }
  // Checked after the loop, so that --now may also stand before --headless.
  if (options.now && !options.headless)
    throw std::runtime_error("--now needs --headless: a game with a window goes by the system's clock.");
  return options;
}

std::string Options::Help(const std::string& program) {
  std::string help = fmt::format("{} [options]\n", program);
  for (const Choice& one : Choices)
    help += fmt::format("  {:<24}{}\n", fmt::format("{} {}", one.name, one.value ? one.value : ""), one.help);
  return help;
}

}  // namespace engine
