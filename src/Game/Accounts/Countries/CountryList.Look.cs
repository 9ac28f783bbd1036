using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class CountryList
{
    /// <param name="title">Of the dialog.</param>
    /// <param name="behaviour">What becomes of the choice.</param>
    public static ScreenObject Dialog(string title, Component behaviour)
    {
        var dialog = new DialogSimple();
        var cancel = new GlazedButton { Text = LocText.CANCEL_BUTTON };
        cancel.Clicked += dialog.UI_Quit;
        var rows = new ScreenObject("Rows") { Components = [new GridLayout { Columns = 3, CellSize = new(256, 52), Spacing = new(4, 2) }] };
        var list = new CountryList
        {
            RowTemplate = new(Row), Rows = rows.Rect, CountryScroll = new ScrollRectPosition(),
            LoadingSpinner = new FadeInOut { DisableByDefault = false },
            AcceptButton = new GlazedButton { Text = LocText.ACCEPT_BUTTON, Kind = ButtonKind.Lemon },
            AutoDetectButton = new GlazedButton { Text = LocText.AUTO_DETECT_BUTTON, Sign = Signs.Search },
        };
        return DialogScreen.Around(dialog, new ScreenObject("Countries")
        {
            Place = (At.Center, 0, 0, 860, 600),
            Components = [new DialogFrame { Title = title, Thing = Things.Compass }, list, behaviour],
            Children =
            [
                new ScreenObject("List")
                {
                    Fill = new(36, 96, 24, 108), Components = [new ScrollList(), list.CountryScroll], Children = [rows],
                },
                new ScreenObject("Detect") { Place = (At.BottomLeft, 36, 32, 220, 56), Components = [list.AutoDetectButton] },
                new ScreenObject("Loading")
                {
                    Place = (At.BottomLeft, 272, 42, 36, 36), Components = [new GroupAlpha(), list.LoadingSpinner, new Spinner()],
                },
                new ScreenObject("Cancel") { Place = (At.BottomRight, -272, 32, 200, 56), Components = [cancel] },
                new ScreenObject("Accept") { Place = (At.BottomRight, -36, 32, 220, 56), Components = [list.AcceptButton] },
            ],
        });
    }

    private static ScreenObject Row()
    {
        var mark = new ScreenObject("Mark") { Active = false, Fill = new(0), Components = [new Well { Tone = Theme.Sea }] };
        var row = new CountryListItem
        {
            Flag = Writing.Line("", Theme.Plain(26), At.Center), CountryName = Writing.Lines(2, "", Theme.Strong(17)),
            CountryToggle = new Toggle { Mark = mark, FocusMark = FocusRing.Around(Theme.WellRadius) },
        };
        return new ScreenObject("Country")
        {
            Components = [row, row.CountryToggle, new Painted { Live = true }, new ReadingOrder()],
            Children =
            [
                mark, row.CountryToggle.FocusMark,
                new ScreenObject("Flag") { Place = (At.Left, 10, 0, 44, 44), Components = [row.Flag] },
                new ScreenObject("Name") { Fill = new(60, 4, 8, 4), Components = [row.CountryName] },
            ],
        };
    }
}
