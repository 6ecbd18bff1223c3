#pragma once
// Dresses a figure: the plan of its body (plans/*.txt) says where the joints are, what hangs on them and in
// which order it is drawn; the figure says what it wears.

#include <string>

#include "content/common/Patterns.h"
#include "content/skeletons/Figures.h"
#include "content/skeletons/Skeleton.h"

class Wardrobe {
public:
    // `folder` is content/skeletons.
    explicit Wardrobe(const std::string& folder) : book_(folder + "/patterns"), plans_(folder + "/plans") {}

    // Throws std::runtime_error for something to wear that is not in the book.
    Skeleton dress(const Figure& figure) const;

private:
    void check(const std::string& nickname, const Look& look) const;
    std::vector<Drawing> drawings(const Look& look, const std::vector<Value>& rows, const std::string& plan) const;

    PatternBook book_;
    std::string plans_;
};
