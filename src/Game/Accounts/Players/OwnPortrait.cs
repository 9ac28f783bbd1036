using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The player himself, as the hero of a dialog.</summary>
public static class OwnPortrait
{
    /// <summary>As the first row of a <see cref="Notice"/>.</summary>
    public static ScreenObject Crest()
    {
        var picture = new PlayerPicture { Ring = SKColors.White };
        var crest = Notice.Crest(picture);
        picture.SceneObject.AddComponent(new ShowSelfAvatarImage());
        return crest;
    }
}
