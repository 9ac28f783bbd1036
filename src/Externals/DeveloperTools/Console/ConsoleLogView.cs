/*
 * Shows the kept log lines, filtered by level, and puts the text and stack trace of a clicked line
 * into the details box. Refresh calls Fill only when the log's running count differs from the one
 * last shown; enabling the view, ticking a level or clearing the log calls it directly. Fill
 * reuses its rows, whose number only grows, and Row.Show hides those left over.
 */
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>The console's log, the newest line on top. A click on a line shows all of it, and where it came from.</summary>
public sealed partial class ConsoleLogView(ConsoleLog log) : Component
{
    private const int LongestPreview = 240, LongestDetails = 6000;

    private readonly List<Row> rows = [];
    private long shownCount;

    /// <summary>Follows the log; called a few times a second, since lines may come in floods.</summary>
    public void Refresh()
    {
        if (shownCount != log.Count) Fill();
    }

    protected override void OnCreated()
    {
        foreach (var level in levels.Values) level.ValueChanged += _ => Fill();
        clear.Clicked += () =>
        {
            log.Clear();
            details.Text = "";
            // Clearing leaves log.Count as it was, so Refresh would notice no change and the old
            // rows would stay.
            Fill();
        };
        copy.Clicked += () => World.Input.Host.ClipboardText = details.Text;
    }

    protected override void OnEnabled() => Fill();

    private void Fill()
    {
        // Read before the lines are fetched: a line logged in between then causes one more Fill
        // instead of being missed.
        shownCount = log.Count;
        var lines = log.NewestFirst().Where(line => levels[line.Level].IsOn).ToArray();
        while (rows.Count < lines.Length) rows.Add(AddRow());
        // With 10 rows and 4 lines, the rows at 4 to 9 get null and hide.
        for (int i = 0; i < rows.Count; i++) rows[i].Show(lines.ElementAtOrDefault(i));
    }

    private Row AddRow()
    {
        var row = new Row();
        // The line is looked up at the click, not captured, because the row may show another one
        // by then.
        row.Clicked += () => details.Text = Cut($"{Plain(row.Line!.Text)}\n{row.Line.StackTrace}", LongestDetails);
        row.Build().Transform.SetParent(list.Content, keepWorldPlace: false);
        return row;
    }

    private static string Plain(string text) => TextMarkup.Parse(text, Theme.Body, []);

    private static string Cut(string text, int length) => text.Length > length ? text[..length] : text;

    private sealed partial class Row : Button
    {
        public ConsoleLog.ConsoleLine? Line { get; private set; }

        public void Show(ConsoleLog.ConsoleLine? line)
        {
            SceneObject.Active = line is not null;
            // A row that keeps the same line object skips parsing and cutting its text again.
            if (ReferenceEquals(Line, line) || (Line = line) is null) return;
            label.Text = Cut(Plain(Line.Text), LongestPreview).ReplaceLineEndings(" ");
            label.Style = label.Style with { Color = ToneOf(Line.Level) };
        }

        private static partial SKColor ToneOf(Engine.LogLevel level);
    }
}
