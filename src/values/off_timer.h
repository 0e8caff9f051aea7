#pragma once

#include <pugixml.hpp>
#include <string>

#include "values/time_delta.h"

namespace Corvane {

/// A countdown on the wall clock, which runs on while the game is closed. Nothing happens by itself: its owner asks it
/// every frame.
class OffTimer {
 public:
  /// When the current period began, as the clock read that the timer compares with.
  engine::UtcTime startTime;
  TimeDelta deltaTime;  ///< The length of a period.
  /// Compares with the clock of the player's time zone. Never saved.
  bool useTimeZone = false;
  bool isActive = false;

  OffTimer() : OffTimer(TimeDelta()) {}
  explicit OffTimer(TimeDelta length) : OffTimer(CurrentTime(), length) {}
  OffTimer(engine::UtcTime start, TimeDelta length) : startTime(start), deltaTime(length) {}
  static OffTimer Zero() { return {}; }

  /// The game clock's time when it has one, else the device's.
  static engine::UtcTime CurrentTime();
  static engine::LocalTime CurrentTimeZoneTime();
  /// What the clock reads that this timer compares with.
  engine::UtcTime CurrentTimerTime() const;
  /// Whether the game clock has settled.
  static bool IsAvailable();

  void Start(TimeDelta length, bool useTimeZone = false) { Start(CurrentTime(), length, useTimeZone); }
  void Start(engine::UtcTime start, TimeDelta length, bool useTimeZone = false);
  void Stop() { isActive = false; }

  bool IsComplete() const { return isActive && End() < CurrentTimerTime(); }
  /// True once for each run: a complete timer stops.
  bool TryComplete();
  /// Negative once the end has passed.
  engine::Ticks TimeLeft() const { return End() - CurrentTimerTime(); }
  TimeDelta NextTickDelta() const { return TimeDelta::FromSpan(TimeLeft()); }
  /// Whether the end lies ahead, in whole seconds of the game clock, active or not.
  bool IsTicking() const;
  /// How many periods have ended since the last call; the start moves on by them.
  int Check();

  void IncreaseDelta(TimeDelta more) { deltaTime += more; }
  /// Begins the period anew when it would begin more than a day from now, which only a wrong clock can have written.
  void CorrectStart();
  /// Brings the timer that much further along.
  void PlusTime(float hours);
  /// Applies the configured length after loading, keeping a loaded start.
  void PostInit(TimeDelta length);
  void PostInit(engine::UtcTime start, TimeDelta length, bool useTimeZone);

  /// The attributes "start_time" and "delta_time", each followed by the suffix. An inactive timer saves neither, and a
  /// timer without both loads as inactive.
  OffTimer& Load(pugi::xml_node node, const std::string& suffix = {});
  void Save(pugi::xml_node element, const std::string& suffix = {}) const;
  void SaveForce(pugi::xml_node element, const std::string& suffix = {}) const;

 private:
  engine::UtcTime End() const { return startTime + deltaTime.Span(); }
  void MoveStart(engine::Ticks by);
};

}  // namespace Corvane
