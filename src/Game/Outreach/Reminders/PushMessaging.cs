using System.Security.Cryptography;
using System.Text.Json;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <param name="Id">Later ones have higher ids.</param>
/// <param name="Topic">A later message replaces an earlier one of its topic.</param>
/// <param name="Values">For the placeholders of title and text, which are text keys then; null if they are the words themselves.</param>
public sealed record PushMessage(
    long Id, string? Title, string? Text, Dictionary<string, string>? Data, string? Topic = null, string[]? Values = null);

/// <summary>
/// Stands in for a phone's messaging service. The server keeps messages for an absent player, so they are fetched at each sign-in;
/// it forgets them only when it hears that they were shown.
/// </summary>
public sealed class PushMessaging(
    MainServerConnection mainServer, ServerAddress server, AuthenticationManager authentication, FriendsManager friends) : IInitializable
{
    public const string TokenKey = "PushToken", LastShownKey = "PushLastShown";

    /// <summary>"A friend is online", and the key of that friend in its data.</summary>
    private const string ArrivalTopic = "arrival", FriendKey = "pn_ocwuid";

    private List<PushMessage> waiting = [];

    /// <summary>A message is shown (false), or opened by the player (true).</summary>
    public event Action<PushMessage, bool>? MessageReceived;

    private static long LastShown => long.TryParse(ZuvoPlayerPrefs.GetString(LastShownKey), out long id) ? id : 0;

    public void Initialize() => mainServer.OnAuthenticated += _ => Fetch();

    /// <summary>Names this device to the server.</summary>
    public string GetToken()
    {
        if (!ZuvoPlayerPrefs.HasKey(TokenKey)) ZuvoPlayerPrefs.SetString(TokenKey, RandomNumberGenerator.GetHexString(64));
        return ZuvoPlayerPrefs.GetString(TokenKey)!;
    }

    /// <summary>As toasts; a click opens one. Of what a friend has written meanwhile, the last is shown.</summary>
    public void ShowWaiting()
    {
        var due = waiting.FindAll(message => message.Id > LastShown && !IsOutdated(message));
        waiting = [];
        if (due.Count == 0) return;
        ZuvoPlayerPrefs.SetString(LastShownKey, $"{due.Max(static message => message.Id)}");
        foreach (var alike in due.GroupBy(static message => message.Values is null ? message.Data?.GetValueOrDefault(FriendKey) ?? $"{message.Id}" : $"{message.Id}"))
            Show(alike.Last());
        // This tells the server. Else the player's next device would show them again.
        Fetch();
    }

    /// <summary>The friend may have left before the notice could be shown.</summary>
    private bool IsOutdated(PushMessage message) =>
        message.Topic == ArrivalTopic && friends.Get(message.Data?.GetValueOrDefault(FriendKey)) is not { Online: true };

    private void Show(PushMessage message)
    {
        MessageReceived?.Invoke(message, false);
        ReminderToast.Show(InWords(message.Title), InWords(message.Text), () => MessageReceived?.Invoke(message, true));

        string? InWords(string? text) => message.Values is { } values && !string.IsNullOrEmpty(text) ? Translator.T(text, values) : text;
    }

    private void Fetch()
    {
        if (server.Web($"push?shown={LastShown}") is not { } address || authentication.AuthenticatedToken is not { } token) return;
        // What waits may have been written to another player of this device.
        waiting = [];
        var request = new HttpRequest(address) { Method = HttpMethod.Post, Body = System.Text.Encoding.UTF8.GetBytes(token) };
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
