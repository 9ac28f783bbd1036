using System.Globalization;
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// A counter. It knows the real sum, and shows it unless it is paused: then it shows what flights make of its old one. While
/// something flies, its object stands clear of the dialogs that cover it.
/// </summary>
public abstract class EarningTarget : ZuvoBehaviour, IEarningTarget
{
    /// <summary>After the last hit: the climb ends, and the new sum can be read.</summary>
    private const float LingerSeconds = 0.8f;

    [Inject] private readonly EarningAnimatorManager earningAnimatorManager = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    private AboveDialogs? lift;
    private long currency, visibleCurrency;
    private bool paused;
    private SKColor? textColor;
    private int flights;

    public event Action<long>? VisibleCurrencyChanged;

    /// <summary>Shows the sum. A counter has this or a <see cref="Purse"/>.</summary>
    public Label? CurrencyText { get; init; }

    public Purse? Purse { get; init; }

    /// <summary>Flights aim at its pivot.</summary>
    public Transform AnimationTarget { get => field ?? Transform; init; }

    public Transform? ScaleTarget { get; init; }

    /// <summary>With the sum as {0} and the kind's limit as {1}.</summary>
    public string TextFormatOverride { get; init; } = "";

    /// <summary>Writes the kind's limit behind the sum.</summary>
    public bool ShowMax { get; init; }

    public abstract EarningKind EarningKind { get; }

    public long Currency
    {
        get => currency;
        set
        {
            currency = value;
            if (!paused) SetVisibleCurrency(value);
        }
    }

    public bool Paused
    {
        get => paused;
        set
        {
            paused = value;
            if (!paused) SetVisibleCurrency(currency);
        }
    }

    public long VisibleCurrency { get => visibleCurrency; set => SetVisibleCurrency(value); }

    internal bool IsBusy => paused || flights > 0;

    public void SetVisibleCurrency(long amount)
    {
        visibleCurrency = amount;
        VisibleCurrencyChanged?.Invoke(amount);
        ChangeText(visibleCurrency);
    }

    /// <summary>A paused counter takes it on with its next sum.</summary>
    public void SetTextColor(SKColor color)
    {
        textColor = color;
        (CurrencyText ?? Purse?.Sum)?.Markup = true;
        if (!paused) ChangeText(visibleCurrency);
    }

    public void ResetTextColor()
    {
        textColor = null;
        ChangeText(visibleCurrency);
    }

    public string GetFinalCurrencyString(long amount)
    {
        string sum = CoinFormats.ComaSeparated(amount);
        return textColor is { } color ? $"<color=#{color.Red:X2}{color.Green:X2}{color.Blue:X2}>{sum}</color>" : sum;
    }

    public virtual void OnAnimationStart(bool playSounds)
    {
        flights++;
        if (IsActive && dialogManager.CreatedDialogCount > 0) (lift ??= new AboveDialogs(SceneObject)).Raise();
    }

    public virtual void OnTargetScaled(bool playSounds) { }

    public virtual void OnFirstParticleHit(bool playSounds) { }

    public virtual void OnParticleHit(bool accepted, bool playSounds) { }

    public virtual void OnParticleSpawned(bool playSounds) { }

    public virtual void OnLastParticleHit(bool playSounds) => Run.After(LingerSeconds, () =>
    {
        if (--flights == 0 && this.Exists()) lift?.Lower(fades: dialogManager.CreatedDialogCount > 0);
    });

    protected virtual void ChangeText(long amount)
    {
        if (IsDestroyed) return;
        CurrencyText?.Text = TextOf(amount);
        Purse?.Format = TextOf;
        Purse?.Amount = amount;
    }

    protected override void OnEnabled() => earningAnimatorManager.AddTarget(this);

    protected override void OnDisabled() => earningAnimatorManager.RemoveTarget(this);

    private string TextOf(long amount)
    {
        string sum = GetFinalCurrencyString(amount);
        if (TextFormatOverride.Length > 0) return string.Format(CultureInfo.InvariantCulture, TextFormatOverride, sum, EarningKind.Limit);
        return ShowMax && EarningKind.HasLimit ? $"{sum}/{EarningKind.Limit}" : sum;
    }
}
