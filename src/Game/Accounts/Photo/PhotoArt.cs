/*
 * Holds the camera drawing that both photo dialogs show, built once and shared.
 */
using Externals;
using SkiaSharp;

namespace Game;

public static class PhotoArt
{
    /// <summary>
    /// The discs around (32, 36) shrink from 15 to 7, leaving rings of a lens.
    /// </summary>
    public static readonly Thing Camera = Thing.Sunlit(static pen => pen
        .Box(10, 12, 9, 8, Theme.Lemon).Box(23, 10, 18, 12, Theme.SeaDeep, 3)
        .Box(4, 17, 56, 38, Theme.Sea, 6).Box(4, 28, 56, 16, Theme.Terracotta, 0)
        .Disc(32, 36, 15, Theme.Plaster).Disc(32, 36, 11, Theme.Ink).Disc(32, 36, 7, Theme.Aegean).Disc(28.5f, 32.5f, 2.4f, SKColors.White)
        .Box(48, 20.5f, 8, 4.5f, Theme.Plaster, 1.5f));
}
