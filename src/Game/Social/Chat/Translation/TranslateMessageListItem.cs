using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Translates the words of a bubble. It is paid for once it has come, and only the first time.</summary>
public sealed partial class TranslateMessageListItem : Component
{
    private const int DEFAULT_TRANSLATION_COST_CHARGES = 1;

    [Inject] private readonly ITranslator translator = null!;
    [Inject] private readonly ChargesManager chargesManager = null!;
    [Inject] private readonly ChargesOfferShower chargesOfferShower = null!;
    private string originalMessage = "";
    private int baseCost;

    public required MessageBubble Bubble { get; init; }

    public required Button TranslateButton { get; init; }

    public required Button OriginalButton { get; init; }

    public required Price Cost { get; init; }

    public required SceneObject Progress { get; init; }

    private int NextCost => translator.IsCached(null, Translator.Instance.CurrentLanguage, originalMessage) ? 0 : baseCost;

    public void Set(string? message, UserRep? sender)
    {
        // A number reads alike in all languages.
        SceneObject.Active = message?.Any(char.IsLetter) == true && !ChatMessageJsonBase.StartsWithPrefix(message) && sender is not null;
        (originalMessage, baseCost) =
            (message ?? "", FirebaseRemote.Int(FirebaseRemoteKeys.ChargesCostChatTranslation, DEFAULT_TRANSLATION_COST_CHARGES));
        Cost.Amount = $"{baseCost}";
        ShowButtons(isTranslationShown: false);
    }

    protected override void OnCreated()
    {
        TranslateButton.Clicked += Translate;
        OriginalButton.Clicked += () => Show(originalMessage, isTranslation: false);
    }

    private void Translate()
    {
        int cost = NextCost;
        if (chargesManager.TotalCharges < cost)
        {
            chargesOfferShower.Show("Chat");
            return;
        }
        (TranslateButton.SceneObject.Active, Cost.SceneObject.Active, Progress.Active) = (false, false, true);
        translator.Translate(
            sourceLanguage: null, Translator.Instance.CurrentLanguage, originalMessage,
            translated =>
            {
                if (cost > 0) chargesManager.ConsumeCharges(cost);
                if (!IsDestroyed) Show(translated, isTranslation: true);
            },
            () =>
            {
                ShowButtons(isTranslationShown: false);
                InGameNotificationManagerSingleton.DisplayNotification(LocText.CHAT_TRANSLATION_FAILED);
            },
            target: this);
    }

    private void Show(string text, bool isTranslation)
    {
        Bubble.ShowText(text);
        ShowButtons(isTranslation);
    }

    private void ShowButtons(bool isTranslationShown)
    {
        (TranslateButton.SceneObject.Active, OriginalButton.SceneObject.Active) = (!isTranslationShown, isTranslationShown);
        (Cost.SceneObject.Active, Progress.Active) = (!isTranslationShown && NextCost > 0, false);
    }
}
