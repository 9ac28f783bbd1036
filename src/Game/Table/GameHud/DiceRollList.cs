using Board;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// The dice of the running turn, beside the board: those that were played are greyed. Either player has a list, and only that
/// of the one who plays is shown.
/// </summary>
public sealed class DiceRollList : Component
{
    private const int DiceOfDouble = 4;

    private bool isShown, userRoll;

    /// <summary>Of the local player's list only.</summary>
    public event Action? OnPlayerShowStart;

    public event Action? OnPlayerShown;
    public event Action? OnPlayerHideStart;
    public event Action? OnPlayerHidden;

    public required Side Player { get; init; }

    public required Side Opponent { get; init; }

    public float FadeDuration { get; init; } = 1;

    public Ease InEase { get; init; } = Ease.OutSine;

    public Ease OutEase { get; init; } = Ease.InSine;

    public AudioUnit? DoubleRollSound { get; init; }

    /// <summary>Shows the dice of a player's turn, and which of them are left.</summary>
    public void ShowOrRefresh(DiceRollState state, ControllerBase controller)
    {
        userRoll = controller.Direction == ControllerDirection.FORWARD;
        var side = Current;
        if (state.Rolls.Count == DiceOfDouble && !isShown) GreetDouble(side);
        FadeIn(side);
        for (int i = 0; i < side.Items.Count; i++)
        {
            var item = side.Items[i];
            if (i >= state.Rolls.Count) item.Hide();
            // One that was played before the player came back has nothing to announce.
            else if (i < 2 || item.IsShown || state.Rolls[i].Consumed) item.ShowOrRefresh(state.Rolls[i].Value, state.Rolls[i].Consumed);
            else item.ShowWithAnimation(state.Rolls[i].Value);
        }
    }

    public void Hide()
    {
        if (!isShown) return;
        isShown = false;
        bool isPlayers = userRoll;
        var (group, items, _) = Current;
        if (isPlayers) OnPlayerHideStart?.Invoke();
        Tweens.Kill(group);
        group.FadeTo(0, FadeDuration).Ease(OutEase).OnComplete(() =>
        {
            group.SceneObject.Active = false;
            foreach (var item in items) item.Hide();
            if (isPlayers) OnPlayerHidden?.Invoke();
        });
    }

    private Side Current => userRoll ? Player : Opponent;

    private void FadeIn(Side side)
    {
        if (isShown) return;
        isShown = true;
        bool isPlayers = userRoll;
        var group = side.CanvasGroup;
        Tweens.Kill(group);
        group.SceneObject.Active = true;
        if (isPlayers) OnPlayerShowStart?.Invoke();
        group.FadeTo(1, FadeDuration).Ease(InEase).OnComplete(() =>
        {
            if (isPlayers) OnPlayerShown?.Invoke();
        });
    }

    private void GreetDouble(Side side)
    {
        Tweens.Kill(side.DoubleRoll);
        Tweens.Sequence().For(side.DoubleRoll).Append(side.DoubleRoll.FadeTo(1, 0.5f)).Interval(1.5f).Append(side.DoubleRoll.FadeTo(0, 0.5f));
        DoubleRollSound?.Play();
    }

    /// <summary>The list of one player.</summary>
    /// <param name="CanvasGroup">Fades it; hidden at first.</param>
    /// <param name="Items">Four, all hidden at first.</param>
    /// <param name="DoubleRoll">The badge that greets a double; transparent at first.</param>
    public sealed record Side(GroupAlpha CanvasGroup, IReadOnlyList<DiceRollListItem> Items, GroupAlpha DoubleRoll);
}
