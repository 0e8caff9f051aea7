#include "engine/draw/renderable.h"

#include "engine/draw/renderer.h"

namespace engine {

void Renderable::Describe(Type<Renderable>& type) {
  type.Field("sortingLayer", &Renderable::sortingLayer)
      .Field("order", &Renderable::order)
      .Field("mask", &Renderable::mask);
}

void Renderable::OnActivate() { Renderer::Get().Add(*this); }
void Renderable::OnDeactivate() { Renderer::Get().Remove(*this); }

}  // namespace engine
