using Engine;
using Externals;

namespace Game;

/// <summary>After a game of the tournament or the arena. There is no rematch: the way leads back to the competition.</summary>
public sealed class GameEndDialog : OnlineGameEndDialog
{
    public const string Path = "UI/GameEndDialog";

    public required Button LeaveButton { get; init; }

    /// <summary>Switched off at first, as is the next.</summary>
    public required SceneObject TournamentPoints { get; init; }

    public required SceneObject ArenaProgress { get; init; }

    /// <summary>Both, and transparent at first.</summary>
    public required GroupAlpha Standing { get; init; }

    public void OnLeaveClick()
    {
        DeclareNoRematch(room: null);
        GoToMainMenu();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        LeaveButton.Clicked += OnLeaveClick;
        // The standing is as it was.
        if (IsVoid) return;
        (GameDataProvider.Data.MatchData?.MatchType == MatchType.ARENA ? ArenaProgress : TournamentPoints).Active = true;
        GetComponent<GreatMoment>()!.Bring(GreatMoment.Breath, () => Standing.FadeTo(1, Theme.Release));
    }
}
