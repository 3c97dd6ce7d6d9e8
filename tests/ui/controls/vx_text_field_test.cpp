/*
 * Checks the text field and the search field by typing, clicking and moving the pointer as a user
 * would. The text field tests follow its prompt, border colour, styles and height. The search
 * field tests follow which events it sends and which of its parts can be seen. Order matters in
 * them, because each step starts from the focus, text and pointer place that the last one left.
 */
#include "ui/controls/vx_text_field.h"

#include "ui/controls/vx_search_field.h"
#include "ui/ui_test.h"

namespace rillex::ui {

struct VXTextFieldTest : UiTest {
    VXTextField* field = show(VX::createVXTextFeild(200, 34), { 20, 20 });

    // The field starts at 20, 20, so this pixel lies in the top row of its border, away from the
    // corners.
    quint32 border() { return headless.pixel(100, 20); }
};

TEST_F(VXTextFieldTest, ShowsAPromptWhileItIsEmpty)
{
    int emptied = 0;
    // Counts how often the event comes, to tell emptying by the user from emptying by code.
    field->addEventListener(VXTextField::PromptVisible, { field, [&](Event&) { ++emptied; } });
    field->setPrompt(u"Name"_s);
    EXPECT_EQ(field->txtPrompt->text(), u"Name"_s);
    field->setFocus();
    headless.type(u"A"_s);
    EXPECT_EQ(field->text(), u"A"_s);
    EXPECT_EQ(field->txtPrompt->text(), QString());
    EXPECT_EQ(emptied, 0);
    headless.key(u"Backspace"_s);
    EXPECT_EQ(field->txtPrompt->text(), u"Name"_s);
    EXPECT_EQ(emptied, 1);
    field->setText({});
    EXPECT_EQ(emptied, 1) << "the program did that";
    // Typing exactly the prompt's words counts as having typed nothing, so the text is empty.
    headless.type(u"Name"_s);
    EXPECT_EQ(field->text(), QString());
}

TEST_F(VXTextFieldTest, ItsBorderTellsWhatGoesOn)
{
    EXPECT_EQ(border(), VX::gtClr(u"grey600"_s));
    // The field reaches from 20 to 54, so this is inside it and only the pointer's presence
    // changes the border.
    headless.move(100, 37);
    EXPECT_EQ(border(), VX::gtClr(u"grey700"_s));
    headless.click(100, 22); // beside the line of text
    EXPECT_TRUE(field->inFocus());
    EXPECT_EQ(border(), VX::gtClr(u"primary"_s));
    // A second click must not take the focus away again.
    headless.click(100, 22);
    EXPECT_TRUE(field->inFocus());
    headless.click(500, 500);
    EXPECT_EQ(border(), VX::gtClr(u"grey600"_s));

    field->setFocus();
    // A field that can't be edited gives up the focus itself, or typing would still go to it.
    field->setEditable(false);
    EXPECT_FALSE(stage->focus());
    EXPECT_EQ(border(), 0xffffff);
    EXPECT_EQ(field->alpha(), 0.5);
}

TEST_F(VXTextFieldTest, KeepsItsTextAndFormatThroughAnotherStyle)
{
    field->setFontSize(18);
    field->setText(u"Roof"_s);
    // The new style brings its own colour, but the size set before wins over it and the text is
    // carried over.
    field->setTextFieldStyleName(u"darkTextField"_s);
    EXPECT_EQ(field->text(), u"Roof"_s);
    EXPECT_EQ(field->txtLabel->format().size, 18);
    EXPECT_EQ(field->txtLabel->format().color, 0xffffff);
}

TEST_F(VXTextFieldTest, TakesStylesByNameAndCanBeCleared)
{
    field->setStyle(u"fontSize"_s, 18);
    field->setStyle(u"maxChar"_s, 3);
    field->setStyle(u"restrict"_s, u"0-9"_s);
    field->setFocus();
    headless.type(u"1a234"_s);
    // The letter is refused and does not count towards the limit of 3, so 1, 2 and 3 get in and 4
    // is too many.
    EXPECT_EQ(field->text(), u"123"_s);
    EXPECT_EQ(field->txtLabel->format().size, 18);

    field->clear();
    // Clearing takes the label off the stage. Giving the field a style puts one back, but without
    // the old text.
    EXPECT_FALSE(field->txtLabel->stage());
    field->setTextFieldStyleName(u"darkTextField"_s);
    EXPECT_TRUE(field->txtLabel->stage());
    EXPECT_EQ(field->text(), QString());
}

TEST_F(VXTextFieldTest, CanBeAsHighAsItsText)
{
    field->setMultiLine(true);
    // Set before the text, since it is the setting of a text that adapts the height; 20 are added
    // to the text's own height.
    field->textHeightChange = true;
    field->setText(u"One"_s);
    const double one = field->height();
    field->setText(u"One\nTwo"_s);
    EXPECT_GT(field->height(), one + 10);
    EXPECT_EQ(field->height(), field->textHeight() + 20);
}

TEST_F(VXTextFieldTest, TheSearchFieldSearchesAndClears)
{
    const auto search = make<VXSearchField>();
    search->setWidth(240);
    search->setHeight(30);
    QStringList heard;
    // Notes the text together with the event, so the order of clearing and telling can be seen.
    for (const QString& type : { VXSearchField::Search, VXSearchField::ClearSearch })
        search->addEventListener(type, { search, [&](Event& event) { heard += event.type() + u' ' + search->text(); } });
    show(search, { 300, 100 });
    headless.click(400, 115);
    headless.type(u"Sump"_s);
    // Leaving the field by Tab starts no search; only the later Enter does.
    headless.key(u"Tab"_s);
    EXPECT_TRUE(heard.isEmpty());
    headless.click(380, 115);
    headless.key(u"Enter"_s);
    headless.click(300 + 148 + 20, 115); // "Clear"
    // Nothing follows "clearSearch " because the text is already empty when that event is sent.
    EXPECT_EQ(heard, (QStringList { u"search Sump"_s, u"clearSearch "_s }));
}

TEST_F(VXTextFieldTest, TheSearchFieldShowsWhatCanBeDone)
{
    const auto search = make<VXSearchField>();
    search->setWidth(240);
    search->setHeight(30);
    show(search, { 300, 100 });
    const auto shown = [&] {
        QStringList names;
        // Goes by the order of the children, so inserting a part before these would make the names
        // wrong.
        for (const auto& [part, name] : { std::pair { 1, u"magnifier"_s }, { 2, u"clear"_s }, { 3, u"search"_s } }) {
            if (search->childAt(part)->isVisible())
                names += name;
        }
        return names.join(u' ');
    };
    EXPECT_EQ(shown(), u"magnifier"_s);
    headless.click(400, 115);
    headless.type(u"Sump"_s);
    headless.key(u"Enter"_s);
    // Once the search is made, "search" goes away until the field is entered again.
    EXPECT_EQ(shown(), u"magnifier clear"_s);
    headless.click(800, 500);
    EXPECT_EQ(shown(), QString());
    headless.click(400, 115);
    EXPECT_EQ(shown(), u"magnifier clear search"_s);
    // Clearing by the button keeps "search" in view although the text is now empty; the next click
    // into the field hides it.
    headless.click(300 + 148 + 20, 115);
    EXPECT_EQ(shown(), u"magnifier search"_s);
    headless.click(400, 115);
    EXPECT_EQ(shown(), u"magnifier"_s);
    // A text put in by code shows only "clear", without the magnifier.
    search->addSearchText(u"Roof"_s);
    EXPECT_EQ(shown(), u"clear"_s);
}

TEST_F(VXTextFieldTest, AFoldedSearchFieldOpensByAClick)
{
    const auto search = make<VXSearchField>();
    search->setWidth(240);
    search->setHeight(30);
    // Must be set before the field is shown. Folded, it is 30 wide, but the 240 set above are
    // remembered for opening.
    search->minimal = true;
    show(search, { 300, 100 });
    EXPECT_EQ(search->width(), 30);
    headless.click(315, 115);
    EXPECT_EQ(search->width(), 240);
    // No further click is needed: opening the field also gives it the focus.
    headless.type(u"Sump"_s);
    EXPECT_EQ(search->text(), u"Sump"_s);
}

} // namespace rillex::ui
