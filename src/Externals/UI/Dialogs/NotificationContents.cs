using Zuvo.Localization;

namespace Externals;

/// <summary>Stands on the contents of a <see cref="NotificationContainer"/>, and tells it what they need.</summary>
public class NotificationContents : ZuvoBehaviour
{
    /// <summary>A key or the text itself, as is the tip.</summary>
    public required string TitleText { get; init; }

    public string TipText { get; init; } = "";

    public bool MaskEnabled { get; init; } = true;

    public bool DrawOverTitleBar { get; init; }

    public bool ClickOutsideToClose { get; init; } = true;

    public bool CloseButtonEnabled { get; init; }

    protected override void OnStarted()
    {
        var frame = SceneObject.GetComponentInParent<NotificationContainer>()!;
        (frame.ClickOutsideToClose, frame.CloseButtonEnabled) = (ClickOutsideToClose, CloseButtonEnabled);
        (frame.MaskEnabled, frame.DrawContentsOverTitleBar) = (MaskEnabled, DrawOverTitleBar);
        (frame.Title, frame.TipText) = (Translated(TitleText), Translated(TipText));
    }

    private static string Translated(string text) => Translator.Instance.HasKey(text) ? Translator.T(text) : text;
}
