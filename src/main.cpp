#include "engine/program/program.h"

int main(int count, char** arguments) {
  const engine::Game game{
      .identity = {.identifier = "corvane.hotel", .name = "Hotel", .version = "1.0.0"},
      .firstScene = "EntryPoint",
      .begin = {},
  };
  return engine::RunProgram(game, count, arguments);
}
