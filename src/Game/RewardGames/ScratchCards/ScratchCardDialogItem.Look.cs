using System.Numerics;
using DataMainServer.GameEvents;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class ScratchCardDialogItem
{
    public const float Width = 960, Height = 596;

    private const float Side = 28, Column = 304, SlideSeconds = 0.45f, Offstage = 1500;

    /// <summary>The free card, then the paid ones; the last serves all higher tiers.</summary>
    private static readonly (SKColor Tone, Thing Subject, SKColor Edge)[] Designs =
    [
        (Theme.Sea, Things.Boat, Theme.Plaster), (Theme.Leaf, Things.Lemon, Theme.Leaf), (Theme.Aegean, Things.Amphora, Theme.Aegean),
        (Theme.Bloom, Things.Crown, Theme.Lemon),
    ];

    private ScratchCardPacks packs = null!;

    private ScreenObject Rule { get; init; } = null!;

    private ScreenObject Prize { get; init; } = null!;

    public static Template<ScratchCardDialogItem> TemplateOf(int tier) =>
        new(() => Build(Designs[Math.Clamp(tier, 0, Designs.Length - 1)]));

    /// <summary>Slides away, and is gone.</summary>
    public Tween FadeOut()
    {
        GameSounds.Named("CardSlides").Play();
        return Rect.AnchorXTo(-Offstage, SlideSeconds).Ease(Ease.InBack).OnComplete(SceneObject.Destroy);
    }

    private static ScreenObject Build((SKColor Tone, Thing Subject, SKColor Edge) design)
    {
        const float right = Side + Column + 24, foot = 504, middle = right + (ScratchCardScratcher.Width / 2);
        Label time = StallLook.SlipWords("", 16), prize = Writing.Line("", Theme.Round(44), At.Center);
        var timer = StallLook.Slip("Timer", time, Theme.Ink).Placed(At.TopLeft, Side + 88, -365, 128, 30);
        timer.AddComponent(TallDialog.Letters(time, 19));
        timer.AddComponent(new GameEventEnableSceneObjectUpdate { ForEvent = GameEventId.SCRATCH_CARD });
        var card = new ScratchCardDialogItem
        {
            Scratcher = ScratchCardScratcher.Build(design.Tone), BuyButton = new GlazedButton { Kind = ButtonKind.Lemon },
            HighestPrizeText = Writing.Line("", Theme.Round(42), At.Center), MultiplierText = StallLook.SlipWords("", 24),
            Timer = timer.AddComponent(OfferLook.Timer(time)), PrizeText = prize,
            Rule = Line("Rule", right, foot + 8, ScratchCardScratcher.Width, 48,
                Writing.Line(LocText.MATCH_3_AND_WIN, Theme.Round(26), At.Center)),
            Prize = new ScreenObject("Prize")
            {
                Active = false, Box = (middle - 210, foot - 2, 420, 70), Rect = { Hub = At.Center },
                Components = [new Well { Tone = Theme.Lemon }],
                Children =
                [
                    new ScreenObject("Coin") { Place = (At.Left, 14, 1, 52, 52), Components = [new ThingGraphic()] },
                    new ScreenObject("Sum") { Fill = new(66, 0, 24, 0), Components = [prize] },
                ],
            },
        };
        card.Scratcher.Rect.Box(right, 52, ScratchCardScratcher.Width, ScratchCardScratcher.Height);
        var face = new ScreenObject("Face")
        {
            Active = false, Fill = new(0), Rect = { Hub = At.Center },
            Components = [new Painted { Draw = (canvas, size) => PaintCard(canvas, size, design.Edge), Reach = Surfaces.SlabReach }],
            Children =
            [
                Line("Title", Side, 26, Column, 48, Writing.Line(LocText.SCRATCH_N_WIN, Theme.Round(32), At.Center)),
                Line("Mosaic", Side + 4, 84, Column - 8, Column - 8,
                    new MosaicGraphic(design.Tone.Shade(0.3f), 24, design.Subject, stone: 7.4f)),
                StallLook.Slip("Multiplier", card.MultiplierText, Theme.Terracotta).Placed(At.TopLeft, Side - 8, -76, 112, 42), timer,
                Line("UpTo", Side, 418, Column, 28, Writing.Line(LocText.PRIZES_UP_TO, Theme.Plain(20), At.Center)),
                Line("Highest", Side, 448, Column, 56, card.HighestPrizeText),
                Line("EveryCard", Side, foot + 16, Column, 32, Writing.Line(LocText.EVERY_CARD_WINS_TEXT, Theme.Strong(19), At.Center)),
                card.Scratcher.SceneObject, card.Rule, card.Prize,
                Line("BuyCard", middle - 150, 52 + (ScratchCardScratcher.Height / 2) - 38, 300, 76, card.BuyButton),
            ],
        }.InReadingOrder();
        card.packs = new ScratchCardPacks(face);
        return new ScreenObject("ScratchCard")
        {
            Place = (At.Center, Offstage, -20, Width, Height), Components = [card],
            Children = [face, card.packs.Build(design.Tone, design.Subject)],
        };

        static ScreenObject Line(string name, float x, float y, float width, float height, Component part) =>
            new(name) { Box = (x, y, width, height), Rect = { Hub = At.Center }, Components = [part] };
    }

    private static void PaintCard(SKCanvas canvas, SKSize size, SKColor edge)
    {
        using var slab = Shape.Round(SKRect.Create(size), Theme.DialogRadius);
        Surfaces.Slab(canvas, slab);
        canvas.Rim(slab, 9, edge.Tint(0.25f), edge);
    }

    private Tween FadeIn()
    {
        GameSounds.Named("CardSlides").Play();
        return Rect.AnchorXTo(0, SlideSeconds).Ease(Ease.OutCubic);
    }

    /// <summary>The button makes way, and the sand is shaken even.</summary>
    private Tween Warmup()
    {
        packs.Open();
        BuyButton.Interactable = false;
        GameSounds.Named("RewardRises").Play();
        return Tweens.Sequence().For(this)
            .Append(BuyButton.Rect.ScaleTo(0, 0.2f).Ease(Ease.InBack)).Call(() => BuyButton.SceneObject.Active = false)
            .Append(Scratcher.Rect.ShakePosition(new Vector3(6, 2, 0), 0.4f));
    }

    private void RevealPrize()
    {
        (Rule.Active, Prize.Active, Prize.Rect.LocalScale) = (false, true, Vector3.Zero);
        Prize.Rect.ScaleTo(1, 0.35f).Ease(Ease.OutBack);
    }
}
