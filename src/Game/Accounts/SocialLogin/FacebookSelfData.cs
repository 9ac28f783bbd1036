using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Externals;

namespace Game;

/// <summary>The player's own profile at the network, kept for a day.</summary>
public sealed class FacebookSelfData
{
    private readonly StringPlayerPrefsCache cache = new("FacebookSelfData", 1, TimeSpan.FromDays(1));

    public FacebookSelfData(FacebookManager facebook, ISocialNetwork network)
    {
        cache.SetGenerator((onDone, onError) => network.Get("me", answer =>
        {
            if (answer is not null && facebook.IsLoggedIn) onDone(Encoding.UTF8.GetString(answer));
            else onError(new InvalidOperationException("Not logged in with facebook"));
        }));
        facebook.OnClearCaches += cache.ClearCache;
        if (!facebook.IsLoggedIn && cache.HasCache()) cache.ClearCache();
    }

    public void GetMe(Action<UserData> onDone, Action? onError = null) => cache.Get(json =>
    {
        if (Parse(json) is { } me) onDone(me);
        else onError?.Invoke();
    }, onError);

    private static UserData? Parse(string json)
    {
        try
        {
            var me = JsonNode.Parse(json);
            return ((string?)me?["id"], (string?)me?["name"], (string?)me?["first_name"]) is ({ } id, { } name, { } firstName)
                ? new(id, name, firstName, (string?)me!["picture"]?["data"]?["url"])
                : null;
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException)
        {
            return null;
        }
    }

    public sealed record UserData(string FacebookId, string Name, string FirstName, string? PictureURL);
}
