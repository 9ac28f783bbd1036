using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace LocalServer;

/// <summary>A page as the log tells it.</summary>
/// <param name="Size">Of the database, in pages, where a transaction ends; otherwise 0.</param>
/// <param name="IsSound">It is as it was written.</param>
internal readonly record struct LoggedPage(int Number, int Size, ReadOnlyMemory<byte> Content, bool IsSound);

/// <summary>
/// The log beside a database. SQLite reads it up to the first frame whose sum is wrong, and takes that for its end, since a power cut leaves
/// one like that. Whatever follows a damaged place would be lost without a word.
/// </summary>
internal sealed class DatabaseLog
{
    private const int PageBytes = DatabasePages.PageBytes, HeadBytes = 32, FrameHeadBytes = 24, FrameBytes = FrameHeadBytes + PageBytes;

    /// <summary>Where the first page counts the sessions that have changed it, and once more.</summary>
    private const int CounterAt = 24, SameCounterAt = 92;

    /// <summary>Far more than there are. What noise says is larger, as a rule.</summary>
    private const int MostPages = 1 << 20;

    private readonly byte[] bytes;
    private readonly List<Frame> frames = [];
    private readonly bool isHeadSound, isOutdated;

    /// <summary>The machine has started since it was written, perhaps after a power cut.</summary>
    private readonly bool isOfEarlierBoot;

    /// <summary>How many frames there were in the end, and how many of them the database has got; 0 when nobody knows.</summary>
    private readonly int written, copied;

    public DatabaseLog(string database)
    {
        bytes = PrivateFiles.Read(database + "-wal");
        int count = Math.Max(0, (bytes.Length - HeadBytes) / FrameBytes);
        int[] places = [.. Enumerable.Range(0, count).Select(frame => HeadBytes + (frame * FrameBytes))];
        isHeadSound = bytes.Length >= HeadBytes && SumAt(HeadBytes - 8) == Sum(default, bytes.AsSpan(0, HeadBytes - 8));
        // What an earlier log has left behind this one has other salt.
        long salt = isHeadSound ? SaltAt(16) : places.Select(SaltOf).GroupBy(salt => salt).FirstOrDefault(alike => alike.Count() > 1)?.Key ?? 0;
        foreach (int at in places)
        {
            var before = SumAt(at == HeadBytes ? HeadBytes - 8 : at - FrameBytes + 16);
            bool isSound = Sum(Sum(before, bytes.AsSpan(at, 8)), PageAt(at)) == SumAt(at + 16);
            if (SaltOf(at) == salt || (isSound && frames.Count > 0 && frames[^1].At == at - FrameBytes))
                frames.Add(new(at, before, isSound, isSound ? HeadAt(at) : HeadBySum(at, before) ?? HeadAt(at)));
        }
        (written, copied) = ReadIndex(PrivateFiles.Read(database + "-shm"), salt);
        var (changed, now) = (File.GetLastWriteTimeUtc(database + "-wal"), DateTime.UtcNow);
        // Some machines have no clock of their own, and go on from where they were last.
        isOfEarlierBoot = changed < now.AddMilliseconds(-Environment.TickCount64) || changed > now;
        isOutdated = IsBehind(PrivateFiles.ReadStart(database, SameCounterAt + sizeof(int)));
        if (isOutdated) frames.Clear();
    }

    /// <summary>More is missing than a transaction that was never finished.</summary>
    public bool IsDamaged
    {
        get
        {
            if (isOutdated) return true;
            int sound = isHeadSound ? frames.TakeWhile(frame => frame.IsSound).Count() : 0;
            // While many wait, or pages are brought home, nobody waits for the disk. A power cut then leaves gaps in the last moments: what stands before
            // them is whole, and what is behind would bring halves of transactions. But what the database has got was on the disk before.
            if (isOfEarlierBoot && isHeadSound) return sound < copied;
            if (written > sound && (sound > 0 || written > copied)) return true;
            // What may lie behind is from before an earlier power cut.
            if (written > 0 && written <= sound) return false;
            // When nobody knows how many there were: only the last transaction can be unfinished.
            int end = frames.FindIndex(sound, frame => frame.Head.Size > 0);
            return end >= 0 && (end < frames.Count - 1 || !isHeadSound);
        }
    }

    /// <summary>All that can be read, also behind a damaged place.</summary>
    /// <param name="database">As it lies beside the log: it may have got some of these pages already.</param>
    public IEnumerable<LoggedPage> Read(byte[] database)
    {
        // Where the end is missing, the database may be newer than what is left.
        foreach (var frame in frames.Skip(frames.Count < copied ? copied : 0))
        {
            var (number, size) = frame.Head;
            var content = bytes.AsMemory(frame.At + FrameHeadBytes, PageBytes);
            bool isSound = frame.IsSound || frame.Head != HeadAt(frame.At);
            if (!isSound && number > 0 && number <= database.Length / PageBytes)
            {
                var copy = database.AsMemory((number - 1) * PageBytes, PageBytes);
                isSound = Sum(Sum(frame.Before, bytes.AsSpan(frame.At, 8)), copy.Span) == SumAt(frame.At + 16);
                // The caller goes on to write over it.
                if (isSound) content = copy.ToArray();
            }
            yield return new(number, size, content, isSound);
        }
    }

    /// <summary>
    /// It was put here from an earlier day, by a backup or a folder that is synchronised. SQLite would write its old pages between newer ones.
    /// </summary>
    private bool IsBehind(ReadOnlySpan<byte> database)
    {
        int[] counters = [.. frames.Where(frame => frame.Head.Number == 1).Select(frame => NumberAt(frame.At + FrameHeadBytes + CounterAt))];
        return isHeadSound && counters.Length > 0 && frames.TrueForAll(frame => frame.IsSound)
            && database.Length == SameCounterAt + sizeof(int) && database[CounterAt..(CounterAt + sizeof(int))].SequenceEqual(database[SameCounterAt..])
            && BinaryPrimitives.ReadInt32BigEndian(database[CounterAt..]) > counters.Max();
    }

    /// <summary>The index lies in memory that outlives the process, though not always the machine.</summary>
    private static (int Written, int Copied) ReadIndex(byte[] index, long salt)
    {
        const int WrittenAt = 16, SaltAt = 32, SumAt = 40, CopiedAt = 96;
        if (index.Length < CopiedAt + sizeof(int)) return default;
        var words = MemoryMarshal.Cast<byte, uint>(index);
        bool isSound = Sum(default, index.AsSpan(0, SumAt)) == (words[SumAt / 4], words[(SumAt / 4) + 1]);
        bool isOfThisLog = salt == 0 || salt == BinaryPrimitives.ReadInt64BigEndian(index.AsSpan(SaltAt));
        return isSound && isOfThisLog ? ((int)words[WrittenAt / 4], (int)words[CopiedAt / 4]) : default;
    }

    /// <summary>Each frame's goes on from the one before.</summary>
    private static (uint, uint) Sum((uint A, uint B) sum, ReadOnlySpan<byte> content)
    {
        var words = MemoryMarshal.Cast<byte, uint>(content);
        var (a, b) = sum;
        for (int i = 0; i < words.Length; i += 2)
        {
            a += words[i] + b;
            b += words[i + 1] + a;
        }
        return (a, b);
    }

    /// <summary>What a head must have said if only that was hit: the sum is followed back through the page. Null when it wasn't that.</summary>
    private (int Number, int Size)? HeadBySum(int at, (uint A, uint B) before)
    {
        var words = MemoryMarshal.Cast<byte, uint>(PageAt(at));
        var (a, b) = SumAt(at + 16);
        for (int i = words.Length - 2; i >= 0; i -= 2)
        {
            b -= words[i + 1] + a;
            a -= words[i] + b;
        }
        uint number = BinaryPrimitives.ReverseEndianness(a - before.A - before.B), size = BinaryPrimitives.ReverseEndianness(b - before.B - a);
        return number is > 0 and < MostPages && size < MostPages ? ((int)number, (int)size) : null;
    }

    private (int Number, int Size) HeadAt(int frame) => (NumberAt(frame), NumberAt(frame + 4));

    private ReadOnlySpan<byte> PageAt(int frame) => bytes.AsSpan(frame + FrameHeadBytes, PageBytes);

    private int NumberAt(int at) => BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(at));

    private (uint A, uint B) SumAt(int at) => ((uint)NumberAt(at), (uint)NumberAt(at + 4));

    private long SaltAt(int at) => BinaryPrimitives.ReadInt64BigEndian(bytes.AsSpan(at));

    private long SaltOf(int frame) => SaltAt(frame + 8);

    /// <param name="Before">The sum from which its own goes on.</param>
    /// <param name="IsSound">For SQLite, which reads no further otherwise.</param>
    /// <param name="Head">As it was written, if that can be known.</param>
    private readonly record struct Frame(int At, (uint A, uint B) Before, bool IsSound, (int Number, int Size) Head);
}
