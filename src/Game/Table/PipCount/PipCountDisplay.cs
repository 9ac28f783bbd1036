using Board;
using Engine;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>Others ask here when they changed the board without a move.</summary>
public sealed class PipCountRefreshRequester
{
    public event Action? OnPipCountRefreshRequested;

    public void RequestRefresh() => OnPipCountRefreshRequested?.Invoke();
}

/// <summary>How many steps each side still has before it.</summary>
public sealed class PipCountDisplay : Component
{
    private const float SecondsToCome = 0.3f;

    [Inject] private readonly Lazy<GameController> gameController = null!;
    [Inject] private readonly GameLaunchSettings gameLaunchSettings = null!;
    [Inject] private readonly GameBoard gameBoard = null!;
    [Inject] private readonly BoardHomesAndBars homesAndBars = null!;
    [Inject] private readonly GameSceneSetup gameSceneSetup = null!;
    [Inject] private readonly PipColorChangeForwarder pipColorChangeForwarder = null!;
    [Inject] private readonly PipCountRefreshRequester pipCountRefreshRequester = null!;

    /// <summary>In white letters, which are dyed as the board wants them.</summary>
    public required Label ForwardPipCount { get; init; }

    /// <inheritdoc cref="ForwardPipCount"/>
    public required Label ReversedPipCount { get; init; }

    /// <summary>What is counted: its form follows the number.</summary>
    public required Label ForwardPipWord { get; init; }

    /// <inheritdoc cref="ForwardPipWord"/>
    public required Label ReversedPipWord { get; init; }

    /// <summary>All that stands with the counts: transparent until the game begins.</summary>
    public required IReadOnlyList<GroupAlpha> Surroundings { get; init; }

    protected override void OnStarted()
    {
        ForwardPipCount.Text = ReversedPipCount.Text = "";
        ForwardPipCount.Color = ReversedPipCount.Color = gameSceneSetup.Board.PipCountFontColor;
        gameController.Value.OnGamePreStarted += FollowDice;
        gameController.Value.OnGameStarted += RefreshAtStart;
        pipCountRefreshRequester.OnPipCountRefreshRequested += Refresh;
        pipColorChangeForwarder.OnColorChangeRequested += ChangeColor;
    }

    protected override void OnDestroyed()
    {
        pipCountRefreshRequester.OnPipCountRefreshRequested -= Refresh;
        pipColorChangeForwarder.OnColorChangeRequested -= ChangeColor;
        // A table that is left before its first frame has no services any more to ask.
        if (!gameController.IsValueCreated) return;
        gameController.Value.OnGamePreStarted -= FollowDice;
        gameController.Value.OnGameStarted -= RefreshAtStart;
    }

    private void FollowDice()
    {
        foreach (var controller in gameController.Value.Controllers) controller.OnDiceRollStateChange += _ => Refresh();
    }

    private void RefreshAtStart(int starter, bool isStartTurn)
    {
        Refresh();
        foreach (var group in Surroundings) group.FadeTo(1, SecondsToCome);
    }

    private void Refresh()
    {
        RefreshPipCount(ForwardPipCount, ForwardPipWord, ControllerDirection.FORWARD);
        RefreshPipCount(ReversedPipCount, ReversedPipWord, ControllerDirection.REVERSED);
    }

    private void RefreshPipCount(Label text, Label word, ControllerDirection direction)
    {
        int pips = GameBoardRules.GetPipCount(gameBoard, homesAndBars, gameLaunchSettings.GetColorForDirection(direction), direction);
        (text.Text, word.Text) = ($"{pips}", Translator.T(LocKey.PIPS_LABEL, pips));
    }

    /// <summary>Goes over to the letters' colour of another board.</summary>
    private void ChangeColor(SKColor color)
    {
        foreach (var label in (ReadOnlySpan<Label>)[ReversedPipCount, ForwardPipCount])
        {
            Tweens.Kill(label);
            label.ColorTo(color, 0.3f).Ease(Ease.Linear).Delay(0.3f);
        }
    }
}
