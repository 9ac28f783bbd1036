using DataMainServer.ClubClashService;
using Engine;

namespace Game;

/// <summary>While the club is in a battle, its scoreboard stands above the chat's lines, which make room for it.</summary>
public sealed class ClashChatStrip(ClubClashDialogView clash, RectTransform lines, Edges usual) : ClashStateFollower
{
    private const float Height = ClubClashDialogView.StripHeight + 8;

    /// <param name="lines">Are placed from here.</param>
    /// <param name="usual">Their margins without a battle.</param>
    public static ScreenObject Build(RectTransform lines, Edges usual)
    {
        var clash = ClubClashDialogView.BuildStrip();
        return new ScreenObject("ClashStrip")
        {
            Rect =
            {
                AnchorMin = At.TopLeft, AnchorMax = At.TopRight, Pivot = At.Top, SizeDelta = new(-40, Height),
                AnchoredPosition = new(0, -usual.Top),
            },
            Components = [new ClashChatStrip(clash, lines, usual)],
            Children = [clash.SceneObject],
        };
    }

    protected override void Refresh(ClubClashStateOfClub_MediumInfo? state)
    {
        bool isInBattle = clash.SceneObject.Active = Storage.IsClientSideBattlePhaseNow;
        lines.Stretch(usual.Left, usual.Top + (isInBattle ? Height : 0), usual.Right, usual.Bottom);
        if (isInBattle) clash.Set();
    }
}
