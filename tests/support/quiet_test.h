/*
 * Gives a test its own log, clock and random source, and gathers the text of each log message in a
 * list that Logged searches. Xml and Written help with nodes: one parses a literal, the other
 * turns a node back into text that can be compared.
 */
#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <pugixml.hpp>
#include <string>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/time/clock.h"
#include "values/game_answers.h"

namespace Corvane {

/// A quiet log whose messages are kept, a wall clock that stands where a test puts it, and no game around.
class QuietTest : public testing::Test {
 protected:
  QuietTest() {
    log.quiet = true;
    log.AddReceiver([this](const engine::LogMessage& message) { messages.push_back(message.text); });
    SetNow(2024, 12, 31);
  }
  // The answers are global, so whatever a test has set is replaced by fresh ones before the next
  // test.
  ~QuietTest() override { GameAnswers::Get() = GameAnswers(); }

  // `later` counts from midnight UTC, so an hour on the default day is 2024-12-31 01:00.
  void SetNow(int year, unsigned month, unsigned day, std::chrono::seconds later = {}, int zoneOffset = 0) {
    clock.Simulate(std::chrono::sys_days(std::chrono::year(year) / month / day) + later, zoneOffset);
  }
  bool Logged(const std::string& part) const {
    return std::ranges::any_of(messages, [&](const std::string& text) { return text.find(part) != text.npos; });
  }

  engine::Log log;
  engine::Clock clock;
  engine::Random random;
  std::vector<std::string> messages;
};

/// The first element of a text.
struct Xml {
  explicit Xml(const char* text = "<e/>") { document.load_string(text); }
  // The node points into `document`, so the Xml must outlive its use.
  operator pugi::xml_node() const { return document.document_element(); }
  pugi::xml_document document;
};

inline std::string Written(pugi::xml_node node) {
  struct : pugi::xml_writer {
    void write(const void* data, size_t size) override { text.append(static_cast<const char*>(data), size); }
    std::string text;
  } writer;
  // Raw format adds no indentation or line breaks.
  node.print(writer, "", pugi::format_raw);
  return writer.text;
}

}  // namespace Corvane
