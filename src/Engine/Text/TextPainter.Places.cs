using System.Numerics;
using SkiaSharp;
using Topten.RichTextKit;

namespace Engine;

// Where letters stand, for carets, selections and links. Places in the text lie between its characters, as in Shown.
public sealed partial class TextPainter
{
    /// <summary>The place in the text that a caret takes when one clicks here; never inside a character.</summary>
    public int PlaceAt(Vector2 point)
    {
        Update();
        if (lines.Count == 0) return 0;
        int line = LineAt(point.Y);
        var hit = block.HitTestLine(line, point.X - lines[line].Shift);
        return Math.Min(shown.Length, block.CodePointToCharacterIndex(hit.ClosestCodePointIndex));
    }

    /// <summary>A caret before the character at this place: as high as its line, without width.</summary>
    public SKRect CaretAt(int place)
    {
        Update();
        if (lines.Count == 0)
        {
            float height = LineOf(Letters(style)).Height, x = (maxWidth ?? 0) * alignment;
            return new SKRect(x, 0, x, height);
        }
        var caret = block.GetCaretInfo(new CaretPosition(PointOf(place), false));
        var line = lines[Math.Clamp(caret.LineIndex, 0, lines.Count - 1)];
        float at = caret.CaretXCoord + line.Shift;
        return new SKRect(at, line.Top, at, line.Top + line.Height);
    }

    /// <summary>The rectangles that a part of the text covers, for a selection or a letter by itself.</summary>
    public void AddBoxes(int start, int length, ICollection<SKRect> boxes)
    {
        Update();
        int from = PointOf(start), to = PointOf(start + length);
        foreach (var line in lines)
        {
            foreach (var run in line.Kit.Runs)
            {
                int first = Math.Max(from, run.Start), end = Math.Min(to, run.End);
                if (first >= end || run.RunKind == FontRunKind.Ellipsis) continue;
                float a = run.GetXCoordOfCodePointIndex(first), b = run.GetXCoordOfCodePointIndex(end);
                boxes.Add(new SKRect(MathF.Min(a, b) + line.Shift, line.Top, MathF.Max(a, b) + line.Shift, line.Top + line.Height));
            }
        }
    }

    /// <summary>What the link under a point stands for.</summary>
    public string? LinkAt(Vector2 point)
    {
        Update();
        if (!markup || lines.Count == 0 || point.Y < 0 || point.Y > size.Y) return null;
        int line = LineAt(point.Y);
        int over = block.HitTestLine(line, point.X - lines[line].Shift).OverCodePointIndex;
        if (over < 0) return null;
        int place = block.CodePointToCharacterIndex(over);
        foreach (var span in spans)
        {
            if (place >= span.Start && place < span.End) return span.Link;
        }
        return null;
    }

    private int LineAt(float y)
    {
        int line = 0;
        while (line < lines.Count - 1 && y >= lines[line + 1].Top) line++;
        return line;
    }

    private int PointOf(int place)
    {
        Update();
        return shown.Length == 0 ? 0 : block.CharacterToCodePointIndex(Math.Clamp(place, 0, shown.Length));
    }
}
