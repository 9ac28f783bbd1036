using Engine;
using Zuvo.Localization;

namespace Game;

/// <summary>A trophy in a list: how often it was won, and a word on how to win it.</summary>
public sealed class TrophyPreviewButton : Component
{
    private string? notificationLocKey;

    public required Label QuantityText { get; init; }

    public required Button PreviewButton { get; init; }

    public string TrophyId { get; private set; } = "";

    /// <summary>Before its picture is set, which may have to say that the trophy is unknown.</summary>
    public void SetTrophy(string id, int quantity)
    {
        TrophyId = id;
        ChangeText(quantity < 2 ? "" : $"x{quantity}");
    }

    public void ShowNotificationOnClick(string? locKey) => notificationLocKey = locKey;

    public void ChangeText(string text) => QuantityText.Text = text;

    public void ShowPreview()
    {
        if (notificationLocKey is { } key) InGameNotificationManagerSingleton.DisplayNotification(Translator.T(key), autoHideAll: true);
    }

    protected override void OnCreated() => PreviewButton.Clicked += ShowPreview;
}
