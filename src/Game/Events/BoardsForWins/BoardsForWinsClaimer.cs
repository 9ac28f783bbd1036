/*
 * Watches the storage's progress and claims the board of each complete group that isn't claimed
 * yet. Sign-in and later wins lead to TryClaimBoard, which goes through all groups; news that
 * starts no claim is passed on as OnProgressMade, and a claim that succeeds raises
 * OnSuccessfullyClaimedBoard. Initialize hooks it to the storage and Dispose unhooks it.
 */
using DataMainServer.BoardsForWins;
using Engine;
using Externals;

namespace Game;

/// <summary>Asks for a group's board as soon as its wins are complete. A claim that fails is made again at the next news.</summary>
public sealed class BoardsForWinsClaimer(BoardsForWinsRepStorage storage, Lazy<BoardsForWinsHelper> helper, MainServerConnection mainServer)
    : IInitializable, IDisposable
{
    /// <summary>
    /// Holds a group from the sending of its claim until the answer, good or bad.
    /// </summary>
    private readonly HashSet<int> groupIdsForWhichThereIsAServerCallInProgress = [];

    public delegate void GroupChange(int groupId, ProgressInGroup? dataBefore, ProgressInGroup? dataAfter);

    /// <summary>Not for the win that completes a group.</summary>
    public event GroupChange? OnProgressMade;

    public event GroupChange? OnSuccessfullyClaimedBoard;

    public void Initialize()
    {
        storage.OnAuthDataSet += OnSignIn;
        storage.OnProgressMade += OnProgress;
    }

    public void Dispose()
    {
        storage.OnAuthDataSet -= OnSignIn;
        storage.OnProgressMade -= OnProgress;
    }

    private void OnSignIn(BoardsForWinsProgress? progress) => TryClaimBoard(before: null, progress);

    private void OnProgress(int groupId, BoardsForWinsProgress? before, BoardsForWinsProgress? after)
    {
        if (!TryClaimBoard(before, after)) OnProgressMade?.Invoke(groupId, before.Of(groupId), after.Of(groupId));
    }

    private bool TryClaimBoard(BoardsForWinsProgress? before, BoardsForWinsProgress? after)
    {
        int claims = 0;
        foreach (var (groupId, group) in after?.ProgressInGroupByGroupId ?? [])
        {
            if (TryClaimBoardForGroup(groupId, before.Of(groupId), group)) claims++;
        }
        // Counts claims sent, whose answers may still be to come.
        if (claims > 1) LogUtil.Log($"Claimed {claims} at once. This will work but is not expected in normal circumstances.");
        return claims > 0;
    }

    private bool TryClaimBoardForGroup(int groupId, ProgressInGroup? before, ProgressInGroup after)
    {
        var claiming = groupIdsForWhichThereIsAServerCallInProgress;
        // Completeness is read from after, because the helper reads the storage, which still holds
        // the earlier progress while OnProgress runs. It is also tested first, so that the helper
        // looks up only complete groups.
        if (!after.IsComplete() || !helper.Value.TryGetAllData(groupId, out var known) || known.AlreadyClaimedBoard) return false;
        if (!claiming.Add(groupId)) return false;
        mainServer.BoardsForWinsService.ClaimBoard(new() { GroupId = groupId }).NotSettingTargetOnPurpose()
            .OnComplete(_ =>
            {
                claiming.Remove(groupId);
                OnSuccessfullyClaimedBoard?.Invoke(groupId, before, after);
            })
            .OnFailed(() =>
            {
                // Without this a failed group would stay barred and later news could not claim it.
                claiming.Remove(groupId);
                LogUtil.LogError("Failed for unknown reason.");
            });
        return true;
    }
}
