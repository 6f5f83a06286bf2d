// Effects that play where something was earned, and fly to its counter. Who asks, what plays, where the counter stands
// and who hears the landing know each other only by a value of an enumeration, so they may lie in different scenes.
//
// A screen with counters of its own names an enumeration and, one line each, the components that it needs:
//
//   class CCEffectHolder : public EffectHolder<CCEffectHolder, CCRewardEffectType> {};
#pragma once

#include <algorithm>
#include <queue>

#include "engine/animation/particles.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas_group.h"
#include "game/rewards/effects/cc_effect_configure_on_activate.h"

namespace Gameplay::Castle {

// What the components of one enumeration share, and how code speaks to them.
template <class Kind>
class FlyingEffects {
 public:
  static void RequestEffect(Kind kind, int count, engine::Vec3 from) { OnRequestEffect().Raise(kind, from, count); }
  // The counter of that kind; may be none.
  static engine::Object* TryGetAnchorTarget(Kind kind) {
    engine::Object* target = nullptr;
    OnRequestTarget().Raise(kind, target);
    return target;
  }
  // How many effects are on their way, as the last holder of that kind tells.
  static int GetActiveEffectCount(Kind kind) {
    int count = 0;
    OnRequestGetCountInProgress().Raise(kind, count);
    return count;
  }

  static inline engine::StaticEvent<Kind, engine::Vec3, int> OnRequestEffect;
  static inline engine::StaticEvent<Kind, engine::Object*&> OnRequestTarget;
  static inline engine::StaticEvent<Kind, int&> OnRequestGetCountInProgress;
  // When an effect has arrived.
  static inline engine::StaticEvent<Kind> OnEffectEnd;
};

// A component of one kind.
template <class Self, class Kind>
class EffectComponent : public engine::Component, public FlyingEffects<Kind> {
 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.template Base<engine::Component>().Field("effectType", &EffectComponent::effectType);
    Self::DescribeMore(type);
  }

 protected:
  static void DescribeMore(engine::TypeOf<Self>&) {}

  Kind effectType{};
};

// Asks for an effect at its own place.
template <class Self, class Kind>
class EffectRequestBehaviour : public EffectComponent<Self, Kind> {
 public:
  using FlyingEffects<Kind>::RequestEffect;
  void RequestEffect(int count) { RequestEffect(this->effectType, count, this->Owner().Position()); }

  static void DescribeMore(engine::TypeOf<Self>& type) {
    type.Operation("RequestEffect", [](Self& self, int count) { self.RequestEffect(count); });
  }
};

// One effect. Unless it expires by itself, its animation calls HandleComplete.
class EffectHandler : public engine::Component {
 public:
  void HandleEffectRequest(engine::Vec3 position, int count, engine::Action<> onComplete);
  void HandleComplete();

  static void Describe(engine::TypeOf<EffectHandler>& type);

 private:
  engine::SceneEvent<int> onPlayEffect;
  bool autoExpire = false;
  float expireTime = 0;
  engine::Action<> completeAction;
};

// Answers the requests of one kind from a pool of effects.
template <class Self, class Kind>
class EffectHolder : public EffectComponent<Self, Kind> {
 public:
  static void DescribeMore(engine::TypeOf<Self>& type) { type.Field("effectTemplate", &EffectHolder::effectTemplate); }

 private:
  void WhenStarted() override {
    this->OnRequestEffect() += {this, &EffectHolder::HandleEffectRequest};
    this->OnRequestGetCountInProgress() += {this, &EffectHolder::GetCountInProgress};
  }

  void HandleEffectRequest(Kind kind, engine::Vec3 position, int count) {
    if (kind != this->effectType) return;
    if (effectPool.empty()) {
      effectPool.emplace(effectTemplate->Owner().Copy(&this->Owner()).template Require<EffectHandler>());
    }
    const engine::Ref<EffectHandler> handler = effectPool.front();
    effectPool.pop();
    ++countInProgress;
    // The handler is a child, and so never outlives this holder.
    handler->HandleEffectRequest(position, count, [this, handler] {
      effectPool.push(handler);
      --countInProgress;
    });
  }

  void GetCountInProgress(Kind kind, int& count) const {
    if (kind == this->effectType) count = countInProgress;
  }

  engine::Ref<EffectHandler> effectTemplate;
  std::queue<engine::Ref<EffectHandler>> effectPool;
  int countInProgress = 0;
};

// Marks the counter of one kind. Of several, one in sight counts, and of those the one that lies furthest in front by
// its and its ancestors' sibling indexes.
template <class Self, class Kind>
class EffectAnchorTarget : public EffectComponent<Self, Kind> {
 protected:
  virtual bool IsPreferredTo(const engine::Object& other) const {
    return HierarchyOrder(this->Owner()) > HierarchyOrder(other);
  }

 private:
  void WhenCreated() override { this->OnRequestTarget() += {this, &EffectAnchorTarget::RequestTarget}; }

  void RequestTarget(Kind kind, engine::Object*& target) const {
    if (kind != this->effectType || !this->Owner().IsActiveInHierarchy()) return;
    if (!target || Beats(*target)) target = &this->Owner();
  }
  bool Beats(const engine::Object& other) const {
    const bool isSeen = IsSeen(this->Owner());
    return isSeen == IsSeen(other) ? IsPreferredTo(other) : isSeen;
  }

  // A screen that has faded out may still be there.
  static bool IsSeen(const engine::Object& counter) {
    return std::ranges::all_of(counter.AllAbove<engine::CanvasGroup>(),
                               [](const engine::CanvasGroup* group) { return group->Opacity() > 0; });
  }

  static int HierarchyOrder(const engine::Object& object) {
    return object.SiblingIndex() + (object.Parent() ? HierarchyOrder(*object.Parent()) : 0);
  }
};

// Draws the particles of its object to the counter of one kind.
template <class Self, class Kind>
class EffectFindAnchorTarget : public EffectComponent<Self, Kind>,
                               public ::Events::CrystalCavern::ICCEffectConfigureOnActivate {
 public:
  void Configure() override {
    engine::Object* anchor = this->TryGetAnchorTarget(this->effectType);
    if (anchor) this->Owner().template Require<engine::Particles>().SetAttractor(anchor);
  }

 private:
  void WhenEnabled() override { Configure(); }
};

// A scene tells it that an effect has arrived.
template <class Self, class Kind>
class EffectEndNotify : public EffectComponent<Self, Kind> {
 public:
  void NotifyEffectEnd() { this->OnEffectEnd().Raise(this->effectType); }

  static void DescribeMore(engine::TypeOf<Self>& type) {
    type.Operation("NotifyEffectEnd", &EffectEndNotify::NotifyEffectEnd);
  }
};

template <class Self, class Kind>
class EffectEndListener : public EffectComponent<Self, Kind> {
 public:
  void HandleEffectEnd(Kind kind) {
    if (kind == this->effectType) onEffectEnd.Raise();
  }

  static void DescribeMore(engine::TypeOf<Self>& type) { type.Field("onEffectEnd", &EffectEndListener::onEffectEnd); }

 private:
  void WhenStarted() override { this->OnEffectEnd() += {this, &EffectEndListener::HandleEffectEnd}; }

  engine::SceneEvent<> onEffectEnd;
};

}  // namespace Gameplay::Castle
