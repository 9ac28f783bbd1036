using System.Numerics;

namespace Externals.UI.Tests;

/// <summary>A screen on which a test puts what it looks at.</summary>
public abstract class WidgetTest : IDisposable
{
    static WidgetTest() => WidgetResources.Register();

    protected TestScreen Screen { get; } = new();

    public virtual void Dispose()
    {
        Screen.Dispose();
        GC.SuppressFinalize(this);
    }

    protected void Wait(double seconds) => Screen.Wait(seconds);

    protected ScreenObject Put(ScreenObject thing, Transform? under = null)
    {
        thing.Transform.SetParent(under ?? Screen.Root.Transform, keepWorldPlace: false);
        return thing;
    }

    /// <summary>Puts a component on an object of its own, 100 by 100 in the middle, after the components it needs.</summary>
    protected T Put<T>(T component, params Component[] others) where T : Component
    {
        Put(new ScreenObject(typeof(T).Name) { Components = [.. others, component] });
        return component;
    }

    protected static Vector2 Rounded(Vector2 v) => new(MathF.Round(v.X, 1), MathF.Round(v.Y, 1));
}
