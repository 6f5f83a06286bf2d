// Adverts that cover the game for some seconds, and banners that lie over it.
#pragma once

#include <map>

#include "engine/platform/ad_mediation.h"
#include "services/adverts/banner_view.h"
#include "services/settings_file.h"
#include "services/stand_in.h"

namespace services {

// An advert that is closed by its button, before its time is up, gives no reward. Without a connection a load waits for
// one, and what is loaded can still be shown. Failing, it still starts, but fails to load, to show and to name a
// country.
class AdMediationStandIn : public engine::AdMediation, public StandIn {
 public:
  using Interface = engine::AdMediation;

  // Fill rate, price, load time, closing early: assets/outside/ad_mediation.txt tells them all.
  static constexpr SettingsFile kSettings{"ad_mediation"};

  void DeliverEventsOnMainThread(bool onMainThread) override;
  void SetUserConsent(bool hasConsent) override;
  void Initialize() override;
  std::string CountryCode() const override;

  // A unit that holds an advert announces that one again.
  void Load(engine::AdFormat format, const std::string& unit) override;
  bool IsReady(engine::AdFormat format, const std::string& unit) const override;
  void Show(engine::AdFormat format, const std::string& unit) override;
  void SetExtraParameter(engine::AdFormat format, const std::string& unit, const std::string& key,
                         const std::string& value) override;

  void CreateBanner(const std::string& unit, engine::MaxBannerPosition position) override;
  void ShowBanner(const std::string& unit) override;
  void HideBanner(const std::string& unit) override;
  void MoveBanner(const std::string& unit, engine::MaxBannerPosition position) override;
  void DestroyBanner(const std::string& unit) override;

  // As if they had waited too long. Nobody is told.
  void ExpireLoadedAdverts() { ready.clear(); }

 private:
  struct Unit {
    engine::AdFormat format;
    std::string id;

    auto operator<=>(const Unit&) const = default;
  };

  struct Banner {
    engine::MaxBannerPosition position{};
    bool isShown = false;
    // What it has been paid for. A newer advert waits among the ready ones.
    std::optional<engine::MaxAdInfo> advert;
    BannerView view;
  };

  static std::string Setting(const Unit& unit, const std::string& key);
  static double Number(const Unit& unit, const std::string& key);

  void StartLoad(const Unit& unit);
  void FinishLoad(const Unit& unit, std::optional<int> failure, double seconds);
  bool Fills(const Unit& unit);
  std::optional<engine::MaxErrorInfo> ShowError(const Unit& unit) const;
  void Cover(const Unit& unit, const engine::MaxAdInfo& advert, double seconds, bool isClosedEarly);
  void Click(const Unit& unit, const engine::MaxAdInfo& advert);
  void End(const Unit& unit, const engine::MaxAdInfo& advert, bool watched);
  void RefreshBanner(const std::string& id);

  std::map<Unit, engine::MaxAdInfo> ready;
  std::map<Unit, double> fillOwed;
  std::map<std::string, Banner> banners;
  int advertsMade = 0;
  bool showing = false;
};

}  // namespace services
