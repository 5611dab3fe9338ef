#pragma once
#include "engine/scene/Random.h"

#include <algorithm>
#include <span>
#include <vector>

// What games of chance do with lists.
class ListExtensions {
public:
    // One of them; an empty value if there is none.
    template<class T>
    static T Random(const std::vector<T>& list) {
        return list.empty() ? T{} : list[::Random::Range(0, static_cast<int>(list.size()))];
    }
    static void Shuffle(auto& list) { ::Random::Shuffle(list); }
    // The first one becomes the last, the others are shuffled.
    template<class T>
    static void Resort(std::vector<T>& list) {
        if (list.empty()) return;
        std::ranges::rotate(list, list.begin() + 1);
        std::span others(list.data(), list.size() - 1);
        Shuffle(others);
    }
    // Moves all so many places towards the end, and those at the end to the beginning.
    static void Scroll(auto& list, int offset) {
        const int size = static_cast<int>(std::size(list));
        if (size > 0) std::ranges::rotate(list, std::end(list) - (offset % size + size) % size);
    }

    // False if the list has it already.
    template<class T>
    static bool AddSingle(std::vector<T>& list, const T& element) {
        const bool isNew = std::ranges::find(list, element) == list.end();
        if (isNew) list.push_back(element);
        return isNew;
    }
    // Each takes out one that is equal.
    template<class T>
    static void RemoveRange(std::vector<T>& list, const std::vector<T>& removeList) {
        for (const T& removed : removeList) {
            const auto found = std::ranges::find(list, removed);
            if (found != list.end()) list.erase(found);
        }
    }

    // Every choice of so many elements from the given place on, in their order.
    template<class T>
    static std::vector<std::vector<T>> Combinations(const std::vector<T>& list, std::size_t start,
                                                    int length) {
        if (length < 1) return {{}};
        std::vector<std::vector<T>> choices;
        for (std::size_t i = start; i < list.size(); ++i) {
            for (std::vector<T>& choice : Combinations(list, i + 1, length - 1)) {
                choice.insert(choice.begin(), list[i]);
                choices.push_back(std::move(choice));
            }
        }
        return choices;
    }
};
