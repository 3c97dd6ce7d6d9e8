/*
 * Holds a width and a height as doubles, and the constructor and both setters pass input through
 * one filter, so NaN is stored as 0 while negative and infinite values stay.
 */
#pragma once

#include <cmath>

namespace rillex::custom {

// A width and a height that are always numbers.
class VOSize {
public:
    VOSize() = default;
    VOSize(double width, double height) : _width(number(width)), _height(number(height)) {}

    double width() const { return _width; }
    double height() const { return _height; }
    void setWidth(double width) { _width = number(width); }
    void setHeight(double height) { _height = number(height); }

private:
    static double number(double value) { return std::isnan(value) ? 0 : value; }

    double _width = 0;
    double _height = 0;
};

} // namespace rillex::custom
