using DataMainServer.Arena;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed class ResumeArenaDialog : ResumeBaseDialog
{
    public const string Path = "UI/ResumeArenaDialog";

    private int roomGroupId;

    protected override string Competition => "Arena";

    protected override (string, string, string) Words => (LocText.YOUR_ARENA_RESULTS_TITLE, LocText.ARENA_PROGRESS_TEXT, LocText.OFFER_TRY_OUT_ARENA);

    private StageMark? LastMark => Marks.ElementAtOrDefault(LastGameIndex);

    public static ScreenObject Build() => new ResumeArenaDialog().Build(Things.Helmet);

    public void SetWithResume(int stageNumber, int roomGroupId, int resumeChargesPrice, int lostGameIndex, int gamesCount, Action onResume)
    {
        this.roomGroupId = roomGroupId;
        SetWithResume(stageNumber, resumeChargesPrice, lostGameIndex, gamesCount, onResume);
    }

    protected override void MakeServerCall(Action onSuccess, Action onFailed) =>
        MainServer.ArenaService.ResumeArena(new() { RoomGroupId = roomGroupId }).SetTarget(this)
            .OnComplete(answer => (answer.Result == ResumeArenaResult.SUCCESS ? onSuccess : onFailed)()).OnFailed(onFailed);

    protected override void ShowLastGame(Sequence sequence)
    {
        if (LastMark is { } mark) sequence.Interval(0.3f).Append(StageMark.Drop(LastGameWon ? mark.Checkmark : mark.XMark, 1.5f, Ease.OutBounce));
    }

    protected override void AnimateResume(Sequence sequence)
    {
        sequence.Interval(0.3f);
        if (LastMark is { } mark) sequence.Append(StageMark.Lift(mark.XMark, 1.1f, 1.5f, Ease.OutSine));
    }
}
