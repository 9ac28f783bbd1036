using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class EmotePicker
{
    public const float Width = 740, Height = 188;

    private const float MovingSize = 96, StillSize = 70, MovingScale = 0.68f;

    public static ScreenObject Build()
    {
        ScreenObject moving = Row("Moving", (96, 0, Width - 104, 108), MovingSize, 8),
            still = Row("Still", (0, 118, Width, StillSize), StillSize, 4);
        var price = new Price { Thing = Things.Bolt, Style = Theme.Round(24), IsCentred = true };
        var cost = new ScreenObject("Cost") { Box = (12, 22, 80, 40), Components = [price] };
        var tooFew = new ScreenObject("TooFewCharges")
        {
            Active = false, Box = (12, 62, 80, 36),
            Components =
            [
                new Label
                {
                    Text = LocText.DICE_GAME_BUTTON_OUT_OF_CHARGES_TEXT,
                    Style = Theme.Strong(15, Theme.TerracottaDeep) with { LineHeight = 0.8f }, Alignment = At.Top, MaxLines = 2,
                },
            ],
        };
        var page = new SetViewEmoteInGame { AnimatedEmoteContainer = moving.Rect, NotAnimatedEmoteContainer = still.Rect, Item = Item };
        return new ScreenObject("Emotes")
        {
            Place = (At.Center, 0, 0, Width, Height),
            Components = [page, new EmotePicker { Page = page, CostPanel = cost, CostText = price, NotEnoughCharges = tooFew }],
            Children =
            [
                new ScreenObject("Well") { Box = (0, 0, Width, 108), Components = [new Well { Tone = Theme.Sea }] }, cost, tooFew, moving,
                still,
            ],
        };
    }

    private static ScreenObject Row(string name, (float, float, float, float) box, float size, float spacing) => new(name)
    {
        Box = box, Components = [new GridLayout { CellSize = new(size), Spacing = new(spacing, 0), Alignment = At.Center }],
    };

    private static ScreenObject Item(CollectableEmote emote)
    {
        var moving = emote.LoopedEmoteTemplate_Loaded?.Build();
        moving?.Transform.LocalScale = new(MovingScale);
        Graphic ground = emote.Tier == SelectableItemTier.Legendary
            ? new Niche { Tone = Theme.Bloom.Tint(0.25f), Depth = Theme.BloomDeep }
            : new Painted { Live = true };
        return new ScreenObject($"Emote {emote.Id}")
        {
            Components = [ground, new Button(), new ButtonClickScaler()],
            Children =
            [
                moving ?? new ScreenObject("Icon") { Fill = new(0), Components = [new ItemGraphic { Item = emote, TakesPointer = false }] },
            ],
        };
    }
}
