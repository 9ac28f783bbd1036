using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Whose work the game stands on, and on which terms.</summary>
public static class LicenseDialog
{
    public const string Path = "UI/LicenseDialog";

    private const string Mit = "MIT License", OpenFont = "SIL Open Font License 1.1";

    private static readonly (string Work, string Terms)[] Works =
    [
        (".NET, ASP.NET Core", Mit), ("SDL 3", "zlib License"), ("ppy.SDL3-CS", Mit), ("Skia", "BSD 3-Clause License"),
        ("SkiaSharp, HarfBuzzSharp", Mit), ("HarfBuzz", "“Old MIT” License"), ("Topten.RichTextKit", "Apache License 2.0"),
        ("Concentus", "BSD 3-Clause License"), ("Microsoft.Data.Sqlite", Mit), ("SQLitePCLRaw", "Apache License 2.0"), ("SQLite", "Public domain"), ("Manrope", OpenFont),
        ("Noto, Noto CJK, Noto Color Emoji", OpenFont),
    ];

    public static ScreenObject Build() => DialogScreen.Around(new DialogSimple(), new ScreenObject("Licences")
    {
        Place = (At.Center, 0, 0, 680, 592),
        Components = [new DialogFrame { Title = LocText.LICENSES_TITLE, Thing = Things.Scroll }],
        Children =
        [
            new ScreenObject("Thanks") { Box = (36, 96, 608, 30), Components = [Notice.Text(LocText.LICENSES_TIP)] },
            new ScreenObject("List")
            {
                Fill = new(36, 136, 14, 24), Components = [new ScrollList { Spacing = 8 }],
                Children = [.. Works.Select(static entry => FaqQuestion.Build(entry.Work, entry.Terms))],
            },
        ],
    });
}
