using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class CodeBasedJoiningDialog
{
    public const float Inner = Width - (2 * Side);

    private const float Width = 680, Height = 628, Side = 32;

    private readonly UserView opponentView = PrivateGameLook.SeatedUser();
    private readonly Label stakeText = PrivateGameLook.StakeText(), shareText = SocialLook.Sentence();
    private readonly CodeBoxes generatedCode = new();
    private readonly ScreenObject awaitedRing = PrivateGameLook.AwaitedRing(Inner);
    private readonly ScreenObject stakeGrid = new("Stakes") { Components = [new StakeTray()] };
    private readonly GlazedButton
        newGameButton = new() { Text = LocText.CODEJOIN_CREATE, Sign = Signs.Plus, Kind = ButtonKind.Lemon },
        joinButton = new() { Text = LocText.CODEJOIN_JOIN, Sign = Signs.Lock, Kind = ButtonKind.Sea },
        copyButton = new() { Text = LocText.CODEJOIN_COPY, Sign = Signs.Copy },
        sendButton = new() { Text = LocText.CODEJOIN_SEND, Sign = Signs.Send, Kind = ButtonKind.Lemon },
        closeButton = new() { Sign = Signs.Close }, backButton = new() { Sign = Signs.Left };
    private SceneObject mainScreen = null!, stakeScreen = null!, createdScreen = null!;
    private JoinGameWithCode joinScreen = null!;
    private GroupAlpha loadingOverlay = null!;
    private Button outsideButton = null!;

    public static ScreenObject Build()
    {
        var behaviour = new CodeBasedJoiningDialog();
        var screen = DialogScreen.Around(new DialogSimple { ClickOutsideToClose = false, AutoEscapeClose = false }, behaviour.Sheet());
        behaviour.outsideButton = screen.GetComponentInChildren<Button>()!;
        return screen;
    }

    /// <summary>Below the title. It is switched off.</summary>
    internal static ScreenObject Screen(string name, params SceneObject[] parts) =>
        new(name) { Active = false, Fill = new(Side, 100, Side, Side), Children = parts };

    internal static ScreenObject Line(string text, float top) => Line(SocialLook.Sentence(text), top);

    private static ScreenObject Line(Label text, float top) => new("Line") { Box = (0, top, Inner, 48), Components = [text] };

    private static ScreenObject Foot(string name, GlazedButton button, int side) =>
        new(name) { Place = (At.Bottom, side * (Inner + 16) / 4, 4, (Inner - 16) / 2, 62), Components = [button] };

    private ScreenObject Sheet()
    {
        stakeGrid.Rect.Box(0, 314, Inner, PrivateGameLook.StakesHeight);
        mainScreen = Screen(
            "Main", new ScreenObject("View") { Box = (0, 0, Inner, 330), Children = [CafeArt.Terrace()] },
            Line(LocText.CUSTOM_GAME_INFO, 356),
            Foot("JoinGame", joinButton, -1), Foot("CreateGame", newGameButton, 1));
        stakeScreen = Screen(
            "StakeList", new ScreenObject("View") { Box = (0, 0, Inner, 236), Children = [CafeArt.Terrace()] },
            new ScreenObject("Coins") { Place = (At.Top, -216, -150, 96, 88), Components = [new CoinHeap()] },
            Line(LocText.CODEJOIN_CREATE_INFO, 254), stakeGrid);
        createdScreen = Screen(
            "Created", PrivateGameLook.Seats(opponentView, stakeText, Inner), awaitedRing,
            Line(shareText, 228),
            generatedCode.At(top: 280),
            new ScreenObject("Footer")
            {
                Box = (0, 378, Inner, 28), Components = [Writing.Line(LocText.CUSTOM_GAME_FOOTER, Theme.Note, At.Center)],
            },
            Foot("CopyCode", copyButton, -1), Foot("SendCode", sendButton, 1));
        var join = JoinGameWithCode.Build(this);
        joinScreen = join.GetComponent<JoinGameWithCode>()!;
        var waiting = PrivateGameLook.Waiting(SocialLook.Sentence(LocText.PLAYWITHFRIENDS_STARTING));
        loadingOverlay = waiting.GetComponent<GroupAlpha>()!;
        return new ScreenObject("PrivateGameDialog")
        {
            Place = (At.Center, 0, 0, Width, Height),
            Components =
            [
                new DialogFrame { Title = LocText.CUSTOM_GAME_TITLE, Thing = Things.Key, HasClose = false, TitleRoom = 100 }, this,
            ],
            Children =
            [
                mainScreen, stakeScreen, createdScreen, join,
                new ScreenObject("Back") { Place = (At.TopRight, -76, -26, 44, 44), Components = [backButton] },
                new ScreenObject("Close") { Place = (At.TopRight, -18, -26, 44, 44), Components = [closeButton] },
                waiting,
            ],
        };
    }
}
