/*
 * Notes a goal, drops the old path for a pending one and queues the agent with Walking for an
 * answer.
 */
#include "engine/walking/walk_agent.h"

namespace engine {

void WalkAgent::Describe(Type<WalkAgent>& type) {
  type.Call("Allow", &WalkAgent::Allow).Call("Forbid", &WalkAgent::Forbid);
}

void WalkAgent::RequestPath(const Vec3& to) {
  goal = to;
  path = {WalkPath::Status::Pending, {}};
  Walking::Get().asking.push_back(*this);
}

}  // namespace engine
