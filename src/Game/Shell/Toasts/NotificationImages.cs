using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Pictures that stand beside the text of a toast.</summary>
public sealed class NotificationImages
{
    public const string Path = "Notifications/NotificationImages";

    private const float Size = 64;

    private static readonly Thing Screen = new(pen =>
    {
        pen.Line("M22 5 L32 15 L42 5", 3, Theme.Lemon);
        pen.Part("M11 15 H53 Q60 15 60 22 V51 Q60 58 53 58 H11 Q4 58 4 51 V22 Q4 15 11 15 Z", SKColors.White);
        pen.Part("M13 20 H51 Q55 20 55 24 V49 Q55 53 51 53 H13 Q9 53 9 49 V24 Q9 20 13 20 Z", Theme.Sea);
        pen.Flat("M26 28 Q26 26 28 27 L42 35.3 Q43.5 36.5 42 37.7 L28 46 Q26 47 26 45 Z", Theme.Lemon);
    });

    /// <summary>An advert is about to be shown.</summary>
    public Picture WatchAd => field ??=
        PictureComposer.Compose(new Vector2(Size), 2, static canvas => Screen.Paint(canvas, Size / 2, Size / 2, Size, shadow: false));

    /// <summary>What the message is about, on the sea, for many things are white.</summary>
    public static Picture OnDisc(Thing thing) => PictureComposer.Compose(new Vector2(Size), 2, canvas =>
    {
        using var disc = Shape.Circle(Size / 2, Size / 2, Size / 2);
        canvas.Fill(disc, Theme.SeaDeep);
        thing.Paint(canvas, Size / 2, Size / 2, Size * 0.72f, shadow: false);
    });
}
