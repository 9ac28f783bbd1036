using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace Game;

public sealed partial class WelcomeBonusDialog
{
    private const float SlotStep = 144, SlotHeight = 276, DaysHeight = 290, ViewHeight = 172, TallView = 0.6f;

    /// <summary>In a tall window the other days stand below these.</summary>
    private const int InFirstRow = 4;

    /// <summary>As the server gives them.</summary>
    private static readonly (Thing Picture, string? Collection)[] Days =
    [
        (new(static pen => pen.Pile(39, 55, 28, 4).Put(Things.Coin, 21, 45, 27)), null),
        (new(static pen => pen.Put(Things.Bolt, 42, 28, 44).Pile(21, 59, 28, 5)), null),
        (new(static pen => pen.Pile(46, 53, 26, 6).Put(Things.Die, 25, 39, 44)), DiceCollectablesId),
        (new(static pen => pen.Put(Things.Bolt, 32, 23, 42).Pile(17, 59, 26, 6).Pile(47, 59, 26, 4)), null),
        (new(static pen => LittleBoard(pen).Pile(49, 62, 22, 3)), BoardsCollectablesId),
        (new(static pen => pen.Put(Things.Bolt, 46, 18, 32).Put(Things.Chest, 29, 38, 50).Pile(52, 62, 20, 3)), null),
        (new(static pen => LittleFrame(pen).Put(Things.Bolt, 12, 49, 26).Pile(50, 62, 22, 5)), AvatarFramesCollectablesId),
    ];

    public static ScreenObject Build()
    {
        var welcome = new WelcomeBonusDialog
        {
            Dialog = new ClaimingDialog(),
            DayText = Writing.Line("", Theme.Round(64), At.Center),
            Slots = [.. Days.Select(static (day, index) => WelcomeBonusSlot.Build(index + 1, day.Picture, day.Collection))],
        };
        var days = Notice.Room("Days", DaysHeight, [.. welcome.Slots.Select(static (slot, index) => Placed(slot, index))]);
        days.AddComponent(new ReadingOrder());
        var panel = Notice.Panel(
            "WelcomeBonus", (Days.Length * SlotStep) + (2 * Notice.Side),
            Sunrise(welcome.DayText),
            Notice.Row(Notice.Title(LocText.WELCOME_BONUS_TITLE)),
            Notice.Row(Notice.Text(LocText.WELCOME_BONUS_CALL_TO_ACTION)),
            days,
            Notice.Close(welcome.Dialog));
        panel.AddComponent(welcome);
        LayoutElement view = panel.Find("View")!.GetComponent<LayoutElement>()!, rows = days.GetComponent<LayoutElement>()!;
        panel.AddComponent(new TallDialog(isTall =>
        {
            panel.Rect.Width = ((isTall ? InFirstRow : Days.Length) * SlotStep) + (2 * Notice.Side);
            (view.PreferredHeight, rows.PreferredHeight) = isTall ? (ViewHeight * TallView, 2 * DaysHeight) : (ViewHeight, DaysHeight);
        }));
        return DialogScreen.Around(welcome.Dialog, panel);
    }

    /// <summary>The sun of this day comes up between gifts.</summary>
    private static ScreenObject Sunrise(Label day)
    {
        var view = Notice.View(new Vignette { Draw = static (canvas, size) => EventScenery.Across(canvas, size, PaintMorning) }, ViewHeight);
        new ScreenObject("Sun")
        {
            Place = (At.Center, 0, 0, 164, 164), Components = [new SunGraphic()],
            Children = [new ScreenObject("Day") { Fill = new(0), Components = [day] }],
        }.InTallDialog(static place => place.LocalScale = new(TallView)).Transform.SetParent(view.Transform, keepWorldPlace: false);
        return view;
    }

    private static void PaintMorning(SKCanvas canvas)
    {
        EventScenery.Bay(
            canvas, sky: [Paints.Rgb(0x3FA9E8), Paints.Rgb(0xA8DFF5), Paints.Rgb(0xFFF0C8)], land: Paints.Rgb(0x8CB4D0),
            water: [Paints.Rgb(0x2FA6CC), Theme.Aegean]);
        SeaView.PaintBoat(canvas, 88, 156, 56, Paints.White);
        SeaView.PaintBoat(canvas, 918, 150, 40, Theme.Terracotta);
        EventScenery.Terrace(
            canvas, (Things.Gift, 196, 66), (GiftboxArt.Basket.Closed, 292, 96), (Wares.Stacks, 384, 66),
            (Wares.Cup, 614, 72), (GiftboxArt.Casket.Closed, 704, 84), (Things.Gift, 800, 66));
    }

    private static ScreenObject Placed(WelcomeBonusSlot slot, int index)
    {
        slot.Rect.Place(At.Bottom, (index - (Days.Length / 2)) * SlotStep, 0, 132, SlotHeight);
        return ((ScreenObject)slot.SceneObject).InTallDialog(place =>
        {
            bool isFirst = index < InFirstRow;
            int column = isFirst ? index : index - InFirstRow, count = isFirst ? InFirstRow : Days.Length - InFirstRow;
            place.Place(At.Bottom, (column - ((count - 1) / 2f)) * SlotStep, isFirst ? DaysHeight : 0, 132, SlotHeight);
        });
    }

    private static ThingPen LittleBoard(ThingPen pen) => pen.Put(Thing.Sunlit(static board => board
        .Box(3, 12, 58, 42, Theme.LemonDeep.Shade(0.3f), 4)
        .Both(static half => half
            .Box(6, 15, 24, 36, Theme.Lemon.Tint(0.75f))
            .Flat("M7 15 h7 l-3.5 15 Z M22 15 h7 l-3.5 15 Z M14.5 51 h7 l-3.5 -15 Z", Theme.SeaDeep)
            .Flat("M14.5 15 h7 l-3.5 15 Z M7 51 h7 l-3.5 -15 Z M22 51 h7 l-3.5 -15 Z", Theme.Terracotta))), 32, 32, 64);

    private static ThingPen LittleFrame(ThingPen pen) => pen.Put(Thing.Sunlit(static frame => frame
        .Around(14, static pearl => pearl.Disc(32, 7.5f, 4.2f, Theme.Lemon))
        .Disc(32, 32, 23, Theme.LemonDeep).Disc(32, 32, 19.5f, Theme.Plaster).Disc(32, 27, 7.5f, Theme.Sea)
        .Flat("M19 46.5 C21 34 43 34 45 46.5 C38 53 26 53 19 46.5 Z", Theme.Sea)), 32, 29, 56);
}
