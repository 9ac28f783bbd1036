using Engine;
using Externals;

namespace Game;

/// <summary>The tutorial's aids by path. Each has a screen of its own, above all dialogs.</summary>
public static class TutorialResources
{
    public const string Hand = "UI/Tutorial/TutorialHand", Circle = "UI/Tutorial/TutorialCircleHighlight";

    private const float CircleDepth = 1100, HandDepth = 1200;

    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        RegisterAid<TutorialHandController>(Hand, HandDepth);
        RegisterAid<CircleHighlight>(Circle, CircleDepth);
    }

    private static void RegisterAid<T>(string path, float depth) where T : Component, new() => Resources.Register(
        path, () => new Template<T>(() => new ScreenObject(typeof(T).Name) { Components = [new ScreenCanvas { Depth = depth }, new T()] }));
}
