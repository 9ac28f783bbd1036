using System.Numerics;
using SkiaSharp;

namespace Engine.Tests;

/// <summary>A screen of 1280 by 720 with a player before it: he sees no objects, only names, and has a mouse and keys.</summary>
public sealed class TestScreen : IDisposable
{
    public TestScreen(params SceneObject[] children)
    {
        Root = Test.Put(new ScreenObject("Screen") { Components = [new ScreenCanvas()], Children = children });
        Test.Frames(1);
    }

    public TestWorld Test { get; } = new();

    public SceneObject Root { get; }

    public InputModule Input => Test.World.Input;

    /// <summary>Something that can be seen and touched.</summary>
    public static Graphic Face() => new Painted { Draw = static (canvas, size) => canvas.DrawRect(SKRect.Create(size), new SKPaint()) };

    /// <summary>Moves the mouse to a place as on a design sheet, from the upper left.</summary>
    public void Move(float x, float y) => Do(InputEvent.Moved(new Vector2(x, y)));

    public void Press(float x, float y, PointerButton button = PointerButton.Left) => Do(InputEvent.Pressed(new Vector2(x, y), button));

    public void Release(float x, float y, PointerButton button = PointerButton.Left) => Do(InputEvent.Released(new Vector2(x, y), button));

    public void Click(float x, float y)
    {
        Press(x, y);
        Release(x, y);
    }

    public void Type(string text) => Do(InputEvent.Typed(text));

    public void Hit(Key key, KeyModifiers modifiers = KeyModifiers.None)
    {
        Do(InputEvent.KeyDown(key, modifiers));
        Do(InputEvent.KeyUp(key, modifiers));
    }

    /// <summary>One thing happens, and a sixtieth of a second passes.</summary>
    public void Do(in InputEvent happened)
    {
        Input.Post(happened);
        Test.Frames(1, 1 / 60.0);
    }

    public void Wait(double seconds) => Test.Frames((int)Math.Ceiling(seconds * 60), 1 / 60.0);

    public void Dispose() => Test.Dispose();
}
