using System.Text;
using System.Text.Json;
using Engine;
using Externals;

namespace Game;

/// <summary>The make-believe network of the local server. A login lasts, in a file that only the player can read.</summary>
public sealed class TestSocialNetwork : ISocialNetwork
{
    private const int LongestAnswer = 256 * 1024;

    private readonly ServerAddress server;
    private readonly DialogManagerBridgeProject dialogs;
    private readonly string file;

    public TestSocialNetwork(ServerAddress server, DialogManagerBridgeProject dialogs)
    {
        (this.server, this.dialogs, file) = (server, dialogs, DataFolder.PathOf("social-login" + server.Mark));
        OnDisk(() => AccessToken = File.Exists(file) ? File.ReadAllText(file) : null);
    }

    public string? AccessToken { get; private set; }

    public void LogIn(Action? onCancelled)
    {
        if (dialogs.DialogManager?.CreateDialog<TestNetworkDialog>(TestNetworkDialog.Path) is { } window)
            window.OnCancelled = onCancelled;
        else onCancelled?.Invoke();
    }

    /// <param name="name">An unknown one makes a new profile.</param>
    /// <param name="password">Of that profile.</param>
    /// <param name="picture">A JPEG, or null to keep the profile's.</param>
    /// <param name="onAnswer">Gets the HTTP status, or 0 without an answer.</param>
    public void Enter(string name, string password, byte[]? picture, Action<int> onAnswer) =>
        Post("enter", JsonSerializer.SerializeToUtf8Bytes(new { Name = name, Password = password, Picture = picture }), (status, body) =>
        {
            if (body is not null)
            {
                AccessToken = Encoding.UTF8.GetString(body);
                OnDisk(() => SafeFile.Write(file, body));
            }
            onAnswer(status);
        });

    public void LogOut()
    {
        if (AccessToken is not null) Get("leave", static _ => { });
        AccessToken = null;
        OnDisk(() => File.Delete(file));
    }

    public void Get(string path, Action<byte[]?> onAnswer) =>
        Post(path, Encoding.UTF8.GetBytes(AccessToken ?? ""), (_, body) => onAnswer(body));

    private static void OnDisk(Action access)
    {
        try
        {
            access();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            LogUtil.LogExceptionAsError(exception, "The social login can't be kept.");
        }
    }

    private void Post(string path, byte[] body, Action<int, byte[]?> onAnswer)
    {
        if (server.Web($"test-network/{path}") is not { } address) onAnswer(0, null);
        else
        {
            new HttpRequest(address) { Method = HttpMethod.Post, Body = body, MaxBytes = LongestAnswer }
                .Send((response, _) => onAnswer(response?.Status ?? 0, response is { Status: 200 } ? response.Body : null));
        }
    }
}
