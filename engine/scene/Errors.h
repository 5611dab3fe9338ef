#pragma once
#include <exception>
#include <string>
#include <string_view>
#include <typeinfo>

// Every way from the layer into the game goes through Guard: what is thrown there is logged with the place it
// came from, and the frame goes on.
namespace Errors {

// Logs the error. The same one from the same place is logged once a second, with its count.
void Report(std::string_view place, std::exception_ptr error);
// Logs what has repeated for a second. The frame's loop calls it.
void LogRepeated();

std::string TypeName(const std::type_info& type);

template<class Place, class Action>
bool Guard(const Place& place, Action&& action) {
    try {
        action();
        return true;
    } catch (...) {
        if constexpr (requires { place.Path(); }) {
            Report(place.Path(), std::current_exception());
        } else {
            Report(place, std::current_exception());
        }
        return false;
    }
}

}
