using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class SendGiftDialog
{
    private const float Width = 1000, Height = 640, Side = 32, Hero = 320, Right = Side + Hero + 32, RightWidth = Width - Right - Side;

    /// <summary>In a tall window the gift lies above, and the choices below it have the whole width.</summary>
    private const float TallHeight = 692, TallSide = 24, TallWidth = TallSheet.Width - (2 * TallSide), TallHero = 190,
        TallRight = TallSide + TallHero + 16, TallRightWidth = TallSheet.Width - TallRight - TallSide;

    private readonly UserView recipientView = SocialLook.RowUser(opensProfile: false);
    private readonly GiftPackagingItem[] packages =
        [.. Enumerable.Range(0, new GiftSpriteList().Count).Select(static id => new GiftPackagingItem(id))];
    private readonly GiftItem[] gifts =
    [
        new(IAPProductIdList.GiftCoinsPack1, Wares.Bowl), new(IAPProductIdList.GiftCoinsPack2, Wares.Jar),
        new(IAPProductIdList.GiftDiceGiftboxTier2, GiftboxArt.Casket.Closed),
        new(IAPProductIdList.GiftDiceGiftboxTier3, GiftboxArt.Chest.Closed),
    ];
    private readonly ThingGraphic wrapping = new();
    private readonly TextBox messageInput = new() { Hint = LocText.SEND_GIFT_PLACEHOLDER_MESSAGE };
    private readonly Label characterCounter = Writing.Line("", Theme.Plain(15), At.Right);
    private readonly GlazedButton sendButton = new() { Text = LocText.BUY_AND_SEND_BUTTON, Sign = Signs.Send, Kind = ButtonKind.Lemon };
    private readonly PriceTag priceTag = new()
    {
        ProductId = IAPProductIdList.GiftCoinsPack1, Label = Writing.Line("", Theme.Round(28), At.Right),
    };
    private readonly GroupAlpha content = new();

    public static ScreenObject Build() =>
        DialogScreen.Around(new DialogSimple { ClickOutsideToClose = false }, new SendGiftDialog().Sheet());

    private static ScreenObject Heading(string text, float top) =>
        new("Heading") { Box = (Right, top, RightWidth - 90, 24), Components = [Writing.Line(text, Theme.Caption)] };

    private static ScreenObject Choices(string name, float top, float height, IEnumerable<ScreenObject> tiles) => new(name)
    {
        Box = (Right, top, RightWidth, height), Components = [new RowLayout { Spacing = 14, ExpandHeight = true }], Children = [.. tiles],
    };

    private ScreenObject Sheet() => new("SendGift")
    {
        Place = (At.Center, 0, 0, Width, Height),
        Components =
        [
            new DialogFrame { Title = LocText.SEND_GIFT_TEXT }, this, new CloseDialogUponAnyPurchaseSuccess(),
            new TallSheet(TallSheet.Width, TallHeight, TallHeight),
        ],
        Children =
        [
            new ScreenObject("Content")
            {
                Fill = new(0), Components = [content],
                Children =
                [
                    new ScreenObject("Niche")
                    {
                        Box = (Side, 100, Hero, Height - 100 - Side),
                        Components = [new Niche { Tone = Theme.Lemon.Tint(0.25f), Depth = Theme.Lemon.Shade(0.4f) }],
                        Children =
                        [
                            new ScreenObject("Wrapped") { Place = (At.Center, 0, 24, 230, 230), Components = [wrapping] }
                                .InTallDialog(static place => place.Place(At.Center, 0, -4, 144, 144)),
                            Tag().InTallDialog(TallHero + 16, 0, TallRightWidth, 80),
                        ],
                    }.InTallDialog(TallSide, 92, TallHero, TallHero),
                    Heading(LocText.SEND_GIFT_FOOTER_LEFT, 96).InTallDialog(TallSide, 300, TallWidth, 24),
                    Choices("Gifts", 128, 152, gifts.Select(static gift => gift.Build())).InTallDialog(TallSide, 330, TallWidth, 152),
                    Heading(LocText.SEND_GIFT_WRAPPING, 296).InTallDialog(TallRight, 184, TallRightWidth, 24),
                    Choices("Wrappings", 328, 78, packages.Select(static package => package.Build()))
                        .InTallDialog(TallRight, 214, TallRightWidth, 68),
                    Heading(LocText.SEND_GIFT_FOOTER_RIGHT, 422).InTallDialog(TallSide, 498, TallWidth - 90, 24),
                    new ScreenObject("Counter") { Box = (Width - Side - 88, 422, 84, 24), Components = [characterCounter] }
                        .InTallDialog(TallSide + TallWidth - 88, 498, 84, 24),
                    new ScreenObject("Message") { Box = (Right, 452, RightWidth, 52), Components = [messageInput] }
                        .InTallDialog(TallSide, 528, TallWidth, 52),
                    new ScreenObject("Total")
                    {
                        Place = (At.BottomRight, -Side - 344, Side + 10, 200, 50), Components = [priceTag.Label!, priceTag],
                    },
                    new ScreenObject("BuyAndSend") { Place = (At.BottomRight, -Side, Side + 4, 320, 64), Components = [sendButton] },
                ],
            },
        ],
    };

    /// <summary>For whom it is.</summary>
    private ScreenObject Tag() => new("Recipient")
    {
        Place = (At.Bottom, 0, 18, Hero - 36, 80), Components = [new Panel(), recipientView],
        Children =
        [
            SocialLook.Face(recipientView, At.Left, 16, 0, 56),
            new ScreenObject("For") { Box = (86, 14, 186, 22), Components = [Writing.Line(LocText.SEND_GIFT_TO, Theme.Note)] },
            new ScreenObject("Name") { Box = (86, 36, 186, 28), Components = [recipientView.UsernameText!] },
        ],
    };
}
