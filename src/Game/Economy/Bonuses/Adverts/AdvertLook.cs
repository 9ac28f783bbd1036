using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>How coins for an advert are offered.</summary>
internal static class AdvertLook
{
    /// <summary>The screen of an open-air cinema, and a coin.</summary>
    public static readonly Thing Screen = new(static pen => pen
        .Put(Thing.Sunlit(static screen => screen
            .Line("M18 44 L14 59 M46 44 L50 59", 3.5f, Theme.TerracottaDeep)
            .Box(4, 10, 56, 38, Theme.Terracotta, 5).Box(8, 14, 48, 30, SKColors.White, 2.5f)
            .Flat("M26 21.5 Q26 19.5 28 20.5 L40.5 27.8 Q42 29 40.5 30.2 L28 37.5 Q26 38.5 26 36.5 Z", Theme.Sea)), 32, 32, 64)
        .Put(Things.Coin, 51, 48, 24));

    public static GlazedButton WatchButton() =>
        new() { Text = LocText.SPINTHEWHEEL_WATCH_VIDEO, Sign = Signs.Play, Kind = ButtonKind.Lemon };
}
