#pragma once
#include "engine/scene/Fields.h"
#include "engine/text/Log.h"
#include "game/shelf/basics/PrimeHelper.h"

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <map>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

// Which keys are the same. The hash has to be the same wherever a dictionary is written and read, so that of
// a text depends on its characters alone.
template<class TKey>
struct KeyComparer {
    std::uint32_t (*hash)(const TKey& key) = [](const TKey& key) {
        if constexpr (std::is_convertible_v<TKey, std::string_view>) {
            std::uint32_t hash = 2166136261;
            for (const char character : std::string_view(key)) {
                hash = (hash ^ static_cast<unsigned char>(character)) * 16777619;
            }
            return hash;
        } else {
            return static_cast<std::uint32_t>(key);
        }
    };
    bool (*equals)(const TKey& a, const TKey& b) = [](const TKey& a, const TKey& b) { return a == b; };
};

// A hash table that is kept just as it lies in memory, in a few flat lists, and can be used as soon as it is
// read again. One that was damaged is empty then.
//
// Entries stay where they are. Those of one bucket form a chain, and so do the free ones, of which the last
// freed is used first.
template<class TKey, class TValue>
class SerializableDictionary {
public:
    using Pair = std::pair<TKey, TValue>;
    class Enumerator;

    explicit SerializableDictionary(int capacity = 0, KeyComparer<TKey> comparer = {}) : comparer(comparer) {
        if (capacity < 0) throw std::out_of_range("capacity");
        Resize(PrimeHelper::GetPrime(capacity));
    }
    explicit SerializableDictionary(const std::map<TKey, TValue>& dictionary, KeyComparer<TKey> comparer = {})
        : SerializableDictionary(static_cast<int>(dictionary.size()), comparer) {
        for (const auto& [key, value] : dictionary) Add(key, value);
    }

    int Count() const {
        Check();
        return count - freeCount;
    }

    // An error that tells the key if it is not there.
    const TValue& Get(const TKey& key) const {
        const int index = FindIndex(key);
        if (index < 0) throw std::out_of_range(TextOf(key));
        return values[At(index)];
    }
    TValue Get(const TKey& key, const TValue& defaultValue) const {
        const int index = FindIndex(key);
        return index < 0 ? defaultValue : values[At(index)];
    }
    bool TryGetValue(const TKey& key, TValue& value) const {
        value = Get(key, {});
        return ContainsKey(key);
    }
    bool ContainsKey(const TKey& key) const { return FindIndex(key) >= 0; }
    bool ContainsValue(const TValue& value) const {
        const std::vector<TValue> all = Values();
        return std::ranges::find(all, value) != all.end();
    }
    bool Contains(const Pair& pair) const {
        return ContainsKey(pair.first) && Get(pair.first) == pair.second;
    }

    // Replaces the value of a key that is there already.
    void Set(const TKey& key, const TValue& value) {
        const int index = FindIndex(key);
        if (index < 0) return Insert(key, value);
        values[At(index)] = value;
        Change();
    }
    // Refuses a key that is there already.
    void Add(const TKey& key, const TValue& value) {
        if (ContainsKey(key)) throw std::invalid_argument("Key already exists: " + TextOf(key));
        Insert(key, value);
    }
    void Add(const Pair& pair) { Add(pair.first, pair.second); }

    bool Remove(const TKey& key) {
        const int index = FindIndex(key);
        if (index < 0) return false;
        int* link = &buckets[BucketOf(hashCodes[At(index)])];
        while (*link != index) link = &next[At(*link)];
        *link = next[At(index)];
        Fill(index, free, freeList, {}, {});
        freeList = index;
        ++freeCount;
        Change();
        return true;
    }
    // Whatever value it has.
    bool Remove(const Pair& pair) { return Remove(pair.first); }

    void Clear() {
        Check();
        if (count == 0) return;
        std::ranges::fill(buckets, none);
        for (int i = 0; i < count; ++i) Fill(i, 0, 0, {}, {});
        count = freeCount = 0;
        freeList = none;
        Change();
    }

    // Copies, in the order of the entries.
    std::vector<TKey> Keys() const {
        std::vector<TKey> all;
        ForEach([&](const TKey& key, const TValue&) { all.push_back(key); });
        return all;
    }
    std::vector<TValue> Values() const {
        std::vector<TValue> all;
        ForEach([&](const TKey&, const TValue& value) { all.push_back(value); });
        return all;
    }
    std::map<TKey, TValue> AsDictionary() const {
        std::map<TKey, TValue> dictionary;
        ForEach([&](const TKey& key, const TValue& value) { dictionary.emplace(key, value); });
        return dictionary;
    }
    void CopyTo(std::span<Pair> array, int index) const {
        const int length = static_cast<int>(array.size());
        if (index < 0 || index > length) {
            throw std::out_of_range(fmt::format("index = {} array.Length = {}", index, length));
        }
        if (length - index < Count()) {
            throw std::invalid_argument(
                fmt::format("The number of elements in the dictionary ({}) is greater than the available "
                            "space from index to the end of the destination array {}.",
                            Count(), length));
        }
        ForEach([&](const TKey& key, const TValue& value) { array[At(index++)] = {key, value}; });
    }

    // Over all pairs, until something changes.
    Enumerator GetEnumerator() const {
        Check();
        return Enumerator(*this);
    }

    void Fields(FieldList& f) {
        f("_Buckets", buckets);
        f("_HashCodes", hashCodes);
        f("_Next", next);
        f("_Count", count);
        f("_Version", version);
        f("_FreeList", freeList);
        f("_FreeCount", freeCount);
        f("_Keys", keys);
        f("_Values", values);
        isChecked = false; // whoever asked may write them at any time until the next use
    }

private:
    static constexpr int none = -1; // in place of an entry
    static constexpr int free = -1; // in place of a hash code

    static std::size_t At(int index) { return static_cast<std::size_t>(index); }
    static std::string TextOf(const TKey& key) { return FieldTypeOf<TKey>().print(&key); }

    std::size_t BucketOf(int hashCode) const { return At(hashCode) % buckets.size(); }
    bool IsLive(int index) const { return hashCodes[At(index)] >= 0; }

    template<class Visit>
    void ForEach(const Visit& visit) const {
        Check();
        for (int i = 0; i < count; ++i) {
            if (IsLive(i)) visit(keys[At(i)], values[At(i)]);
        }
    }

    int HashCodeOf(const TKey& key) const { return static_cast<int>(comparer.hash(key) & 0x7fffffff); }
    int FindIndex(const TKey& key) const {
        Check();
        const int hashCode = HashCodeOf(key);
        int index = buckets[BucketOf(hashCode)];
        while (index >= 0 && (hashCodes[At(index)] != hashCode || !comparer.equals(keys[At(index)], key))) {
            index = next[At(index)];
        }
        return index;
    }

    void Insert(const TKey& key, const TValue& value) {
        const int index = TakeFreeEntry();
        const int hashCode = HashCodeOf(key);
        int& first = buckets[BucketOf(hashCode)];
        Fill(index, hashCode, first, key, value);
        first = index;
        Change();
    }
    int TakeFreeEntry() {
        if (freeCount > 0) {
            --freeCount;
            return std::exchange(freeList, next[At(freeList)]);
        }
        if (At(count) == keys.size()) Resize(PrimeHelper::ExpandPrime(count));
        return count++;
    }
    void Fill(int index, int hashCode, int nextIndex, const TKey& key, const TValue& value) {
        hashCodes[At(index)] = hashCode;
        next[At(index)] = nextIndex;
        keys[At(index)] = key;
        values[At(index)] = value;
    }

    // Only while no entry is free.
    void Resize(int size) {
        buckets.assign(At(size), none);
        hashCodes.resize(At(size));
        next.resize(At(size));
        keys.resize(At(size));
        values.resize(At(size));
        for (int i = 0; i < count; ++i) {
            next[At(i)] = std::exchange(buckets[BucketOf(hashCodes[At(i)])], i);
        }
    }

    // Whoever walks over it notices.
    void Change() { version = static_cast<int>(static_cast<std::uint32_t>(version) + 1); }

    void Check() const {
        if (isChecked) return;
        isChecked = true;
        if (IsSound()) return;
        Log::Warning("A damaged dictionary was read; it is empty now");
        const_cast<SerializableDictionary&>(*this) = SerializableDictionary(0, comparer);
    }

    // Whether each entry hangs in the chain of its own bucket, or of the free ones.
    bool IsSound() const {
        const std::size_t size = buckets.size();
        const bool isComplete = size > 0 && hashCodes.size() == size && next.size() == size &&
                                keys.size() == size && values.size() == size;
        if (!isComplete || count < 0 || At(count) > size) return false;
        int found = 0;
        const auto isChain = [&](int index, const auto& belongs) {
            for (; index >= 0; index = next[At(index)]) {
                if (index >= count || !belongs(hashCodes[At(index)]) || ++found > count) return false;
            }
            return true;
        };
        if (!isChain(freeList, [](int hashCode) { return hashCode < 0; }) || found != freeCount) return false;
        for (std::size_t bucket = 0; bucket < size; ++bucket) {
            const auto isHere = [&](int hashCode) { return hashCode >= 0 && BucketOf(hashCode) == bucket; };
            if (!isChain(buckets[bucket], isHere)) return false;
        }
        return found == count;
    }

    KeyComparer<TKey> comparer;

    std::vector<int> buckets;   // the first entry of each
    std::vector<int> hashCodes; // of the entries, as all lists below
    std::vector<int> next;      // in the chain
    int count = 0;              // of the entries that were ever used
    int version = 0;
    int freeList = none; // the first free entry
    int freeCount = 0;
    std::vector<TKey> keys;
    std::vector<TValue> values;

    mutable bool isChecked = true;
};

// Stands before the first pair until it is moved on. Fails once the dictionary has changed.
template<class TKey, class TValue>
class SerializableDictionary<TKey, TValue>::Enumerator {
public:
    explicit Enumerator(const SerializableDictionary& dictionary)
        : dictionary(&dictionary),
          version(dictionary.version) {}

    // False behind the last one.
    bool MoveNext() {
        CheckVersion();
        while (index < dictionary->count && !dictionary->IsLive(index)) ++index;
        const bool isThere = index < dictionary->count;
        current = isThere ? Pair(dictionary->keys[At(index)], dictionary->values[At(index)]) : Pair();
        if (isThere) ++index;
        return isThere;
    }
    const Pair& Current() const { return current; }
    void Reset() {
        CheckVersion();
        index = 0;
        current = {};
    }

private:
    void CheckVersion() const {
        if (version == dictionary->version) return;
        throw std::logic_error(
            fmt::format("Enumerator version {} != Dictionary version {}", version, dictionary->version));
    }

    const SerializableDictionary* dictionary;
    int version;
    int index = 0;
    Pair current;
};
