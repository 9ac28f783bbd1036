using DataMainServer.RankedTournament;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A rank as a step of marble, higher than the one before, with its board on top.</summary>
public sealed class TournamentRankButton(int rankNo) : Button
{
    public const float Width = 126;

    private const float BoardHeight = 74;

    [Inject] private readonly BoardMiniatureLoader boardMiniatureLoader = null!;
    private readonly MarbleStep step = new(rankNo);
    private readonly TableGraphic boardImage = new() { Leans = true };
    private readonly ScreenObject isFinishedMarker = Marker(StageMark.Tick), isEnteredMarker = Marker(Things.Star);

    public int RankNo => rankNo;

    public bool IsChosen { get => step.IsSelected; set => step.IsSelected = value; }

    public void SetSelfRankInfo(GetSelfRankDataRes selfRank, string? boardId)
    {
        isEnteredMarker.Active = selfRank.IsActiveInRank && selfRank.ActiveRankNo == rankNo;
        isFinishedMarker.Active = selfRank.CompletedRankNo >= rankNo;
        boardImage.Miniature = boardMiniatureLoader.Get(boardId, desaturated: isFinishedMarker.Active);
    }

    internal ScreenObject Build() => new($"Rank{rankNo}")
    {
        Place = (At.BottomLeft, (rankNo - 1) * Width, 0, Width, BoardHeight + 26 + (rankNo * 19)), Components = [this],
        Children =
        [
            new ScreenObject("Step") { Fill = new(0, BoardHeight - 8, 0, 0), Components = [step] },
            new ScreenObject("Board") { Place = (At.Top, 0, 0, Width - 14, BoardHeight), Components = [boardImage] },
            isFinishedMarker, isEnteredMarker,
        ],
    };

    protected override void OnCreated() => this.AddClickSound();

    private static ScreenObject Marker(Thing thing) => new("Marker")
    {
        Active = false, Place = (At.TopRight, -2, 14, 42, 42), Components = [new ThingGraphic { Thing = thing }],
    };

    private sealed class MarbleStep(int number) : Graphic
    {
        private bool isSelected;

        public bool IsSelected { get => isSelected; set => ChangeContent(ref isSelected, value); }

        protected override float Overhang => 8;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            var stone = isSelected ? Theme.SeaDeep.Tint(0.12f) : SKColor.Parse("#F6ECDA");
            using var front = Shape.Rectangle(new SKRect(0, 8, size.Width, size.Height));
            using var shaded = Shape.Rectangle(new SKRect(size.Width - 14, 8, size.Width, size.Height));
            using var tread = Shape.Round(new SKRect(-4, 0, size.Width, 13), 3);
            canvas.Fill(front, stone, stone.Shade(0.08f));
            canvas.Fill(shaded, stone.Shade(0.16f));
            canvas.Drop(tread, 2, 2, Theme.Shadow.Alpha(0.3f));
            canvas.Fill(tread, isSelected ? Theme.Sea : SKColors.White);
            string numeral = ((string[])["I", "II", "III", "IV", "V"])[number - 1];
            var style = Theme.Round(24, isSelected ? SKColors.White : Theme.InkSoft);
            canvas.Write(numeral, (size.Width - 10 - Writing.WidthOf(numeral, style)) / 2, 33, style);
        }
    }
}
