namespace LocalServer;

/// <summary>
/// Writes the server's log for whoever started it. A full disk behind it ends nothing, and nobody can fill one with lines: the same line
/// comes once a minute, and no more than a few different ones do, of notes and of faults.
/// </summary>
public sealed class BoundedLog(TextWriter notes, TextWriter faults, TimeProvider? time = null)
{
    private const int MostLinesInMinute = 30;

    private readonly Lock access = new();
    private readonly Dictionary<(TextWriter To, string Line), int> written = [];
    private long minute;
    private int unwritten;

    public ServerLog ToLog() => new(line => Write(notes, line), line => Write(faults, line));

    private void Write(TextWriter to, string line)
    {
        // Strangers' texts may be in it, and a terminal obeys what it is told between the letters.
        line = string.Concat(line.Where(static c => c is '\n' or '\t' || !char.IsControl(c)));
        lock (access)
        {
            try
            {
                long now = (time ?? TimeProvider.System).GetUtcNow().ToUnixTimeSeconds() / 60;
                if (now != minute) TellOfUnwritten();
                minute = now;
                if (written.TryGetValue((to, line), out int times)) written[(to, line)] = times + 1;
                else if (written.Keys.Count(one => one.To == to) >= MostLinesInMinute) unwritten++;
                else
                {
                    written[(to, line)] = 0;
                    to.WriteLine(line);
                }
            }
            catch (Exception e) when (e is IOException or ObjectDisposedException or UnauthorizedAccessException)
            {
                // There is nowhere left to say it.
            }
        }
    }

    private void TellOfUnwritten()
    {
        var repeated = written.Where(line => line.Value > 0).ToList();
        int others = unwritten;
        written.Clear();
        unwritten = 0;
        foreach (var (line, times) in repeated) notes.WriteLine($"({times} times more: {line.Line.Split('\n')[0]})");
        if (others > 0) notes.WriteLine($"({others} other lines were not written.)");
    }
}
