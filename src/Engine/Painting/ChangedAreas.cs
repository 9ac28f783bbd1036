using SkiaSharp;

namespace Engine;

/// <summary>
/// Where a picture that was painted before must be painted anew. Before each frame the views note all that is to be seen;
/// whatever is not as it was in the last frame changes its old and its new place.
/// </summary>
public sealed class ChangedAreas
{
    /// <summary>Things far apart have areas of their own; from this number on, the nearest are joined.</summary>
    private const int Most = 6;

    private readonly List<SKRectI> areas = [];
    private readonly SKRegion region = new();
    private List<Sight> last = [], now = [];
    private SKRectI whole;

    /// <summary>In pixels; they don't overlap.</summary>
    public IReadOnlyList<SKRectI> Areas => areas;

    /// <summary>Begins the notes of a frame.</summary>
    /// <param name="size">Of the picture.</param>
    /// <param name="isNew">It doesn't hold the last frame.</param>
    internal void Begin(SKSizeI size, bool isNew)
    {
        whole = SKRectI.Create(size);
        areas.Clear();
        (last, now) = (now, last);
        now.Clear();
        if (isNew) areas.Add(whole);
    }

    /// <summary>Notes something that is to be seen.</summary>
    /// <param name="thing">What it is.</param>
    /// <param name="version">Counts the changes of its own look.</param>
    /// <param name="toPixels">From its own units to pixels.</param>
    /// <param name="alpha">How visible it is.</param>
    /// <param name="area">All that it may paint on, in pixels.</param>
    /// <param name="group">What fades as a whole, with this thing in it.</param>
    internal void Note(object thing, long version, in SKMatrix toPixels, float alpha, in SKRect area, GroupAlpha? group = null) =>
        now.Add(new Sight(thing, version, toPixels, alpha, area, group));

    /// <summary>Compares the notes with those of the last frame, and forgets these: they would keep a scene that has gone.</summary>
    internal void Compare()
    {
        if (areas.Count == 0) FindAreas();
        last.Clear();
        last.EnsureCapacity(now.Count);
    }

    /// <summary>Whether a thing that paints on this area, in pixels, belongs to the frame.</summary>
    internal bool Touch(in SKRect area)
    {
        foreach (var changed in areas)
        {
            if (area.Left < changed.Right && area.Right > changed.Left && area.Top < changed.Bottom && area.Bottom > changed.Top) return true;
        }
        return false;
    }

    /// <summary>Lets a canvas paint on nothing else.</summary>
    internal void ClipTo(SKCanvas canvas)
    {
        if (areas is [var only])
        {
            canvas.ClipRect(only);
            return;
        }
        region.SetEmpty();
        foreach (var area in areas) region.Op(area, SKRegionOperation.Union);
        canvas.ClipRegion(region);
    }

    private void FindAreas()
    {
        // What came or went lies between those that are still there.
        int shorter = Math.Min(last.Count, now.Count), start = 0, end = 0;
        while (start < shorter && last[start].Thing == now[start].Thing) CompareAt(start, start++);
        while (end < shorter - start && last[^(end + 1)].Thing == now[^(end + 1)].Thing) CompareAt(last.Count - ++end, now.Count - end);
        for (int i = start; i < last.Count - end; i++) Add(last[i].Area);
        for (int i = start; i < now.Count - end; i++) Add(now[i].Area);
    }

    private void CompareAt(int before, int after)
    {
        var (old, present) = (last[before], now[after]);
        if (old == present) return;
        Add(old.Area);
        Add(present.Area);
    }

    private void Add(in SKRect painted)
    {
        var area = SKRectI.Intersect(SKRectI.Ceiling(painted, outwards: true), whole);
        if (area.IsEmpty) return;
        for (int i = 0; i < areas.Count; i++)
        {
            if (!areas[i].IntersectsWith(area)) continue;
            area = SKRectI.Union(area, areas[i]);
            areas.RemoveAt(i);
            i = -1;
        }
        areas.Add(area);
        if (areas.Count > Most) JoinNearest();
    }

    private void JoinNearest()
    {
        var (least, first, second) = (long.MaxValue, 0, 0);
        for (int i = 0; i < areas.Count; i++)
        {
            for (int k = i + 1; k < areas.Count; k++)
            {
                long lost = SizeOf(SKRectI.Union(areas[i], areas[k])) - SizeOf(areas[i]) - SizeOf(areas[k]);
                if (lost < least) (least, first, second) = (lost, i, k);
            }
        }
        var joined = SKRectI.Union(areas[first], areas[second]);
        areas.RemoveAt(second);
        areas.RemoveAt(first);
        Add(joined);
    }

    private static long SizeOf(SKRectI area) => (long)area.Width * area.Height;

    private readonly record struct Sight(object Thing, long Version, SKMatrix ToPixels, float Alpha, SKRect Area, GroupAlpha? Group);
}
