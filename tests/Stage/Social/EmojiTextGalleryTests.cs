/*
 * Checks how ZuvoEmojiText turns stored markup into displayed text, and how a linked text and an
 * input field behave on a stage. The second test builds a sheet by hand, collects each event in
 * one list and compares the whole sequence at the end, so the order of taps matters.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class EmojiTextGalleryTests
{
    [Theory]
    [InlineData(@"a\u1F600 `b`", "a😀 <color=#00FF00FF>b</color>")]
    [InlineData(@"\u41 \uD83D \u42", @"A \uD83D \u42")]
    [InlineData("[Rules](page) and [more](a(b))", "Rules and more")]
    public void Markups_are_worked_in_unless_the_text_is_raw(string stored, string displayed)
    {
        Assert.Equal(displayed, new ZuvoEmojiText { PredefinedStringColor = SKColors.Lime, Text = stored }.Text);
        Assert.Equal(stored, new ZuvoEmojiText { ShowRawText = true, Text = stored }.Text);
    }

    [Fact]
    public void A_link_is_clicked_and_a_field_is_edited_in_its_window()
    {
        var (linked, shown) = (new ZuvoEmojiText(), new ZuvoEmojiText());
        var hint = Writing.Line("Your name", Theme.Body);
        var field = new ZuvoEmojiTouchScreenInputField
        {
            TextComponent = shown, Placeholder = hint, CharacterLimit = 14, ExcludeEmojiCharacters = true,
        };
        using var stage = new Stage(world =>
        {
            WidgetResources.Register();
            new ScreenObject("Sheet")
            {
                Components = [new ScreenCanvas(), new PlasterWall()],
                Children =
                [
                    new ScreenObject("Linked")
                    {
                        Place = (At.Center, 0, 120, 600, 40), Components = [Writing.Line("", Theme.Round(24), At.Center), linked],
                    },
                    new ScreenObject("Name")
                    {
                        Place = (At.Center, 0, 40, 400, 52), Components = [new Well(), field],
                        Children =
                        [
                            new ScreenObject("Hint") { Fill = new(18, 0), Components = [hint] },
                            new ScreenObject("Text") { Fill = new(18, 0), Components = [Writing.Line("", Theme.Name), shown] },
                        ],
                    },
                ],
            }.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
        });
        List<string> heard = [];
        linked.HrefClicked += (_, target) => heard.Add(target);
        field.EditEnded += heard.Add;
        field.NumCharExceeded += () => heard.Add("too long");

        linked.Text = @"\u1F3B2 Read [the rules of the game](rules) first \u1F34B";
        stage.Tap("Linked", "Name");
        // The input counts 15 UTF-16 units: 8 for the tagged a, 4 for the emoji with its skin tone
        // and 3 for bcd. The limit of 14 cuts off the d, the tags vanish and the emoji becomes one
        // question mark, leaving "a?bc".
        stage.Type("<b>a</b>👍🏽bcd");
        stage.Save("gallery/social/emoji-field");
        stage.Tap(LocText.OK_BUTTON, "Name");
        stage.Type("x");
        // Cancelling also raises EditEnded, with the former text and without the x.
        stage.Tap(LocText.CANCEL_BUTTON);

        Assert.Equal(["rules", "too long", "a?bc", "a?bc"], heard);
        Assert.False(hint.Enabled);
    }
}
