/*
 * Holds an offer's content back until its picture has arrived. OnCreated hides the content, Load
 * asks for the picture, and Arrive either reveals everything or closes the dialog. The owner must
 * call Load, or the spinner stays.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Fetches an offer's picture. The dialog's content waits for it, and without it the dialog closes.</summary>
public sealed class OfferPicture : ZuvoBehaviour
{
    private const float TimeoutSeconds = 6, FadeSeconds = 0.15f;

    [Inject("WebContentLoaderDiskWebOffers")] private readonly IWebContentLoaderDisk loader = null!;
    [Inject] private readonly ServerAddress server = null!;
    [Inject] private readonly IDialog dialog = null!;

    public required Action<Picture> Show { get; init; }

    public required GroupAlpha Content { get; init; }

    public required SceneObject LoadingPanel { get; init; }

    public void Load(CommonWebImageOfferData? data)
    {
        if (data?.ImageAddress(server) is { Length: > 0 } address)
            loader.LoadContent(address, bytes => bytes.ToTexture2d(Arrive), TimeoutSeconds);
        else dialog.CloseDialog();
    }

    /// <summary>
    /// Invisible content could still be pressed, so it is barred from input as well.
    /// </summary>
    protected override void OnCreated() => (Content.Alpha, Content.Interactable) = (0, false);

    private void Arrive(Picture? picture)
    {
        // The answer may come after the player has closed the dialog.
        if (IsDestroyed) return;
        if (picture is null)
        {
            dialog.CloseDialog();
            return;
        }
        // Drawn before the fade, so the content never appears with an empty frame.
        Show(picture);
        (LoadingPanel.Active, Content.Interactable) = (false, true);
        Content.FadeTo(1, FadeSeconds).Ease(Ease.OutSine);
    }
}
