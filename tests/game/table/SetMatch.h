#pragma once
#include <type_traits>
#include <utility>

// Changes what the records say of the present match, as no way to a table would:
//
//     Set(data.Room().wager, 500);
template<class T>
void Set(const T& ofMatch, std::type_identity_t<T> value) {
    const_cast<T&>(ofMatch) = std::move(value);
}
