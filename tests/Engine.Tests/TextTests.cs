/*
 * Checks what TextPainter, TextMarkup and Label make of a text: which letters are shown, where
 * lines break or are cut, which way they run, and where carets, boxes and links lie. Expected
 * widths and heights are often measured with a second painter in the same style, so these tests
 * hold whatever font is used. Tests of Label need a TestScreen, because a label gets its room from
 * its object's box, while a painter works alone. Places count UTF-16 units of the shown text,
 * after markup is taken out.
 */
using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace Engine.Tests;

/// <summary>Texts as they are read: lines, directions, markup, and where a caret may stand.</summary>
public sealed class TextTests
{
    /// <summary>
    /// The family is 11 units long (four emoji of 2 and three joiners), the flag 4, the accented
    /// letter 2. A cut or caret inside one of them would break a character.
    /// </summary>
    private const string Family = "👩‍👩‍👧‍👦", Flag = "🇬🇷", Accented = "e\u0301";
    /// <summary>
    /// No colour is given, and the markup test relies on that meaning black.
    /// </summary>
    private static readonly TextStyle Plain = new() { Size = 20 };

    /// <summary>
    /// A tag that is understood vanishes even if it is never closed; one with an unknown name or an
    /// unusable value stays as text together with its closing tag. In the crossed row &lt;/b&gt;
    /// also ends the colour opened inside it, so &lt;/color&gt; finds nothing to close and is
    /// shown.
    /// </summary>
    [Theory]
    [InlineData("Hello <b>big</b> world", "Hello big world")]
    [InlineData("1 < 2 and 3 > 2", "1 < 2 and 3 > 2")]
    [InlineData("<unknown>x</unknown>", "<unknown>x</unknown>")]
    [InlineData("<color=#12>x</color>", "<color=#12>x</color>")]
    [InlineData("<b>never closed", "never closed")]
    [InlineData("</b>never opened", "</b>never opened")]
    [InlineData("<b><color=red>crossed</b></color>!", "crossed</color>!")]
    [InlineData("<size=99999>x</size>", "<size=99999>x</size>")]
    [InlineData("", "")]
    public void Markup_is_taken_out_and_all_else_stays(string source, string shown) =>
        Assert.Equal(shown, new TextPainter { Markup = true, Text = source }.Shown);

    /// <summary>The first is a common Japanese surname's, and was an empty box. The last two have no picture, and passed for a Latin A and I.</summary>
    [Theory]
    [InlineData("\U00020BB7", "吉"), InlineData("\U0002000B", "吉"), InlineData("\U0002D5D4", "\U0002D5DC")]
    public void A_rare_Chinese_letter_is_as_wide_as_its_neighbours(string letter, string neighbour) =>
        Assert.Equal(new TextPainter { Style = Plain, Text = neighbour }.Size.X, new TextPainter { Style = Plain, Text = letter }.Size.X);

    /// <summary>
    /// Each text is given room for everything but its last word, so that "much!" falls to a second
    /// line. EvenOut may then narrow the lines to send more words down. It must not do so where the
    /// break was written in the text, nor where the first line is one long word that would have to
    /// be torn.
    /// </summary>
    [Theory]
    [InlineData("Spin again and win up to a hundred times as much!", true)]
    [InlineData("Spin again and win up to a hundred times as\nmuch!", false)]
    [InlineData("Donaudampfschifffahrtsgesellschaftskapitän much!", false)]
    public void A_lonely_last_word_gets_company_unless_that_moves_a_wanted_break_or_tears_a_word(string text, bool isEvened)
    {
        // Measures the text without its last word; TrimEnd also drops the line break of the second
        // row, so it is measured as one line.
        var painter = new TextPainter { Style = Plain, Text = text[..^"much!".Length].TrimEnd() };
        float firstLine = painter.Size.X;
        (painter.Text, painter.MaxWidth) = (text, firstLine + 12);
        painter.EvenOut();
        // Size.X is the widest line: under 80% of the old first line means words have moved down.
        Assert.Equal((2, false, isEvened), (painter.LineCount, painter.TearsWords, painter.Size.X < firstLine * 0.8f));
    }

    [Fact]
    public void Markup_styles_its_part_alone()
    {
        var spans = new List<TextSpan>();
        // Spans count places in the shown text "abcd", not in the source. The inner size tag keeps
        // the red of the tag around it, and the link changes no colour.
        TextMarkup.Parse("a<color=#FF0000>b<size=40>c</size></color><link=terms>d</link>", Plain, spans);
        Assert.Equal(["a", "b", "c", "d"], spans.Select(span => "abcd".Substring(span.Start, span.Length)));
        Assert.Equal([SKColors.Black, SKColors.Red, SKColors.Red, SKColors.Black], spans.Select(span => span.Style.Color));
        Assert.Equal([20f, 20f, 40f, 20f], spans.Select(span => span.Style.Size));
        Assert.Equal([null, null, null, "terms"], spans.Select(span => span.Link));
    }

    [Theory]
    [InlineData("<b>Bob</b>")]
    [InlineData("<<color=red>")]
    [InlineData("<")]
    public void A_players_name_is_shown_as_written(string name)
    {
        Assert.Equal(name, new TextPainter { Text = name }.Shown);
        // The escaped name stands right before a closing tag, so a name that ends in "<" must not
        // swallow or spoil that tag.
        Assert.Equal($"Hi {name}!", new TextPainter { Markup = true, Text = $"<b>Hi {TextMarkup.Escape(name)}</b>!" }.Shown);
    }

    /// <summary>
    /// The room is just wide enough for the part up to the hyphen. "nur Film-" fills it, so the
    /// widest line is about as wide as the room. "E-" may not end a line, so the break comes after
    /// "echte" and both lines stay narrower.
    /// </summary>
    [Theory]
    [InlineData("echte E-", "Mails", false), InlineData("nur Film-", "Musik", true)]
    public void A_line_ends_with_a_hyphen_unless_a_single_letter_stands_before_it(string upToHyphen, string rest, bool endsThere)
    {
        float room = new TextPainter { Style = Plain, Text = upToHyphen }.Size.X;
        var text = new TextPainter { Style = Plain, Text = upToHyphen + rest, MaxWidth = room + 1 };
        Assert.Equal((2, endsThere), (text.LineCount, text.Size.X > room - 1));
    }

    [Fact]
    public void Long_texts_are_wrapped_between_words_and_keep_their_line_height_in_any_writing()
    {
        var text = new TextPainter { Style = Plain, Text = "One two three four five six", MaxWidth = 100 };
        Assert.True(text.LineCount is > 2 and < 6);
        Assert.True(text.Size.X <= 100);
        Assert.False(text.TearsWords);
        float grandfather = new TextPainter { Style = Plain, Text = "Grandfather" }.Size.X;
        // With room for "Grandfather" and one unit more, neither the apostrophe nor the hyphen
        // fits on the line. A break in front of them counts as tearing the word.
        Assert.All(
            ["Grandfather’s study", "Grandfather-like"],
            words => Assert.True(new TextPainter { Style = Plain, Text = words, MaxWidth = grandfather + 1 }.TearsWords));

        // The height must not change when another writing or an emoji needs a different font, or
        // lines would jump. The writing is part of the compared pair so that a failure names it.
        float height = new TextPainter { Style = Plain, Text = "Latin" }.Size.Y;
        foreach (string writing in (string[])["עברית", "العربية", "ไทย", "हिन्दी", "中文", Family, Flag + "A"])
            Assert.Equal((writing, height), (writing, new TextPainter { Style = Plain, Text = writing }.Size.Y));
    }

    [Theory]
    [InlineData("A player with a very long name")]
    [InlineData(Family + Family + Family + Family + Family + Family + Family + Family)]
    [InlineData(Flag + Flag + Flag + Flag + Flag + Flag + Flag + Flag + Flag)]
    [InlineData(Accented + Accented + Accented + Accented + Accented + Accented + Accented + Accented + Accented + Accented + Accented + Accented)]
    [InlineData("שם ארוך מאוד של שחקן אחד")]
    public void A_cut_text_ends_with_an_ellipsis_after_a_whole_character(string name)
    {
        // Ten widths from 50 to 113, so that the cut falls at different places within the same
        // text.
        for (int width = 50; width < 120; width += 7)
        {
            var text = new TextPainter { Style = Plain, Text = name, MaxWidth = width, MaxLines = 1 };
            Assert.True(text.IsCut);
            Assert.Equal(1, text.LineCount);
            Assert.InRange(text.Size.X, 1, width);

            int end = text.CutAt;
            Assert.InRange(end, 1, name.Length - 1);
            // ParseCombiningCharacters gives the places where whole characters begin, so a cut
            // inside a flag, a family or an accented letter isn't in the list.
            Assert.Contains(end, StringInfo.ParseCombiningCharacters(name));
        }
    }

    /// <summary>
    /// Direction marks, odd line ends and lone surrogate halves must neither be removed from the
    /// text nor make the painter throw. An override mark must not turn Latin words round.
    /// </summary>
    [Theory]
    [InlineData("\u2067one\ntwo\u2069")] // a mark that reaches over the end of a line
    [InlineData("\u2068one\u0085\u2069two")]
    [InlineData("one \u2069two\u2066")]
    [InlineData("\u202Eone\u0301 two")] // writes backwards
    [InlineData("\u202Aone \u202Ctwo")]
    [InlineData("one \uD83D two \uDC00 \0")]
    public void Whatever_players_paste_can_be_read(string pasted)
    {
        var text = new TextPainter { Style = Plain, Text = pasted, MaxWidth = 500 };
        Assert.Equal(pasted, text.Shown);
        // Nothing is compared here; asking for the caret at each character just has to succeed.
        foreach (int place in StringInfo.ParseCombiningCharacters(pasted)) text.CaretAt(place);
        int one = pasted.IndexOf("one", StringComparison.Ordinal);
        Assert.True(text.CaretAt(one).Left < text.CaretAt(one + 2).Left, "It is written backwards.");
    }

    [Fact]
    public void A_caret_stands_between_whole_characters()
    {
        string all = "a" + Family + Flag + Accented + "b";
        var text = new TextPainter { Style = Plain, Text = all };
        // The places are 0, 1, 12, 16, 18 and 19: before "a", the family, the flag, the accented
        // letter and "b", and at the end.
        int[] places = [0, 1, 1 + Family.Length, 1 + Family.Length + Flag.Length, all.Length - 1, all.Length];
        foreach (int place in places)
        {
            var caret = text.CaretAt(place);
            // A point just right of the caret has to lead back to the same place, which fails if a
            // caret can stand inside a character.
            Assert.Equal(place, text.PlaceAt(new Vector2(caret.Left + 0.1f, caret.MidY)));
        }
    }

    [Fact]
    public void A_flag_is_painted_in_its_colours_at_its_place_and_fades_with_the_text()
    {
        // The wide space moves the flag away from the left edge, so a flag painted at the start of
        // the line would be noticed. The text colour is half-transparent red: the flag must take
        // over its alpha but not its red.
        var text = new TextPainter { Style = Plain with { Size = 50, Color = SKColors.Red.WithAlpha(128) }, Text = "\u2003" + Flag };
        using var paper = new SKBitmap(150, 80);
        using var canvas = new SKCanvas(paper);
        text.Paint(canvas, 0, 0);

        var place = BoxOf(text, 1, Flag.Length);
        var painted = (from x in Enumerable.Range(0, paper.Width) from y in Enumerable.Range(0, paper.Height) where paper.GetPixel(x, y).Alpha > 0 select (x, y)).ToArray();
        Assert.InRange(painted.Min(static dot => dot.x), place.Left - 1, place.Left + 5);
        Assert.InRange(painted.Max(static dot => dot.x), place.Right - 5, place.Right + 1);
        Assert.InRange(painted.Max(static dot => dot.y), 40, place.Bottom);
        var colors = painted.Select(dot => paper.GetPixel(dot.x, dot.y)).ToArray();
        Assert.Equal(128, colors.Max(static color => color.Alpha));
        // The flag is largely blue, so at least a quarter of the painted dots must be clearly more
        // blue than red.
        Assert.InRange(colors.Count(static color => color.Blue > color.Red + 50), painted.Length / 4, painted.Length);
    }

    [Fact]
    public void Letters_stand_where_their_direction_puts_them()
    {
        var text = new TextPainter { Style = Plain, Text = "שלום Anna" };
        Assert.True(BoxOf(text, 0).Left > BoxOf(text, 5).Left, "The Hebrew word comes first, at the right.");
        Assert.True(BoxOf(text, 1).Left < BoxOf(text, 0).Left);
        Assert.True(BoxOf(text, 6).Left > BoxOf(text, 5).Left, "The name inside reads from the left.");

        text.Text = "\u2068דנה\u2069 is here";
        // Place 1 is the first Hebrew letter and 6 the "i" of "is". The isolating marks keep the
        // name from deciding the direction of the sentence.
        Assert.True(BoxOf(text, 1).Left < BoxOf(text, 6).Left, "An isolated name doesn't turn its sentence round.");
        Assert.False(WritingDirection.IsFromRight(text.Text));

        var wrapped = new TextPainter { Style = Plain, Text = "שלום Marina מה שלומך היום", MaxWidth = 130, Alignment = 1 };
        Assert.True(wrapped.LineCount > 1);
        Assert.Equal(130, BoxOf(wrapped, 0).Right, 0.5);
        var boxes = new List<SKRect>();
        wrapped.AddBoxes(0, wrapped.Text.Length, boxes);
        // Boxes with the same top belong to one line, and the rightmost of each line must reach
        // the edge at 130.
        Assert.All(boxes.GroupBy(box => box.Top), line => Assert.InRange(line.Max(box => box.Right), 129, 131));
    }

    [Theory]
    [InlineData("מוביל +65", "+65")]
    [InlineData("استلام ×2!", "×2")]
    [InlineData("مركزك #12", "#12")]
    [InlineData("لفة مقابل $1.99", "$1.99")]
    [InlineData("+1,500 عملة", "+1,500")]
    [InlineData("يمنحك 15% زيادة", "15%")]
    [InlineData("القطع: 3/10", "3/10")]
    [InlineData("עוד 07:05:09", "07:05:09")]
    public void Among_letters_from_the_right_a_number_reads_from_the_left_with_its_sign(string sentence, string number)
    {
        var text = new TextPainter { Style = Plain, Text = sentence };
        // The word to compare with is the first letter, or the last one if the sentence opens with
        // the number, as in "+1,500".
        int start = sentence.IndexOf(number, StringComparison.Ordinal), word = start == 0 ? sentence.Length - 1 : 0;
        float[] places = [.. Enumerable.Range(start, number.Length).Select(letter => BoxOf(text, letter).Left)];
        Assert.Equal(places.Order(), places);
        // A word that comes before the number must stand to its right, one that comes after it to
        // its left.
        Assert.Equal(word < start, BoxOf(text, word).Left > places[0]);
    }

    /// <summary>
    /// A single emoji gives the width to expect; a family that falls apart into its members would
    /// take up more.
    /// </summary>
    [Fact]
    public void Among_letters_from_the_right_an_emoji_made_of_several_stays_one() => Assert.Equal(
        new TextPainter { Style = Plain, Text = "שלום 😀 דנה" }.Size.X, new TextPainter { Style = Plain, Text = $"שלום {Family} דנה" }.Size.X, 0.5);

    [Fact]
    public void Empty_and_ending_lines_have_a_place_for_the_caret()
    {
        var text = new TextPainter { Style = Plain };
        float height = text.CaretAt(0).Height;
        Assert.True(height > 20);
        text.Text = "one\n";
        Assert.Equal(2, text.LineCount);
        var caret = text.CaretAt(4);
        // The caret after the final break stands at the left edge, exactly one line height down.
        Assert.Equal((0f, height), (caret.Left, caret.Top));
    }

    [Fact]
    public void Best_fit_writes_smaller_and_never_tears_a_word()
    {
        using var screen = new TestScreen();
        var label = new Label { Text = "Congratulations to everybody", Style = Plain with { Size = 60 }, BestFit = true };
        var thing = new ScreenObject("Label") { Components = [label] };
        thing.Rect.Box(0, 0, 150, 60);
        thing.Transform.SetParent(screen.Root.Transform, keepWorldPlace: false);
        // Spaces get an empty box, which passes the check of the edges below.
        var boxes = label.Text.Select((letter, place) => letter == ' ' ? SKRect.Empty : label.BoxesOf(place, 1)[0]).ToArray();
        Assert.All(boxes, box => Assert.True(box.Left >= -0.1f && box.Right <= 150.1f && box.Top >= -0.1f && box.Bottom <= 60.1f, box.ToString()));
        // 14 is the last letter of "Congratulations"; the same top as the first letter means the
        // word is on one line.
        Assert.Equal(boxes[0].Top, label.BoxesOf(14, 1)[0].Top);
        Assert.True(boxes[0].Height > 14, "It is no smaller than it must be.");
    }

    [Theory, InlineData(1, false), InlineData(0.9f, false), InlineData(0.7f, true)]
    public void At_the_smallest_size_letters_get_a_little_narrower_before_they_are_cut(float share, bool isCut)
    {
        using var screen = new TestScreen();
        // The smallest size equals the style's own, so best fit can't shrink the letters and has
        // just their width to give.
        var label = new Label { Text = "Geschenkbox öffnen", Style = Plain, MaxLines = 1, BestFit = true, SmallestSize = Plain.Size };
        var thing = new ScreenObject("Label") { Components = [label] };
        float room = label.PreferredWidth * share;
        thing.Rect.Box(0, 0, room, 60);
        thing.Transform.SetParent(screen.Root.Transform, keepWorldPlace: false);
        Assert.Equal((isCut, Plain.Size), (label.IsCut, label.ShownSize));
        // With 90% of the wanted width the letters are narrowed until they nearly fill the room,
        // no further.
        if (!isCut) Assert.InRange(label.BoxesOf(0, label.Text.Length).Max(static box => box.Right), room * 0.94f, room + 0.1f);
    }

    [Fact]
    public void A_link_is_found_under_the_pointer()
    {
        using var screen = new TestScreen();
        var label = new Label { Text = "Read the <link=terms>terms</link> first", Style = Plain, Markup = true, Alignment = At.Center };
        var thing = new ScreenObject("Label") { Components = [label] };
        thing.Rect.Box(0, 0, 400, 100);
        thing.Transform.SetParent(screen.Root.Transform, keepWorldPlace: false);
        // "Read the " takes nine places once the tags are out, so the word starts at 9. The points
        // tried are its middle, ten units to its left, and far above the line in the same column.
        var word = label.BoxesOf(9, 5)[0];
        Assert.Equal("terms", label.LinkAt(new Vector2(word.MidX, word.MidY)));
        Assert.Null(label.LinkAt(new Vector2(word.Left - 10, word.MidY)));
        Assert.Null(label.LinkAt(new Vector2(word.MidX, 5)));
    }

    /// <summary>
    /// Fails the test if the stretch yields no box or several, so callers may rely on it lying in
    /// one piece.
    /// </summary>
    private static SKRect BoxOf(TextPainter text, int place, int length = 1)
    {
        var boxes = new List<SKRect>();
        text.AddBoxes(place, length, boxes);
        return Assert.Single(boxes);
    }
}
