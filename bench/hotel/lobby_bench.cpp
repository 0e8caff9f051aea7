/*
 * Times a hotel's lobby once it has come to life, first without pictures and then with them, by
 * day or through a changing light. Each benchmark registers the game's types, loads the hotel's
 * scene and lets 600 frames, ten seconds of game time, go by before it measures. SeenLobby does
 * this for the drawn ones and holds the engine they share between preparation and measurement.
 */
#include <benchmark/benchmark.h>

#include <cstdlib>
#include <filesystem>

#include "engine/engine.h"
#include "game_types.h"
#include "level/light/day_night_cycler.h"
#include "support/allocations.h"
#include "support/as_picture.h"

namespace Corvane {

/// A frame of the first hotel with all its people, without drawing it.
static void LobbyFrame(benchmark::State& state) {
  const auto data = std::filesystem::temp_directory_path() / "lobby-bench";
  engine::Engine engine({.content = HOTEL_CONTENT, .data = data.string()});
  engine.log.quiet = true;
  RegisterGameTypes(engine.types);
  engine.scenes.LoadAlone("hotels/Seaside/main");
  for (int i = 0; i < 600; ++i) engine.Frame(1.0 / 60);
  if (!engine.scenes.Find("hotels/Seaside/main")) state.SkipWithError("the hotel is not there");
  // It stands after the warming up, so the loading is not counted, and it reports when the
  // function ends, as it divides by the finished rounds.
  const CountAllocations count(state);
  for (auto _ : state) engine.Frame(1.0 / 60);
}
BENCHMARK(LobbyFrame)->Unit(benchmark::kMicrosecond);

/// The lobby as it is seen after ten seconds.
struct SeenLobby {
  // The engine is a member with its own initializer, so it is ready before this body runs. The
  // types are registered before the scene that is made of them is loaded.
  explicit SeenLobby(const char* hotel) {
    engine.log.quiet = true;
    RegisterGameTypes(engine.types);
    engine.scenes.LoadAlone(hotel);
    for (int i = 0; i < 600; ++i) engine.Frame(1.0 / 60);
  }
  // A round holds the game's step as well as the drawing.
  void Draw() {
    engine.Frame(1.0 / 60);
    engine.Draw();
    engine.renderer.Painter().Finish();
  }

  engine::Engine engine{{.content = HOTEL_CONTENT,
                         .data = (std::filesystem::temp_directory_path() / "lobby-bench").string(),
                         .width = 1920,
                         .height = 1080}};
};

/// The same with drawing it; HOTEL_PICTURE names a file that is to show it.
static void LobbyPicture(benchmark::State& state, const char* hotel) {
  SeenLobby lobby(hotel);
  engine::Picture picture = lobby.engine.renderer.Shot();
  if (const char* file = std::getenv("HOTEL_PICTURE")) picture.Save(file);
  for (int i = 0; i < 20; ++i) lobby.Draw();
  for (auto _ : state) lobby.Draw();
  state.counters["pieces"] = lobby.engine.renderer.Painter().Pieces();
}
BENCHMARK_CAPTURE(LobbyPicture, Seaside, "hotels/Seaside/main")->Apply(AsPicture);
BENCHMARK_CAPTURE(LobbyPicture, Alps, "hotels/Alps/hotel")->Apply(AsPicture);

/// The same while evening falls within 20 seconds, over and over.
static void EveningPicture(benchmark::State& state, const char* hotel) {
  SeenLobby lobby(hotel);
  lobby.engine.renderer.Shot();
  int frames = 0;
  const auto draw = [&] {
    // 1200 frames of 1/60 second make the 20 seconds. The 600 frames of warming up end at 0.5, the
    // measured ones go on from there, and frame 1200 starts again at 0.
    DayNightCycler::Instance()->SetDayNight(float(++frames % 1200) / 1200);
    lobby.Draw();
  };
  for (int i = 0; i < 600; ++i) draw();
  for (auto _ : state) draw();
  state.counters["pieces"] = lobby.engine.renderer.Painter().Pieces();
}
BENCHMARK_CAPTURE(EveningPicture, Seaside, "hotels/Seaside/main")->Apply(AsPicture);
BENCHMARK_CAPTURE(EveningPicture, Alps, "hotels/Alps/hotel")->Apply(AsPicture);

}  // namespace Corvane
