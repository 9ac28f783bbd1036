/*
 * Holds icons as SVG path data and draws them as stroked lines. Each constant is plain text, so
 * the extension method on the canvas takes one of them or other path data alike. On each call it
 * turns the text into a path, fits the sheet into the wanted square, mirrors the signs of
 * direction where needed, picks a line weight and strokes. No state is kept between calls, and the
 * canvas gets its old transform back at the end.
 */
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// Signs stand for actions: a line of 2.4 with round ends on a sheet of 24 × 24, in one colour. What stands for a thing
/// has a picture instead; see <see cref="Things"/>. Left and Right mean back and on: in languages read from the right they
/// point the other way.
/// </summary>
public static class Signs
{
    /// <summary>
    /// Compared with the length of the path data in characters, not with a count of strokes. Menu
    /// has three strokes in 40 characters and gets the weight 3; Search has 50 characters and gets
    /// 2.4. Rewriting a sign with more decimals or spaces can therefore change how thick it looks.
    /// </summary>
    private const int FewStrokes = 45;

    /// <summary>
    /// Two tricks recur. A dot is a line of almost no length, such as M12 19 H12.01, which the
    /// round line ends turn into a spot. A full circle is an arc that stops 0.01 short of its
    /// start, as from 12 3.5 to 11.99 3.5, and is closed by Z, because SVG drops an arc whose ends
    /// coincide.
    /// </summary>
    public const string
        Pause = "M8.5 5.5 V18.5 M15.5 5.5 V18.5",
        Play = "M8.5 5.5 L18.5 12 L8.5 18.5 Z",
        Undo = "M8.5 4.5 L4 9 L8.5 13.5 M4.5 9 H14 A5.5 5.5 0 0 1 14 20 H9",
        Done = "M4.5 12.8 L9.8 18 L19.5 6.8",
        Die = "M8 4 H16 A4 4 0 0 1 20 8 V16 A4 4 0 0 1 16 20 H8 A4 4 0 0 1 4 16 V8 A4 4 0 0 1 8 4 Z M9 9 H9.01 M15 9 H15.01 M12 12 H12.01 M9 15 H9.01 M15 15 H15.01",
        Plus = "M12 5 V19 M5 12 H19",
        Minus = "M5 12 H19",
        Close = "M6 6 L18 18 M18 6 L6 18",
        Left = "M14.5 5 L8 12 L14.5 19",
        Right = "M9.5 5 L16 12 L9.5 19",
        Up = "M5 14.5 L12 8 L19 14.5",
        Down = "M5 9.5 L12 16 L19 9.5",
        Mail = "M5.5 5.5 H18.5 A2.5 2.5 0 0 1 21 8 V16 A2.5 2.5 0 0 1 18.5 18.5 H5.5 A2.5 2.5 0 0 1 3 16 V8 A2.5 2.5 0 0 1 5.5 5.5 Z M4 8 L12 13.5 L20 8",
        Chat = "M12 4 C17.5 4 21 7.2 21 11.3 C21 15.5 17.5 18.6 12 18.6 C11 18.6 10 18.5 9.2 18.3 L4.8 20.3 L5.6 16.5 C4 15.2 3 13.4 3 11.3 C3 7.2 6.5 4 12 4 Z M8.3 11.4 H8.4 M12 11.4 H12.1 M15.7 11.4 H15.8",
        Lock = "M7 11 H17 A2 2 0 0 1 19 13 V18 A2 2 0 0 1 17 20 H7 A2 2 0 0 1 5 18 V13 A2 2 0 0 1 7 11 Z M8 11 V8 A4 4 0 0 1 16 8 V11",
        Clock = "M12 3.5 A8.5 8.5 0 1 1 11.99 3.5 Z M12 7.5 V12 L15 14",
        Again = "M19.5 12 A7.5 7.5 0 1 1 16.8 6.2 M17.5 2.8 V6.8 H13.5",
        Gear = "M12 8.7 A3.3 3.3 0 1 1 11.99 8.7 Z M12 2.8 V5 M12 19 V21.2 M2.8 12 H5 M19 12 H21.2 M5.5 5.5 L7 7 M17 17 L18.5 18.5 M5.5 18.5 L7 17 M17 7 L18.5 5.5",
        Alert = "M12 4.5 V13.5 M12 19 H12.01",
        News = "M12 10.5 V19.5 M12 5 H12.01",
        Search = "M10.5 4 A6.5 6.5 0 1 1 10.49 4 Z M15.3 15.3 L20 20",
        Info = "M12 3.5 A8.5 8.5 0 1 1 11.99 3.5 Z M12 11.2 V16.2 M12 7.6 H12.01",
        Help = "M12 3.5 A8.5 8.5 0 1 1 11.99 3.5 Z M9.4 9.6 C9.6 8 10.6 7.2 12 7.2 C13.6 7.2 14.7 8.2 14.7 9.6 C14.7 11.5 12 11.6 12 13.4 M12 16.6 H12.01",
        Person = "M12 4 A3.9 3.9 0 1 1 11.99 4 Z M4.5 20 C5 16.4 8 14.6 12 14.6 C16 14.6 19 16.4 19.5 20",
        People = "M9 5 A3.4 3.4 0 1 1 8.99 5 Z M2.5 19 C3 15.8 5.4 14.3 9 14.3 C12.6 14.3 15 15.8 15.5 19 M15.5 5.4 A3.3 3.3 0 0 1 15.5 11.5 M17.8 14.9 C20 15.5 21.2 16.9 21.5 19",
        AddPerson = "M10 4.5 A3.7 3.7 0 1 1 9.99 4.5 Z M3 19.5 C3.5 16.1 6.3 14.4 10 14.4 C11.8 14.4 13.4 14.8 14.6 15.6 M18.5 8.5 V14.5 M15.5 11.5 H21.5",
        Share = "M12 14.5 V3.8 M8 7.4 L12 3.5 L16 7.4 M6.5 11 H6 A2 2 0 0 0 4 13 V18 A2 2 0 0 0 6 20 H18 A2 2 0 0 0 20 18 V13 A2 2 0 0 0 18 11 H17.5",
        Copy = "M10 8.5 H18 A2 2 0 0 1 20 10.5 V18 A2 2 0 0 1 18 20 H10 A2 2 0 0 1 8 18 V10.5 A2 2 0 0 1 10 8.5 Z M5.2 15.5 A2 2 0 0 1 4 13.7 V6 A2 2 0 0 1 6 4 H13.7 A2 2 0 0 1 15.5 5.2",
        Pencil = "M15.8 4.6 L19.4 8.2 L8.6 19 L4.2 19.8 L5 15.4 Z M13.2 7.2 L16.8 10.8",
        Bin = "M4.5 7 H19.5 M9 7 V5.2 A1.2 1.2 0 0 1 10.2 4 H13.8 A1.2 1.2 0 0 1 15 5.2 V7 M6.5 7 L7.3 18.2 A2 2 0 0 0 9.3 20 H14.7 A2 2 0 0 0 16.7 18.2 L17.5 7 M10.3 11 V16 M13.7 11 V16",
        Sound = "M4 9.8 V14.2 H7.2 L11.5 18 V6 L7.2 9.8 Z M15 9 A4.2 4.2 0 0 1 15 15 M17.8 6.4 A8 8 0 0 1 17.8 17.6",
        Silence = "M4 9.8 V14.2 H7.2 L11.5 18 V6 L7.2 9.8 Z M15.5 9.5 L20.5 14.5 M20.5 9.5 L15.5 14.5",
        Music = "M6.5 15 A2.5 2.5 0 1 1 6.49 15 Z M9 17.5 V6 L19 4.2 V15.5 M16.5 13 A2.5 2.5 0 1 1 16.49 13 Z",
        Waves = "M3 8.5 C6 5.5 9 11.5 12 8.5 C15 5.5 18 11.5 21 8.5 M3 15.5 C6 12.5 9 18.5 12 15.5 C15 12.5 18 18.5 21 15.5",
        Vibration = "M9.5 4 H14.5 A1.5 1.5 0 0 1 16 5.5 V18.5 A1.5 1.5 0 0 1 14.5 20 H9.5 A1.5 1.5 0 0 1 8 18.5 V5.5 A1.5 1.5 0 0 1 9.5 4 Z M4 9 V15 M20 9 V15",
        Battery = "M5.5 7.5 H16.5 A2 2 0 0 1 18.5 9.5 V14.5 A2 2 0 0 1 16.5 16.5 H5.5 A2 2 0 0 1 3.5 14.5 V9.5 A2 2 0 0 1 5.5 7.5 Z M21.3 11 V13 M7.5 11 V13",
        Checkers = "M9 4 A5.5 5.5 0 1 1 8.99 4 Z M14.5 9 A5.5 5.5 0 1 1 9.5 15",
        Microphone = "M12 3.5 A3 3 0 0 1 15 6.5 V11 A3 3 0 0 1 9 11 V6.5 A3 3 0 0 1 12 3.5 Z M5.5 11 A6.5 6.5 0 0 0 18.5 11 M12 17.5 V20.5",
        Picture = "M6 5 H18 A2 2 0 0 1 20 7 V17 A2 2 0 0 1 18 19 H6 A2 2 0 0 1 4 17 V7 A2 2 0 0 1 6 5 Z M8.7 8.6 A0.9 0.9 0 1 1 8.69 8.6 Z M4.5 16.5 L9.5 12.5 L12.5 15 L15.8 11.5 L19.5 15",
        Smile = "M12 3.5 A8.5 8.5 0 1 1 11.99 3.5 Z M8.3 13.5 C9.4 16.6 14.6 16.6 15.7 13.5 M9.2 9.4 V9.9 M14.8 9.4 V9.9",
        Send = "M4.5 12 L20 4.5 L15.5 20 L11.5 13.5 Z M11.5 13.5 L20 4.5",
        Bell = "M12 3.8 C15.6 3.8 17.6 6.3 17.6 9.6 C17.6 13.8 18.6 15 19.8 16.5 H4.2 C5.4 15 6.4 13.8 6.4 9.6 C6.4 6.3 8.4 3.8 12 3.8 Z M10 19.8 A2.6 2.6 0 0 0 14 19.8",
        Gift = "M4 8.5 H20 V12 H4 Z M5.5 12 V20 H18.5 V12 M12 8.5 V20 M12 8.3 C7 8.3 6.2 3.6 9 3.6 C10.8 3.6 12 6 12 8.3 C12 6 13.2 3.6 15 3.6 C17.8 3.6 17 8.3 12 8.3",
        Heart = "M12 19.5 C6 15.5 3.5 12.2 3.5 9 A4.4 4.4 0 0 1 12 7.2 A4.4 4.4 0 0 1 20.5 9 C20.5 12.2 18 15.5 12 19.5 Z",
        Eye = "M2.8 12 C5 7.8 8.3 5.8 12 5.8 C15.7 5.8 19 7.8 21.2 12 C19 16.2 15.7 18.2 12 18.2 C8.3 18.2 5 16.2 2.8 12 Z M12 9.3 A2.7 2.7 0 1 1 11.99 9.3 Z",
        Barred = "M12 4 A8 8 0 1 0 12 20 A8 8 0 1 0 12 4 Z M6.4 6.4 L17.6 17.6",
        Flag = "M5.5 21 V4.5 C9 2.8 11.5 6.2 18.5 4.5 V13.5 C11.5 15.2 9 11.8 5.5 13.5",
        Menu = "M4.5 7 H19.5 M4.5 12 H19.5 M4.5 17 H19.5",
        More = "M5.1 11.6 H5.9 V12.4 H5.1 Z M11.6 11.6 H12.4 V12.4 H11.6 Z M18.1 11.6 H18.9 V12.4 H18.1 Z",
        Home = "M4 11.5 L12 4.5 L20 11.5 M6.2 10 V19.5 H17.8 V10 M10 19.5 V14.5 H14 V19.5",
        Exit = "M13.5 4 H6.5 A2 2 0 0 0 4.5 6 V18 A2 2 0 0 0 6.5 20 H13.5 M10.5 12 H20.5 M16.8 8 L20.5 12 L16.8 16",
        Expand = "M14.5 4.5 H19.5 V9.5 M9.5 19.5 H4.5 V14.5 M19.2 4.8 L13.8 10.2 M4.8 19.2 L10.2 13.8";

    /// <summary>
    /// Draws a sign with its middle at x, y. The weight is that of its line on the sheet of 24: signs of few strokes have a
    /// heavier one.
    /// </summary>
    public static void Sign(this SKCanvas canvas, string sign, float x, float y, SKColor color, float size = 24, float? weight = null)
    {
        using var line = Shape.Svg(sign);
        canvas.Save();
        // Moves before scaling, so that the offset stays in the caller's units. With size 48 at
        // 100, 100 the sheet starts at 76, 76 and is doubled, which puts its middle, 12, 12, back
        // on 100, 100.
        canvas.Translate(x - (size / 2), y - (size / 2));
        canvas.Scale(size / 24);
        // Flips about x = 12 in sheet units, so x becomes 24 - x and the sign stays in its square:
        // the tip of Left goes from 8 to 16, where Right has its own. The match is by text, so a
        // new sign that depends on reading direction must be added here.
        if (Reading.IsFromRight && sign is (Left or Right or Exit)) canvas.Scale(-1, 1, 12, 0);
        // A given weight wins over the choice by length. Either is in sheet units and grows with
        // the scale: 2.4 at size 48 comes out 4.8 wide.
        canvas.Line(line, weight ?? (sign.Length < FewStrokes ? 3 : 2.4f), color);
        canvas.Restore();
    }
}
