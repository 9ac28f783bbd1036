using Engine;

namespace Externals;

/// <summary>Stands above a button that is known only by its tag, and makes it close the dialog.</summary>
public sealed class DialogCloseButton_LookupTag : Component
{
    [Inject] private IDialog dialog = null!;

    public LookupTag.Tags LookupTag { get; set; } = Externals.LookupTag.Tags.Close;

    /// <summary>False takes the button away: the dialog is closed by other means.</summary>
    public bool EnableButton { get; set; } = true;

    protected override void OnCreated()
    {
        if (this.LookupWithTag<Button>(LookupTag) is not { } button) return;
        button.Clicked += dialog.CloseDialog;
        button.SceneObject.Active = EnableButton;
    }
}
