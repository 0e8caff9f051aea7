/*
 * Passes play, stop and clear calls on to the particle system at the given place in
 * particleSystems, so reordering that list changes what an index used by a clip or button means.
 */
#pragma once

#include <vector>

#include "engine/draw/particle_system.h"

namespace Corvane {

/// Lets clips and buttons begin and end particles by their number.
class ParticlesSystemsActivator : public engine::Component {
 public:
  static void Describe(engine::Type<ParticlesSystemsActivator>& type) {
    type.Field("particleSystems", &ParticlesSystemsActivator::particleSystems)
        .Call("PlayByIndex", &ParticlesSystemsActivator::PlayByIndex)
        .Call("StopByIndex", &ParticlesSystemsActivator::StopByIndex)
        .Call("ClearByIndex", &ParticlesSystemsActivator::ClearByIndex);
  }

  void PlayByIndex(int index) { At(index).Play(); }
  void StopByIndex(int index) { At(index).Stop(); }
  void ClearByIndex(int index) {
    At(index).Stop();
    At(index).Clear();
  }

 private:
  // at() throws std::out_of_range for an index past the end; a negative one becomes a huge size_t
  // and fails the same way.
  engine::ParticleSystem& At(int index) const { return *particleSystems.at(size_t(index)); }

  std::vector<engine::Ref<engine::ParticleSystem>> particleSystems;
};

}  // namespace Corvane
