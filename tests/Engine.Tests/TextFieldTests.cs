/*
 * Drives a TextField with keys, mouse, typed and composed text and the clipboard, then reads back
 * its text, selection, caret and events. Put hangs a field with its hint and text objects into the
 * screen and writes its events into told, so that a test can compare their order as one list. Keys
 * turns a short string into key strokes, and TestScreen lets a frame pass after each event. xUnit
 * makes a new instance for each case, so screen and told start fresh.
 */
namespace Engine.Tests;

public sealed class TextFieldTests : IDisposable
{
    /// <summary>
    /// In UTF-16 units these are 8 (three emoji of 2 and two joiners), 4 (two halves of 2) and 2
    /// long, yet the caret must pass each in one step.
    /// </summary>
    private const string Family = "👨‍👩‍👧", Flag = "🇬🇷", Accent = "e\u0301";
    private readonly TestScreen screen = new();
    private readonly List<string> told = [];

    public void Dispose() => screen.Dispose();

    private TextField Put(TextField field, float width = 300, float height = 40)
    {
        var hint = new ScreenObject("Hint");
        field.Placeholder = hint;
        var text = new ScreenObject("Text") { Fill = new(0), Components = [new TypedText()] };
        var thing = new ScreenObject("Field") { Box = (0, 0, width, height), Components = [TestScreen.Face(), field], Children = [hint, text] };
        thing.Transform.SetParent(screen.Root.Transform, keepWorldPlace: false);
        // Subscribed after the initializer has set the text, so told holds what the test itself
        // brings about.
        field.TextChanged += text => told.Add(text);
        field.Submitted += text => told.Add($"submitted {text}");
        field.EditEnded += text => told.Add($"ended {text}");
        field.LimitExceeded += () => told.Add("full");
        screen.Wait(0.05);
        return field;
    }

    /// <summary>
    /// Strokes are parted by spaces, modifiers joined by +: "Control+Left Delete" is Left with
    /// Control, then Delete alone. A misspelt name or a double space makes Enum.Parse throw.
    /// </summary>
    private void Keys(string keys)
    {
        foreach (string key in keys.Split(' '))
        {
            var parts = key.Split('+');
            var modifiers = parts[..^1].Aggregate(KeyModifiers.None, (all, name) => all | Enum.Parse<KeyModifiers>(name));
            screen.Hit(Enum.Parse<Key>(parts[^1]), modifiers);
        }
    }

    public static TheoryData<string, string, string> Edits => new()
    {
        // Text with | for the caret or [ ] around what is marked; keys; result
        { "one two|", "Backspace", "one tw|" },
        { "one two|", "Control+Backspace", "one |" },
        { "|one two", "Control+Delete", "|two" },
        { "one two|", "Control+Left Control+Left Delete", "|ne two" },
        { "one two|", "Home Shift+Right Shift+Right", "[on]e two" },
        { "o[ne t]wo", "Right", "one t|wo" },
        { "o[ne t]wo", "Left", "o|ne two" },
        { "o[ne t]wo", "Delete", "o|wo" },
        { "one|", "Control+A", "[one]" },
        { $"a{Family}|", "Backspace", "a|" },
        { $"|{Flag}a", "Delete", "|a" },
        { $"|{Accent}{Family}a", "Right Right", $"{Accent}{Family}|a" },
        { "|", "Backspace Delete Left Right", "|" },
        { "|שלום", "Left Left", "של|ום" },
        { "שלום|", "Right", "שלו|ם" },
    };

    [Theory, MemberData(nameof(Edits))]
    public void Keys_edit_by_whole_characters_and_words(string before, string keys, string after)
    {
        var field = Put(new TextField { Text = before.Replace("|", "").Replace("[", "").Replace("]", "") });
        field.Select();
        int caret = before.IndexOf('|');
        // The opening bracket takes a place of its own, so the closing one stands one too far: in
        // "o[ne t]wo" they are at 1 and 6, and the selection is 1 to 5.
        field.Selection = caret >= 0 ? (caret, caret) : (before.IndexOf('['), before.IndexOf(']') - 1);
        Keys(keys);
        var (start, end) = field.Selection;
        // The end mark goes in first, because the start mark would push the end along by one.
        string shown = start == end ? field.Text.Insert(start, "|") : field.Text.Insert(end, "]").Insert(start, "[");
        Assert.Equal(after, shown);
    }

    [Fact]
    public void Typing_goes_to_the_selected_field_only_and_ends_with_enter()
    {
        var field = Put(new TextField());
        screen.Type("lost");
        screen.Click(10, 10);
        Assert.True(field.Placeholder!.Active);
        screen.Type("h");
        screen.Type("i");
        // The Space key adds no letter: Hit sends key events, and text comes from typed ones.
        Keys("Space Enter");
        Assert.False(field.Placeholder.Active);
        screen.Click(800, 600);
        screen.Type("lost");
        Assert.Equal(["h", "hi", "submitted hi", "ended hi"], told);
    }

    /// <summary>
    /// The limit counts UTF-16 units. 3 + 8 for the family is too much, so it is dropped whole; 4 +
    /// 4 leaves room for one flag but not the second. In the last row the line break and the tab
    /// become spaces, "one two " fills the eight places, and the x falls off.
    /// </summary>
    [Theory]
    [InlineData("12345678", "12345678", false)]
    [InlineData("123456789", "12345678", true)]
    [InlineData($"123{Family}", "123", true)] // eight units of its own, in three places
    [InlineData($"1234{Flag}{Flag}", $"1234{Flag}", true)]
    [InlineData("one\ntwo\tx\u0007", "one two ", true)]
    public void The_limit_cuts_no_character(string pasted, string kept, bool isFull)
    {
        var field = Put(new TextField { CharacterLimit = 8 });
        screen.Input.Host.ClipboardText = pasted;
        field.Select();
        Keys("Control+V");
        Assert.Equal(kept, field.Text);
        Assert.Equal(isFull, told.Contains("full"));
    }

    [Fact]
    public void The_clipboard_gets_what_is_marked_but_never_a_password()
    {
        var field = Put(new TextField { Text = "one two" });
        screen.Press(2, 20);
        screen.Release(2, 20);
        screen.Click(2, 20); // twice: the word
        Keys("Control+X End Control+V");
        Assert.Equal(" twoone", field.Text);

        screen.Input.Host.ClipboardText = "";
        field.IsPassword = true;
        Keys("Control+A Control+C Control+X");
        Assert.Equal(("", " twoone"), (screen.Input.Host.ClipboardText, field.Text));
        // After a second's pause the click stands alone and sets a caret instead of marking a
        // word; right of the last letter that is place 7.
        screen.Wait(1);
        screen.Click(299, 20);
        Assert.Equal((7, 7), field.Selection);
    }

    [Fact]
    public void What_an_input_method_composes_is_seen_but_not_yet_written()
    {
        var field = Put(new TextField { Text = "ab" });
        field.Select();
        field.Selection = (1, 1);
        screen.Do(InputEvent.Composed("に", 1));
        Keys("Backspace Left"); // they belong to the input method
        Assert.Equal("ab", field.Text);
        screen.Do(InputEvent.Composed(""));
        screen.Type("日本");
        // The new text lands at place 1, so Left didn't move the caret during composing either.
        Assert.Equal("a日本b", field.Text);
    }

    [Fact]
    public void The_mouse_marks_and_the_caret_stays_in_view()
    {
        var field = Put(new TextField { Text = new string('m', 100) });
        screen.Press(2, 20);
        screen.Move(100, 20);
        screen.Move(299, 20);
        screen.Release(299, 20);
        var (start, end) = field.Selection;
        Assert.Equal(0, start);
        Assert.InRange(end, 10, 40);

        Keys("End");
        Assert.InRange(field.Area.Caret.Left, 290, 300.1f);
        screen.Wait(1);
        screen.Click(150, 20);
        Assert.InRange(field.Selection.Start, 80, 97); // it shows the end of the text now
        Keys("Home");
        Assert.Equal(0, field.Area.Caret.Left, 1f);

        field.Text = "שלום";
        Assert.InRange(field.Area.Caret.Left, 200, 290); // written from the right
    }

    /// <summary>
    /// A scope that appears while someone writes has to wait: "two " still reaches the field in
    /// both cases. Five seconds later a scope that is no offer has taken the keys and "x " is lost,
    /// while an offer leaves them to the field. Once the news is gone, "three" is written either
    /// way.
    /// </summary>
    [Theory]
    [InlineData(true, "one two x three")]
    [InlineData(false, "one two three")]
    public void What_comes_by_itself_takes_no_letter_from_who_is_writing(bool leavesRestFree, string written)
    {
        var field = Put(new TextField());
        var news = new ScreenObject("News")
        {
            Active = false, Fill = new(0, 600, 0, 0), Components = [new FocusScope { IsOffer = leavesRestFree }],
            Children = [new ScreenObject("Accept") { Fill = new(0), Components = [TestScreen.Face(), new Button()] }],
        };
        news.Transform.SetParent(screen.Root.Transform, keepWorldPlace: false);
        Keys("Tab");
        screen.Type("one ");
        news.Active = true;
        screen.Type("two ");
        // He looks up, and there it is. Something that covers the screen has the keys by now.
        screen.Wait(5);
        screen.Type("x ");
        news.Active = false;
        screen.Type("three");
        Assert.Equal(written, field.Text);
    }

    /// <summary>
    /// The scope opens inside the Submitted handler and takes the keys without the wait that
    /// protects someone still writing. So the second Enter doesn't submit again.
    /// </summary>
    [Fact]
    public void What_answers_a_finished_text_has_the_keys_at_once()
    {
        var field = Put(new TextField());
        var answer = new ScreenObject("Answer") { Active = false, Components = [new FocusScope()] };
        answer.Transform.SetParent(screen.Root.Transform);
        field.Submitted += _ => answer.Active = true;
        field.Select();
        screen.Type("name");
        Keys("Enter Enter");
        Assert.Equal(["name", "submitted name", "ended name"], told);
    }

    [Fact]
    public void The_caret_of_an_empty_field_stands_where_the_first_letter_will()
    {
        var field = Put(new TextField());
        screen.Click(20, 20);
        var empty = field.Area.Caret;
        screen.Type("A");
        // The letter pushes the caret to the right, so only its upper and lower edges are
        // compared.
        Assert.Equal((empty.Top, empty.Bottom), (field.Area.Caret.Top, field.Area.Caret.Bottom));
    }

    [Fact]
    public void In_many_lines_the_caret_keeps_its_column()
    {
        var field = Put(new TextField { IsMultiline = true, Text = "a long line\nb\nanother line" }, height: 200);
        field.Select();
        field.Selection = (8, 8);
        Keys("Down");
        Assert.Equal((13, 13), field.Selection); // the end of "b"
        Keys("Down");
        // The third line starts at 14, so column 8 would be place 22; letters differ in width,
        // hence the range.
        Assert.InRange(field.Selection.Start, 20, 24);
        // Home goes to 14, Enter writes a break and leaves the caret at 15, and Shift+End marks
        // the 12 places up to 27.
        Keys("Home Enter Shift+End");
        Assert.Equal("a long line\nb\n\nanother line", field.Text);
        Assert.Equal((15, 27), field.Selection);
    }
}
