using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class FriendGameInvitationDialog
{
    private const float Width = 360, Height = 372, SmallWidth = 206, SmallHeight = 228;

    /// <summary>Where it slides to and from, across.</summary>
    private (float Shown, float Hidden) slide;

    private readonly UserView userView = SocialLook.HeroUser();
    private readonly Label sentence = new()
    {
        Style = Theme.Round(22), Alignment = At.Center, MaxLines = 2, BestFit = true, SmallestSize = 16,
    };
    private readonly Price stake = new() { Thing = Things.Coin, Style = Theme.Round(26), IsCentred = true };
    private readonly GlazedButton
        readyButton = new() { Text = LocText.READY_BUTTON, Kind = ButtonKind.Lemon },
        acceptButton = new() { Text = LocText.ACCEPT_BUTTON, Kind = ButtonKind.Sea },
        declineButton = new() { Text = LocText.DECLINE_BUTTON };

    public static ScreenObject Build()
    {
        var whole = new GroupAlpha();
        var dialog = new FriendGameInvitationDialog();
        bool isPlaying = World.Current.Find<GameController>()?.GameState == GameController.State.RUNNING;
        return new ScreenObject("FriendGameInvitation")
        {
            Components =
            [
                new ScreenCanvas(), whole, new DialogSimpleFade { RootCanvasGroup = whole, FadeInTime = 0.1f, FadeOutTime = 0.15f },
            ],
            Children = [isPlaying ? dialog.CardBetweenPlayers() : dialog.Card()],
        };
    }

    /// <summary>Small, and in the place of the stake: whoever plays needs all of the board.</summary>
    private ScreenObject CardBetweenPlayers()
    {
        slide = (0, -260);
        (sentence.Style, stake.Style) = (Theme.Caption, Theme.Round(20));
        foreach (var (button, sign) in new[] { (readyButton, Signs.Done), (acceptButton, Signs.Done), (declineButton, Signs.Close) })
            (button.Text, button.Sign) = ("", sign);
        return new ScreenObject("BesideTable")
        {
            Components = [GameHudLook.LeftColumn()],
            Children =
            [
                new ScreenObject("Invitation")
                {
                    Place = (At.Center, slide.Hidden, 14, SmallWidth, SmallHeight),
                    Components = [new Panel(), userView, this],
                    Children =
                    [
                        SocialLook.Face(userView, At.Top, 0, -12, 62),
                        new ScreenObject("Sentence") { Place = (At.Top, 0, -80, SmallWidth - 20, 44), Components = [sentence] },
                        new ScreenObject("Stake") { Place = (At.Top, 0, -126, SmallWidth - 20, 28), Components = [stake] },
                        .. Answers(width: 88, height: 48, margin: 12),
                    ],
                },
            ],
        };
    }

    private ScreenObject Card()
    {
        slide = (-Theme.BetweenPanels - (Width / 2), (Width / 2) + 10);
        return new ScreenObject("Invitation")
        {
            Rect = { AnchorMin = At.Right, AnchorMax = At.Right, SizeDelta = new(Width, Height), AnchoredPosition = new(slide.Hidden, 40) },
            Components = [new Panel { Radius = Theme.DialogRadius, IsHighlighted = true }, userView, this, new ReadingOrder()],
            Children =
            [
                new ScreenObject("Sea")
                {
                    Place = (At.Top, 0, -14, Width - 28, 124), Components = [new Harbour { Seen = Harbour.Town, Radius = 24 }],
                },
                SocialLook.Face(userView, At.Top, 0, -52, 116),
                new ScreenObject("Sentence") { Place = (At.Top, 0, -178, Width - 48, 60), Components = [sentence] },
                new ScreenObject("Stake") { Place = (At.Top, 0, -240, Width - 48, 36), Components = [stake] },
                .. Answers(width: 152, height: 54, margin: 24),
            ],
        };
    }

    private ScreenObject[] Answers(float width, float height, float margin) =>
    [
        new ScreenObject("Decline") { Place = (At.BottomLeft, margin, margin, width, height), Components = [declineButton] },
        new ScreenObject("Ready") { Place = (At.BottomRight, -margin, margin, width, height), Components = [readyButton] },
        new ScreenObject("Later") { Place = (At.BottomRight, -margin, margin, width, height), Components = [acceptButton] },
    ];
}
