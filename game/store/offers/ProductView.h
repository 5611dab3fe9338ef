#pragma once
#include <string>

struct RemoteStoreProduct;

// One of the options that an upsell screen lists.
struct ProductView {
    std::string id;
    std::string title; // this and the next two: their keys
    std::string subTitle;
    std::string label;
    bool isBest = false;

    explicit ProductView(const RemoteStoreProduct& product);

    std::string Title() const;
    std::string SubTitle() const;
    std::string Label() const;
};
