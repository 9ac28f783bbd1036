/*
 * Shows one club of a ranking by writing its values into a shared RankingRow and adding an emblem
 * and a clash rank of its own. Build ties row, item and button together on one screen object, and
 * SetPlayerInfo fills them, as often as needed. A click runs the stored callback and then opens
 * the club's page.
 */
using DataMainServer.ClubService;
using Engine;
using Externals;

namespace Game;

/// <summary>A club's row in a ranking. It leads to the club's page.</summary>
public sealed class ClubLeaderboardItem(RankingRow row) : Component
{
    /// <summary>
    /// The two differ in the RankingRow they start from. Each build makes a new one, because the
    /// item keeps writing to the row it was given.
    /// </summary>
    public static readonly Template<ClubLeaderboardItem>
        Template = new(static () => Build(new RankingRow())),
        OwnTemplate = new(static () => Build(new RankingRow { IsOwn = true, IsInList = true }));

    private readonly ClubEmblemImage emblem = new();
    private readonly ClubClashRankView rankView = new();
    [Inject] private readonly FlagLoader flagLoader = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    private BasicClubInfo? club;
    private Action? onDialogCloseRequested;

    public static ScreenObject Build(RankingRow row)
    {
        var (item, button) = (new ClubLeaderboardItem(row), new Button { TakesFocus = false });
        // The handler belongs to the item and reads club when clicked, so a refilled row opens the
        // club it shows now.
        button.Clicked += item.OpenClub;
        (row.Picture.SceneObject.Active, row.CountsCoins) = (false, true);
        return new ScreenObject("ClubLeaderboardItem")
        {
            Components = [row, item, button, new LayoutElement { PreferredHeight = Theme.RowHeight }],
            Children =
            [
                new ScreenObject("Marks")
                {
                    Fill = new(0), Components = [new ReadingOrder()],
                    Children =
                    [
                        new ScreenObject("Emblem") { Place = (At.Left, 98, 0, 46, 46), Components = [item.emblem] }
                            .InTallDialog(static place => place.Place(At.Left, 56, 0, 46, 46)),
                        new ScreenObject("Rank") { Place = (At.Right, -180, 0, 44, 44), Components = [item.rankView] }
                            .InTallDialog(static place => place.Place(At.Right, -156, 0, 44, 44)),
                    ],
                },
            ],
        };
    }

    public void SetPlayerInfo(LeaderboardItem item, Action? beforeClubOpens)
    {
        (club, onDialogCloseRequested) = (item.BasicClubInfo, beforeClubOpens);
        (row.Place, row.Score) = (item.Rank, GameUtil.FormatChips((long)item.Score));
        (row.PlayerName, row.Flag) = (club?.ClubName ?? "?", flagLoader.GetFlag(club?.CountryCode) ?? "");
        // Zero stands in for a missing club here and below, so that a refilled row does not keep
        // the emblem or rank of the club before.
        emblem.Set(club?.EmblemData ?? 0);
        rankView.Set(club?.ClubClashRank ?? 0);
    }

    private void OpenClub()
    {
        // Runs first, so that whatever it closes is gone before the club's dialog opens. It runs
        // even when there is no club id and nothing opens after it.
        onDialogCloseRequested?.Invoke();
        if (club?.Id is { } id) ClubDialog.Open(dialogManager).OpenClubPanel(id);
    }
}
