using System.Collections.Concurrent;

namespace LocalServer;

/// <summary>
/// Writes a log for whoever started the program. The same line is written once a minute, and of different ones a few, so that a fault which comes again
/// and again doesn't fill the disk. Nobody waits for a console that is halted, as when its user marks text there: its lines are only counted then. A
/// full disk ends nothing.
/// </summary>
public sealed class BoundedLog
{
    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(0.5);

    private readonly TextWriter notes, faults;
    private readonly TimeProvider time;
    private readonly int mostLinesInMinute;
    private readonly Lock access = new();
    private readonly Dictionary<(TextWriter To, string Line), int> written = [];
    private long minute;
    private int unwritten;
    private readonly BlockingCollection<Task> toWrite = [];
    private Task writing = Task.CompletedTask;

    public BoundedLog(TextWriter notes, TextWriter faults, TimeProvider? time = null, int mostLinesInMinute = 30)
    {
        (this.notes, this.faults, this.time, this.mostLinesInMinute) = (notes, faults, time ?? TimeProvider.System, mostLinesInMinute);
        new Thread(WriteLines) { IsBackground = true, Name = "Log" }.Start();
    }

    public ServerLog ToLog() => new(line => Write(notes, line), line => Write(faults, line));

    private void Write(TextWriter to, string line)
    {
        // A terminal would obey control characters in a text that a player has written.
        line = string.Concat(line.Where(static c => c is '\n' or '\t' || !char.IsControl(c)));
        lock (access)
        {
            long now = time.GetUtcNow().ToUnixTimeSeconds() / 60;
            // Asked once: it may go on at any moment, and what was left out is told first.
            bool isHalted = !writing.IsCompleted;
            if (now != minute && !isHalted)
            {
                minute = now;
                TellOfUnwritten();
            }
            if (written.TryGetValue((to, line), out int times)) written[(to, line)] = times + 1;
            else if (isHalted || written.Keys.Count(one => one.To == to) >= mostLinesInMinute) unwritten++;
            else
            {
                written[(to, line)] = 0;
                Put(to, line);
            }
        }
    }

    private void TellOfUnwritten()
    {
        List<string> lines =
            [.. written.Where(static line => line.Value > 0).Select(static line => $"({line.Value} times more: {line.Key.Line.Split('\n')[0]})")];
        if (unwritten > 0) lines.Add($"({unwritten} other lines were not written.)");
        written.Clear();
        unwritten = 0;
        if (lines.Count > 0) Put(notes, string.Join('\n', lines));
    }

    private void Put(TextWriter to, string text)
    {
        writing = new Task(Put);
        toWrite.Add(writing);
        writing.Wait(LongestWait);

        void Put()
        {
            try
            {
                to.WriteLine(text);
            }
            catch (Exception)
            {
                // There is nowhere left to say it.
            }
        }
    }

    private void WriteLines()
    {
        foreach (var line in toWrite.GetConsumingEnumerable()) line.RunSynchronously();
    }
}
