#pragma once

#include <QtGlobal>

#include <limits>
#include <utility>

namespace rillex {

// What a document may ask of the machine. All that people make has room, and a large file has more of it: so honest documents are
// shown whole, and no small one exhausts the machine. It is charged before the work is done. What is over isn't shown, with a line in
// the log, and a save keeps it.
enum class Charge {
    HeldBytes, // of pictures, films and the layers of filtered objects, at a time
    DecodedPixels, // of the pictures that are held: each takes time
    HeldArtwork, // objects that artwork is made of, at a time
    FramePixels, // that are painted and filtered; a large stage has more of them
    SlideLetters, // read for the elements of one slide
    FormulaCells, // read by the formulas of one table, by its highlights, or by its conditional formats
    FormulaLetters, // that the functions of one formula give on the way
    DocumentParts, // elements, texts and attributes of its XML
    DocumentSlides,
    DocumentFonts, // by their names
    ElementsSearched, // for those that name a file or font which is missing
    FaultsTold, // to a document's author
    PackageFiles,
    PackageFolders,
    PackageBytes, // on the disk, once it is unpacked
    XmlBytes, // of all its files, unpacked
};

// What is left for one piece of work.
class Budget {
public:
    static constexpr qint64 tooMuch = std::numeric_limits<qint64>::max(); // for any budget

    explicit Budget(Charge charge, qint64 more = 0);

    // The size of the open document's file as it is sent, since packed content can unpack to anything.
    static void setFileSize(qint64 bytes);
    static qint64 most(Charge charge);

    qint64 left() const { return _left; }
    bool spend(qint64 amount) // false when it is more than is left: what needs it must be left out
    {
        const bool fits = amount <= _left;
        _left -= fits ? amount : 0;
        _isExceeded |= !fits;
        return fits;
    }
    bool isExceeded() const { return _isExceeded; } // something had to be left out

private:
    qint64 _left;
    bool _isExceeded = false;
};

// What something takes for as long as it lives. Empty when there is no room for it. Safe in any thread.
class Held {
public:
    Held() = default;
    Held(Charge charge, qint64 amount);
    Held(Held&& other) noexcept : _charge(other._charge), _amount(std::exchange(other._amount, -1)) {}
    Held& operator=(Held other) noexcept;
    ~Held();

    explicit operator bool() const { return _amount >= 0; }
    static qint64 total(Charge charge);

private:
    Charge _charge = Charge::HeldBytes;
    qint64 _amount = -1;
};

} // namespace rillex
