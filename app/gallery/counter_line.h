// One side of a counter in the gallery: it sells one kind of crystal to a line of customers.
#pragma once

#include <memory>
#include <vector>

#include "app/gallery/crystal_station.h"
#include "engine/base/event.h"
#include "engine/draw/sprite.h"

namespace app {

// Its object stands where the first in line does, and the line runs backwards from there.
class CounterLine : public engine::Component {
 public:
  const std::shared_ptr<engine::Sprite>& Crystal() const { return crystal; }

  // A customer orders on coming in, and joins on reaching the line's end.
  int FreePlaces() const { return length - customers; }
  void Order();
  // Gives a ticket.
  int Join() { return ticketsGiven++; }
  int PeopleBefore(int ticket) const { return ticket - served; }
  engine::Vec3 Place(int peopleBefore) const;
  engine::Vec3 End() const { return Place(length); }
  bool HasCrystal() const { return stock > 0; }
  void ServeFirst();
  engine::Vec3 WayOut() const { return wayOut->Position(); }
  int Served() const { return served; }
  engine::Event<>& OnServed() { return onServed; }

  // A worker takes an order, digs at a station, and delivers behind the counter.
  int OpenOrders() const { return openOrders; }
  // None while all their places are taken.
  CrystalStation* FreeStation() const;
  void TakeOrder() { --openOrders; }
  engine::Vec3 DeliveryPoint() const { return deliveryPoint->Position(); }
  void Deliver() { ++stock; }

  static void Describe(engine::TypeOf<CounterLine>& type);

 private:
  std::shared_ptr<engine::Sprite> crystal;
  std::vector<engine::Ref<CrystalStation>> stations;
  engine::Ref<engine::Object> deliveryPoint;
  engine::Ref<engine::Object> wayOut;
  int length = 4;
  float spacing = 1.3f;

  int customers = 0;
  int ticketsGiven = 0;
  int served = 0;
  int openOrders = 0;
  int stock = 0;
  engine::Event<> onServed;
};

}  // namespace app
