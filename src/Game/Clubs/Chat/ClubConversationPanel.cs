/*
 * Runs the club's chat: loads its pages, sends messages and follows what the server tells. Pages,
 * live events and the player's own messages shown in advance all end in rows, which is keyed by
 * message id and keeps a message from standing there twice. OnStarted makes the first load;
 * enabling, sign-ins, invalidation and scrolling bring later ones. While isLoading is set no
 * second page is requested, and EndLoading makes up for a refresh that was asked for meanwhile.
 */
using DataMainServer.ClubService;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>The chat of the player's club. His own messages stand in it at once, and are marked when they don't get through.</summary>
public sealed partial class ClubConversationPanel : ZuvoBehaviour
{
    private const int PageSize = 40, FramesBetweenPagingChecks = 30;
    private const float HighlightDelay = 1, HighlightFade = 1.5f;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly ClubInfoRepresentation model = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly ClubConversationMessagesCache cache = null!;
    [Inject] private readonly ClubChatInvalidator invalidator = null!;
    [Inject] private readonly LastReadClubMessage lastRead = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly GameController? gameController = null;
    /// <summary>
    /// By message id. A row that is replaced after a deletion takes over the entry of the old one.
    /// </summary>
    private readonly Dictionary<string, ClubChatRow> rows = [];

    /// <summary>The ids of the player's own messages of which the server has said nothing yet.</summary>
    private readonly HashSet<string> unconfirmed = [];

    /// <summary>Deletions of messages that had no row: it may be among those of a page that are still being made.</summary>
    private readonly Dictionary<string, MessageDataWithUserRep> deletedAhead = [];
    /// <summary>
    /// hasStarted keeps enabling and sign-in from loading before OnStarted has set up the input.
    /// mustRefresh remembers a refresh asked for during a load. isAnnouncing is changed in SetMode
    /// alone, which checks the permission.
    /// </summary>
    private bool hasStarted, isLoading, mustRefresh, isAnnouncing;

    /// <summary>Where the next older page begins; null when there is none.</summary>
    private long? oldestLoaded;
    /// <summary>
    /// The club the panel was created for. Once the model names another or none, a refresh closes
    /// the panel instead of loading.
    /// </summary>
    private string? clubId;

    public event Action? OnCloseButtonClick;

    public required MessageList Messages { get; init; }

    public required ChatInput Input { get; init; }

    public required Button CloseButton { get; init; }

    public required Button ClubButton { get; init; }

    public required GlazedButton ModeButton { get; init; }

    /// <summary>Loads the newest page into the rows that stand.</summary>
    public void RefreshConversation()
    {
        if (model.SelfClubId is null || model.SelfClubId != clubId) Close();
        else if (isLoading) mustRefresh = true;
        else RequestPage(before: 0);
    }

    /// <param name="onDone">Told whether the server has taken it, also when this panel is gone by then.</param>
    public void Send(string? text, List<string> attachments, Action<bool>? onDone = null)
    {
        // The id is made on the device, so that the row shown in advance and the server's echo can
        // be matched. A message with an attachment goes out as a normal one, even in announcing
        // mode.
        var request = new SendClubChatMessageReq
        {
            Id = Guid.NewGuid().ToString(), Text = text, MediaAttachmentsJson = attachments,
            IsAnnouncement = isAnnouncing && attachments.Count == 0,
        };
        string id = request.Id;
        // Noted before the request leaves, so that an echo that comes ahead of the answer already
        // finds it.
        unconfirmed.Add(id);
        // An inactive panel shows nothing in advance; the refresh on its next enabling fetches the
        // message.
        if (IsActive) ShowNew(Foresee(request), ChatSounds.Sent);
        mainServer.ClubService.SendClubChatMessage(request).Patiently()
            .OnComplete(answer => End(answer.Status switch
            {
                SendChatMsgStatus.SUCCESS => null,
                SendChatMsgStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB => LocText.YOU_NO_LONGER_BELONG_TO_THE_CLUB,
                _ => LocText.NO_PERMISSIONS,
            }))
            .OnFailed(() =>
            {
                LogUtil.LogError("DEBUG SendClubChatMessage fail");
                // Its echo may have come, although the answer didn't.
                End(unconfirmed.Contains(id) ? LocText.NOTIFICATION_SENDINGMESSAGEFAILED : null);
            });

        // A null failure means success. The id isn't taken from unconfirmed here: only Update does
        // that, when the server's version arrives. A message that failed therefore stays in the
        // set, and RemoveOlderThan spares its marked row.
        void End(string? failure)
        {
            onDone?.Invoke(failure is null);
            if (failure is null) return;
            InGameNotificationManagerSingleton.DisplayNotification(failure);
            rows.GetValueOrDefault(id).OrNull()?.NotSentMark?.Active = true;
        }
    }

    protected override void OnCreated()
    {
        clubId = model.SelfClubId;
        CloseButton.Clicked += Close;
        ClubButton.Clicked += () => ClubDialog.Open(dialogManager).OpenClubPanel();
        // During a game the way to the club's page is hidden.
        ClubButton.SceneObject.Active = gameController is null;
        ModeButton.Clicked += () =>
        {
            SetMode(!isAnnouncing);
            Input.Field.Select();
        };
    }

    protected override void OnEnabled()
    {
        invalidator.OnInvalidate += RefreshConversation;
        model.OnClubChanged += Close;
        model.OnMembersRankChanged += FollowRank;
        mainServer.ClubService.OnNewClubChatMessage += OnNewMessage;
        mainServer.OnAuthenticated += OnAuthenticated;
        SetMode(isAnnouncing);
        // The first enabling comes before OnStarted, which loads by itself. Later ones must
        // refresh, because a disabled panel is unsubscribed and has missed the news.
        if (hasStarted) RunNextFrame(RefreshConversation);
    }

    protected override void OnStarted()
    {
        hasStarted = true;
        Input.Set(
            $"club {clubId}",
            (message, onDone) =>
            {
                // A message that begins with the JSON prefix travels as the only attachment,
                // without text; any other travels as text, without attachments.
                if (ChatMessageJsonBase.StartsWithPrefix(message)) Send(null, [message], onDone);
                else Send(message, [], onDone);
            });
        RefreshConversation();
    }

    protected override void OnUpdated()
    {
        // Looks only at every 30th frame, which is twice a second at 60 frames. A null
        // oldestLoaded ends the paging.
        if (World.Time.FrameCount % FramesBetweenPagingChecks == 0 && !isLoading && oldestLoaded is { } oldest && Messages.IsNearBeginning)
            RequestPage(oldest);
    }

    protected override void OnDisabled()
    {
        invalidator.OnInvalidate -= RefreshConversation;
        model.OnClubChanged -= Close;
        model.OnMembersRankChanged -= FollowRank;
        mainServer.ClubService.OnNewClubChatMessage -= OnNewMessage;
        mainServer.OnAuthenticated -= OnAuthenticated;
    }

    private void Close() => OnCloseButtonClick?.Invoke();

    /// <summary>
    /// The ids don't matter: SetMode asks for the player's own permission anew and, given the
    /// present mode, changes it only if that permission is gone.
    /// </summary>
    private void FollowRank(List<string> userIds) => SetMode(isAnnouncing);

    /// <summary>
    /// The wish to announce counts only while the player may do so; otherwise the mode falls back
    /// to normal and the button disappears.
    /// </summary>
    private void SetMode(bool wantsToAnnounce)
    {
        ModeButton.SceneObject.Active = model.SelfMember.CanSendAnnouncements();
        isAnnouncing = wantsToAnnounce && ModeButton.SceneObject.Active;
        ModeButton.Kind = isAnnouncing ? ButtonKind.Sea : ButtonKind.Plaster;
        Input.Field.Hint = isAnnouncing ? LocText.ANNOUNCEMENT_PLACEHOLDER : LocText.CHAT_MESSAGE_PLACEHOLDER;
    }

    private void OnAuthenticated(bool success)
    {
        if (!success || !hasStarted) return;
        SetMode(isAnnouncing);
        RefreshConversation();
    }

    /// <summary>
    /// Zero asks for the newest page, any other value for the one older than that moment. A cached
    /// page is shown within this call and never sets isLoading; a request keeps it set until its
    /// answer or failure.
    /// </summary>
    private void RequestPage(long before)
    {
        var request = new GetClubChatMessagesReq { PaginationStartTimestamp = before, ItemsToGet = PageSize };
        Messages.BeginLoading();
        if (cache.GetCachedMessages(request) is { } cached)
        {
            ShowPage(cached.MessageList ?? [], isNewest: before == 0);
            return;
        }
        isLoading = true;
        mainServer.ClubService.GetClubChatMessages(request).SetTarget(this)
            .OnComplete(answer =>
            {
                cache.StoreResult(request, answer);
                ShowPage(answer.MessageList ?? [], isNewest: before == 0);
                // Comes after ShowPage, because it may start the owed refresh at once, and that
                // must find this page's rows in place.
                EndLoading();
            })
            .OnFailed(() =>
            {
                LogUtil.LogError("Failed to load club conversation.");
                // oldestLoaded stays as it was, so a failed older page is requested again at a
                // later paging check if the player is still near the beginning. A failed first
                // page waits for the next refresh.
                Messages.FailLoading();
                EndLoading();
            });
    }

    private void EndLoading()
    {
        (isLoading, bool isOwed, mustRefresh) = (false, mustRefresh, false);
        // isLoading is already false here. Were it still set, RefreshConversation would only note
        // the wish again and nothing would load.
        if (isOwed) RefreshConversation();
    }

    /// <summary>
    /// Expects the page from newest to oldest: lines[0] moves the read mark, and lines[^1] tells
    /// where the next older page begins.
    /// </summary>
    private void ShowPage(List<MessageDataWithUserRep> page, bool isNewest)
    {
        List<MessageData> lines = [.. page.Select(message => message.MessageData).OfType<MessageData>()];
        // If the oldest line of the page already has a row, the page overlaps what is shown and no
        // gap lies between them.
        bool joinsTheRows = lines.Count > 0 && rows.ContainsKey(lines[^1].Id ?? "");
        if (isNewest && lines.Count > 0)
        {
            if (IsActive) lastRead.Set(lines[0].SendTimestamp);
            // Between this page and what is older than it, messages may be missing.
            if (!joinsTheRows) RemoveOlderThan(lines[^1].SendTimestamp);
        }
        // A refresh that joins the rows keeps the older starting point already reached. Otherwise
        // 40 lines set it to the timestamp of the 40th, while 25 lines, or none, mean that nothing
        // older is left.
        if (!isNewest || !joinsTheRows) oldestLoaded = lines.Count >= PageSize ? lines[^1].SendTimestamp : null;
        Messages.AddPage(page, listed =>
        {
            var message = deletedAhead.GetValueOrDefault(listed.MessageData?.Id ?? "", listed);
            if (!Update(message)) Remember(Messages.Add(TemplateOf(message), row => row.SetMessage(message)));
        });
    }

    private void OnNewMessage(NewClubChatMessageEvt news)
    {
        if (news.NewMessage is not { MessageData: { } data } message) return;
        // Events are heard only while the panel is enabled, so their messages count as read at
        // once.
        lastRead.Set(data.SendTimestamp);
        if (Update(message)) return;
        // Update returns false only for a message with an id, so Id can't be null here. The
        // deletion is kept so that ShowPage can put it in place of an older version in a page.
        if (data.MessageDeleted) deletedAhead[data.Id!] = message;
        else ShowNew(message, ChatSounds.Received);
    }

    /// <summary>False when the message has no row yet.</summary>
    private bool Update(MessageDataWithUserRep message)
    {
        // Without an id no row can be kept, so the message counts as dealt with and the callers
        // make none.
        if (message.MessageData is not { Id: { } id } data) return true;
        // Taken out even when there is no row: Send sees by this that a message got through
        // although its answer failed.
        bool wasForeseen = unconfirmed.Remove(id);
        if (!rows.TryGetValue(id, out var row)) return false;
        if (data.MessageDeleted && !row.Data.MessageDeleted)
        {
            Messages.Remove(row);
            Remember(Messages.Add(TemplateOf(message), replacement => replacement.SetMessage(message)));
        }
        else if (wasForeseen)
        {
            // The server's timestamp may differ from the foreseen one, so the row may belong
            // elsewhere in the list.
            row.Confirm(message);
            Messages.Sort();
        }
        return true;
    }

    private void ShowNew(MessageDataWithUserRep message, string sound)
    {
        if (rows.ContainsKey(message.MessageData!.Id!)) return;
        var row = Remember(Messages.AddNew(TemplateOf(message), row => row.SetMessage(message), IsOwn(message)));
        // A row that the list left inactive is remembered, but neither highlighted nor heard.
        if (!row.SceneObject.Active) return;
        row.Highlight(HighlightDelay, HighlightFade);
        ChatSounds.Play(sound);
    }

    private ClubChatRow Remember(ClubChatRow row) => rows[row.Data.Id!] = row;

    private void RemoveOlderThan(long timestamp)
    {
        // The player's unconfirmed messages stay, since the server's page can't be relied on to
        // bring them back. ToList fixes the selection before the loop takes entries out of rows.
        foreach (var (id, row) in rows.Where(entry => entry.Value.Timestamp < timestamp && !unconfirmed.Contains(entry.Key)).ToList())
        {
            rows.Remove(id);
            Messages.Remove(row);
        }
    }

    /// <summary>The message as the server will tell of it; at the foot of the list, however the device's clock goes.</summary>
    private MessageDataWithUserRep Foresee(SendClubChatMessageReq request) => new()
    {
        UserRep = userRepStorage.UserRepData,
        MessageData = new()
        {
            Id = request.Id, Text = request.Text, MediaAttachmentsJson = request.MediaAttachmentsJson,
            UserId = userRepStorage.UserRepData?.UserId,
            Type = request.IsAnnouncement ? MessageType.ANNOUCEMENT : MessageType.NORMAL,
            SendTimestamp = Math.Max(TimeGetter.UtcNow.Ticks, Messages.Rows is [.., var newest] ? newest.Timestamp + 1 : 0),
        },
    };

    private bool IsOwn(MessageDataWithUserRep message) => message.MessageData?.UserId == userRepStorage.UserRepData?.UserId;

    /// <summary>
    /// A missing or unknown type falls to the system row without interaction, so every message gets
    /// some template.
    /// </summary>
    private Template<ClubChatRow> TemplateOf(MessageDataWithUserRep message) => message.MessageData?.Type switch
    {
        MessageType.NORMAL => IsOwn(message) ? ClubMessageListItem.Own : ClubMessageListItem.Other,
        MessageType.ANNOUCEMENT => AnnouncementClubMessageListItem.Template,
        MessageType.REQUEST_TO_JOIN => SystemClubMessageListItem.Template,
        _ => SystemClubMessageNonInteractiveListItem.Template,
    };
}
