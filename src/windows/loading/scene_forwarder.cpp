/*
 * Asks the loading controller for the scene in its field as soon as it starts, by that scene's
 * template.
 */
#include "windows/loading/scene_forwarder.h"

#include "windows/loading/scenes_loading_controller.h"

namespace Corvane {

void SceneForwarder::Describe(engine::Type<SceneForwarder>& type) { type.Field("scene", &SceneForwarder::scene); }

void SceneForwarder::OnStart() { ScenesLoadingController::Instance()->LoadSceneByTemplate(scene); }

}  // namespace Corvane
