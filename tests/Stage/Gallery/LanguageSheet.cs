/*
 * Puts translated texts into two dialog frames, three tiles and a bubble, to show how the widgets
 * hold real wording. Texts are fetched while Build runs, so the language has to be set before it
 * is called. Text and Tile fix the sizes that repeat, and their callers give only what differs.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Tests.Stage.Gallery;

/// <summary>
/// The game's own texts in the current language: words of any length, a paragraph, a Latin name and numbers in between, a
/// line that ends in a colon.
/// </summary>
public static class LanguageSheet
{
    public static SceneObject Build() => new ScreenObject("Language")
    {
        Fill = new(0),
        Components = [new PlasterWall()],
        Children =
        [
            new ScreenObject("Welcome")
            {
                // The two frames of 608 stand 16 apart and end at 632 and 1256. Inside, texts,
                // tabs and buttons keep 40 from both sides: the buttons cover 40 to 296 and 312 to
                // 568.
                Box = (24, 40, 608, 400),
                Components = [new DialogFrame { Title = LocText.GDPR_DIALOG_TITLE, Thing = Things.Gift }],
                Children =
                [
                    Text(LocText.GDPR_DIALOG_TEXT, 104, 150),
                    Text(Translator.T(LocKey.FRIEND_REQUEST_RECEIVED, "Marina"), 254, 28),
                    new ScreenObject("No") { Box = (40, 308, 256, 64), Components = [new GlazedButton { Text = LocText.DECLINE_BUTTON }] },
                    new ScreenObject("Yes") { Box = (312, 308, 256, 64), Components = [new GlazedButton { Text = LocText.ACCEPT_BUTTON, Kind = ButtonKind.Lemon, Sign = Signs.Done }] },
                ],
            },
            new ScreenObject("Account")
            {
                Box = (648, 40, 608, 400),
                Components = [new DialogFrame { Title = LocText.EMAIL_LOGIN_TITLE }],
                Children =
                [
                    new ScreenObject("Tabs")
                    {
                        Box = (40, 100, 528, 48),
                        Components = [new Tabs { Names = [LocText.LEADERBOARD_BUTTON_TODAY, LocText.LEADERBOARD_BUTTON_YESTERDAY, LocText.LEADERBOARD_BUTTON_ALLTIME] }],
                    },
                    Text(Translator.T(LocKey.EMAIL_LOGIN_TEXT_CONFIRM, "Marina K.", 12, "5,000"), 168, 100),
                    Text(LocText.TYPE_IN_THE_NUMBER_TO_CONTINUE, 278, 28),
                    Text(Translator.T(LocKey.LEADERBOARD_ENDS_IN_FULL, "07", "05", "09"), 318, 28),
                ],
            },
            Tile(24, LocText.PLAY_WITH_FRIENDS_BUTTON_HEADER, Things.Gift, LocText.NEW_LABEL),
            Tile(218, LocText.TOURNAMENT_BUTTON, Things.Compass, ""),
            Tile(412, LocText.CLUBS_BUTTON, Things.Stall, "3"),
            new ScreenObject("Hint") { Place = (At.BottomRight, -24, 104, 100, 48), Components = [new Bubble { Text = LocText.GDPR_DIALOG_TEXT }] },
        ],
    };

    /// <summary>
    /// The caller has to reserve enough height for the longest translation, because the items below
    /// have fixed places and don't move.
    /// </summary>
    private static ScreenObject Text(string text, float y, float height) => new("Text")
    {
        Box = (40, y, 528, height),
        Components = [new Label { Text = text, Style = Theme.Body }],
    };

    /// <summary>
    /// Tiles are 178 wide and the callers step x by 194, which leaves 16 between them.
    /// </summary>
    private static ScreenObject Tile(float x, string text, Thing thing, string badge) => new("Tile")
    {
        Box = (x, 480, 178, 108),
        Components = [new TileButton { Text = text, Thing = thing, Badge = badge }],
    };
}
