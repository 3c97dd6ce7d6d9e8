#pragma once
namespace rillex { class Stage; class PointerInput { public: explicit PointerInput(Stage&) {} }; }
