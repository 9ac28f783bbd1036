using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// The player's level and his way to the next. It follows him by itself; a new level is shown as a bar that runs full and
/// begins again.
/// </summary>
public sealed class UserXpBar : Component
{
    private const float FillTime = 0.5f, FullTime = 0.125f;

    [Inject] private readonly UserExpRepresentation userExp = null!;

    /// <summary>A <see cref="DisplayTooltipUponTouch"/> beside it is given the exact figures.</summary>
    public required ProgressBar ExpSlider { get; init; }

    public LevelSeal? LevelSeal { get; init; }

    public Label? LevelText { get; init; }

    public Label? PercentageProgressText { get; init; }

    /// <summary>Meanwhile new values are only noted; released, the bar moves on to them.</summary>
    public bool IsPaused
    {
        get;
        set
        {
            field = value;
            if (!value) SetVisible(Level, Xp, XpToLevelUp, instant: false);
        }
    }

    public int Level { get; private set; }

    public int Xp { get; private set; }

    public int XpToLevelUp { get; private set; }

    public int VisibleLevel { get; private set; }

    public int VisibleXp { get; private set; }

    public int VisibleXpToLevelUp { get; private set; }

    public void Set(int level, int xp, int xpToLevelUp, bool instant)
    {
        (Level, Xp, XpToLevelUp) = (level, xp, xpToLevelUp);
        ExpSlider.GetComponent<DisplayTooltipUponTouch>()?.Text = Translator.T(LocKey.TOOLTIP_XP, level, xp, xpToLevelUp);
        if (!IsPaused) SetVisible(level, xp, xpToLevelUp, instant);
    }

    /// <summary>Shows values without noting them, paused or not.</summary>
    public void SetVisible(int level, int xp, int xpToLevelUp, bool instant)
    {
        var (levelBefore, xpToLevelUpBefore) = (VisibleLevel, VisibleXpToLevelUp);
        (VisibleLevel, VisibleXp, VisibleXpToLevelUp) = (level, xp, xpToLevelUp);
        // At the highest level nothing is needed any more.
        float end = xpToLevelUp > 0 ? xp / (float)xpToLevelUp : 1;
        Tweens.Kill(ExpSlider);
        if (instant || level <= levelBefore) ShowLevel(level);
        if (instant)
        {
            ExpSlider.FillAmount = end;
            ShowPercentage(xp, xpToLevelUp);
            return;
        }
        var moves = Tweens.Sequence().For(ExpSlider);
        float start = ExpSlider.FillAmount;
        if (level > levelBefore)
        {
            moves.Append(Fill(start, 1, xpToLevelUpBefore).Ease(Ease.InOutSine)).Interval(FullTime).Call(() => ShowLevel(level));
            start = 0;
        }
        moves.Append(Fill(start, end, xpToLevelUp).Ease(Ease.OutSine));
    }

    protected override void OnCreated()
    {
        userExp.OnExpChange += Follow;
        Set(userExp.Level, userExp.Exp, userExp.ExpToLevelUp, instant: true);
    }

    protected override void OnDestroyed() => userExp.OnExpChange -= Follow;

    private void Follow() => Set(userExp.Level, userExp.Exp, userExp.ExpToLevelUp, instant: false);

    private Tween<float> Fill(float from, float to, int xpToLevelUp) => Tweens.Value(from, to, FillTime, share =>
    {
        ExpSlider.FillAmount = share;
        ShowPercentage((int)MathF.Round(share * xpToLevelUp), xpToLevelUp);
    });

    private void ShowLevel(int level)
    {
        LevelSeal?.Level = level;
        LevelText?.Text = level.ToString();
    }

    private void ShowPercentage(int xp, int xpToLevelUp) =>
        PercentageProgressText?.Text = Percentage.Of(xpToLevelUp > 0 ? xp * 100L / xpToLevelUp : 100);
}
