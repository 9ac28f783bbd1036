using Engine;
using Externals;

namespace Game;

/// <summary>After the machine has slept, what the menu shows is stale: it is entered anew.</summary>
public sealed class LoadAuthenticationSceneIfBackgroundedForTooLong : ZuvoBehaviour
{
    private static readonly TimeSpan BackgroundedTimeout = TimeSpan.FromMinutes(5);

    [Inject] private readonly SceneTransition sceneTransition = null!;
    private DateTime lastUpdateCall = TimeGetter.UtcNow;

    protected override void OnUpdated()
    {
        var now = TimeGetter.UtcNow;
        if (now - lastUpdateCall >= BackgroundedTimeout) sceneTransition.Load(AuthenticationUI.SceneName);
        lastUpdateCall = now;
    }
}
