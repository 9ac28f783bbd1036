using System.Buffers.Binary;
using System.Text;
using System.Text.Unicode;

namespace LocalServer;

/// <summary>Row numbers from the first, without it, up to the last.</summary>
internal readonly record struct RowSpan(long After, long Last)
{
    public static readonly RowSpan All = new(long.MinValue, long.MaxValue);

    public bool Contains(long row) => row > After && row <= Last;
}

/// <param name="IsSuspect">Its neighbour on the page makes no sense, so this one may be hit as well.</param>
internal sealed record FoundRow(long Id, object?[] Values, bool IsSuspect = false);

/// <summary>
/// Reads rows from the pages of a database's file, also where the tree that leads to them is broken. Row numbers grow from leaf to leaf, so
/// what lay on a page that can't be read is known by its span.
/// </summary>
/// <param name="file">Whole: nothing is left in a log beside it.</param>
internal sealed class DatabasePages(byte[] file)
{
    public const int PageBytes = 4096;

    private const int HeaderBytes = 100, DeepestTree = 20;

    private const byte Inner = 0x05, Leaf = 0x0D;

    private readonly HashSet<int> reached = [];

    private int PageCount => file.Length / PageBytes;

    /// <summary>All rows to which a table's tree leads.</summary>
    /// <param name="lost">Gets the spans to which it doesn't.</param>
    public List<FoundRow> Read(int root, List<RowSpan> lost)
    {
        List<FoundRow> rows = [];
        Walk(root, RowSpan.All, 0, rows, lost);
        return rows;
    }

    /// <summary>What lies on pages to which no tree has led, and that aren't free. Ask when all tables have been read.</summary>
    public IEnumerable<FoundRow> ReadStray()
    {
        MarkFreePages();
        for (int page = 2; page <= PageCount; page++)
        {
            List<FoundRow> rows = [];
            if (!reached.Contains(page) && file[Start(page)] == Leaf) ReadLeaf(page, RowSpan.All, rows);
            foreach (var row in rows) yield return row;
        }
    }

    private static int Start(int page) => (page - 1) * PageBytes;

    private static int Head(int page) => Start(page) + (page == 1 ? HeaderBytes : 0);

    private int Short(int at) => BinaryPrimitives.ReadUInt16BigEndian(file.AsSpan(at));

    private int Page(int at) => BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(at));

    private void Walk(int page, RowSpan span, int depth, List<FoundRow> rows, List<RowSpan> lost)
    {
        if (page < 1 || page > PageCount || depth > DeepestTree || reached.Contains(page)) lost.Add(span);
        else if (file[Head(page)] == Leaf && ReadLeaf(page, span, rows) is var isWhole)
        {
            reached.Add(page);
            if (!isWhole) lost.Add(span);
        }
        else if (file[Head(page)] == Inner && ChildrenOf(page, span) is { } children)
        {
            reached.Add(page);
            foreach (var (child, below) in children) Walk(child, below, depth + 1, rows, lost);
        }
        else lost.Add(span);
    }

    /// <summary>Null when they make no sense.</summary>
    private List<(int Page, RowSpan Span)>? ChildrenOf(int page, RowSpan span)
    {
        List<(int, RowSpan)> children = [];
        long after = span.After;
        foreach (int cell in CellsOf(page, headBytes: 12) ?? [])
        {
            int at = cell + sizeof(int);
            long last = Number(ref at, Start(page) + PageBytes);
            if (last <= after || last > span.Last) return null;
            children.Add((Page(cell), new(after, last)));
            after = last;
        }
        children.Add((Page(Head(page) + 8), new(after, span.Last)));
        return children.Count > 1 && children.TrueForAll(child => child.Item1 > 1 && child.Item1 <= PageCount) ? children : null;
    }

    /// <summary>Where they begin; null when they can't.</summary>
    private List<int>? CellsOf(int page, int headBytes)
    {
        int count = Short(Head(page) + 3), first = Head(page) + headBytes;
        if (first + (2 * count) > Start(page) + PageBytes) return null;
        List<int> cells = [.. Enumerable.Range(0, count).Select(place => Start(page) + Short(first + (2 * place)))];
        return cells.TrueForAll(cell => cell >= first + (2 * count) && cell < Start(page) + PageBytes - 3) ? cells : null;
    }

    /// <returns>Whether all of it could be read.</returns>
    private bool ReadLeaf(int page, RowSpan span, List<FoundRow> rows)
    {
        if (CellsOf(page, headBytes: 8) is not { } cells) return false;
        bool isWhole = true, isAfterLost = false;
        // As they lie on the page, so that damage hits neighbours.
        List<FoundRow> found = [];
        foreach (int cell in cells.Order())
        {
            var row = TryReadRow(cell, Start(page) + PageBytes);
            if (row is null || !span.Contains(row.Id))
            {
                isWhole = false;
                if (!isAfterLost && found.Count > 0) found[^1] = found[^1] with { IsSuspect = true };
                isAfterLost = true;
                continue;
            }
            found.Add(row with { IsSuspect = isAfterLost });
            isAfterLost = false;
        }
        rows.AddRange(found.OrderBy(row => row.Id));
        return isWhole;
    }

    private FoundRow? TryReadRow(int at, int end)
    {
        try
        {
            long size = Number(ref at, end), id = Number(ref at, end);
            return size > 0 && size <= file.Length && Payload((int)size, at, end) is { } bytes && ValuesIn(bytes) is { } values
                ? new(id, values) : null;
        }
        catch (Exception e) when (e is IndexOutOfRangeException or ArgumentException)
        {
            return null;
        }
    }

    /// <summary>What is too long for a page goes on elsewhere.</summary>
    private byte[]? Payload(int size, int at, int end)
    {
        int most = PageBytes - 35, least = ((PageBytes - 12) * 32 / 255) - 23, here = size;
        if (size > most)
        {
            here = least + ((size - least) % (PageBytes - sizeof(int)));
            if (here > most) here = least;
        }
        if (at + here > end) return null;
        byte[] bytes = new byte[size];
        file.AsSpan(at, here).CopyTo(bytes);
        int next = here < size ? Page(at + here) : 0;
        for (int done = here; done < size;)
        {
            if (next < 2 || next > PageCount) return null;
            reached.Add(next);
            int length = Math.Min(size - done, PageBytes - sizeof(int));
            file.AsSpan(Start(next) + sizeof(int), length).CopyTo(bytes.AsSpan(done));
            (done, next) = (done + length, Page(Start(next)));
        }
        return bytes;
    }

    private static object?[]? ValuesIn(byte[] bytes)
    {
        int at = 0;
        int head = (int)Number(bytes, ref at, bytes.Length), value = head;
        if (head < 1 || head > bytes.Length) return null;
        List<object?> values = [];
        while (at < head)
        {
            long type = Number(bytes, ref at, head);
            int length = type switch { <= 4 => (int)type, 5 => 6, 6 or 7 => 8, 8 or 9 => 0, >= 12 and < int.MaxValue => (int)((type - 12) / 2), _ => -1 };
            if (type < 0 || length < 0 || value + length > bytes.Length) return null;
            var content = bytes.AsSpan(value, length);
            if (type >= 13 && type % 2 == 1 && !Utf8.IsValid(content)) return null;
            values.Add(type switch
            {
                0 => null,
                7 => BinaryPrimitives.ReadDoubleBigEndian(content),
                8 or 9 => type - 8,
                < 7 => Signed(content),
                _ => type % 2 == 0 ? content.ToArray() : Encoding.UTF8.GetString(content),
            });
            value += length;
        }
        return value == bytes.Length ? [.. values] : null;
    }

    private static long Signed(ReadOnlySpan<byte> bytes)
    {
        long value = (sbyte)bytes[0];
        foreach (byte next in bytes[1..]) value = value << 8 | next;
        return value;
    }

    private long Number(ref int at, int end) => Number(file, ref at, end);

    /// <summary>Seven bits a byte, the first ones first; the ninth byte has eight.</summary>
    private static long Number(byte[] bytes, ref int at, int end)
    {
        long value = 0;
        for (int i = 0; i < 9; i++)
        {
            if (at >= end) throw new ArgumentException("The number is cut short.");
            byte next = bytes[at++];
            if (i == 8) return value << 8 | next;
            value = value << 7 | (uint)(next & 0x7F);
            if (next < 0x80) return value;
        }
        return value;
    }

    /// <summary>Deleted rows still stand on them.</summary>
    private void MarkFreePages()
    {
        for (int trunk = PageCount > 0 ? Page(32) : 0; trunk > 1 && trunk <= PageCount && reached.Add(trunk); trunk = Page(Start(trunk)))
        {
            int count = Math.Clamp(Page(Start(trunk) + 4), 0, (PageBytes / 4) - 2);
            for (int i = 0; i < count; i++) reached.Add(Page(Start(trunk) + 8 + (4 * i)));
        }
    }
}
