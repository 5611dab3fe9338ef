#pragma once
#include "engine/net/Allowance.h"

#include <map>
#include <string>

// An allowance for each of many, by what tells them apart.
class Allowances {
public:
    Allowances(double atOnce, double aSecond) : fresh(atOnce, aSecond) {}

    Allowance& Of(const std::string& name) {
        if (all.size() >= crowd) {
            std::erase_if(all, [](const auto& known) { return known.second.IsWhole(); });
            crowd = 2 * all.size() + 100;
        }
        return all.try_emplace(name, fresh).first->second;
    }

private:
    Allowance fresh;
    std::map<std::string, Allowance> all;
    std::size_t crowd = 100; // then those who have all of theirs are forgotten
};
