using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial record Portrait
{
    /// <summary>What falls behind head and neck.</summary>
    private void Behind(SKCanvas canvas)
    {
        switch (Hair)
        {
            case PortraitHair.Long:
                Fill(canvas, HairColor.Tint(-0.12f), "M28 40 C26 18 40 11 51 11 C66 11 75 20 73 42 C72 58 78 68 77 84 C66 90 34 90 23 84 C24 68 29 56 28 40 Z");
                break;
            case PortraitHair.Bob:
                Fill(canvas, HairColor.Tint(-0.12f), "M28 40 C26 18 40 12 51 12 C66 12 75 20 73 42 C74 52 76 58 74 66 C66 71 34 71 26 66 C25 58 28 52 28 40 Z");
                break;
            case PortraitHair.Bun:
                Fill(canvas, HairColor.Tint(-0.08f), "M41 12 a10 9 0 1 0 20 0 a10 9 0 1 0 -20 0 Z");
                break;
            case PortraitHair.Curls:
                Fill(canvas, HairColor.Tint(-0.12f), "M27 44 a9 9 0 0 1 -2 -14 a10 10 0 0 1 9 -14 a11 11 0 0 1 16 -5 a11 11 0 0 1 16 5 a10 10 0 0 1 9 14 a9 9 0 0 1 -2 14 a8 8 0 0 1 -5 12 L32 56 a8 8 0 0 1 -5 -12 Z");
                break;
            case PortraitHair.Scarf:
                Fill(canvas, (Hat ?? Theme.Sea).Tint(-0.16f), "M28 42 C26 20 38 12 50 12 C62 12 74 20 72 42 C72 56 70 66 78 84 C66 90 34 90 22 84 C30 66 28 56 28 42 Z");
                break;
            case PortraitHair.Straw:
                Fill(canvas, HairColor, "M30 40 C28 56 30 66 28 74 L40 78 L60 78 L72 74 C70 66 72 56 70 40 Z");
                break;
        }
    }

    /// <summary>What lies on the head.</summary>
    private void Front(SKCanvas canvas)
    {
        var lit = HairColor.Tint(0.12f);
        var hat = Hat ?? Theme.Aegean;
        switch (Hair)
        {
            case PortraitHair.Crop:
                Fill(canvas, HairColor, "M32 45 C28 26 36 14 51 14 C66 14 72 25 68 45 C67 39 66 35 63 31.5 C55 30 45 30 37 31.5 C34 35 33 39 32 45 Z");
                Fill(canvas, lit, "M37 24 C40 17 49 15.5 55 17 C48 18.5 42 21 37 24 Z");
                break;
            case PortraitHair.Parted:
                Fill(canvas, HairColor, "M32 45 C27 28 33 17 43 15 C56 10 73 18 68 45 C67 38 65 34 61 31 C52 31 46 28 43 23 C41 29 36 33 34.5 37 C33 40 33 42 32 45 Z");
                Fill(canvas, lit, "M46 19 C53 15.5 61 18 64 24 C58 21 52 20.5 46 19 Z");
                break;
            case PortraitHair.Long or PortraitHair.Bob:
                Fill(canvas, HairColor, "M30 50 C26 24 38 13 51 13 C66 13 74 25 70 50 C69 42 66 34 58 25 C52 33 40 35 35 37 C32 41 31 45 30 50 Z");
                Fill(canvas, lit, "M37 26 C41 18.5 49 16 56 18 C48 19.5 42 22 37 26 Z");
                break;
            case PortraitHair.Bun:
                Fill(canvas, HairColor, "M32 44 C28 25 38 15 50 15 C62 15 72 25 68 44 C66 36 60 29 50 27 C40 29 34 36 32 44 Z");
                Fill(canvas, lit, "M37 27 C40 20 48 18 54 18.5 C47 20.5 41 23 37 27 Z");
                break;
            case PortraitHair.Curls:
                Fill(canvas, HairColor, "M32 42 a7 7 0 0 1 -1 -12 a8 8 0 0 1 9 -11 a9 9 0 0 1 12 -3 a9 9 0 0 1 12 5 a8 8 0 0 1 5 10 a7 7 0 0 1 -1 11 a6 6 0 0 1 -7 -8 a8 8 0 0 1 -11 -3 a8 8 0 0 1 -11 3 a6 6 0 0 1 -7 8 Z");
                break;
            case PortraitHair.Bald:
                Fill(canvas, SKColors.White.Alpha(0.35f), "M39 30 C41 25 46 23.5 51 24 C46 25.5 42 27.5 39 30 Z");
                break;
            case PortraitHair.Cap:
                Fill(canvas, hat, "M29 33 C24 22 34 11 52 11 C69 11 77 21 71 33 C58 28 42 28 29 33 Z");
                Fill(canvas, hat.Tint(-0.28f), "M30 32 C42 27 58 27 70 32 C74 36 70 38 65 37.5 C55 34.5 45 34.5 35 37.5 C30 38 26 36 30 32 Z");
                Line(canvas, Theme.Lemon, 1.5f, "M33 31 C43 27.5 57 27.5 67 31");
                break;
            case PortraitHair.Straw:
                Fill(canvas, Hex("#F2CE7B"), "M34 29 C32 14 40 8 51 8 C62 8 69 15 66 29 Z");
                Fill(canvas, Hex("#D9A94E"), "M57 9 C65 12 68 19 66 29 L58 29 C60 22 60 14 57 9 Z");
                Fill(canvas, hat, "M33.5 25 C43 21.5 57 21.5 66.5 25 L66 32 L34 32 Z");
                Fill(canvas, Hex("#F7D98F"), "M12 36 C22 25.5 78 25.5 88 36 C78 39.5 62 33 50 33 C38 33 22 39.5 12 36 Z");
                break;
            case PortraitHair.Scarf:
                Fill(canvas, hat, "M31 52 C25 24 36 13 50 13 C64 13 75 24 69 52 C68 38 62 29 50 28 C38 29 32 38 31 52 Z");
                Fill(canvas, hat, "M31 50 C33 62 40 70 50 71 C60 70 67 62 69 50 C72 66 70 80 50 82 C30 80 28 66 31 50 Z");
                Fill(canvas, hat.Tint(0.2f), "M36 28 C40 20 48 17.5 55 19 C47 20.5 41 23.5 36 28 Z");
                break;
        }
    }
}
