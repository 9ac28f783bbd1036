using Engine;
using Game;

namespace Tests.Stage.Menu;

public static class MenuArt
{
    /// <summary>Await it before a stage opens whose pictures show the menu: views and boards are painted aside, in real time.</summary>
    public static Task Prepare()
    {
        Wings.Register();
        var boards = ((string[])["A", "B", "C", "F", "H"]).Select(id => Resources.Load<BoardViewPreset>($"Views/Boards/Board{id}")!);
        return Task.WhenAll(
        [
            Materials.Prepare(), Externals.SeaView.Picture.Prepare(), TablePictures.Of(BoardSkins.Terrace).Prepare(),
            .. boards.Select(board => TablePictures.Of(board.GetMaterial()!).Prepare()),
            .. Enumerable.Range(0, BetRoomButton.Groups).Select(group => Panorama.Of(group).Picture.Prepare()),
        ]);
    }
}
