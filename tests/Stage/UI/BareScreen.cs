using System.Numerics;
using Engine;
using Externals;

namespace Tests.Stage;

/// <summary>A wall with some widgets on it, and nothing of the game.</summary>
internal static class BareScreen
{
    public static readonly Vector2 Middle = new(640, 360);

    public static Stage With(params SceneObject[] things) => With(fromRight: false, things);

    public static Stage With(bool fromRight, params SceneObject[] things) => new(world =>
    {
        world.Input.ReadsFromRight = fromRight;
        Of(things).Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
    });

    /// <summary>Lays widgets over the running game, with the services of its scene.</summary>
    public static void Show(this Stage stage, params SceneObject[] things)
    {
        stage.Services.CreateTree(new Template<ScreenCanvas>(() => Of(things)));
        stage.Frames(2);
    }

    /// <param name="notches">Towards the player when negative.</param>
    public static void Wheel(this Stage stage, float notches)
    {
        stage.World.Input.Post(InputEvent.Scrolled(Middle, new Vector2(0, notches)));
        stage.Frames(2);
    }

    private static ScreenObject Of(SceneObject[] things) =>
        new("Screen") { Components = [new ScreenCanvas { Depth = 5 }, new PlasterWall { IsShaded = false }], Children = things };
}
