using Engine;
using Externals;

namespace Game;

/// <summary>Tells the player that a tile of the blue band has opened.</summary>
public sealed partial class ModeUnlockedDialog : ZuvoBehaviour
{
    public const string Path = "UI/ModeUnlockedDialog";

    [Inject] private readonly IDialog dialog = null!;

    public required Label TitleText { get; init; }

    public required Label DescriptionText { get; init; }

    public required ThingGraphic Picture { get; init; }

    public required Button CloseButton { get; init; }

    /// <param name="title">What has opened.</param>
    /// <param name="description">What it is good for.</param>
    /// <param name="thing">That of its tile, by which the player will find it.</param>
    public void SetDialog(string title, string description, Thing thing) =>
        (TitleText.Text, DescriptionText.Text, Picture.Thing) = (title, description, thing);

    public void CloseDialog() => dialog.CloseDialog();

    protected override void OnStarted() => CloseButton.Clicked += CloseDialog;
}
