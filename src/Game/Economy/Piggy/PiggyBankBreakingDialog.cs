/*
 * Plays the bursting of a piggy and shows the sum it held. Open creates the dialog and sets the
 * sum before handing it back. Once started, a single tween sequence shakes the piggy twice, swells
 * it, swaps it for shards, fades the coins in and closes the dialog.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>A piggy trembles, swells and bursts, and what it held is told. The dialog goes by itself.</summary>
public sealed partial class PiggyBankBreakingDialog : ZuvoBehaviour
{
    public const string Path = "UI/PiggyBank/PiggyBankBreakingDialog", SecretPath = "UI/PiggyBank/PiggySecretEventBankBreakingDialog";

    /// <summary>
    /// Build sizes the shards by this too, so the swelling and the burst keep matching when it
    /// changes.
    /// </summary>
    private const float SwollenScale = 1.5f;

    [Inject] private readonly IDialog dialog = null!;

    public required SceneObject PiggyRoot { get; init; }

    public required Shards ExplosionEffect { get; init; }

    public required Label CoinsText { get; init; }

    public required GroupAlpha CoinsGroup { get; init; }

    public static IDialog Open(DialogManager dialogs, string path, long coins)
    {
        var dialog = dialogs.CreateDialog(path);
        // The path must lead to a dialog with this component somewhere inside; it is found even on
        // an inactive object.
        dialog.SceneObject.GetComponentInChildren<PiggyBankBreakingDialog>(includeInactive: true)!.Set(coins);
        return dialog;
    }

    public void Set(long piggyBankCoins) => CoinsText.Text = $"+{GameUtil.FormatChips(piggyBankCoins)}";

    protected override void OnStarted() => Tweens.Sequence()
        .Call(Rattle).Append(Shake())
        .Call(Rattle).Append(Shake())
        .Append(PiggyRoot.Transform.ScaleTo(SwollenScale, 0.15f).Ease(Ease.InBack))
        .Call(Burst)
        .Append(CoinsGroup.FadeTo(1, 0.25f).Ease(Ease.InSine))
        .Interval(2.5f)
        .Call(dialog.CloseDialog)
        .For(this);

    private static void Rattle() => GameSounds.Named("PiggyRattles").Play();

    private Tween Shake() => PiggyRoot.Transform.ShakeTurn(new Vector3(0, 0, 30), 1);

    private void Burst()
    {
        (PiggyRoot.Active, ExplosionEffect.SceneObject.Active) = (false, true);
        GameSounds.Named("PiggyBreaks").Play();
        // Runs beside the sequence, which does not wait for it. Its 1.5 ends before the 0.25 + 2.5
        // = 2.75 that pass until the dialog closes.
        Tweens.Value(0f, 1f, 1.5f, progress => ExplosionEffect.Progress = progress).Ease(Ease.Linear).For(this);
    }
}
