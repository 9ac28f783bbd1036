/*
 * Listens to the server's chat messages and shows each in a player's speech bubble or as a rising
 * spectator reaction. ProcessChatMessage finds the sender, drops what is blocked or unwanted, and
 * chooses the display by message type. Phrases and reactions are looked up in ChatMessages, while
 * ShowEmote decides between an animated and a still emote.
 */
using DataGameServer;
using DataMainServer;
using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Shows what is said at the table, the player's own words too. What it doesn't know, it passes over.</summary>
public sealed class TableChatDisplay : ZuvoBehaviour
{
    private const float ReactionSeconds = 10;

    [Inject] private readonly GameServerConnection gameServer = null!;
    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly GameLaunchSettings launchSettings = null!;
    [Inject] private readonly NetworkGameDataProvider gameDataProvider = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly CollectableProvider collectableProvider = null!;
    [Inject] private readonly BlockedUsersTracker blockedUsers = null!;

    public required SpeechBubble PlayerOneBubble { get; init; }

    public required SpeechBubble PlayerTwoBubble { get; init; }

    /// <summary>From where the watchers' reactions rise.</summary>
    public required Transform ReactionSpawnPoint { get; init; }

    protected override void OnStarted() => gameServer.InGameChatService.OnChatMessage += ProcessChatMessage;

    protected override void OnDestroyed() => gameServer.InGameChatService.OnChatMessage -= ProcessChatMessage;

    private void ProcessChatMessage(ChatMessageEvt chat)
    {
        if (gameController.GameState == GameController.State.DONE || chat.Message is not { } message) return;
        // A spectator's record travels with the message as bytes, whereas a player's is found by
        // seat.
        bool isReaction = message.MessageType == ChatMessageType.SPECTATOR_REACTION;
        var sender = isReaction
            ? NetworkUtil.TryDeserializeThrift<UserRep>(chat.SpectatorUserRep ?? [])
            : gameDataProvider.Data.SeatUserReps.GetValueOrDefault(chat.SenderSeatId);
        // A player's message needs a known sender; a reaction is shown even if its sender can't be
        // read.
        if ((sender is null && !isReaction) || blockedUsers.WasBlocked(sender?.UserId)) return;
        // With receiving switched off the player's own messages still pass, as this echo is the
        // only place where they are shown.
        if (!PredefinedChatSettings.ReceiveEmoticons && sender?.UserId != userRepStorage.UserRepData?.UserId) return;

        // Any seat but player one's gets the second bubble. Reactions don't use it.
        var bubble = chat.SenderSeatId == launchSettings.Player1.SeatId ? PlayerOneBubble : PlayerTwoBubble;
        // The lookups stand in the case guards, so an unknown key or emote matches no case and
        // nothing happens.
        switch (message.MessageType)
        {
            case ChatMessageType.PREDEFINED_TEXT when ChatMessages.FindPhrase(message.Data) is { } phrase:
                bubble.ShowBubbleWithText(phrase);
                if (PredefinedChatSettings.EmoticonSounds) GameSounds.Named("Phrase").Play();
                break;
            case ChatMessageType.EMOTICON or ChatMessageType.ANIMATED_EMOTICON
                when CollectableEmoteChatHelper.TryParseEmoteInGameChat(message.Data, collectableProvider, out var emote):
                ShowEmote(bubble, emote);
                break;
            case ChatMessageType.SPECTATOR_REACTION when ChatMessages.FindReaction(message.Data) is { } picture:
                ShowSpectatorReaction(picture);
                break;
        }
    }

    private void ShowEmote(SpeechBubble bubble, CollectableEmote emote)
    {
        // The loaded template decides, not the message type; without one the icon is shown.
        if (emote.SingleUseEmoteTemplate_Loaded is { } template) bubble.ShowBubbleWithAnimatedEmote(template, emote);
        else bubble.ShowBubbleWithEmote(emote.Icon);
        // Timed by the emote's own delay from here on, not by the bubble's tweens, so pressing the
        // bubble away doesn't cancel it.
        if (PredefinedChatSettings.EmoticonSounds && emote.SingleUseSound_Loaded is { } sound)
            RunAfter(emote.SingleUseSoundDelay, () => SoundManager2D.playOneShotSound(sound));
    }

    private void ShowSpectatorReaction(Thing picture)
    {
        var reaction = ReactionArt.Rising(picture);
        // Keeps its local place, so it starts at the spawn point. Each reaction has its own
        // object, and several can rise at once.
        reaction.Transform.SetParent(ReactionSpawnPoint, keepWorldPlace: false);
        RunAfter(ReactionSeconds, reaction.Destroy);
    }
}
