#pragma once
#include "engine/scene/Host.h"

#include <string>
#include <string_view>
#include <typeindex>

// The application's services, found by the type they are known by or, where there are several of one type, by
// a name. Each is added once at the start and stays for the life of the process.
class Services {
public:
    // Owned from here on.
    template<class T, class Service>
    static T& Add(Own<Service> service) {
        T& known = *service;
        Set(typeid(T), "", &known, Own<Host>(std::move(service)));
        return known;
    }
    template<class T, class Service>
    static T& Add(std::string_view name, Own<Service> service) {
        T& known = *service;
        Set(typeid(T), name, &known, Own<Host>(std::move(service)));
        return known;
    }
    // One that lives on a scene object that survives all scenes; none if that object has none.
    template<class T>
    static void Add(Ref<T> service) {
        Set(typeid(T), "", service.Get(), nullptr);
    }

    // None before it was added.
    template<class T>
    static Ref<T> Get(std::string_view name = "") {
        return static_cast<T*>(Find(typeid(T), name));
    }

    // For tests that start the application anew.
    static void Clear();

private:
    static void Set(std::type_index type, std::string_view name, void* service, Own<Host> owned);
    static void* Find(std::type_index type, std::string_view name);
};
