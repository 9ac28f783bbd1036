/*
 * Makes one offer panel for the pass dialogs. The owner creates it with product, picture and
 * title, calls Build to place it, and later Show to fill in the benefits; the owner also ties
 * BuyButton to the purchase. Row and BoostBenefits are shared helpers for laying offers out and
 * wording the boost.
 */
using DataMainServer.BattlePassService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>One thing on sale: its picture, what it brings, and its price on a button.</summary>
public sealed class PassOffer(string productId, Thing picture, string title, ButtonKind kind)
{
    private readonly Label benefits = new() { Style = Theme.Plain(17, Theme.Ink), Alignment = At.TopLeft, BestFit = true };

    public GlazedButton BuyButton { get; } = new() { Kind = kind };

    /// <summary>
    /// Null until Build has run.
    /// </summary>
    public ScreenObject Root { get; private set; } = null!;

    /// <summary>What the boost does, a line for each.</summary>
    public static IEnumerable<string> BoostBenefits(BattlePassEventInfo season)
    {
        // A multiplier of 1 changes nothing, so it gets no line. With a multiplier of 2 and no
        // levels to advance, the player reads two lines: this one and the last.
        if (season.BoostPointEarningMultiplier > 1)
            yield return Translator.T(LocKey.EARN_X_MORE_POINTS, season.BoostPointEarningMultiplier);
        if (season.BoostAdvanceLevels > 0) yield return Translator.T(LocKey.ADVANCE_X_SEASON_LEVELS, season.BoostAdvanceLevels);
        yield return LocText.INFINITY_LV_SEASON_PASS_BOOST;
    }

    public static ScreenObject Row(params ScreenObject[] offers) => new("Offers")
    {
        Components = [new RowLayout { Spacing = 16, Alignment = At.Center }, new ReadingOrder()], Children = offers,
    };

    /// <summary>
    /// The texts follow the width: at 402 they are 254 wide and end at 390, 12 short of the edge,
    /// and the button is 306 wide. The tone of the ground follows the kind of the button.
    /// </summary>
    public ScreenObject Build(string name, float width) => Root = new ScreenObject($"{name}Offer")
    {
        Components =
        [
            new Well { Tone = kind == ButtonKind.Lemon ? Theme.Lemon : Theme.Sea },
            new PriceTag { ProductId = productId, Button = BuyButton },
            new LayoutElement { PreferredWidth = width, PreferredHeight = 212 }, new ReadingOrder(),
        ],
        Children =
        [
            new ScreenObject("Picture") { Box = (12, 16, 112, 112), Components = [new ThingGraphic { Thing = picture }] },
            new ScreenObject("Title") { Box = (136, 14, width - 148, 32), Components = [Writing.Line(title, Theme.Round(24))] },
            new ScreenObject("Benefits") { Box = (136, 52, width - 148, 80), Components = [benefits] },
            new ScreenObject($"Buy{name}") { Place = (At.Bottom, 0, 16, width - 96, 56), Components = [BuyButton] },
        ],
    };

    /// <summary>
    /// Replaces the earlier text, so it can be called again with other lines.
    /// </summary>
    public void Show(IEnumerable<string> lines) => benefits.Text = string.Join('\n', lines.Select(static line => $"• {line}"));
}
