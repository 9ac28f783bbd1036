using System.Runtime.CompilerServices;
using Engine;
using LocalServer.Tests;

namespace Tests.Stage;

/// <summary>Services live as long as the program; what they know of a scene must not keep all of it in memory.</summary>
public sealed class LeftScenesTests
{
    [Fact]
    public void Neither_the_menu_nor_a_table_stays_in_memory_once_it_is_left()
    {
        using var stage = new OnlineStage(level: 12, coins: 100_000);
        var menu = ThingsOf(stage);
        var game = OnlineGame.Begin(stage, TestGames.AboutToWin()).PlayToEnd();
        AssertGone(stage, menu);
        var table = ThingsOf(stage);
        game.Leave();
        AssertGone(stage, table);
        Assert.Empty(stage.Errors);
    }

    /// <summary>By itself, so that no variable holds what it answers for.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static List<WeakReference<Component>> ThingsOf(OnlineStage stage) =>
        [.. stage.World.Root.GetComponentsInChildren<Component>(includeInactive: true).Select(static thing => new WeakReference<Component>(thing))];

    private static void AssertGone(OnlineStage stage, List<WeakReference<Component>> things)
    {
        // What was last painted is still known for comparison.
        stage.Capture().Dispose();
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.Empty(things.Select(static thing => thing.TryGetTarget(out var left) && !left.Exists() ? left.GetType().Name : null).OfType<string>().Distinct());
    }
}
