// Compares long lists by what one of them lacks, so that a failure names that alone:
//   EXPECT_THAT(LackingIn(shelves, books), IsEmpty()) << "Each book has a place.";
#pragma once

#include <algorithm>
#include <iterator>
#include <string>
#include <vector>

template <class List, class Names>
std::vector<std::string> LackingIn(const List& list, const Names& names) {
  std::vector<std::string> has(std::begin(list), std::end(list));
  std::vector<std::string> wanted(std::begin(names), std::end(names));
  std::ranges::sort(has);
  std::ranges::sort(wanted);
  std::vector<std::string> lacking;
  std::ranges::set_difference(wanted, has, std::back_inserter(lacking));
  return lacking;
}
