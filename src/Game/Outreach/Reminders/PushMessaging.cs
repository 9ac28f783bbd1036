using System.Security.Cryptography;
using System.Text.Json;
using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <param name="Id">Later ones have higher ids.</param>
/// <param name="Topic">Of those that a later one replaces.</param>
/// <param name="Values">With them, title and text are keys: the server's own words, in the language of the moment at which they are shown.</param>
public sealed record PushMessage(
    long Id, string? Title, string? Text, Dictionary<string, string>? Data, string? Topic = null, string[]? Values = null);

/// <summary>
/// Stands in for a phone's messaging service. The server keeps messages for an absent player, so they are fetched at each sign-in;
/// it forgets them only when it hears that they were shown.
/// </summary>
public sealed class PushMessaging(MainServerConnection mainServer, ServerAddress server, FriendsManager friends) : IInitializable
{
    /// <summary>"A friend is online", and the key of that friend in its data.</summary>
    private const string ArrivalTopic = "arrival", FriendKey = "pn_ocwuid";

    /// <summary>Whom a message names that leads to no friend.</summary>
    private const string PersonKey = "person";

    private const string TokenKey = "PushToken", LastShownKey = "PushLastShown";

    private List<PushMessage> waiting = [];

    /// <summary>A message is shown (false), or opened by the player (true).</summary>
    public event Action<PushMessage, bool>? MessageReceived;

    private static long LastShown => long.TryParse(ZuvoPlayerPrefs.GetString(LastShownKey), out long id) ? id : 0;

    public void Initialize() => mainServer.OnAuthenticated += isSignedIn =>
    {
        if (isSignedIn && ZuvoPlayerPrefs.HasKey(TokenKey)) Fetch();
    };

    /// <summary>Names this device to the server.</summary>
    public string GetToken()
    {
        if (!ZuvoPlayerPrefs.HasKey(TokenKey)) ZuvoPlayerPrefs.SetString(TokenKey, RandomNumberGenerator.GetHexString(64));
        return ZuvoPlayerPrefs.GetString(TokenKey)!;
    }

    /// <summary>As toasts; a click opens one. However many have asked or written meanwhile, it is told in a sentence for each kind.</summary>
    public void ShowWaiting()
    {
        if (waiting.Count == 0) return;
        var due = waiting.Where(message => message.Id > LastShown && !IsOutdated(message)).Select(Shorten).ToList();
        waiting = [];
        if (due.Count == 0) return;
        ZuvoPlayerPrefs.SetString(LastShownKey, $"{due.Max(static message => message.Id)}");
        foreach (var alike in due.GroupBy(static message => BundleOf(message)?.Kind ?? $"{message.Id}")) Show([.. alike]);
    }

    /// <summary>A quiet moment for it may have come late, and the friend have gone.</summary>
    private bool IsOutdated(PushMessage message) =>
        message.Topic == ArrivalTopic && friends.Get(message.Data?.GetValueOrDefault(FriendKey)) is not { Online: true };

    private static string? PersonIn(PushMessage message) => message.Data?.GetValueOrDefault(FriendKey) ?? message.Data?.GetValueOrDefault(PersonKey);

    /// <summary>A friend's words are as short as in a message that comes now.</summary>
    private static PushMessage Shorten(PushMessage message) => message.Values is null && PersonIn(message) is not null
        ? message with { Text = InGameNotificationBase.Truncate(message.Text ?? "") }
        : message;

    private void Show(List<PushMessage> alike)
    {
        var message = alike[^1];
        alike.ForEach(one => MessageReceived?.Invoke(one, false));
        var (title, text) = alike.Count > 1 ? (BundleOf(message)!.Sum(alike.Count), null) : (InWords(message.Title), InWords(message.Text));
        string? personId = PersonIn(message);
        var writer = personId is null || message.Values is not null ? null
            : friends.Get(personId)?.UserRep ?? new UserRep { UserId = personId, Name = message.Title };
        ReminderToast.Show(title, text, () => MessageReceived?.Invoke(message, true), isOfOthers: personId is not null, writer);

        // Whatever is no key would be a format of the server's own, and one of some letters can ask for gigabytes.
        string? InWords(string? text) => message.Values is { } values && text is not null && Translator.Instance.HasKey(text) ? Translator.T(text, values) : text;
    }

    private static ToastBundle? BundleOf(PushMessage message) => message switch
    {
        { Values: not null, Text: LocKey.MAINSERVER_PUSHNOTIFICATION_FRIEND_REQUEST } =>
            new(LocKey.FRIEND_REQUESTS_RECEIVED, static count => Translator.T(LocKey.FRIEND_REQUESTS_RECEIVED, count)),
        { Values: not null, Text: LocKey.MAINSERVER_PUSHNOTIFICATION_FRIEND_ACCEPTED_BODY } =>
            new(LocKey.FRIEND_REQUESTS_ACCEPTED, static count => Translator.T(LocKey.FRIEND_REQUESTS_ACCEPTED, count)),
        // Of friends who write, each has his own.
        { Topic: null } when message.Data?.GetValueOrDefault(FriendKey) is { } friendId => new(
            friendId, count => Translator.T(LocKey.NOTIFICATION_NEW_MESSAGES_FROM, count, message.Values?.FirstOrDefault() ?? message.Title)),
        _ => null,
    };

    private void Fetch()
    {
        if (server.Web($"push?shown={LastShown}") is not { } address) return;
        var request = new HttpRequest(address) { Method = HttpMethod.Post, Body = System.Text.Encoding.UTF8.GetBytes(GetToken()) };
        request.Send((response, _) =>
        {
            try
            {
                if (response is not { IsSuccess: true }) LogUtil.Log("Push messages will be fetched at the next sign-in.");
                else waiting = [.. (JsonSerializer.Deserialize<PushMessage?[]>(response.Body) ?? []).OfType<PushMessage>()];
            }
            catch (JsonException exception)
            {
                LogUtil.LogError("The push messages can't be read: " + exception.Message);
            }
        });
    }
}
