using Engine;
using Externals;

namespace Game;

/// <summary>For a question that has a look of its own (see <see cref="Notice"/>): exactly one of three things is told, once.</summary>
public sealed class ConfirmationDialogSimple : ZuvoBehaviour
{
    [Inject] private readonly IDialog dialog = null!;
    private Action? onLeft, onRight, onClosed;

    public Button? LeftButton { get; init; }

    public Button? RightButton { get; init; }

    public void Set(Action? onLeftClick, Action? onRightClick, Action? onCloseDialogWithoutChosing = null) =>
        (onLeft, onRight, onClosed) = (onLeftClick, onRightClick, onCloseDialogWithoutChosing);

    public void ClearCallbacks() => Set(null, null);

    protected override void OnCreated()
    {
        LeftButton?.Clicked += () => Choose(onLeft);
        RightButton?.Clicked += () => Choose(onRight);
        dialog.OnFadingOut += () => Tell(onClosed);
    }

    private void Choose(Action? answer)
    {
        Tell(answer);
        dialog.CloseDialog();
    }

    private void Tell(Action? answer)
    {
        ClearCallbacks();
        answer?.Invoke();
    }
}
