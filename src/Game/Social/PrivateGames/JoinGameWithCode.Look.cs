/*
 * Builds the two screens for joining by code: a keypad under the code boxes, and the creator's
 * seat with the stake and a button to accept. They fill the same sheet, and the component shows
 * one at a time. Build makes the component with its host, and Sheet adds it to the very screen it
 * has built.
 */
using Engine;
using Externals;
using Zuvo.Localization;
using static Game.CodeBasedJoiningDialog;

namespace Game;

public sealed partial class JoinGameWithCode
{
    /// <summary>
    /// Three columns and four rows give a block of 3 * 124 + 2 * 16 = 404 by 4 * 62 + 3 * 16 = 296.
    /// </summary>
    private const float KeyWidth = 124, KeyHeight = 62, KeyGap = 16;

    private readonly CodeBoxes inputBoxes = new() { IsTypedInto = true };
    /// <summary>
    /// The index is the digit: OnCreated hands it to Type, so the order must stay 0 to 9.
    /// </summary>
    private readonly GlazedButton[] numberButtons =
        [.. Enumerable.Range(0, 10).Select(static digit => new GlazedButton { Text = $"{digit}", TakesFocus = false })];
    private readonly GlazedButton
        clearButton = new() { Sign = Signs.Bin, TakesFocus = false }, removeLastButton = new() { Sign = Signs.Undo, TakesFocus = false },
        acceptButton = new() { Text = LocText.ACCEPT_BUTTON, Sign = Signs.Die, Kind = ButtonKind.Lemon };
    private readonly UserView creatorView = PrivateGameLook.SeatedUser();
    private readonly Label
        stakeText = PrivateGameLook.StakeText(), sentence = Writing.Line("", Theme.Round(28), At.Center), betText = SocialLook.Sentence();
    private SceneObject keypadScreen = null!, acceptScreen = null!;

    public static ScreenObject Build(CodeBasedJoiningDialog host) => new JoinGameWithCode(host).Sheet();

    /// <summary>
    /// The grid fills by rows of three, hence 1 to 9 first, then the bin, 0 and undo.
    /// </summary>
    private ScreenObject Sheet()
    {
        (string Name, GlazedButton Button)[] keys =
        [
            .. numberButtons[1..].Select(static button => ($"Key {button.Text}", button)),
            ("ClearCode", clearButton), ("Key 0", numberButtons[0]), ("RemoveLast", removeLastButton),
        ];
        keypadScreen = new ScreenObject("Keypad")
        {
            Fill = new(0),
            Children =
            [
                Line(LocText.CODEJOIN_JOIN_INFO, 0), inputBoxes.At(top: 58),
                new ScreenObject("Keys")
                {
                    Place = (At.Bottom, 0, 8, (3 * KeyWidth) + (2 * KeyGap), (4 * KeyHeight) + (3 * KeyGap)),
                    Components =
                        [new GridLayout { Columns = 3, CellSize = new(KeyWidth, KeyHeight), Spacing = new(KeyGap) }, new FixedOrder()],
                    Children = [.. keys.Select(static key => new ScreenObject(key.Name) { Components = [key.Button] })],
                },
            ],
        };
        var seats = PrivateGameLook.Seats(creatorView, stakeText, Inner);
        acceptScreen = new ScreenObject("Joined")
        {
            Active = false, Fill = new(0),
            Children =
            [
                seats,
                new ScreenObject("Sentence") { Box = (0, 272, Inner, 44), Components = [sentence] },
                new ScreenObject("Bet") { Box = (0, 320, Inner, 32), Components = [betText] },
                new ScreenObject("AcceptGame") { Place = (At.Bottom, 0, 4, 300, 64), Components = [acceptButton] },
            ],
        };
        var screen = Screen("Join", keypadScreen, acceptScreen);
        // Added last, since OnEnabled switches both screens and needs them to exist.
        screen.AddComponent(this);
        return screen;
    }
}
