#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace engine {
class RigPlayer;
class Template;
}  // namespace engine

namespace Corvane {

/// Marks an object as belonging to an upgrade. Those that derive from it look like a tier of it: the one in effect when
/// they were activated, or another one as long as that is previewed.
class UpgradeableObjectBase : public engine::Component {
 public:
  static void Describe(engine::Type<UpgradeableObjectBase>& type) {
    type.Field("upgradeId", &UpgradeableObjectBase::upgradeId).Field("whole", &UpgradeableObjectBase::whole);
  }

  virtual void SetPreviewTier(int /*tier*/) {}
  virtual void ClearPreviews() {}
  /// What is seen of it; null when nothing is.
  virtual engine::SceneObject* GetCurrentTier() { return &Object(); }
  virtual int CurrentTier() const { return tier; }

  std::string upgradeId;
  /// What it is a part of, with all that stands on it: this moves when a tier is new. Nothing else does without it.
  engine::Ref<engine::SceneObject> whole;

 protected:
  int tier = 0;
};

/// Base of those that can show any tier at any time.
class UpgradeableLook : public UpgradeableObjectBase {
 public:
  void SetPreviewTier(int value) override;
  void ClearPreviews() override;
  void OnActivate() override;

 protected:
  /// Nothing changes while the component is not at work.
  virtual void Show() = 0;

 private:
  void Apply(int value);

  bool previewTierOverride = false;
};

/// Has a child for each tier, and shows one of them.
class UpgradeableSceneObject : public UpgradeableLook {
 public:
  static void Describe(engine::Type<UpgradeableSceneObject>& type);
  engine::SceneObject* GetCurrentTier() override;
  int CurrentTier() const override;

 private:
  void Show() override;

  std::vector<engine::Ref<engine::SceneObject>> tiers;
  engine::Ref<engine::SceneObject> unavailable;  ///< Shown as long as nothing was received.
};

/// Wears a skin for each tier.
class UpgradeableRigSkin : public UpgradeableLook {
 public:
  static void Describe(engine::Type<UpgradeableRigSkin>& type);
  engine::SceneObject* GetCurrentTier() override;
  int CurrentTier() const override;

 private:
  void Show() override;

  std::vector<std::string> tiers;
  std::string unavailable;
};

/// Holds a copy of the template of its tier. Copies that were previewed are kept until the previews end.
class UpgradeableInstance : public UpgradeableObjectBase {
 public:
  static void Describe(engine::Type<UpgradeableInstance>& type);

  engine::SceneObject* Instance() const { return instance.Get(); }
  int Tier() const { return tier; }
  void SetTier(int value);

  void SetPreviewTier(int value) override;
  void ClearPreviews() override;
  engine::SceneObject* GetCurrentTier() override;
  int CurrentTier() const override;

  void OnCreate() override { tier = NoCopy; }
  void OnActivate() override;
  void OnDeactivate() override;

 private:
  static constexpr int NoCopy = -2;
  void Rebuild();

  std::vector<engine::Template*> tiers;
  engine::Template* unavailable = nullptr;
  engine::Ref<engine::SceneObject> instance;
  std::map<int, engine::Ref<engine::SceneObject>> previews;
};

/// Has a child for each combination of several upgrades.
class MultiplyUpgradableSceneObject : public engine::Component {
 public:
  static void Describe(engine::Type<MultiplyUpgradableSceneObject>& type);
  void OnActivate() override;

 private:
  std::vector<std::string> Keys;
  std::vector<engine::Ref<engine::SceneObject>> Tiers;
  engine::Ref<engine::SceneObject> Unavailable;
};

}  // namespace Corvane
