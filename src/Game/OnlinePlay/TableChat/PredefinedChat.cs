/*
 * Sends chat messages from a panel that slides up over the table and closes again with each
 * message sent. A pressed button or a picked emote leads to SendChatMessage, which asks the
 * cooldown first; analytics, the quest event and the payment wait until the server call completes.
 * OnUpdated lets the cooldown run down and keeps the overlay's seconds current. Whether there is
 * an emote picker decides if the buttons send phrases or spectator reactions.
 */
using DataGameServer;
using DataMainServer.CollectablesService;
using DataMainServer.Quests;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// The chat of an online table, as far as it is sent: phrases and emotes for who plays, reactions for who watches. Who says much
/// waits ever longer before he may say more.
/// </summary>
public sealed partial class PredefinedChat : ZuvoBehaviour, IKeyInputHandler
{
    /// <summary>Before the pause menu.</summary>
    private const int BackKeyPriority = 10;
    private const float SlideSeconds = 0.15f, OverlaySeconds = 0.1f;

    /// <summary>
    /// One wait for phrases, emotes and reactions together. Sent as soon as allowed, messages are
    /// followed by waits of 3, 6, 12 and then 20 seconds; for developers 3 and then 2.
    /// </summary>
    private readonly ChatCooldown cooldown = new();
    [Inject] private readonly GameServerConnection gameServer = null!;
    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly ChargesManager chargesManager = null!;
    [Inject] private readonly KeyInputHandler keyInputHandler = null!;
    [Inject] private readonly ZuvoDebugCheck debugCheck = null!;
    [Inject(CollectablesServiceConstants.EmotesCollectablesId)] private readonly ICollectableUsageTracker usageTracker = null!;
    [Inject] private readonly IQuestEventHandler quests = null!;
    private int animatedEmoteCost;
    private bool hasSentEmote;
    /// <summary>
    /// Turns false when closing begins, while Content stays active until the slide ends. A click in
    /// between therefore opens the panel again.
    /// </summary>
    private bool panelVisible;

    public static int AnimatedEmoteCost => FirebaseRemote.Int(FirebaseRemoteKeys.ChargesCostAnimatedEmoji, 2);

    /// <summary>Slides up from below the screen; switched off while it is there.</summary>
    public required RectTransform Content { get; init; }

    /// <summary>Everything beside the panel.</summary>
    public required FadeInOut Background { get; init; }

    public required IReadOnlyList<Button> CloseButtons { get; init; }

    /// <summary>Each with the key that it sends.</summary>
    public required IReadOnlyList<(Button Button, string Key)> MessageButtons { get; init; }

    /// <summary>None for who watches.</summary>
    public EmotePicker? Emotes { get; init; }

    public required FadeInOut CooldownOverlay { get; init; }

    public required Label CooldownText { get; init; }

    public void OnOpenPanelClick()
    {
        if (panelVisible) HidePanel();
        else ShowPanel();
    }

    public void ShowPanel()
    {
        panelVisible = Content.SceneObject.Active = true;
        World.Input.InterruptDoubleClick(SceneObject);
        Slide(0);
        Background.FadeIn(0.25f);
    }

    public void HidePanel()
    {
        panelVisible = false;
        // Switched off only when the slide has ended, or the panel would vanish at once instead of
        // sliding out.
        Slide(-Content.Height).OnComplete(() => Content.SceneObject.Active = false);
        Background.FadeOut(0.25f);
    }

    public bool KeyDown(Key key)
    {
        // False leaves the key to other listeners, so Escape is taken only while there is a panel
        // to close.
        if (key != Key.Escape || !panelVisible) return false;
        HidePanel();
        return true;
    }

    protected override void OnStarted()
    {
        // Read once, so that the cost shown in the picker is also the one charged, even if the
        // remote value changes during the game.
        animatedEmoteCost = AnimatedEmoteCost;
        Emotes?.ShowCost(animatedEmoteCost);
        Emotes?.OnEmoteClicked += ItemSelected;
        // Lowered by its own height, so that the first opening also slides up from below.
        Content.AnchoredPosition = Content.AnchoredPosition with { Y = -Content.Height };
        var type = Emotes is null ? ChatMessageType.SPECTATOR_REACTION : ChatMessageType.PREDEFINED_TEXT;
        // Each pass has its own key variable, so every handler keeps the key of its button.
        foreach (var (button, key) in MessageButtons) button.Clicked += () => SendChatMessage(key, type);
        foreach (var button in CloseButtons) button.Clicked += HidePanel;
        gameController.OnControllerWon += (_, _) => HidePanel();
        (gameController as NetworkGameController)?.OnDoubleOrNothingShown += HidePanel;
        keyInputHandler.AddListener(BackKeyPriority, this);
    }

    protected override void OnDestroyed() => keyInputHandler.RemoveListener(this);

    protected override void OnUpdated()
    {
        // Compares whole seconds before and after the step, so the label changes only when needed:
        // from 2.1 to 1.9 the number goes from 3 to 2. The step to 0 fades the overlay out.
        int shown = cooldown.SecondsLeft;
        cooldown.Pass(World.Time.Delta);
        if (cooldown.SecondsLeft != shown) ShowCooldown();
    }

    private Tween<float> Slide(float y)
    {
        // A closing slide still under way must be stopped, or its completion would switch off the
        // panel that has just been opened again.
        Tweens.Kill(Content);
        return Content.AnchorYTo(y, SlideSeconds).Ease(Ease.OutCubic);
    }

    private void ShowCooldown()
    {
        CooldownText.Text = cooldown.SecondsLeft.ToString();
        if (cooldown.SecondsLeft > 0) CooldownOverlay.FadeIn(OverlaySeconds);
        else CooldownOverlay.FadeOut(OverlaySeconds);
    }

    private void ItemSelected(CollectableEmote emote)
    {
        LogUtil.Log($"Clicked emote: {emote.Id} (tier: {emote.Tier}), trying to send it.");
        usageTracker.AddActivationFor(emote.Id);
        usageTracker.AddUseFor(emote.Id);
        string text = CollectableEmoteChatHelper.GetInGameChatEmoteStringData(emote);
        // The common tier is free and shown as a still picture. Another tier costs charges and
        // needs a template; without one it is logged and not sent.
        if (emote.Tier == SelectableItemTier.Common) SendChatMessage(text, ChatMessageType.EMOTICON);
        else if (emote.HasSingleUseTemplate) TrySendPaidChatMessage(text, ChatMessageType.ANIMATED_EMOTICON, animatedEmoteCost);
        else LogUtil.LogError($"Emote {emote.Id} should move, but has nothing to play.");
    }

    /// <summary>It is paid for when it has arrived.</summary>
    private void TrySendPaidChatMessage(string message, ChatMessageType messageType, int chargesCost)
    {
        // A total equal to the cost is enough. With fewer charges only the notification appears,
        // and no cooldown begins.
        if (chargesManager.TotalCharges >= chargesCost)
            SendChatMessage(message, messageType, () => chargesManager.ConsumeCharges(chargesCost));
        else InGameNotificationManagerSingleton.DisplayNotification(LocText.DICE_GAME_PANEL_NOT_ENOUGH_CHARGES_TEXT);
    }

    /// <summary>Nothing is shown here: the player's own words come back from the server like anybody's.</summary>
    private void SendChatMessage(string message, ChatMessageType messageType, Action? onSuccess = null)
    {
        // TryBegin not only asks but starts the wait and lengthens the next, so it may be called
        // just once for each message.
        if (!cooldown.TryBegin(isDeveloper: debugCheck.IsDebug()))
        {
            LogUtil.Log($"Not sending msg because time is {cooldown.SecondsLeft}");
            return;
        }
        // Needed here, because OnUpdated compares the seconds only around its own step and would
        // miss that they have risen.
        ShowCooldown();
        HidePanel();
        gameServer.InGameChatService.SendChatMessage(new() { Message = new() { MessageType = messageType, Data = message } })
            .NotSettingTargetOnPurpose()
            .OnComplete(_ =>
            {
                Analytics.Event("PredefinedChatMessage", new() { ["Message"] = message, ["ChatMessageType"] = messageType });
                if (messageType == ChatMessageType.EMOTICON) Analytics.Event("ChatMessage_Emote", new() { ["Message"] = message });
                if (messageType == ChatMessageType.ANIMATED_EMOTICON)
                    Analytics.Event("ChatMessage_AnimatedEmote", new() { ["Message"] = message });
                if (messageType is ChatMessageType.EMOTICON or ChatMessageType.ANIMATED_EMOTICON) CountFirstEmote();
                onSuccess?.Invoke();
            });
    }

    private void CountFirstEmote()
    {
        // The quest event goes out for the first emote in this component's life; later ones are
        // not reported.
        if (!hasSentEmote) quests.HandleQuestEvent(QuestType.USE_EMOTICONS);
        hasSentEmote = true;
    }
}
