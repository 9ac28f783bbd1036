using Externals;

namespace Game;

/// <summary>The light goes down when the player has lost.</summary>
public sealed class GameLoseAnimController : ZuvoBehaviour
{
    public void PlayAnimation(Action onComplete) => throw new NotImplementedException();
}
