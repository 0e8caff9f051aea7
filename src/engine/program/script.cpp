/*
 * Turns a text file into play: input events, waits and checks, one line after the other. The
 * constructor splits the file; `Start` runs `Play`, which awaits `Do` for each line, and `Do` in
 * turn awaits `WaitFor`, `Reach`, `Twice` and `Press`. These give up by throwing, and `Play`
 * catches that, keeps the reason in `failure` and asks for a picture. A picture is asked for by
 * setting `shot` and taken by `AfterFrame`, so that has to run after each frame.
 */
#include "engine/program/script.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <ranges>
#include <sstream>
#include <stdexcept>

#include "engine/collision/collider.h"
#include "engine/describe/operation.h"
#include "engine/draw/camera.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "engine/input/event_system.h"
#include "engine/input/input.h"
#include "engine/program/checks.h"
#include "engine/program/script_lines.h"
#include "engine/scene/rectangle.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "engine/ui/canvas.h"
#include "engine/ui/screen.h"
#include "engine/ui/text.h"

namespace engine {

namespace {

// Real seconds that `WaitFor` and `Reach` give an object before they throw.
constexpr double Patience = 30;

// The format must be known when compiling, so text from elsewhere goes in as an argument of "{}";
// braces in it then do no harm.
template <class... Args>
[[noreturn]] void Fail(fmt::format_string<Args...> text, Args&&... args) {
  throw std::runtime_error(fmt::format(text, std::forward<Args>(args)...));
}

float NumberOf(const std::string& word) {
  const std::vector<float> numbers = Numbers(word);
  if (numbers.size() != 1) Fail("expected a number, not \"{}\"", word);
  return numbers[0];
}

/// Points are those of the layout, which stands in the middle of the screen.
Vec2 PointOf(const std::string& x, const std::string& y) {
  // With a layout of 1920 by 1080, a screen of 960 by 540 and a detail of 0.5, the point 0 0
  // becomes 480 - 960 * 0.5 = 0 and 270 - 540 * 0.5 = 0, the lower left corner.
  const Vec2 screen = Screen::Size(), layout = Canvas::Layout;
  return screen / 2 + (Vec2{NumberOf(x), NumberOf(y)} - layout / 2) * Window::Get().Detail();
}

// Two words that are both numbers count as a point, so an object with such a name cannot be tapped
// by it.
bool IsPoint(const std::vector<std::string>& words) {
  return words.size() == 2 && Numbers(words[0]).size() == 1 && Numbers(words[1]).size() == 1;
}

/// The middle of the object as it is seen.
Vec2 PointOf(const SceneObject& object) {
  if (const Rectangle* rectangle = object.InterfaceRectangle()) {
    // Without a canvas above it, the rectangle's world units are taken for pixels.
    const Canvas* canvas = object.InParents<Canvas>(Inactive::Include);
    const Vec2 middle = rectangle->WorldBounds().Center();
    return canvas ? canvas->ToPixels().Point(middle) : middle;
  }
  const Collider* collider = object.InChildren<Collider>();
  const Vec3 place = collider ? collider->Bounds().center : object.Position();
  // Cameras are asked from the last to the first, and the first that shows the object's layer
  // decides: for layer 5, a mask of 32 gives 32 >> 5 & 1 = 1.
  for (const Camera* camera : std::views::reverse(Camera::All()))
    if (camera->cullingMask >> object.layer & 1) return camera->WorldToScreen(place).Flat();
  return place.Flat();
}

void CallOn(SceneObject& object, const std::string& text) {
  // Parsing wants a place in a content file, so one with a single empty element is made up.
  ContentFile file("script", "<call/>");
  const ContentPlace place{file, file.Root()};
  Operation operation;
  Value result;
  if (!Operation::Parse(operation, text, place) || !operation.Invoke(object, {}, result))
    Fail("it has no such operation, or that failed");
}

std::string NumberOn(SceneObject& object) {
  const Text* label = object.InChildren<Text>();
  std::string number = label ? label->Shown() : "";
  // Anything but digits goes, signs and separators too: "1,250 points" becomes "1250".
  std::erase_if(number, [](char c) { return c < '0' || c > '9'; });
  return number;
}

/// Why a press at the point would not reach the object; empty when it would.
std::string Obstacle(const SceneObject& object, Vec2 point) {
  if (!Rect::Between({}, Screen::Size()).Contains(point))
    return fmt::format("{} is outside of the screen", object.Path());
  if (!EventSystem::Get().enabled) return "touches are switched off";
  const RaycastHit hit = EventSystem::Get().Raycast(point);
  if (!hit) return fmt::format("nothing at {} can be touched", object.Path());
  // A label on a button belongs to the button, whichever of them was named.
  const SceneObject* reached = EventSystem::HandlerAbove<PointerClickHandler>(hit.object.Get());
  // A handler of clicks is preferred; one that acts on the press itself counts where there is
  // none.
  if (!reached) reached = EventSystem::HandlerAbove<PointerDownHandler>(hit.object.Get());
  // Either the hit lies within the named object, or the named object lies within the one that
  // handles the press.
  if (hit.object->IsWithin(object) || (reached && object.IsWithin(*reached))) return "";
  return fmt::format("{} is covered by {}", object.Path(), hit.object->Path());
}

}  // namespace

Script::Script(const std::string& file) : file(file) {
  std::ifstream stream(file);
  if (!stream) Fail("the script {} cannot be read.", file);
  std::string text;
  // Empty lines are counted too, so that a failure names the line as an editor shows it.
  for (int number = 1; std::getline(stream, text); ++number) {
    // What follows a # is dropped here but stays in `text`, which `Blame` quotes. Without a #,
    // `find` gives npos and the whole line is kept.
    std::istringstream words(text.substr(0, text.find('#')));
    Line line{number, text, "", {}};
    if (!(words >> line.command)) continue;
    for (std::string word; words >> word;) line.words.push_back(word);
    lines.push_back(std::move(line));
  }
}

// The routine works on this very object, which must stay in its place until the routine has ended.
void Script::Start() { Routines::Get().Start(Play()); }

Routine Script::Play() {
  try {
    // `current` is a member because `Blame` and `GameOver` need it. After the last line it equals
    // the number of lines and names none.
    for (current = 0; current < lines.size(); ++current) co_await Do(lines[current]);
  } catch (const std::exception& exception) {
    Blame(exception.what());
    // For "plays/intro.txt" this is "intro-failed.png", in the working directory.
    shot = std::filesystem::path(file).stem().string() + "-failed.png";
  }
  ended = true;
}

void Script::Blame(std::string_view reason) {
  const Line& line = lines[current];
  failure = fmt::format("{}:{}: {}: {}", file, line.number, line.text, reason);
}

void Script::GameOver() {
  // Of 5 lines the last has index 4, and 4 + 1 < 5 is false, so the game may end there; at index 3
  // it is a failure.
  if (!ended && current + 1 < lines.size()) Blame("the game ended here, before the script did");
}

// The line is a copy that lives as long as the routine. A command with the wrong number of words
// matches no branch of its own, goes on to the game's lines and ends in the last `Fail`.
Routine Script::Do(Line line) {
  const std::string& command = line.command;
  const size_t count = line.words.size();
  // Names may have blanks in them; several in a row become one.
  const std::string rest = fmt::format("{}", fmt::join(line.words, " "));
  if (command == "wait" && count) {
    co_await WaitFor(rest);
  } else if (command == "reach" && count) {
    co_await Reach(rest);
  } else if (command == "tap" && count) {
    // A point is pressed whatever lies there; a name has to be found and uncovered first, which
    // the look-up below relies on.
    if (!IsPoint(line.words)) co_await Reach(rest);
    const Vec2 point =
        IsPoint(line.words) ? PointOf(line.words[0], line.words[1]) : PointOf(*Scenes::Get().FindObject(rest));
    co_await Press(point, point);
  } else if (command == "twice" && count) {
    co_await Twice(rest);
  } else if (command == "drag" && count == 4) {
    co_await Press(PointOf(line.words[0], line.words[1]), PointOf(line.words[2], line.words[3]));
  } else if (command == "wheel" && count == 3) {
    const Vec2 point = PointOf(line.words[0], line.words[1]);
    Input::Get().Add({.position = point});
    Input::Get().Add({.kind = InputEvent::Kind::Scroll, .position = point, .scroll = {0, NumberOf(line.words[2])}});
    co_await NextFrame();
  } else if (command == "key" && count == 1) {
    Key key{};
    if (!ReadEnum(rest, key)) Fail("there is no key of that name");
    Input::Get().Add({.kind = InputEvent::Kind::KeyDown, .key = key});
    co_await RealSeconds(0.05f);
    Input::Get().Add({.kind = InputEvent::Kind::KeyUp, .key = key});
    co_await NextFrame();
  } else if (command == "type" && count) {
    Input::Get().Add({.kind = InputEvent::Kind::Text, .text = rest});
    co_await NextFrame();
  } else if (command == "copy" && count == 1) {
    co_await WaitFor(rest);
    Input::Get().Add({.kind = InputEvent::Kind::Text, .text = NumberOn(*Scenes::Get().FindObject(rest))});
    co_await NextFrame();
  } else if (command == "away" && !count) {
    // Nothing may stay held down while the window is away. Focus goes before the pause and comes
    // back after it, with a frame in between.
    Input::Get().ReleaseAll();
    Scenes::Get().TellFocus(false);
    Scenes::Get().TellPause(true);
    co_await NextFrame();
    Scenes::Get().TellPause(false);
    Scenes::Get().TellFocus(true);
  } else if (command == "sleep" && count == 1) {
    co_await RealSeconds(NumberOf(rest));
  } else if (command == "shot" && count == 1) {
    shot = rest;
    // Without this wait, a `shot` on the next line would replace the name before the picture is
    // taken.
    co_await NextFrame();
  } else if (command == "call" && count >= 2) {
    co_await WaitFor(line.words[0]);
    // In "Door Animator.SetTrigger(Open)" the name has 4 letters, so the operation begins at 5.
    // The name must be one word here.
    CallOn(*Scenes::Get().FindObject(line.words[0]), rest.substr(line.words[0].size() + 1));
  } else if (command == "expect" && count) {
    const std::string instead = Checks::Get().Ask(line.words[0], {line.words.begin() + 1, line.words.end()});
    if (!instead.empty()) Fail("{}", instead);
  } else if (command == "die" && !count) {
    // Leaves without destructors or exit handlers, so nothing is put away on the way out.
    std::_Exit(EXIT_SUCCESS);
  } else if (const ScriptLines::Line* own = ScriptLines::Get().Find(command)) {
    co_await (*own)(line.words);
  } else {
    Fail(
        "expected wait, reach, tap, twice, drag, wheel, key, type, away, sleep, shot, call, expect or die, with what "
        "belongs to it");
  }
}

Routine Script::WaitFor(std::string name) {
  const double end = Clock::Get().RealTime() + Patience;
  while (!Scenes::Get().FindObject(name)) {
    if (Clock::Get().RealTime() >= end) {
      // Looks again among the inactive ones, just to tell the two reasons apart.
      const bool there = Scenes::Get().FindObject(name, Inactive::Include);
      Fail("{}", there ? "it is there, but not active" : "there is no object of that name");
    }
    co_await NextFrame();
  }
}

Routine Script::Reach(std::string name) {
  // Taken before `WaitFor`, so that finding the object and getting at it share one span of time.
  const double end = Clock::Get().RealTime() + Patience;
  co_await WaitFor(name);
  while (true) {
    // Looked up anew after each wait, since the object may have been destroyed meanwhile.
    const SceneObject* object = Scenes::Get().FindObject(name);
    const std::string obstacle = object ? Obstacle(*object, PointOf(*object)) : "it has gone";
    if (obstacle.empty()) co_return;
    if (Clock::Get().RealTime() >= end) Fail("{}", obstacle);
    co_await NextFrame();
  }
}

Routine Script::Twice(std::string name) {
  const auto place = [name] {
    const SceneObject* object = Scenes::Get().FindObject(name);
    return object ? std::optional(PointOf(*object)) : std::nullopt;
  };
  co_await Reach(name);
  // `before` starts empty, so the first pair of taps takes place wherever the object is. If it
  // then moves from A to B and stays, a second pair follows at B, and the loop ends as `now`
  // equals `before`. It also ends when the object has gone.
  for (std::optional<Vec2> before, now = place(); now && now != before; now = place()) {
    before = now;
    for (int tap = 0; tap < 2; ++tap) co_await Press(*now, *now);
  }
}

/// As long as a finger takes; a drag moves on in every frame.
Routine Script::Press(Vec2 from, Vec2 to) {
  constexpr int steps = 12;
  Input& input = Input::Get();
  input.Add({.kind = InputEvent::Kind::Press, .position = from});
  // A tap has equal ends and skips this. A drag from x 0 to 1200 moves by 100 a frame, and step 12
  // lands exactly on the end.
  for (int i = 1; i <= steps && !(from == to); ++i) {
    co_await NextFrame();
    input.Add({.position = Lerp(from, to, float(i) / steps)});
  }
  co_await RealSeconds(0.05f);
  input.Add({.kind = InputEvent::Kind::Release, .position = to});
  // Gives the game time to answer the release before the next line plays.
  co_await RealSeconds(0.05f);
}

void Script::AfterFrame() {
  if (shot.empty()) return;
  // Emptied at once, so that one request makes one picture.
  const std::filesystem::path path = std::exchange(shot, {});
  if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path());
  Renderer::Get().Shot().Save(path);
}

}  // namespace engine
