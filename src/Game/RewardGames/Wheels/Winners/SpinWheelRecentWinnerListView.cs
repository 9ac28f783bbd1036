/*
 * Lays a feed of recent wheel wins over the wheel's card and keeps it current only while the view
 * is enabled. Build must run first, since it creates the feed that the other methods use, and the
 * tree it returns starts inactive. OnEnabled refills the feed from the data's cache and then
 * listens for new wins; OnDisabled stops listening. Cached and new wins both go through AddRow,
 * which builds an item view for one win and fills it. A click outside, the close button, a key
 * press or a successful purchase all lead to Hide.
 */
using DataMainServer.InAppPurchase;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;
using Win = Game.SpinWheelRecentWinnerData.RewardClaimData;

namespace Game;

/// <summary>The recent winners, laid over the wheel's card. New ones slide in at the top.</summary>
public sealed class SpinWheelRecentWinnerListView(SpinWheelRecentWinnerData data) : ZuvoBehaviour, IKeyInputHandler
{
    private const int AboveDialogs = 1000;

    [Inject] private readonly Container container = null!;
    [Inject] private readonly IAPStore store = null!;
    [Inject] private readonly KeyInputHandler keys = null!;
    private readonly FadeInOut fade = new();
    private AutoScrollableContent feed = null!;
    /// <summary>
    /// Counts the rows added over the life of this view, not those on display: it isn't reset when
    /// the feed is cleared. Only whether it is odd matters.
    /// </summary>
    private int rowCount;

    public ScreenObject Build()
    {
        // Catches clicks beside the list. Its object reaches 2000 past the parent on each side and
        // comes before the list among the children, so the list lies over it and keeps its own
        // clicks.
        Button outside = new() { TakesFocus = false };
        var close = new GlazedButton { Sign = Signs.Close };
        outside.Clicked += Hide;
        close.Clicked += Hide;
        var rows = AutoScrollableContent.Build(AutoScrollableContent.Direction.TOP_TO_BOTTOM, spacing: 4, out feed);
        // The title's box ends at 24 + 44 = 68, so an inset of 88 leaves 20 between it and the
        // rows. The 16 at either side must agree with the width of an item: (CardWidth + 16) - 32
        // = CardWidth - 16.
        rows.Rect.Stretch(16, 88, 16, 20);
        return new ScreenObject("WinnersList")
        {
            Active = false,
            Fill = new(0),
            Components = [new GroupAlpha(), fade, this],
            Children =
            [
                new ScreenObject("Outside") { Fill = new(-2000), Components = [new Wash { Color = SKColors.Transparent }, outside] },
                new ScreenObject("List")
                {
                    Place = (At.Center, WheelLook.CardX, -8, WheelLook.CardWidth + 16, 616),
                    Components = [new Panel { Radius = Theme.DialogRadius }, new ReadingOrder()],
                    Children =
                    [
                        new ScreenObject("Title")
                        {
                            Box = (28, 24, 320, 44), Components = [Writing.Line(LocText.RECENT_WINNERS, Theme.Round(28))],
                        },
                        rows,
                        Notice.Close(close),
                    ],
                }.InTallDialog(static place => place.Place(At.Center, 0, 0, WheelLook.CardWidth + 16, 616)),
            ],
        };
    }

    public void Show() => fade.FadeIn();

    /// <summary>
    /// The key itself isn't looked at: whichever arrives, the list hides and the answer is true.
    /// </summary>
    public bool KeyDown(Key key)
    {
        Hide();
        return true;
    }

    protected override void OnEnabled()
    {
        // Rows of an earlier showing are still here, because OnDisabled leaves them. Without this,
        // the cached wins would be listed a second time.
        feed.RemoveAll();
        foreach (var win in data.GetCache()) AddRow(win, instant: true);
        data.OnNewEvent += SlideIn;
        store.OnPurchaseSuccess += HideAfterPurchase;
        keys.AddListener(AboveDialogs, this);
    }

    protected override void OnDisabled()
    {
        // Undoes what OnEnabled added. A handler left behind would add each new win twice after
        // the next showing.
        data.OnNewEvent -= SlideIn;
        store.OnPurchaseSuccess -= HideAfterPurchase;
        keys.RemoveListener(this);
    }

    private void Hide() => fade.FadeOut();

    private void HideAfterPurchase(string productId, ProcessPurchaseRes res) => Hide();

    private void SlideIn(Win win) => AddRow(win, instant: false);

    private void AddRow(Win win, bool instant)
    {
        // A jackpot's colour goes before the stripes, yet its row is counted like the others. With
        // counts 0, 1, 2, 3 and a jackpot at 1, the grounds are none, lemon, none, tinted sea.
        SKColor? ground = win.Jackpot ? Theme.Lemon : rowCount % 2 == 1 ? Theme.Sea.Tint(0.5f) : null;
        rowCount++;
        // Each row gets a template of its own, because the ground is fixed when the item is built
        // and differs from row to row.
        var row = container.Create(
            new Template<SpinWheelRecentWinnerListItemView>(() => new SpinWheelRecentWinnerListItemView().Build(ground)), feed.Content);
        row.Show(win, LocKey.SPIN_WHEEL_RECENT_WINNERS_PLAYER_WON);
        // Added only after Show, so the row already has its text and pictures when it starts to
        // slide.
        feed.AddItem(row.Rect, instant);
    }
}

/// <summary>Who has won how much, on which plate.</summary>
public sealed class SpinWheelRecentWinnerListItemView : Component
{
    private readonly UserView user = new() { AvatarImage = new PlayerPicture(), OpensProfile = false };
    private readonly Label userNameText = Writing.Line("", Theme.Note);
    private readonly Price coinText = new() { Style = Theme.Number };
    private readonly ThingGraphic wheelImage = new() { HasShadow = false };

    /// <summary>
    /// Without a ground, the "Ground" object is inactive, and the default tone only fills a
    /// property that takes no null.
    /// </summary>
    public ScreenObject Build(SKColor? ground = null) => new("Winner")
    {
        Components =
            [this, user, new LayoutElement { PreferredWidth = WheelLook.CardWidth - 16, PreferredHeight = 60 }, new ReadingOrder()],
        Children =
        [
            new ScreenObject("Ground") { Active = ground is not null, Fill = new(0), Components = [new Well { Tone = ground ?? default }] },
            new ScreenObject("Face") { Place = (At.Left, 10, 0, 48, 48), Components = [user.AvatarImage!] },
            new ScreenObject("Name") { Box = (70, 5, 264, 22), Components = [userNameText] },
            new ScreenObject("Coins") { Box = (70, 27, 264, 28), Components = [coinText] },
            new ScreenObject("Wheel") { Place = (At.Right, -10, 0, 50, 50), Components = [wheelImage] },
        ],
    };

    /// <param name="sentenceKey">Of a text that takes the winner's name.</param>
    public void Show(Win win, string sentenceKey)
    {
        user.Set(win.UserRep, delayAvatarRenderingOneFrame: true, ignoreIfWouldChangeToSavePictureUrl: false);
        userNameText.Text = Translator.T(sentenceKey, win.UserRep.GetLocalizationFixedName());
        coinText.Amount = GameUtil.FormatWithCommas(win.Coins);
        wheelImage.Thing = Plates.Paid(win.WheelTier).Icon;
    }
}
