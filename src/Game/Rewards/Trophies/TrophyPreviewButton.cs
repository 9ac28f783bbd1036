using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A trophy in a list: how often it was won. A tap shows it large, or says a word on how to win it.</summary>
public sealed class TrophyPreviewButton : Component
{
    [Inject] private readonly DialogManager dialogManager = null!;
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
        else dialogManager.CreateDialog<TrophyPreviewDialog>(TrophyPreviewDialog.Path)!.SetRing(TrophyId);
    }

    protected override void OnCreated() => PreviewButton.Clicked += ShowPreview;
}
