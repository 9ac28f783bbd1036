using System.Collections.Concurrent;
using System.Diagnostics;
using Engine.Tests;
using SkiaSharp;

namespace Desktop.Tests;

/// <summary>Somebody before the real program on a virtual screen. He sees only pixels, and the lines that it writes.</summary>
public sealed class Sitting : IDisposable
{
    /// <summary>Where the window stands on the screen.</summary>
    private const int Left = 160, Top = 90, Width = 1280, Height = 720;

    private readonly VirtualScreen screen;
    private readonly ConcurrentQueue<string> lines = [];

    /// <param name="home">Where programs keep their data.</param>
    public Sitting(VirtualScreen screen, string home, string arguments = "", string program = "")
    {
        this.screen = screen;
        Game = screen.Start(program.Length > 0 ? program : Script("play"), arguments, ("XDG_DATA_HOME", home), ("LC_ALL", "en_IE.UTF-8"));
        Game.OutputDataReceived += (_, line) => lines.Enqueue(line.Data ?? "");
        Game.ErrorDataReceived += (_, line) => lines.Enqueue(line.Data ?? "");
        Game.BeginOutputReadLine();
        Game.BeginErrorReadLine();
    }

    public Process Game { get; }

    public string Output => string.Join('\n', lines);

    /// <summary>One of those that a user starts.</summary>
    public static string Script(string name) => Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../..", name));

    public bool HasWritten(string text) => lines.Any(line => line.Contains(text));

    /// <summary>Does something again and again until it has had its effect: on a busy machine a click may come too early.</summary>
    public void Until(Func<bool> isDone, string what, Action? attempt = null, int seconds = 300)
    {
        for (var watch = Stopwatch.StartNew(); !isDone(); Thread.Sleep(attempt is null ? 5 : 400))
        {
            if (Game.HasExited || watch.Elapsed.TotalSeconds > seconds) throw new TimeoutException($"There is no {what}.\n{Output}");
            attempt?.Invoke();
        }
    }

    public SKColor ColorAt(int x, int y) => screen.ColorAt(Left + x, Top + y);

    public void Click(int x, int y) => screen.Do($"mousemove {Left + x} {Top + y} sleep 0.05 mousedown 1 sleep 0.08 mouseup 1");

    /// <summary>The next thing to do is yellow.</summary>
    public bool TryClickYellow() => TryClick(static color => color is { Red: > 245, Green: > 195 and < 225, Blue: < 110 });

    public bool TryClickRed() => TryClick(static color => color is { Red: > 205 and < 235, Green: > 90 and < 135, Blue: > 50 and < 100 });

    /// <summary>As by the cross in its corner.</summary>
    /// <returns>The program's result.</returns>
    public int CloseWindow()
    {
        screen.CloseWindow("Backgammon");
        if (!Game.WaitForExit(TimeSpan.FromMinutes(5))) throw new TimeoutException($"The game doesn't end.\n{Output}");
        return Game.ExitCode;
    }

    /// <summary>As the system does when it shuts down. All that it has written is read.</summary>
    /// <inheritdoc cref="CloseWindow"/>
    public int Terminate()
    {
        using (var kill = Process.Start("kill", $"{Game.Id}")) kill.WaitForExit();
        Game.WaitForExit();
        return Game.ExitCode;
    }

    public void Dispose()
    {
        Game.Kill(entireProcessTree: true);
        Game.WaitForExit();
        Game.Dispose();
    }

    /// <summary>A stretch of one colour that is wider than any coin, arrow or point of the board is a button.</summary>
    private bool TryClick(Func<SKColor, bool> isGlaze)
    {
        const int ButtonWidth = 90;
        for (int y = 0; y < Height; y += 4)
        {
            var line = screen.ColorsOf(Top + y);
            for (int x = 0, run = 0; x < Width; x++)
            {
                run = isGlaze(line[Left + x]) ? run + 1 : 0;
                if (run < ButtonWidth) continue;
                Click(x - (ButtonWidth / 2), y + 8);
                return true;
            }
        }
        return false;
    }
}
