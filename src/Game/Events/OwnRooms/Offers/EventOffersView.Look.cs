/*
 * Builds the three offer cards and writes the event's numbers on them. Build makes a card for each
 * kind of offer, hidden at first, and keeps it in cards beside its EventOffer, so that RefreshUi
 * can pick which to show. Build has to run before that, or there is nothing to switch on.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public abstract partial class EventOffersView
{
    /// <summary>
    /// The second casket is drawn over the first, lower and further left.
    /// </summary>
    private static readonly Thing TwoCaskets =
        new(static pen => pen.Put(GiftboxArt.Casket.Closed, 41, 25, 46).Put(GiftboxArt.Casket.Closed, 24, 41, 48));

    /// <summary>
    /// The piggy's button has a fixed text, as it opens a dialog. The other two buy directly and
    /// are handed to a PriceTag in Card.
    /// </summary>
    private readonly GlazedButton
        piggyButton = new() { Text = LocText.OPEN_TEXT, Kind = ButtonKind.Sea },
        giftboxButton = new() { Kind = ButtonKind.Sea },
        chargesButton = new() { Kind = ButtonKind.Sea };

    /// <summary>
    /// Kept as fields because Write fills them anew with each set of terms, unlike the fixed "1 +
    /// 1" of the giftboxes.
    /// </summary>
    private readonly Label extraRewardPercentage = Figure(), chargesCountText = Figure();
    private (EventOffer Offer, ScreenObject Card)[] cards = [];

    /// <summary>The cards, for a column.</summary>
    internal IEnumerable<ScreenObject> Build()
    {
        // This is also their order in the column, whichever offer the server puts first.
        cards =
        [
            Card(EventOffer.Piggy, Piggies.Full, Theme.Leaf, extraRewardPercentage, LocText.EVENT_OFFER_PIGGY, piggyButton),
            Card(
                EventOffer.Giftbox, TwoCaskets, Theme.Bloom, Figure("1 + 1"), LocText.TWO_FOR_ONE_GIFTBOX_OFFER_VIP_MIRVENS, giftboxButton),
            Card(EventOffer.Charges, Things.Bolt, Theme.Sea, chargesCountText, LocText.CHARGES_TEXT, chargesButton),
        ];
        return cards.Select(static one => one.Card);
    }

    private static Label Figure(string text = "") => Writing.Line(text, Theme.Round(26));

    /// <summary>
    /// In a column 416 wide the text spans 102 to 278 and the button 282 to 402, so a wider text
    /// would run into the button.
    /// </summary>
    private static (EventOffer, ScreenObject) Card(
        EventOffer offer, Thing thing, SKColor tone, Label figure, string words, GlazedButton button)
    {
        var note = new Label { Text = words, Style = Theme.Plain(15) with { LineHeight = 0.9f }, Alignment = At.TopLeft, MaxLines = 3 };
        var card = new ScreenObject($"{offer}Offer")
        {
            Active = false,
            Components = [new Well { Tone = tone }, new LayoutElement { MinHeight = 100, PreferredHeight = 100 }, new ReadingOrder()],
            Children =
            [
                new ScreenObject("Thing") { Place = (At.Left, 12, 0, 78, 78), Components = [new ThingGraphic { Thing = thing }] },
                new ScreenObject("Text")
                {
                    Box = (102, 4, 176, 92), Components = [new ColumnLayout { Alignment = At.Left, ExpandWidth = true }],
                    Children = [new ScreenObject("Figure") { Components = [figure] }, new ScreenObject("Words") { Components = [note] }],
                },
                new ScreenObject($"Take{offer}") { Place = (At.Right, -14, 0, 120, 50), Components = [button] },
            ],
        };
        // The other two offers share one product, so both cards take its price from the same id.
        if (offer != EventOffer.Piggy) card.AddComponent(new PriceTag { ProductId = EventOfferTerms.Product, Button = button });
        return (offer, card);
    }

    /// <summary>
    /// PiggyExtra is a fraction: 0.5 is turned into 50 before it is formatted as a percentage.
    /// </summary>
    private void Write(EventOfferTerms terms) =>
        (extraRewardPercentage.Text, chargesCountText.Text) = ($"+{Percentage.Of(terms.PiggyExtra * 100)}", GameUtil.FormatChips(terms.Charges));
}
