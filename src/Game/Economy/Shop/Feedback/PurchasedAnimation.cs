using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>What was bought stands in the sun for a moment, under fireworks.</summary>
public abstract partial class PurchasedAnimation : ZuvoBehaviour
{
    private const float ShowSeconds = 2.2f, EnterSeconds = 0.4f, LeaveSeconds = 0.25f, LingerSeconds = 1.5f;

    private readonly GroupAlpha shade = new() { Alpha = 0 };

    public RectTransform Hero { get; private set; } = null!;

    protected ThingGraphic Picture { get; } = new() { TakesPointer = false };

    protected Label AmountText { get; } = Writing.Line("", Theme.Round(40), At.Center);

    protected void Play(Action? onDone)
    {
        foreach (var sound in RewardStele.Fanfare) sound.Play();
        shade.FadeTo(1, LeaveSeconds);
        Hero.LocalScale = Vector3.Zero;
        Hero.ScaleTo(1, EnterSeconds).Ease(Ease.OutBack);
        RunAfter(ShowSeconds, () =>
        {
            onDone?.Invoke();
            shade.FadeTo(0, LeaveSeconds);
            Hero.ScaleTo(0, LeaveSeconds);
            RunAfter(LingerSeconds, () => SceneObject.Destroy());
        });
    }
}

public sealed class CoinsPurchasedAnimation : PurchasedAnimation
{
    public const string Path = "UI/Misc/CoinsPurchasedAnimation";

    public void StartAnim(long chips, Thing? image, Action? onDone)
    {
        (AmountText.Text, Picture.Thing) = (GameUtil.FormatChips(chips), image ?? Wares.Chest);
        Play(onDone);
    }
}

public sealed class ClubShieldsPurchasedAnimation : PurchasedAnimation
{
    public const string Path = "UI/Misc/ShieldPurchasedAnimation";

    public void StartAnim(Action? onDone)
    {
        (AmountText.SceneObject.Active, Picture.Thing) = (false, Things.Shield);
        Play(onDone);
    }
}
