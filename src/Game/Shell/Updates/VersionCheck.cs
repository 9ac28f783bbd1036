/*
 * Fetches the minimum version over HTTP when the object starts and sends the player to the
 * AppUpdateUI scene if his own is lower. Check waits for the server's address and makes the
 * request, and CompareVersions judges the answer. A missing address, a failed request or a status
 * other than 200 leaves the player where he is.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Asks the server once for the oldest version that may still play. Without an answer, nobody is stopped.</summary>
public sealed class VersionCheck : ZuvoBehaviour
{
    public const string MinVersionFile = "minversion.txt";
    private const int LongestAnswer = 4096;

    [Inject] private readonly ServerAddress server = null!;
    [Inject] private readonly SceneTransition sceneTransition = null!;

    public void CompareVersions(string minVersionNumber)
    {
        // Only LESS stops the player, so a version equal to the minimum may still play.
        if (ClientVersionNameUtils.Compare(ApplicationVersion.Name, minVersionNumber) != ClientVersionNameUtils.ComparisonResult.LESS)
            return;
        LogUtil.Log($"Version is out of date. Local version: {ApplicationVersion.Name}. Min version: {minVersionNumber}");
        sceneTransition.LoadLast(AppUpdateUI.SceneName);
    }

    protected override void OnStarted() => StartRoutine(Check());

    private IEnumerator<Wait> Check()
    {
        // The address may still be on its way at the start; asked for too early, it could not be
        // relied on.
        if (server.IsAwaited) yield return Wait.Until(() => !server.IsAwaited);
        if (server.Web(MinVersionFile) is not { } address) yield break;
        new HttpRequest(address) { MaxBytes = LongestAnswer }.Send((response, _) =>
        {
            if (response is { Status: 200 }) CompareVersions(response.Text);
            else LogUtil.LogWarning($"Couldn't fetch {address}, status code {response?.Status} - {response?.Text}");
        });
    }
}
