/*
 * Builds the screens of the offers, without deciding what they sell. Each public builder makes a
 * picture and rows, and Stall sets them under an awning, adds the behaviours and wraps the panel
 * as a dialog. Deal makes the rows of a coin offer together with the DealView through which
 * CoinOfferDialog fills them. Where the picture comes from the server, Loading hides the rows
 * behind a spinner and returns the OfferPicture that will reveal them.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>The offers' dialogs: small stalls, each with a picture under its awning.</summary>
internal static class OfferLook
{
    private const float Width = 600, WideWidth = 760, PictureHeight = 240;

    /// <summary>
    /// Uses one format above a day and another below it; a caller can replace only the second.
    /// </summary>
    public static Countdown Timer(Label label, string underADay = Countdown.ClockFormat) => new DateTimeTimer_Above1dayDH_Under1dayHMS
    {
        TimeLeftText = label, TimeFormatAbove1Day = DateTimeTimer_Above1dayDH_Under1dayHMS.ShortDaysFormat, TimeFormatUnder1Day = underADay,
    };

    /// <summary>
    /// Any colour other than RED gives the lemon button.
    /// </summary>
    public static void Dye(GlazedButton button, BuyButtonColor color) =>
        button.Kind = color == BuyButtonColor.RED ? ButtonKind.Terracotta : ButtonKind.Lemon;

    public static ScreenObject CoinOffer()
    {
        var (view, rows) = Deal(StallLook.Seaside(static canvas =>
        {
            Wares.Jar.Paint(canvas, -140, 34, 110);
            Wares.Bowl.Paint(canvas, 140, 34, 110);
            // Painted last, so the chest lies over the jar and the bowl wherever they meet.
            Wares.Chest.Paint(canvas, 0, 4, 172);
        }, hasLedge: true));
        return Stall("BreakTheBankOffer", Width, LocText.SPECIAL_OFFER, Theme.Bloom, rows, new SpecialOfferDialog { View = view });
    }

    public static ScreenObject PictureOffer(bool isWide)
    {
        // The same frame goes to Deal, which gives it a place, and to Loading, which later paints
        // the fetched picture in it. Two separate frames would leave the visible one empty.
        var frame = new Vignette();
        var (view, rows) = Deal(frame, isWide ? 300 : PictureHeight);
        var (picture, loading) = Loading(frame, rows);
        return Stall(
            "WebImageOffer", isWide ? WideWidth : Width, LocText.SPECIAL_OFFER, Theme.Sea, loading,
            picture, new WebImageOfferDialog { View = view, Picture = picture });
    }

    public static ScreenObject FriendInvite()
    {
        // The button is made here because it is needed twice, in the rows and as the dialog's
        // InviteButton.
        var invite = new GlazedButton { Text = LocText.OFFER_INVITE_BUTTON, Kind = ButtonKind.Lemon };
        var (picture, rows) = PictureAndButton(LocText.OFFER_INVITE_FRIENDS, invite);
        return Stall(
            "WebImageFriendInvite", Width, LocText.OFFER_INVITE_TITLE, Theme.Leaf, rows,
            picture, new WebImageFriendInviteDialog { Picture = picture, InviteButton = invite });
    }

    public static ScreenObject PiggyOffer()
    {
        var open = new GlazedButton { Text = LocText.OFFER_PIGGY_BUTTON };
        var (picture, rows) = PictureAndButton(LocText.OFFER_PIGGY_TEXT, open);
        return Stall(
            "WebImagePiggyBank", Width, LocText.PRODUCT_PIGGY_BREAK, Theme.Bloom, rows,
            picture, new WebImagePiggyBankDialog { Picture = picture, BreakButton = open }, new CloseDialogUponAnyPurchaseSuccess());
    }

    /// <summary>
    /// What is passed in more joins the panel after the seller and the dialog's own behaviour, so
    /// one look can serve several paths.
    /// </summary>
    public static ScreenObject NoMoreAds(params Component[] more)
    {
        var buy = new GlazedButton { Kind = ButtonKind.Lemon };
        ScreenObject[] rows =
        [
            Notice.View(StallLook.Seaside(static canvas => Wares.NoAdverts.Paint(canvas, 0, 0, 150)), 200),
            Notice.Row(Notice.Text(LocText.NO_ADS_OFFER_TEXT)),
            Notice.Buttons(buy),
        ];
        var seller = new PurchaseButton { ProductId = IAPProductIdList.NoMoreAds1, BuyButton = buy, Origin = nameof(NoMoreAdsOfferDialog) };
        return Stall(
            "NoMoreAdsOffer", Notice.Width, LocText.PRODUCT_NO_ADS, Theme.Aegean, rows, [seller, new NoMoreAdsOfferDialog(), .. more]);
    }

    public static ScreenObject OtherGame()
    {
        var open = new GlazedButton { Text = LocText.OTHER_GAME_BUTTON, Kind = ButtonKind.Lemon };
        ScreenObject[] rows =
        [
            Notice.View(StallLook.Seaside(static canvas => Things.Mystery.Paint(canvas, 0, 0, 150)), 200),
            Notice.Row(Notice.Text(LocText.OTHER_GAME_TEXT)),
            Notice.Buttons(open),
        ];
        return Stall("PexaruPromo", Notice.Width, LocText.OTHER_GAME_TITLE, Theme.Sea, rows, new PexaruPromoDialog { OpenButton = open });
    }

    private static ScreenObject Stall(
        string name, float width, string title, SKColor stripes, ScreenObject[] rows, params Component[] behaviours)
    {
        // The close button and the screen around the panel must share this one object, or the
        // button would close something else.
        var dialog = new DialogFadeTo();
        var panel = Notice.Panel(name, width, [StallLook.Awning(title, stripes), .. rows, StoreDialog.CloseButton(dialog)]);
        // Added last, when the panel already has its awning, rows and close button.
        foreach (var behaviour in behaviours) panel.AddComponent(behaviour);
        return DialogScreen.Around(dialog, panel);
    }

    private static (OfferPicture Picture, ScreenObject[] Rows) PictureAndButton(string sentence, GlazedButton button)
    {
        var frame = new Vignette();
        return Loading(frame, [Notice.View(frame, PictureHeight), Notice.Row(Notice.Title(sentence)), Notice.Buttons(button)]);
    }

    /// <summary>The rows keep their room while a spinner stands in for them.</summary>
    private static (OfferPicture Picture, ScreenObject[] Rows) Loading(Vignette frame, ScreenObject[] rows)
    {
        // The group sits on the content alone. The spinner is its sibling, so it stays visible
        // while the content is at alpha 0.
        var group = new GroupAlpha();
        var content = new ScreenObject("Content")
        {
            Components = [group, new ColumnLayout { Spacing = 12, ExpandWidth = true }], Children = rows,
        };
        var spinner = new ScreenObject("Loading")
        {
            Place = (At.Center, 0, -24, 64, 64), Components = [new LayoutElement { Ignore = true }, new Spinner()],
        };
        return (new OfferPicture { Content = group, LoadingPanel = spinner, Show = Cover }, [content, spinner]);

        void Cover(Picture picture) => frame.Draw = (canvas, size) =>
        {
            // Takes the larger of the two scales, so the picture fills the frame without
            // distortion and overflows on one axis. A 400 by 200 picture in a 600 by 240 frame is
            // scaled by 1.5 to 600 by 300 and starts at y = -30, which centres it.
            var covering = picture.Size * MathF.Max(size.Width / picture.Size.X, size.Height / picture.Size.Y);
            picture.Paint(canvas, Shape.Box((size.Width - covering.X) / 2, (size.Height - covering.Y) / 2, covering.X, covering.Y));
        };
    }

    /// <summary>
    /// The texts start empty and are filled by the dialog through the returned view, so the labels
    /// in the view must be the very ones placed in the rows.
    /// </summary>
    private static (DealView View, ScreenObject[] Rows) Deal(Graphic picture, float height = PictureHeight)
    {
        var buy = new GlazedButton { Kind = ButtonKind.Lemon };
        Label coins = Writing.Line("", Theme.Headline, At.Center), discount = StallLook.SlipWords(size: 30), time = StallLook.SlipWords();
        Label oldCoins = Writing.Line("", Theme.Round(22, Theme.InkSoft), At.Center);
        var oldPrice = Writing.Line("", oldCoins.Style, At.Center);
        var discountSlip = StallLook.Slip("Discount", discount, Theme.Bloom).Placed(At.TopRight, 4, -14, 124, 54);
        var timerSlip = StallLook.Slip("TimeLeft", time, Theme.Ink).Placed(At.Bottom, 0, -10, 132, 34);
        // The countdown lives on the slip whose label it writes, so hiding TimerRoot hides both.
        var timer = timerSlip.AddComponent(Timer(time));
        var hero = Notice.View(picture, height);
        // Hung on the hero so that they lie over the picture instead of becoming rows. Their
        // position is taken relative to the hero, as Placed set it.
        foreach (var slip in (ScreenObject[])[discountSlip, timerSlip]) slip.Transform.SetParent(hero.Transform, keepWorldPlace: false);
        ScreenObject[] rows =
        [
            hero,
            Line("Coins", 60, Struck(oldCoins), Sized("Coin", 48, 48, new ThingGraphic()), new("Amount") { Components = [coins] }),
            Line("Price", 68, Struck(oldPrice), Sized("BuyOffer", 260, 64, buy)),
        ];
        return (new DealView(buy, coins, oldCoins, oldPrice, discount, discountSlip, timer, timerSlip), rows);
    }

    /// <summary>
    /// The height is fixed, so a line keeps its room when its old value is switched off.
    /// </summary>
    private static ScreenObject Line(string name, float height, params ScreenObject[] parts) => new(name)
    {
        Components =
            [new RowLayout { Spacing = 14, Alignment = At.Center }, new LayoutElement { PreferredHeight = height }, new ReadingOrder()],
        Children = [.. parts],
    };

    private static ScreenObject Sized(string name, float width, float height, Component part) =>
        new(name) { Components = [part, new LayoutElement { PreferredWidth = width, PreferredHeight = height }] };

    /// <summary>
    /// The stroke is a child of the label's object, so switching the old value off takes the stroke
    /// with it.
    /// </summary>
    private static ScreenObject Struck(Label old) => new("Old")
    {
        Components = [old],
        Children = [new ScreenObject("Stroke") { Fill = new(-3, 0), Components = [new Painted { Draw = PaintStroke, Reach = 4 }] }],
    };

    private static void PaintStroke(SKCanvas canvas, SKSize size)
    {
        // Slants through the middle: for a height of 28 it runs from y = 18 at the left edge to y
        // = 10 at the right. The path is disposed after each painting, as it holds native memory.
        using var stroke = Shape.Polygon(new(0, (size.Height / 2) + 4), new(size.Width, (size.Height / 2) - 4));
        canvas.Line(stroke, 2.5f, Theme.Terracotta);
    }
}
