#pragma once

namespace engine {

class Types;

/// All classes of clips, animators and rigs that content may name.
void RegisterAnimationTypes(Types& types);

}  // namespace engine
