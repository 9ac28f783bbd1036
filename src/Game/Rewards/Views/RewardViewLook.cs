using Engine;
using Externals;

namespace Game;

/// <summary>The layouts of a reward. Each fills its parent until it is placed, and its things are as large as there is room.</summary>
public static class RewardViewLook
{
    /// <summary>For a reward of one kind: the thing above its number, or alone and larger. At least 56 high.</summary>
    /// <param name="numbers">How amounts are written.</param>
    /// <param name="takesClicks">False within something that is clicked itself.</param>
    public static ScreenObject Tile(TextStyle? numbers = null, bool takesClicks = true)
    {
        var (withText, alone) = (Compact(numbers, takesClicks), View("Alone", new(0), part: Bare, generic: null, takesClicks));
        withText.Active = alone.Active = false;
        var chooser = new RewardView_SelectVariantBasedOnNeedForText
        {
            RewardWithText = withText.GetComponent<RewardView>()!, RewardWithoutText = alone.GetComponent<RewardView>()!,
        };
        return new ScreenObject("Reward") { Fill = new(0), Components = [chooser], Children = [withText, alone] };
    }

    /// <summary>Like <see cref="Tile"/>, but a thing without a number keeps its size: for rows of equal cells.</summary>
    public static ScreenObject Compact(TextStyle? numbers = null, bool takesClicks = true)
    {
        var amount = Amount(numbers);
        amount.Active = false;
        return View("Compact", new(0, 0, 0, amount.Rect.Height), Bare, amount, takesClicks);
    }

    /// <summary>For a reward of several kinds: all things side by side, each above its own number or name.</summary>
    public static ScreenObject Row(TextStyle? numbers = null, bool takesClicks = true) => View("Row", new(0), (name, thing) =>
    {
        var amount = Amount(numbers);
        thing.Rect.Stretch(0, 0, 0, amount.Rect.Height);
        return new RewardPart(Cell(name, thing, amount), amount.GetComponent<Label>());
    }, generic: null, takesClicks);

    private static RewardPart Bare(string name, ScreenObject thing) => new(Cell(name, thing));

    private static ScreenObject Cell(string name, params SceneObject[] content) => new(name)
    {
        Active = false, Components = [new LayoutElement { PreferredWidth = 0, FlexibleWidth = 1 }], Children = content,
    };

    private static ScreenObject Amount(TextStyle? numbers)
    {
        var style = numbers ?? Theme.Number;
        return new ScreenObject("Amount")
        {
            Rect = { AnchorMin = At.BottomLeft, AnchorMax = At.BottomRight, Pivot = At.Bottom, SizeDelta = new(0, style.Size * 1.4f) },
            Components = [Writing.Line("", style, At.Center)],
        };
    }

    private static ScreenObject View(
        string name, Edges room, Func<string, ScreenObject, RewardPart> part, ScreenObject? generic, bool takesClicks)
    {
        var things = new ScreenObject("Things")
        {
            Fill = room, Components = [new RowLayout { Spacing = 4, ControlWidth = true, ControlHeight = true, ExpandHeight = true }],
        };
        var view = new RewardView
        {
            Trophy = Painted("Trophy", new TrophyRenderSingleFrameUI()),
            Coins = Of("Coins", Things.Coin),
            Charges = Of("Charges", Things.Bolt),
            Dice = Add("Dice", DiceImage.Build()),
            Giftboxes = [.. GiftboxArt.Icons.Select((box, index) => Of($"GiftboxTier{index + 1}", box))],
            BaseSpinTheWheel = Of("Spins", Things.Wheel),
            ScratchcardTier0 = Of("ScratchCards", Things.ScratchCard),
            ScratchcardTier1AndAbove = Of("GoldenScratchCards", Things.GoldenScratchCard),
            WildCard = Of("WildCard", Things.WildCard),
            Collectable = Painted("Item", new ItemGraphic()),
            GenericAmountText = generic?.GetComponent<Label>(),
            TryAddCollectionPreview = takesClicks,
        };
        return new ScreenObject(name) { Fill = new(0), Components = [view], Children = generic is null ? [things] : [things, generic] };

        RewardPart Of(string kind, Thing thing) => Painted(kind, new ThingGraphic { Thing = thing });

        RewardPart Painted(string kind, Graphic graphic) => Add(kind, new ScreenObject("Thing") { Fill = new(0), Components = [graphic] });

        RewardPart Add(string kind, ScreenObject thing)
        {
            var added = part(kind, thing);
            added.Root.Transform.SetParent(things.Transform, keepWorldPlace: false);
            return added;
        }
    }
}
