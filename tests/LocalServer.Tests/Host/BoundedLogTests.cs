/*
 * Drives a BoundedLog through the log that ToLog returns, and reads what reached the writers it
 * was given. The first test sets two StringWriters and a clock stepped by hand; the others put a
 * writer that throws or one that blocks in their place. Time moves only where a test adds to the
 * clock, so what is held back comes out at a known point.
 */
namespace LocalServer.Tests;

public sealed class BoundedLogTests
{
    [Fact]
    public void Repeated_lines_are_counted_and_of_many_different_ones_a_few_are_written()
    {
        var (notes, faults, clock) = (new StringWriter(), new StringWriter(), new SteppedTime { Now = TestServer.UsualStart });
        var log = new BoundedLog(notes, faults, clock).ToLog();
        for (int i = 0; i < 1000; i++)
        {
            log.Note("the same");
            log.Note($"another {i}");
        }
        // Split also counts the empty piece after the last line break, so the range bounds the
        // lines only to within one.
        Assert.InRange(notes.ToString().Split('\n').Length, 10, 50);

        clock.Now += TimeSpan.FromMinutes(1);
        // One line serves two checks. Coming a minute later, it brings out the count of the held
        // repeats: 1000 were noted, one was written, 999 remain. Its own control characters must
        // vanish while the printable text around them stays.
        log.Fault("la\e\u009d52;c;dG9k\ater");
        Assert.Contains("(999 times more: the same)", notes.ToString());
        Assert.Equal("la52;c;dG9kter", faults.ToString().Trim());
    }

    [Fact]
    public void A_line_that_cannot_be_written_ends_nothing()
    {
        var disk = new FullDisk();
        var log = new BoundedLog(disk, disk).ToLog();
        for (int i = 0; i < 20; i++) log.Note($"line {i}");
        // The writer counts before it throws, so 20 means that each line was still tried after the
        // earlier ones had failed.
        Assert.Equal(20, disk.Lines);
    }

    /// <summary>With the first click into a console's window, or Ctrl+S, the whole game once stood.</summary>
    [Fact]
    public void Nobody_waits_for_a_console_that_takes_nothing()
    {
        using var console = new HaltedConsole();
        var clock = new SteppedTime { Now = TestServer.UsualStart };
        var log = new BoundedLog(console, console, clock).ToLog();
        // GoOn is set only after this loop, so a Note that waited for the console would hang the
        // test here.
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
        public int Lines { get; private set; }

        public override void WriteLine(string? value)
        {
            Lines++;
            throw new IOException("No space left on device");
        }
    }
}
