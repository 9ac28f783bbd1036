/*
 * Gives the dialogs of a season their shared services and closes them when the season ends. The
 * subscription lasts from OnCreated to OnDestroyed, so a subclass that overrides either must call
 * the base method, or its dialog would miss the end or stay subscribed.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>A dialog of the running season. It leaves with that.</summary>
public abstract class SeasonDialog : ZuvoBehaviour
{
    [Inject] private readonly BattlePassEndedInformer informer = null!;

    [Inject] protected BattlePassRepresentation Pass { get; private set; } = null!;

    [Inject] protected BattlePassHelper Helper { get; private set; } = null!;

    [Inject] protected DialogManager Dialogs { get; private set; } = null!;

    [Inject] protected IDialog Dialog { get; private set; } = null!;

    /// <summary>There is none at a table, where an advert may open the introduction.</summary>
    [Inject] protected StartSequence? StartSequence { get; private set; }

    protected SeasonHero Hero { get; } = new();

    protected bool HasSeasonEnded => informer.ShouldHideAllDialogs;

    protected override void OnCreated() => informer.OnEnded += Dialog.Withdraw;

    protected override void OnDestroyed() => informer.OnEnded -= Dialog.Withdraw;

    /// <summary>
    /// Needs a loaded PassInfo: the mark only silences the compiler, and a null would throw here.
    /// </summary>
    protected void ShowSeason() => Hero.Show(Helper.GetCurrentSeasonData(), Pass.PassInfo!.SeasonNumber);

    protected void BuyPass() => Dialogs.CreateDialog(SeasonPassPurchaseDialogName.Get());

    protected void BoostPass() => Dialogs.CreateDialog(BattlePassPurchaseBoostDialog.Path);
}
