using Engine;
using Externals;

namespace Game;

/// <summary>All stakes of private games: those within reach are large, and the others lie together below them under one lock.</summary>
public sealed class StakeTray : Component
{
    private const float Between = 12, UsualLine = 38, TallLine = 44, LockRoom = 44;
    private const int MostInRow = 5, MostInLine = 8;

    private float lineHeight = UsualLine;

    private readonly ScreenObject line = new("OutOfReach")
    {
        Active = false, Components = [new Well { Tone = Theme.Well.Tint(-0.15f), Radius = UsualLine / 2 }],
        Children =
        [
            new ScreenObject("Lock")
            {
                Place = (At.Left, 10, 0, 26, 26), Components = [new SignGraphic { Sign = Signs.Lock, Ink = Theme.InkSoft }],
            },
        ],
    };

    /// <summary>To be called whenever a stake has come into reach, or out of it.</summary>
    public void Arrange()
    {
        var stakes = SceneObject.GetComponentsInChildren<PlayWithFriendBet>(includeInactive: true).ToLookup(static stake => stake.Locked);
        PlayWithFriendBet[] open = [.. stakes[false]], locked = [.. stakes[true]];
        float lines = (locked.Length + MostInLine - 1) / MostInLine * lineHeight;
        line.Active = locked.Length > 0;
        line.Rect.Box(0, Rect.Height - lines, Rect.Width, lines);
        Fill(open, MostInRow, 0, 0, Rect.Width, Rect.Height - (locked.Length > 0 ? lines + Between : 0), Between);
        Fill(locked, MostInLine, LockRoom, Rect.Height - lines, Rect.Width - LockRoom - Between, lines, between: 0);
    }

    /// <summary>In a tall window, which shows it narrower.</summary>
    /// <param name="put">Its place there.</param>
    public void FoldWhereTall(Action<RectTransform> put)
    {
        var place = new OtherPlace(Rect);
        SceneObject.AddComponent(new TallDialog(isTall =>
        {
            if (isTall) place.Take(put);
            else place.Leave();
            lineHeight = isTall ? TallLine : UsualLine;
            Arrange();
        }));
    }

    protected override void OnCreated() => this.Hang(line, below: true);

    /// <summary>In as few rows as possible, each of which is full, and never in more than can be pressed.</summary>
    private static void Fill(PlayWithFriendBet[] stakes, int most, float left, float top, float width, float height, float between)
    {
        if (stakes.Length == 0) return;
        int rows = Math.Clamp((int)((height + between) / (UsualLine + between)), 1, (stakes.Length + most - 1) / most);
        float line = (height - ((rows - 1) * between)) / rows;
        for (int row = 0; row < rows; row++)
        {
            var these = stakes[(stakes.Length * row / rows)..(stakes.Length * (row + 1) / rows)];
            float cell = (width - ((these.Length - 1) * between)) / these.Length;
            foreach (var (i, stake) in these.Index()) stake.Rect.Box(left + (i * (cell + between)), top + (row * (line + between)), cell, line);
        }
    }
}
