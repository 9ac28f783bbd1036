using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial class HostessUI
{
    private const float BubbleWidth = 340, Tail = 26, ScreenWidth = 1280, ScreenHeight = 720;

    /// <summary>From the middle of the screen.</summary>
    private const float Mouth = -62;

    /// <summary>
    /// From the middle of the screen, as on her left side: where she stands, how far she leans in, and the corner of her bubble that
    /// is next to her. The bubble grows upwards from there. Each leaves free what she speaks of in that place.
    /// </summary>
    private static readonly Dictionary<HostessPosition, (float X, float Lean, Vector2 Bubble)> Places = new()
    {
        [HostessPosition.POS_L_1] = (-520, 0, new(-410, 60)),
        [HostessPosition.POS_L_2] = (-510, 0, new(-385, -90)),
        [HostessPosition.POS_L_LEANING] = (-530, 4, new(-400, 40)),
        [HostessPosition.POS_R_1] = (-510, 0, new(-385, -110)),
        [HostessPosition.POS_R_LEANING] = (-530, 4, new(-395, -65)),
        [HostessPosition.POS_R_2] = (-520, 0, new(-395, -318)),
        [HostessPosition.POS_R_3] = (-520, 0, new(-624, 100)),
        [HostessPosition.POS_R_4] = (-530, 0, new(-620, 110)),
    };

    private readonly GroupAlpha canvasGroup = new() { Alpha = 0, BlocksPointer = false };
    private readonly Label speech = new() { Style = Theme.Strong(21), Alignment = At.Center, MaxLines = 9, TakesPointer = false };
    private readonly Image image = new() { PreservesAspect = true, TakesPointer = false };
    private readonly GlazedButton okButton = new() { Kind = ButtonKind.Lemon }, skipButton = new();
    private readonly SpeechGround ground = new() { TakesPointer = false };
    private readonly ScreenObject[] poses = [.. Enum.GetValues<HostessState>().Select(Pose)];
    private readonly ScreenObject posMain, figure, bubble, okRow, ok, skip;
    private HostessPosition place;
    private float placedForHeight, raised;
    private bool isAcross;

    public HostessUI()
    {
        figure = new ScreenObject("Daphne") { Rect = { Hub = At.Bottom }, Children = [.. poses] };
        ok = new ScreenObject("Ok") { Components = [okButton, new TutorialFilterTag { FilterTag = TutorialTags.HOSTESS_BUTTON_TAG }] };
        skip = new ScreenObject("SkipTour")
        {
            Place = (At.Left, 0, 0, 116, 54), Components = [skipButton, new TutorialFilterTag { FilterTag = TutorialTags.SKIP_BUTTON_TAG }],
        };
        okRow = Notice.Room("Answer", 58, skip, ok);
        bubble = new ScreenObject("Speech")
        {
            Components = [ground, new ColumnLayout { Padding = new Edges(24, 22, 24, 22), Spacing = 14, ExpandWidth = true }, new SizeFitter { Height = FitMode.Preferred }],
            Children =
            [
                new ScreenObject("Picture") { Components = [image, new LayoutElement { PreferredHeight = 96 }] },
                Notice.Row(speech),
                okRow,
            ],
        };
        posMain = new ScreenObject("Hostess") { Active = false, Fill = new(0), Components = [canvasGroup], Children = [figure, bubble] };
    }

    protected override void OnLateUpdated()
    {
        if (!posMain.Active) return;
        if (Rect.Height != placedForHeight) MoveTo(place);
        if (IsShown && !isAcross && World.Find<TutorialBackgroundAreaFade>() is { HasHole: true } light && World.Find<MainMenuUI>() is not null)
            StepAside(light.HolePosition);
        if (IsShown && Rect.Width < ScreenWidth && World.Find<GameAspectRatioHandler>() is not null) UncoverWhatIsShown();
    }

    private static ScreenObject Pose(HostessState state) => new(state.ToString())
    {
        Place = (At.Bottom, 0, 0, HostessFigure.Width, HostessFigure.Height),
        Components =
        [
            new HostessFigure { State = state, TakesPointer = false },
            new HostessAnimationSelector
            {
                AnimationVariant = state switch
                {
                    HostessState.NEUTRAL => HostessAnimationVariant.Neutral,
                    HostessState.ARMSCROSSED => HostessAnimationVariant.ArmsCrossed,
                    _ => HostessAnimationVariant.Presenting,
                },
            },
        ],
    };

    /// <summary>A board that fills a small window leaves no place beside it, so there her bubble rises above a shown move or an arrow.</summary>
    private void UncoverWhatIsShown()
    {
        const float clear = 30;
        var (min, max) = bubble.Rect.Bounds;
        float rise = 0;
        var hands = World.FindAll<TutorialHandController>().Where(static hand => hand.IsDragging).Select(static hand => hand.ScreenPoint);
        foreach (var shown in hands.Concat(World.Find<TutorialArrowController>()?.Ends ?? []))
        {
            var at = bubble.Rect.FromScreen(shown);
            if (at.X > min.X - clear && at.X < max.X + clear && at.Y > min.Y - clear && at.Y < max.Y + clear)
                rise = MathF.Max(rise, at.Y - min.Y + clear);
        }
        if (rise < 1) return;
        raised += rise;
        PlaceAt(place);
    }

    /// <summary>The menu has many shapes, and what she speaks of may lie where she usually stands: then she speaks from the other side.</summary>
    private void StepAside(Vector2 shown)
    {
        var ((min, max), at) = (figure.Rect.Bounds, figure.Rect.FromScreen(shown));
        isAcross = at.X > min.X && at.X < max.X && at.Y < max.Y;
        if (isAcross) PlaceAt(place);
    }

    private void MoveTo(HostessPosition pos)
    {
        (raised, isAcross) = (0, false);
        PlaceAt(pos);
    }

    private void PlaceAt(HostessPosition pos)
    {
        var (x, lean, corner) = Places[pos];
        corner.Y += raised;
        bool isInMenu = World.Find<MainMenuUI>() is not null, isInTallMenu = isInMenu && TallDialog.IsTall(World.Display);
        // A small window at the table shows her as large as the buttons there; she then steps in from its edge.
        GetComponent<ScreenCanvas>()!.LeastScale = isInTallMenu || World.Find<GameAspectRatioHandler>() is not null ? 0.8f : 0;
        float inwards = MathF.Max(0, (ScreenWidth - Rect.Width) / 2);
        (x, corner.X) = (x + inwards, corner.X + inwards);
        int side = pos >= HostessPosition.POS_R_1 != isAcross ? -1 : 1;
        // Read from the right, the menu is mirrored, and she with it. The table never is.
        if (Reading.IsFromRight && isInMenu) side = -side;
        (place, placedForHeight) = (pos, Rect.Height);
        if (isInTallMenu)
        {
            StandInTallMenu(side);
            return;
        }
        // In a tall window she stands lower. She grows a little, and a bubble beside her points down to her.
        float lower = (Rect.Height - ScreenHeight) / 2, growth = 1 + (Math.Clamp(lower, 0, 120) / ScreenHeight);
        figure.Rect.Place(At.Bottom, x * side, -8 - (lean * 2), HostessFigure.Width, HostessFigure.Height);
        figure.Transform.LocalScale = new Vector3(side * growth, growth, 1);
        figure.Transform.LocalRotation = Angles.FromEuler(0, 0, -lean * side);
        bubble.Rect.Place(At.Center, corner.X * side, corner.Y, BubbleWidth, 0);
        (bubble.Rect.Pivot, bubble.Rect.AnchoredPosition) = (new(side > 0 ? 0 : 1, 0), corner with { X = corner.X * side });
        // Above her head it stays with her, however tall the window is.
        if (corner.X < x) bubble.Rect.AnchoredPosition -= new Vector2(0, lower - ((growth - 1) * HostessFigure.Height));
        ground.Points = (ToRight: side < 0, Down: corner.Y + lower > 0, IsAboveHer: corner.X < x, Up: Mouth - lower - corner.Y);
    }

    /// <summary>There all that she speaks of lies above the blue band, so her bubble lies on it.</summary>
    private void StandInTallMenu(int side)
    {
        const float size = 0.72f, fromEdge = 100, besideHer = 200, foot = 10;
        float edge = -Rect.Width / 2;
        figure.Rect.Place(At.Bottom, (edge + fromEdge) * side, -8, HostessFigure.Width, HostessFigure.Height);
        (figure.Transform.LocalScale, figure.Transform.LocalRotation) = (new Vector3(side * size, size, 1), Angles.FromEuler(0, 0, 0));
        bubble.Rect.Place(At.Center, 0, 0, MathF.Min(360, Rect.Width - besideHer - foot), 0);
        (bubble.Rect.Pivot, bubble.Rect.AnchoredPosition) = (new(side > 0 ? 0 : 1, 0), new((edge + besideHer) * side, foot - (Rect.Height / 2)));
        ground.Points = (ToRight: side < 0, Down: false, IsAboveHer: false, Up: (((ScreenHeight / 2) + Mouth) * size) - foot);
    }

    /// <summary>Plaster, with a tail towards her head.</summary>
    private sealed class SpeechGround : Graphic
    {
        private (bool ToRight, bool Down, bool IsAboveHer, float Up) points;

        /// <summary>How far up is only asked of a tail that leaves the side.</summary>
        public (bool ToRight, bool Down, bool IsAboveHer, float Up) Points { get => points; set => ChangeContent(ref points, value); }

        protected override float Overhang => Tail + 36;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            if (points.ToRight) canvas.Scale(-1, 1, size.Width / 2, 0);
            float foot = size.Height, side = MathF.Max(43, MathF.Min(foot - points.Up, foot - 43));
            using var tail = points switch
            {
                { IsAboveHer: true } => Shape.Polygon(new(100, foot - 2), new(134, foot - 2), new(100, foot + Tail)),
                { Down: true } => Shape.Polygon(new(2, foot - 46), new(40, foot - 4), new(-Tail, foot + 12)),
                _ => Shape.Polygon(new(2, side - 17), new(2, side + 17), new(-Tail, side - 8)),
            };
            using var box = Shape.Round(SKRect.Create(size), Theme.PanelRadius);
            using var whole = box.Op(tail, SKPathOp.Union);
            canvas.Drop(whole, 10, 12, Theme.Shadow.Alpha(0.35f));
            canvas.Fill(whole, Theme.Plaster, Theme.PlasterLow);
            canvas.Rim(whole, 1.5f, SKColors.White, Theme.Shadow.Alpha(0.16f));
        }
    }
}
