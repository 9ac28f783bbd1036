using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class FriendGameInvitationDialog
{
    /// <summary>Of the card's middle, from the right edge. Shown, it leaves the table's buttons free.</summary>
    private const float ShownX = -300, HiddenX = 190;

    private const float Width = 360, Height = 372;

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
        return new ScreenObject("FriendGameInvitation")
        {
            Components =
            [
                new ScreenCanvas(), whole, new DialogSimpleFade { RootCanvasGroup = whole, FadeInTime = 0.1f, FadeOutTime = 0.15f },
            ],
            Children = [new FriendGameInvitationDialog().Card()],
        };
    }

    private ScreenObject Card() => new("Invitation")
    {
        Rect = { AnchorMin = At.Right, AnchorMax = At.Right, SizeDelta = new(Width, Height), AnchoredPosition = new(HiddenX, 40) },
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
            new ScreenObject("Decline") { Place = (At.BottomLeft, 22, 26, 150, 54), Components = [declineButton] },
            new ScreenObject("Ready") { Place = (At.BottomRight, -22, 26, 154, 54), Components = [readyButton] },
            new ScreenObject("Later") { Place = (At.BottomRight, -22, 26, 154, 54), Components = [acceptButton] },
        ],
    };
}
