/*
 * Lays out a scene for trying the library's use cases: one column of the screen for loading a
 * picture or a template, two for spreading the making of coins over frames. The headings tell
 * which keys to press, and the components placed here do the work.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Where the library's demonstrations stand: assets that are loaded when asked for, and work that is spread over frames.</summary>
public static class LibraryDemoScene
{
    public const string SceneName = "LibraryDemo";

    /// <summary>
    /// Both spreading components get this same template, so their ways of making coins can be
    /// compared on equal things.
    /// </summary>
    private static readonly Template<ThingGraphic> Coin = new(static () => new ScreenObject("Coin")
    {
        Place = (At.Center, 0, 0, 24, 24), Components = [new ThingGraphic { Thing = Things.Coin }],
    });

    public static IEnumerable<SceneObject> Build()
    {
        // Held in a variable because it stands in the scene and is also the image that the use
        // case is given to work on.
        var picture = new Image();
        return DeveloperLook.Scene(
            "Library", new TestConfigUseCase { Img = picture },
            DeveloperLook.Column(0, DeveloperLook.Heading("P, R: a picture. A, B: a template.")),
            DeveloperLook.Column(1, DeveloperLook.Heading("C: coins, a few in each frame.")),
            DeveloperLook.Column(2, DeveloperLook.Heading("S, D, F: the same unseen, cut short.")),
            new ScreenObject("Picture") { Box = (60, 120, 192, 192), Components = [picture, new DeferredImage()] },
            new ScreenObject("Spread")
            {
                Box = (400, 540, 0, 0),
                Components = [new OperationSmoothouterUseCase { Template = Coin }, new InstantiationSmoothouterUseCase { Template = Coin }],
            });
    }
}
