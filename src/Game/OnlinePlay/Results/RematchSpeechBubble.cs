using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// What the opponent says to another game. Its object is switched off until he says something. It lies above the news of the game's end, but not
/// above other dialogs.
/// </summary>
public sealed class RematchSpeechBubble : Component
{
    private const float InSeconds = 0.25f, OutSeconds = 0.5f;

    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly IDialog dialog = null!;
    private ScreenCanvas canvas = null!;

    public required Label MessageText { get; init; }

    public required GroupAlpha CanvasGroup { get; init; }

    public required SpeechBubbleGraphic Ground { get; init; }

    public required SortingOverride Front { get; init; }

    /// <summary>Of the screen: so wide at least, it has room for the bubble beside the dialog.</summary>
    public required float RoomyWidth { get; init; }

    public required Action<RectTransform> PutBeside { get; init; }

    public required Action<RectTransform> PutAbove { get; init; }

    public bool IsShown { get; private set; }

    public void Show(string message)
    {
        (IsShown, MessageText.Text, SceneObject.Active) = (true, message, true);
        Tweens.Kill(SceneObject);
        (Rect.LocalScale, CanvasGroup.Alpha) = (Vector3.Zero, 0);
        Rect.ScaleTo(1, InSeconds).Ease(Ease.OutBack);
        CanvasGroup.FadeTo(1, InSeconds).Ease(Ease.OutSine);
    }

    public void Hide()
    {
        IsShown = false;
        Tweens.Kill(SceneObject);
        Rect.ScaleTo(0, OutSeconds).Ease(Ease.InBack);
        CanvasGroup.FadeTo(0, OutSeconds).Ease(Ease.InSine).OnComplete(() => SceneObject.Active = false);
    }

    protected override void OnEnabled()
    {
        canvas = SceneObject.GetComponentInParent<ScreenCanvas>()!;
        canvas.Rect.Reshaped += Fit;
        dialogManager.OnDialogAdded += FollowDialogs;
        dialogManager.OnDialogRemoved += FollowDialogs;
        Fit();
        FollowDialogs(dialog);
    }

    protected override void OnDisabled()
    {
        canvas.Rect.Reshaped -= Fit;
        dialogManager.OnDialogAdded -= FollowDialogs;
        dialogManager.OnDialogRemoved -= FollowDialogs;
    }

    private void FollowDialogs(IDialog changed) => Front.Enabled = dialogManager.ForemostDialog == dialog;

    private void Fit()
    {
        bool isRoomy = canvas.Rect.Width >= RoomyWidth;
        (isRoomy ? PutBeside : PutAbove)(Rect);
        Rect.Hub = Ground.Tip = isRoomy ? At.Right : At.Bottom;
    }
}
