using Engine;
using Externals;

namespace Game;

/// <summary>A ware of the store that costs nothing, and comes again after a wait.</summary>
public abstract class FreeStoreItem : ZuvoBehaviour
{
    private readonly Price coins = BonusLook.Sum(letters: 22), charges = BonusLook.Sum(Things.Bolt, 22);
    private readonly GlazedButton button = new() { Kind = ButtonKind.Sea };
    private readonly GroupAlpha picture = new();
    private (string Text, string Sign) call;
    private long? shownSeconds = -1;

    /// <summary>None when it can be had.</summary>
    protected abstract TimeSpan? WaitLeft { get; }

    protected abstract (long Coins, int Charges) Reward { get; }

    protected abstract void Claim();

    protected ScreenObject Card(Thing thing, string text, string sign = "")
    {
        call = (text, sign);
        var sums = BonusLook.Line(40, coins, charges).Placed(At.Bottom, 0, 62, StallLook.WareWidth, 40);
        var ware = StallLook.Ware(GetType().Name, thing, new Label(), button, sums);
        ware.GetComponentInChildren<ThingGraphic>(includeInactive: true)!.SceneObject.AddComponent(picture);
        ware.AddComponent(this);
        return ware;
    }

    protected override void OnStarted() => button.Clicked += Claim;

    protected override void OnUpdated()
    {
        var wait = WaitLeft;
        long? seconds = (long?)wait?.TotalSeconds;
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        (coins.SceneObject.Active, coins.Amount) = (Reward.Coins > 0, GameUtil.FormatChips(Reward.Coins));
        (charges.SceneObject.Active, charges.Amount) = (Reward.Charges > 0, GameUtil.FormatChips(Reward.Charges));
        (button.Text, button.Sign) =
            wait is { } left ? (Countdown.Clock(left, left.TotalHours < 1 ? "{1:00}:{2:00}" : Countdown.ClockFormat), "") : call;
        if (button.Interactable == wait is null) return;
        button.Interactable = wait is null;
        picture.FadeTo(wait is null ? 1 : 0.5f, 0.35f).Ease(Ease.OutSine);
    }
}
