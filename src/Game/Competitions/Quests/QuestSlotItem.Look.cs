/*
 * Builds the slot's screen objects around the buttons and prices that the rest of the class fills
 * and listens to. The entry gets two sets of controls, one for a slot with a quest and one for an
 * empty slot. Claim and swap share a corner, and SetQuest keeps just one of them active.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class QuestSlotItem
{
    public const float Width = 484, Height = 136;

    private const float NicheWidth = 96, ButtonHeight = 44;

    private readonly QuestEntry entry = new();
    private readonly Price rewardCoins = new(), renewPrice = Charges(), refillPrice = Charges();
    private readonly Price passPoints = new() { Thing = SeaChart.Point, Style = Theme.Round(16), IsCentred = true };
    private readonly GlazedButton
        claimButton = new() { Text = LocText.CLAIM_BUTTON, Kind = ButtonKind.Lemon },
        renewButton = new() { Text = LocText.RENEW_BUTTON, Sign = Signs.Again },
        refillButton = new() { Text = LocText.QUEST_REFILL_INSTANTLY, Kind = ButtonKind.Sea },
        inviteButton = new() { Sign = Signs.AddPerson, Kind = ButtonKind.Sea };

    /// <summary>
    /// Null until Build has run. SetRenewPrice switches it, so Build has to come before the first
    /// SetQuest.
    /// </summary>
    private ScreenObject renewPriceRoot = null!;

    /// <summary>
    /// The caller gives the place, while the size is fixed. The invite button stands 206 from the
    /// right, since the swap button takes 132 and its price reaches 72 further, 204 together.
    /// </summary>
    internal ScreenObject Build(float x, float y)
    {
        renewPriceRoot = PriceTag(renewPrice);
        var faces = entry.Build(
            NicheWidth,
            active:
            [
                new ScreenObject("Reward") { Place = (At.BottomLeft, NicheWidth + 16, 6, 100, 34), Components = [rewardCoins] },
                new ScreenObject("PassPoints")
                {
                    Place = (At.BottomLeft, 8, -6, NicheWidth - 16, 28), Components = [new Panel { Radius = 14 }, passPoints],
                },
                new ScreenObject($"Invite{slotNo}")
                {
                    Place = (At.BottomRight, -206, 2, ButtonHeight, ButtonHeight), Components = [inviteButton],
                },
                Corner($"Claim{slotNo}", claimButton, 160),
                Corner($"Swap{slotNo}", renewButton, 132, renewPriceRoot),
            ],
            empty: [Corner($"Refill{slotNo}", refillButton, 230, PriceTag(refillPrice))]);
        faces.Rect.Stretch(14, 12, 16, 12);
        return new ScreenObject($"Slot{slotNo}")
        {
            Box = (x, y, Width, Height), Components = [this, new Painted { Draw = Logbook.PaintSlip, Reach = 10 }], Children = [faces],
        };
    }

    /// <summary>
    /// Makes a new Price at each call, because the swap and the refill show different amounts at
    /// their own buttons.
    /// </summary>
    private static Price Charges() => new() { Thing = Things.Bolt, Style = Theme.Round(18), IsCentred = true };

    /// <summary>
    /// The slot number in the names given here keeps the same button of different slots apart.
    /// </summary>
    private static ScreenObject Corner(string name, GlazedButton button, float width, params ScreenObject[] more) =>
        new(name) { Place = (At.BottomRight, 0, 2, width, ButtonHeight), Components = [button], Children = [.. more] };

    /// <summary>Before its button.</summary>
    private static ScreenObject PriceTag(Price price) => new("Price")
    {
        Fill = new(0), Components = [new ReadingOrder()],
        Children = [new ScreenObject("Charges") { Place = (At.Left, -72, 0, 68, 30), Components = [price] }],
    };
}
