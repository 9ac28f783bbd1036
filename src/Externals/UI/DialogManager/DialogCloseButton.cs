using Engine;

namespace Externals;

/// <summary>On a button of a dialog: the button closes it.</summary>
public sealed class DialogCloseButton : Component
{
    [Inject] private IDialog dialog = null!;

    protected override void OnCreated() => GetComponent<Button>()!.Clicked += dialog.CloseDialog;
}
