using System.Globalization;
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>
/// A short message that slides in from the edge at which it stands, stays long enough to be read, and slides out again. One
/// after the other is shown on the same object.
/// </summary>
public class InGameNotificationBase : ZuvoBehaviour
{
    private const int maxMessageLength = 40;

    private Vector2 notificationFadeInPos;
    private Routine? animateInRoutine;
    private Action? onClick;

    /// <summary>The message has left the screen.</summary>
    public event Action? OnComplete;

    /// <summary>What slides.</summary>
    public required RectTransform NotificationPanel { get; init; }

    /// <summary>Takes the colour of the message. It stands for those that bring no picture of their own.</summary>
    public required Graphic BackgroundColorImg { get; init; }

    /// <summary>On it: what kind of message this is.</summary>
    public SignGraphic? Sign { get; init; }

    public required Label NormalNotificationText { get; init; }

    /// <summary>Hidden with its object for messages without a picture.</summary>
    public required Image Image { get; init; }

    /// <summary>Covers the panel.</summary>
    public required Button PanelButton { get; init; }

    /// <summary>Gives the panel its size and its resting place on the screen of the moment; each message is settled anew.</summary>
    public Action? Settle { get; init; }

    public float FadeInTime { get; init; } = 0.5f;

    public float FadeOutTime { get; init; } = 0.5f;

    /// <summary>From there to beyond the edge, together with its shadow.</summary>
    public required Func<Vector2> WayOut { get; init; }

    private Vector2 FadeOutPos => notificationFadeInPos + WayOut();

    /// <param name="text">Ready to be read.</param>
    /// <param name="displayTime">Seconds from the beginning of its way in to the beginning of its way out.</param>
    /// <param name="notificationType">Gives the colour.</param>
    /// <param name="imageToUse">Beside the text.</param>
    /// <param name="extraData">For views that show more.</param>
    /// <param name="backgroundColorToUse">Instead of the type's.</param>
    /// <param name="onClick">Instead of sliding out.</param>
    /// <param name="truncate">Long texts are cut.</param>
    public void Notify(
        string text, float displayTime, InGameNotificationType notificationType, Picture? imageToUse = null, object? extraData = null,
        SKColor? backgroundColorToUse = null, Action? onClick = null, bool truncate = false)
    {
        if (truncate) text = Truncate(text);
        Image.SceneObject.Active = imageToUse is not null;
        Image.Picture = imageToUse;
        BackgroundColorImg.Color = backgroundColorToUse ?? ColorOf(notificationType);
        BackgroundColorImg.SceneObject.Active = imageToUse is null && extraData is null;
        Sign?.Sign = SignOf(notificationType);
        NormalNotificationText.Text = text.ReplaceLineEndings(" ");
        NormalNotificationText.Alignment = WritingDirection.IsFromRight(text) ? At.Right : At.Left;
        this.onClick = onClick;
        AfterDisplay(extraData);
        NotificationPanel.SceneObject.Active = false;
        animateInRoutine = RunNextFrame(() => Slide(displayTime));
    }

    /// <summary>Counted as a reader would: an emoji is one character, and is never cut in two.</summary>
    public static string Truncate(string text) => new StringInfo(text) is { LengthInTextElements: > maxMessageLength } whole
        ? whole.SubstringByTextElements(0, maxMessageLength) + "..."
        : text;

    /// <summary>Sends the message away before its time.</summary>
    public void CompleteWithAnimation()
    {
        animateInRoutine?.Stop();
        Tweens.Kill(NotificationPanel);
        NotificationPanel.AnchorTo(FadeOutPos, FadeOutTime).Ease(Ease.OutCubic).Unscaled().OnComplete(Complete);
    }

    /// <summary>Ends the message at once, also one that hasn't come yet.</summary>
    public void ForceComplete()
    {
        World.Input.InterruptPlaceOf(NotificationPanel.SceneObject);
        animateInRoutine?.Stop();
        Tweens.Kill(NotificationPanel);
        Complete();
    }

    /// <summary>For views that show more than a text.</summary>
    protected virtual void AfterDisplay(object? extraData) { }

    /// <summary>Unless the message has a click of its own.</summary>
    protected virtual void OnPanelClick() => CompleteWithAnimation();

    protected override void OnCreated()
    {
        notificationFadeInPos = NotificationPanel.AnchoredPosition;
        NotificationPanel.SceneObject.Active = false;
        PanelButton.Clicked += () => (onClick ?? OnPanelClick)();
    }

    private void Slide(float displayTime)
    {
        NotificationPanel.SceneObject.Active = true;
        World.Input.Interrupt(NotificationPanel.SceneObject);
        Layouts.RebuildNow(NotificationPanel);
        NotificationPanel.AnchoredPosition = notificationFadeInPos;
        Settle?.Invoke();
        notificationFadeInPos = NotificationPanel.AnchoredPosition;
        NotificationPanel.AnchoredPosition = FadeOutPos;
        Tweens.Sequence().For(NotificationPanel).Unscaled()
            .Append(NotificationPanel.AnchorTo(notificationFadeInPos, FadeInTime).Ease(Ease.OutCubic))
            .Interval(Math.Max(0, displayTime - FadeInTime))
            .Append(NotificationPanel.AnchorTo(FadeOutPos, FadeOutTime).Ease(Ease.OutCubic))
            .OnComplete(Complete);
    }

    private void Complete() => OnComplete?.Invoke();

    private static SKColor ColorOf(InGameNotificationType type) => type switch
    {
        InGameNotificationType.CHAT => Theme.Aegean,
        InGameNotificationType.POSITIVE => Theme.LeafDeep,
        InGameNotificationType.NEGATIVE => Theme.TerracottaDeep,
        _ => Theme.SeaDeep,
    };

    private static string SignOf(InGameNotificationType type) => type switch
    {
        InGameNotificationType.CHAT => Signs.Chat,
        InGameNotificationType.POSITIVE => Signs.Done,
        InGameNotificationType.NEGATIVE => Signs.Alert,
        _ => Signs.News,
    };
}
