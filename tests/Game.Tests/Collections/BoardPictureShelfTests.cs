/*
 * Uses weak references and a forced collection to see which pictures the shelf itself keeps alive.
 */
using System.Runtime.CompilerServices;

namespace Game.Tests;

public sealed class BoardPictureShelfTests
{
    [Fact]
    public void Of_many_boards_only_the_usual_the_last_and_the_shown_keep_their_pictures()
    {
        var shelf = new BoardPictureShelf(kept: 2, static _ => new PreparedPicture(1, 1, 1, [], static _ => { }));
        BoardSkin[] skins = [BoardSkins.Terrace, .. Enumerable.Range(20, 6).Select(BoardDesigns.Of)];
        var shown = shelf.Of(skins[2]);
        var traces = Trace(shelf, skins);
        GC.Collect();

        // Index 0 is the usual board, 2 is held by the variable shown, and 5 and 6 are the last
        // two, as kept is 2.
        Assert.Equal([true, false, true, false, false, true, true], traces.Select(static trace => trace.IsAlive));
        // This use also keeps shown reachable during the collection above.
        Assert.Same(shown, shelf.Of(skins[2]));
    }

    /// <summary>In a frame of its own, so that no variable of the test holds a picture.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference[] Trace(BoardPictureShelf shelf, BoardSkin[] skins) =>
        [.. skins.Select(skin => new WeakReference(shelf.Of(skin)))];
}
