#pragma once

#include <string>
#include <vector>

#include "engine/input/input_event.h"
#include "engine/time/routine.h"

namespace engine {

/// Plays the lines of a file, one after the other, as a player would:
///
///     wait StartMenu            until an object of that name is active
///     reach PlayButton          until a press would reach it
///     tap PlayButton            presses what is there, by name, path, or point of the 1920 × 1080 layout, y upwards
///     twice PlayButton          two taps as fast as they can be, and more of them as long as it moves
///     drag 960 400 960 700      from one point to another
///     wheel 960 400 -2          so many notches at a point; up is closer
///     key Escape
///     type Corvane
///     copy Words                types the number that can be read there
///     away                      minimises the window and comes back
///     sleep 2.5                 real seconds
///     shot start-menu.png       a picture of the frame
///     call Door Animator.SetTrigger(Open)   an operation, by the object's name; for what no player can bring about
///     expect level 0-0-2        a check; see Checks
///     die                       ends the program here and now, as when the power fails
///
/// The game may add more; see ScriptLines. What is waited for and does not come ends the run, as does a check that
/// fails; a picture of that moment stays in "NAME-failed.png".
class Script {
 public:
  /// Throws one sentence when the file cannot be read.
  explicit Script(const std::string& file);

  void Start();
  /// After each frame: takes the picture that was asked for.
  void AfterFrame();
  bool Ended() const { return ended; }
  /// The game is over. That is a failure while there are lines left; the last one may be what ended it.
  void GameOver();
  /// Why it ended early; empty when all went well.
  const std::string& Failure() const { return failure; }

 private:
  struct Line {
    int number;
    std::string text, command;
    std::vector<std::string> words;
  };
  Routine Play();
  void Blame(std::string_view reason);
  Routine Do(Line line);
  Routine WaitFor(std::string name);
  Routine Reach(std::string name);
  Routine Twice(std::string name);
  Routine Press(Vec2 from, Vec2 to);

  std::string file, shot, failure;
  std::vector<Line> lines;
  size_t current = 0;
  bool ended = false;
};

}  // namespace engine
