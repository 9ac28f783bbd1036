using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class BoardAutoUseToggle
{
    private const float Width = 208, Height = 336;

    private readonly Switch toggle = new();
    private readonly Price price = new() { Thing = Things.Bolt, Style = Theme.Round(22) };
    private readonly FadeInOut hint = new();
    private readonly GroupAlpha itemFade = new();
    private readonly ScreenObject tooFewCharges = new("TooFewCharges")
    {
        Active = false, Place = (At.Bottom, 0, 2, Width - 16, 22),
        Components = [Writing.Line(LocText.DICE_GAME_BUTTON_OUT_OF_CHARGES_TEXT, Theme.Strong(15, Theme.TerracottaDeep), At.Center)],
    };
    private CollectableMenuItem item = null!;

    public static ScreenObject Build()
    {
        var (offer, tile) = (new BoardAutoUseToggle(), ItemTiles.Tile().Placed(At.Top, 0, -62, Width - 20, 206));
        offer.item = tile.GetComponent<CollectableMenuItem>()!;
        tile.AddComponent(offer.itemFade);
        return new ScreenObject(Path)
        {
            Place = (At.Right, Width + Theme.BetweenPanels, -40, Width, Height),
            Components = [new LayoutElement { Ignore = true }, new Panel(), offer],
            Children =
            [
                new ScreenObject("Title")
                {
                    Place = (At.Top, 0, -10, Width - 24, 52),
                    Components = [BrowsingLook.Words(LocText.ALLOW_SWITCHING_BOARDS, Theme.Round(18), At.Center)],
                },
                tile,
                new ScreenObject("Price") { Place = (At.BottomLeft, 32, 26, 84, 36), Components = [offer.price] },
                new ScreenObject("OwnBoardSwitch") { Place = (At.BottomRight, -32, 27, 60, 34), Components = [offer.toggle] },
                offer.tooFewCharges,
                new ScreenObject("Hint")
                {
                    Active = false, Rect = { AnchorMin = At.Top, AnchorMax = At.Top, Pivot = At.Bottom, AnchoredPosition = new(0, 12) },
                    Components =
                    [
                        new GroupAlpha { BlocksPointer = false }, offer.hint,
                        new Bubble { Text = LocText.TAP_HERE_TO_START_GAME_WITH_BOARD, MaxWidth = Width },
                    ],
                },
            ],
        };
    }

    private void ShowSwitched(bool isOn)
    {
        item.SetSelected(isOn);
        itemFade.Alpha = isOn ? 1 : 0.7f;
    }
}
