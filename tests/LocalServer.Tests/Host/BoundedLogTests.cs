namespace LocalServer.Tests;

public sealed class BoundedLogTests
{
    [Fact]
    public void Repeated_lines_are_counted_and_no_crowd_of_different_ones_is_written()
    {
        var (notes, faults, clock) = (new StringWriter(), new StringWriter(), new SteppedTime { Now = TestServer.UsualStart });
        var log = new BoundedLog(notes, faults, clock).ToLog();
        for (int i = 0; i < 1000; i++)
        {
            log.Note("the same");
            log.Note($"another {i}");
        }
        Assert.InRange(notes.ToString().Split('\n').Length, 10, 50);

        clock.Now += TimeSpan.FromMinutes(1);
        log.Fault("la\e\u009d52;c;dG9k\ater");
        Assert.Contains("(999 times more: the same)", notes.ToString());
        Assert.Equal("la52;c;dG9kter", faults.ToString().Trim());
    }

    /// <summary>Each line once began a thread. While strangers held all file handles none could begin, and that ended the server.</summary>
    [Fact]
    public void A_line_that_cannot_be_written_ends_nothing_and_none_needs_a_new_thread()
    {
        var disk = new FullDisk();
        var log = new BoundedLog(disk, disk).ToLog();
        for (int i = 0; i < 20; i++) log.Note($"line {i}");
        Assert.Equal((20, 1), (disk.Writers.Count, disk.Writers.Distinct().Count()));
    }

    /// <summary>With the first click into a console's window, or Ctrl+S, the whole game once stood.</summary>
    [Fact]
    public void Nobody_waits_for_a_console_that_takes_nothing()
    {
        using var console = new HaltedConsole();
        var clock = new SteppedTime { Now = TestServer.UsualStart };
        var log = new BoundedLog(console, console, clock).ToLog();
        for (int i = 0; i < 100; i++)
        {
            log.Note($"line {i}");
            clock.Now += TimeSpan.FromMinutes(1);
        }
        console.GoOn.Set();
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                log.Fault("later");
                return console.ToString().Contains("later");
            },
            TimeSpan.FromSeconds(30)));
        Assert.Matches("^line 0\n.\\d+ other lines were not written..\nlater\n$", console.ToString().ReplaceLineEndings("\n"));
    }

    private sealed class HaltedConsole : StringWriter
    {
        public ManualResetEventSlim GoOn { get; } = new();

        public override void WriteLine(string? value)
        {
            GoOn.Wait();
            base.WriteLine(value);
        }
    }

    private sealed class FullDisk : StringWriter
    {
        public List<Thread> Writers { get; } = [];

        public override void WriteLine(string? value)
        {
            Writers.Add(Thread.CurrentThread);
            throw Writers.Count % 2 == 0 ? new IOException("No space left on device") : new OutOfMemoryException();
        }
    }
}
