using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed class ResumeTournamentDialog : ResumeBaseDialog
{
    public const string Path = "UI/ResumeTournamentDialog";

    protected override string Competition => "Tournament";

    protected override (string, string, string) Words => (
        LocText.TOURANMENT_TITLE, LocText.TOURNAMENT_RANK_POINT_EARNED,
        LastGameIndex > 0 ? LocText.TOURNAMENT_RANK_POINT_LOST : LocText.TOURNAMENT_RANK_TRY_AGAIN);

    public static ScreenObject Build() => new ResumeTournamentDialog().Build(Things.Amphora);

    protected override void MakeServerCall(Action onSuccess, Action onFailed) =>
        MainServer.RankedTournamentService.ResumeTournament(new()).SetTarget(this).OnComplete(_ => onSuccess()).OnFailed(onFailed);

    protected override void ShowLastGame(Sequence sequence)
    {
        sequence.Interval(0.25f);
        foreach (var mark in Marks)
        {
            mark.Transform.LocalScale = default;
            sequence.Append(mark.Transform.ScaleTo(1, 0.25f)).Call(static () => GameSounds.Named("PointPlace").Play());
        }
        if (LastGameWon && LastGameIndex < Marks.Count) Win(sequence, Marks[LastGameIndex]);
        else if (!LastGameWon && Marks.ElementAtOrDefault(LastGameIndex - 1) is { } lost) sequence.Append(StageMark.Lift(lost.Checkmark, 1, 0.8f, Ease.InBack));
    }

    protected override void AnimateResume(Sequence sequence)
    {
        int lost = LastGameIndex - 1, index = Math.Clamp(lost, 0, Marks.Count - 1);
        if (lost != index)
        {
            LogUtil.LogError(
                $"AnimateResume too {(lost < 0 ? "low" : "high")}: _pointViews.Count = {Marks.Count}, _lastGameIndex = {LastGameIndex}");
        }
        Win(sequence, Marks[index]).Interval(1);
    }

    private static Sequence Win(Sequence sequence, StageMark mark) => sequence.Append(StageMark.Drop(mark.Checkmark, 0.65f, Ease.InBack)).Call(() =>
    {
        GameSounds.Named("PointWon").Play();
        mark.Transform.PunchScale(new(0.25f), 0.4f, swings: 3);
    });
}
