/*
 * Keeps the mask in the Renderer's list while active; its sprite is drawn there before the
 * renderables.
 */
#include "engine/draw/sprite_mask.h"

#include "engine/draw/renderer.h"
#include "engine/draw/sprite_content.h"

namespace engine {

void SpriteMask::Describe(Type<SpriteMask>& type) { type.Field("sprite", &SpriteMask::sprite); }

void SpriteMask::OnActivate() { Renderer::Get().Add(*this); }
void SpriteMask::OnDeactivate() { Renderer::Get().Remove(*this); }

}  // namespace engine
