/*
 * Remembers both sides' pip counts and, when a turn ends, shows by how much each has changed.
 * Counts are recorded silently at the start of the game and on a refresh request; only the end of
 * a turn compares the old with the new and passes the two to ShowPipCountChange. That method
 * reuses one label for each direction, made from the template in OnStarted, so it must not be
 * called earlier.
 */
using System.Numerics;
using Board;
using Engine;
using SkiaSharp;

namespace Game;

/// <summary>Lets a number rise that tells how much a side's way has changed.</summary>
public sealed class PipCountChangeDisplay : Component
{
    /// <summary>
    /// Resolved at first use, in OnStarted, which lets OnDestroyed tell whether there was ever a
    /// controller to subscribe to.
    /// </summary>
    [Inject] private readonly Lazy<GameController> gameController = null!;
    [Inject] private readonly GameLaunchSettings gameLaunchSettings = null!;
    [Inject] private readonly GameBoard gameBoard = null!;
    [Inject] private readonly BoardHomesAndBars homesAndBars = null!;
    [Inject] private readonly PipCountRefreshRequester refreshRequester = null!;
    private Label forwardText = null!, reverseText = null!;

    /// <summary>Its sign is a label below it.</summary>
    public required Template<Label> TextTemplate { get; init; }

    public required RectTransform ForwardParent { get; init; }

    public required RectTransform ReverseParent { get; init; }

    public SKColor IncreasePipColor { get; init; }
    public SKColor DecreasePipColor { get; init; }
    public SKColor OpponentIncreasePipColor { get; init; }
    public SKColor OpponentDecreasePipColor { get; init; }

    /// <summary>How far the number rises.</summary>
    public float YOffset { get; init; }

    /// <summary>At the start of the game, then at the end of each turn.</summary>
    public int ForwardPipCount { get; private set; }

    public int ReversePipCount { get; private set; }

    /// <summary>
    /// Counts the board as it lies now, so in the middle of a turn the result can differ from
    /// ForwardPipCount and ReversePipCount, which keep the last record.
    /// </summary>
    public int GetPipCount(ControllerDirection direction) =>
        GameBoardRules.GetPipCount(gameBoard, homesAndBars, gameLaunchSettings.GetColorForDirection(direction), direction);

    public void ShowPipCountChange(ControllerDirection direction, int previousPipCount, int pipCount, bool opponent)
    {
        // From 167 to 159 the change is −8: the label reads 8, the sign below it is a minus, and
        // the colour is that of a decrease. A change of zero returns before anything is touched,
        // so a number still on show runs on.
        int change = pipCount - previousPipCount;
        if (change == 0) return;
        var text = direction == ControllerDirection.FORWARD ? forwardText : reverseText;
        text.Text = $"{Math.Abs(change)}";
        var sign = SignOf(text);
        sign.Text = change > 0 ? "+" : "−";
        sign.Color = text.Color = (change > 0, opponent) switch
        {
            (true, false) => IncreasePipColor,
            (true, true) => OpponentIncreasePipColor,
            (false, false) => DecreasePipColor,
            (false, true) => OpponentDecreasePipColor,
        };
        var place = text.Rect;
        // A run that is still going would move and fade the same labels and switch the text off at
        // its end, in the middle of the new one. For(text) below ties the sequence to the label
        // that is named here.
        Tweens.Kill(text);
        Tweens.Kill(sign);
        // An earlier run leaves the label raised and enlarged to 1.5, or wherever it was stopped,
        // so each run starts again from the same place and size.
        place.AnchoredPosition = Vector2.Zero;
        place.LocalScale = Vector3.One;
        text.Alpha = sign.Alpha = 0.25f;
        Tweens.Sequence().For(text)
            .OnStart(() => text.SceneObject.Active = true)
            .Append(place.AnchorTo(new Vector2(0, YOffset), 0.25f).Ease(Ease.OutBack))
            .Join(text.FadeTo(1, 0.15f).Ease(Ease.OutSine)).Join(sign.FadeTo(1, 0.15f).Ease(Ease.OutSine))
            .Interval(2)
            .Append(text.FadeTo(0, 0.2f).Ease(Ease.InSine)).Join(sign.FadeTo(0, 0.2f).Ease(Ease.InSine))
            .Append(place.ScaleTo(1.5f, 0.2f).Ease(Ease.InSine))
            .OnComplete(() => text.SceneObject.Active = false);
    }

    protected override void OnStarted()
    {
        // The labels come before the subscriptions, because the end of a turn writes to them.
        forwardText = Make(ForwardParent);
        reverseText = Make(ReverseParent);
        gameController.Value.OnGameStarted += RecordAtStart;
        gameController.Value.OnControllerTurnDone += RecordAfterTurn;
        refreshRequester.OnPipCountRefreshRequested += Record;
    }

    protected override void OnDestroyed()
    {
        // The requester is injected directly and can be released in any case, so this stands
        // before the early return.
        refreshRequester.OnPipCountRefreshRequested -= Record;
        // A table that is left before its first frame has no services any more to ask.
        if (!gameController.IsValueCreated) return;
        gameController.Value.OnGameStarted -= RecordAtStart;
        gameController.Value.OnControllerTurnDone -= RecordAfterTurn;
    }

    /// <summary>
    /// The template must have a child, and its first child must carry a label: First throws on an
    /// empty list.
    /// </summary>
    private static Label SignOf(Label text) => text.SceneObject.Children.First().GetComponent<Label>()!;

    private Label Make(RectTransform parent)
    {
        var text = TextTemplate.Create(parent);
        text.SceneObject.Active = false;
        return text;
    }

    private void RecordAtStart(int starter, bool isStartTurn) => Record();

    private void RecordAfterTurn(int controllerId)
    {
        // Kept before Record overwrites them. Both sides are compared after every turn, since one
        // move can change both: a hit shortens the mover's way and lengthens the other's.
        int forward = ForwardPipCount, reverse = ReversePipCount;
        Record();
        ShowPipCountChange(ControllerDirection.FORWARD, forward, ForwardPipCount, opponent: false);
        ShowPipCountChange(ControllerDirection.REVERSED, reverse, ReversePipCount, opponent: true);
    }

    /// <summary>Also when the board was laid anew: nobody has moved those pips.</summary>
    private void Record()
    {
        ForwardPipCount = GetPipCount(ControllerDirection.FORWARD);
        ReversePipCount = GetPipCount(ControllerDirection.REVERSED);
    }
}
