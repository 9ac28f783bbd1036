using Engine;
using Externals;
using LocalServer.Tests;

namespace Tests.Stage;

/// <summary>What a developer does at the console.</summary>
public static class Developer
{
    public static OnlineStage SignedIn(int level = 6) => new(level, coins: 50_000, charges: 100, server: new TestServer(staging: true));

    public static DebugConsole Console(this OnlineStage stage) => stage.Get<DebugConsoleEnabler>().Console!;

    public static ConsoleEntry Entry(this OnlineStage stage, string name) => stage.Console().Entries.Single(entry => entry.Name == name);

    /// <summary>Presses a button without looking for it, and waits for the answer.</summary>
    public static void Use(this OnlineStage stage, string name)
    {
        stage.Console().Press(stage.Entry(name));
        stage.Exchange();
    }

    public static void OpenScene(this OnlineStage stage, string entry, string scene)
    {
        stage.Use(entry);
        stage.RunUntil(() => stage.Scene == scene && !TransitionBase.IsFading(stage.World), scene);
    }

    /// <summary>Opens the panel with only these entries.</summary>
    public static void Find(this OnlineStage stage, string text)
    {
        if (!stage.Console().IsPanelVisible) stage.Tap(ConsoleTrigger.ObjectName);
        stage.Tap("All");
        stage.Fill("FilterAllValue", text);
    }

    public static void Fill(this OnlineStage stage, string field, string text)
    {
        stage.Tap(field);
        stage.See(field)!.GetComponentInParent<TextField>()!.SelectAll();
        stage.Type(text);
        stage.Press(Key.Enter);
        stage.World.Input.Select(null);
        stage.Frames(2);
    }

    /// <summary>Holds all keys down, one after the other, and lets them go.</summary>
    public static void Chord(this Stage stage, params Key[] keys)
    {
        foreach (var key in keys)
        {
            stage.World.Input.Post(InputEvent.KeyDown(key));
            stage.Frames(1);
        }
        foreach (var key in keys) stage.World.Input.Post(InputEvent.KeyUp(key));
        stage.Frames(4);
    }
}
