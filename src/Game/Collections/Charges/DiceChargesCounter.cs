using System.Numerics;
using DataMainServer.AuthFeatures;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>
/// The counter of charges where they are used up or poured in: a bar shows how full it is, and it turns red when few are left.
/// </summary>
public sealed class DiceChargesCounter : UserChargesText
{
    public const float Width = 144, Height = CounterLook.Height;

    private const int Few = 20;

    [Inject] private readonly ChargesManager charges = null!;
    [Inject] private readonly FeatureAuthStateRepStorage<InitialChargesOffer> initialOffer = null!;
    private readonly ProgressBar bar = new() { TakesPointer = false };

    public required TextParticleHitEffect Flash { get; init; }

    public bool VisibleIsMax => VisibleCurrency >= charges.FreeChargeLimit;

    /// <summary>Stands in the middle of its parent until it is placed.</summary>
    public static ScreenObject Build(float width = Width)
    {
        var sum = Writing.Line("", Theme.Round(19), At.Center);
        var bolt = new ScreenObject("Bolt")
        {
            Place = (At.Left, 4, 0, 34, 34), Rect = { Pivot = At.Center, AnchoredPosition = new(22, 0) },
            Components = [new ThingGraphic { Thing = Things.Bolt }],
        };
        var flash = TextParticleHitEffect.Build();
        var place = new ScreenObject("Charges") { Place = (At.Center, 0, 0, width, Height), Rect = { Hub = At.Center } };
        var counter = new DiceChargesCounter
        {
            CurrencyText = sum, AnimationTarget = bolt.Rect, ScaleTarget = place.Rect, Flash = flash.GetComponent<TextParticleHitEffect>()!,
        };
        place.AddComponent(new Panel { Radius = Height / 2 });
        place.AddComponent(new BrieflyShownText());
        place.AddComponent(counter);
        ScreenObject[] parts =
        [
            flash, bolt, new ScreenObject("Sum") { Fill = new(38, 4, 12, 16), Components = [sum] },
            new ScreenObject("Bar") { Fill = new(42, 33, 18, 8), Components = [counter.bar] },
        ];
        foreach (var part in parts) part.Transform.SetParent(place.Transform, keepWorldPlace: false);
        return place;
    }

    public override void OnParticleHit(bool accepted, bool playSounds)
    {
        if (IsDestroyed) return;
        Flash.Play(accepted);
        base.OnParticleHit(accepted, playSounds);
        if (!accepted || !VisibleIsMax) return;
        GetComponent<BrieflyShownText>()!
            .ShowScreenPos("+1", RectTransformUtils.GetRectCenterScreenPosition(AnimationTarget.Rect) - new Vector2(0, 32));
    }

    protected override void OnCreated()
    {
        initialOffer.OnChanged += Rewrite;
        base.OnCreated();
    }

    protected override void OnDestroyed()
    {
        initialOffer.OnChanged -= Rewrite;
        base.OnDestroyed();
    }

    /// <summary>Who has never bought charges lives within the limit of the free ones, and is shown it.</summary>
    protected override void ChangeText(long amount)
    {
        if (IsDestroyed) return;
        int limit = charges.FreeChargeLimit;
        bool showsLimit = initialOffer.Data is { OfferPurchased: false } && amount <= limit;
        CurrencyText!.Text = CoinFormats.ComaSeparated(amount) + (showsLimit ? $"/{limit}" : "");
        CurrencyText.Style = CurrencyText.Style with { Color = amount <= Few ? Theme.TerracottaDeep : Theme.Ink };
        (bar.FillAmount, bar.Tone) = (Math.Clamp(amount / MathF.Max(1, limit), 0, 1), amount <= Few ? Theme.Terracotta : Theme.Sea);
    }

    private void Rewrite() => ChangeText(VisibleCurrency);
}

/// <summary>A counter lights up when a charge reaches it: green when it is taken, red and with sparks when it bounces off.</summary>
public sealed class TextParticleHitEffect : Component
{
    private const float Seconds = 0.6f;
    private const int Sparks = 13;

    private readonly Painted glow = new() { Draw = PaintGlow, Alpha = 0, TakesPointer = false };
    private readonly ParticleEmitter sparks = new()
    {
        PlaysWhenEnabled = false, Lifetime = (0.3f, 0.6f), Speed = (80, 200), Drag = 2, Size = (8, 14), Color = Theme.Terracotta,
        Draw = Burst.PaintSpark,
    };

    /// <summary>Fills a counter that is shaped like a pill.</summary>
    public static ScreenObject Build()
    {
        var effect = new TextParticleHitEffect();
        return new ScreenObject("Flash")
        {
            Fill = new(0), Components = [effect, effect.glow],
            Children = [new ScreenObject("Sparks") { Place = (At.Left, 22, 0, 1, 1), Components = [effect.sparks] }],
        };
    }

    public void Play(bool accepted)
    {
        if (!IsActive) return;
        if (!accepted) sparks.Emit(Sparks);
        Tweens.Kill(glow);
        glow.Color = accepted ? Theme.Leaf : Theme.Terracotta;
        glow.Alpha = accepted ? 0.45f : 0.6f;
        glow.FadeTo(0, Seconds).Ease(Ease.InSine);
    }

    private static void PaintGlow(SKCanvas canvas, SKSize size)
    {
        using var pill = Shape.Round(SKRect.Create(size), size.Height / 2);
        canvas.Fill(pill, SKColors.White);
    }
}
