using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class SendGiftDialog
{
    private const float Width = 1000, Height = 640, Side = 32, Hero = 320, Right = Side + Hero + 32, RightWidth = Width - Right - Side;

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
        Components = [new DialogFrame { Title = LocText.SEND_GIFT_TEXT }, this, new CloseDialogUponAnyPurchaseSuccess()],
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
                        Children = [new ScreenObject("Wrapped") { Place = (At.Center, 0, 24, 230, 230), Components = [wrapping] }, Tag()],
                    },
                    Heading(LocText.SEND_GIFT_FOOTER_LEFT, 96), Choices("Gifts", 128, 152, gifts.Select(static gift => gift.Build())),
                    Heading(LocText.SEND_GIFT_WRAPPING, 296),
                    Choices("Wrappings", 328, 78, packages.Select(static package => package.Build())),
                    Heading(LocText.SEND_GIFT_FOOTER_RIGHT, 422),
                    new ScreenObject("Counter") { Box = (Width - Side - 88, 422, 84, 24), Components = [characterCounter] },
                    new ScreenObject("Message") { Box = (Right, 452, RightWidth, 52), Components = [messageInput] },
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
