using Engine;
using Externals;

namespace Game;

/// <summary>After the machine has slept, or its clock was put right, what the menu shows is stale: it is entered anew.</summary>
public sealed class LoadAuthenticationSceneIfBackgroundedForTooLong : ZuvoBehaviour
{
    private static readonly TimeSpan BackgroundedTimeout = TimeSpan.FromMinutes(5);

    [Inject] private readonly SceneTransition sceneTransition = null!;
    private DateTimeOffset lastUpdateCall = TimeGetter.Source.GetUtcNow();

    protected override void OnUpdated()
    {
        var now = TimeGetter.Source.GetUtcNow();
        if ((now - lastUpdateCall).Duration() >= BackgroundedTimeout) sceneTransition.Load(AuthenticationUI.SceneName);
        lastUpdateCall = now;
    }
}
