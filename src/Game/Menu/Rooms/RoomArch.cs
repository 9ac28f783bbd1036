using System.Numerics;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// One of the four arches of a page as a way to a game: the view of its place, what is played on the sill, two sums and a
/// button. The whole arch takes a tap. What the screen puts on it lies between the window and the sums.
/// </summary>
public sealed class RoomArch : Button, IHandTarget
{
    public const int ArchesOfPage = 4;

    /// <summary>Of an arch that stands by itself; on a page it is as high as the page.</summary>
    public const float Width = 214, Height = MenuMeasures.Arch;

    /// <summary>The room of sums and button.</summary>
    public const float BelowSill = 112;

    private const float Step = Panorama.Width / ArchesOfPage, Lifted = 1.04f, Narrow = 180;

    [Inject] private readonly Container? container = null;
    private readonly ArchedWindow window;
    private readonly ScreenObject back, front, sill, lockPlace, badgePlace;

    /// <param name="groupId">Whose place it shows.</param>
    /// <param name="index">Which of the four it is.</param>
    /// <param name="subject">What stands on the sill, placed from its bottom; it is seen while the shutters are open.</param>
    public RoomArch(int groupId, int index, params SceneObject[] subject)
        : this(groupId, index, LocText.BET_ROOM_BUTTON_HEADER, subject)
    {
    }

    /// <param name="groupId">Whose place it shows.</param>
    /// <param name="index">Which of the four it is.</param>
    /// <param name="price">What is to be paid here.</param>
    /// <param name="subject">What stands on the sill.</param>
    public RoomArch(int groupId, int index, string price, params SceneObject[] subject)
    {
        TakesFocus = false;
        back = Window(groupId, index, out window);
        sill = new ScreenObject("Sill") { Fill = new(0, 0, 0, BelowSill), Rect = { Hub = At.Bottom }, Children = subject };
        lockPlace = new ScreenObject("Lock")
        {
            Active = false, Place = (At.Center, 6, 50, 54, 54), Components = [new Panel { Radius = 27 }],
            Children = [new ScreenObject { Fill = new(12), Components = [new SignGraphic { Sign = Signs.Lock }] }],
        };
        badgePlace = new ScreenObject("New")
        {
            Active = false, Place = (At.TopRight, -18, -22, 26, 26), Components = [new Badge { Text = LocText.NEW_LABEL }],
        };
        front = new ScreenObject("Front")
        {
            Fill = new(0),
            Children =
            [
                sill, lockPlace, badgePlace,
                Half("StakeTitle", 0, 72, 22, Title(price)), Half("Stake", 0, 48, 28, Stake),
                Half("PrizeTitle", 1, 72, 22, Title(LocText.ARENA_BUTTON_PRIZE_LABEL)), Half("Prize", 1, 48, 28, Prize),
                new ScreenObject("Enter") { Place = (At.Bottom, 0, 2, 170, 42), Components = [Enter] }
                    .InTallMenu(static (button, _) =>
                        (button.AnchorMin, button.AnchorMax, button.SizeDelta) = (At.BottomLeft, At.BottomRight, new(-6, 50))),
            ],
        };
        Enter.Clicked += Click;
    }

    public Price Stake { get; } = new() { IsCentred = true };

    public Price Prize { get; } = new() { IsCentred = true };

    public GlazedButton Enter { get; } = new() { Text = LocText.PLAY_BUTTON };

    /// <summary>Of what stands on the sill, for arches that are lower than a page.</summary>
    public float SubjectScale
    {
        get => field * MathF.Min(1, Rect.Width / Width);
        set
        {
            field = value;
            FitSubject();
        }
    }
    = 1;

    public bool IsNew { get => badgePlace.Active; set => badgePlace.Active = value; }

    public bool IsShut => window.IsShut;

    public RectTransform PointedAt => back.Rect;

    /// <summary>Gives an arch its place on a page.</summary>
    public static ScreenObject Put(int index, ScreenObject arch)
    {
        (arch.Rect.AnchorMin, arch.Rect.AnchorMax, arch.Rect.Pivot) = (At.BottomLeft, At.TopLeft, At.Center);
        arch.Rect.AnchoredPosition = new((index + 0.5f) * Step, (MenuMeasures.PageFoot - MenuMeasures.PageTop) / 2);
        arch.Rect.SizeDelta = new(Width, -MenuMeasures.PageTop - MenuMeasures.PageFoot);
        return arch.InTallMenu((place, tall) =>
        {
            (place.AnchorMin, place.AnchorMax) = (new((float)index / ArchesOfPage, 0), new((index + 1f) / ArchesOfPage, 1));
            place.AnchoredPosition = place.AnchoredPosition with { X = 0 };
            place.SizeDelta = place.SizeDelta with { X = tall.ArchWidth - (tall.PageWidth / ArchesOfPage) };
        });
    }

    public void Open(string? invitation = null) => Show(isShut: false, invitation ?? LocText.PLAY_BUTTON);

    /// <summary>Closes the shutters until that level.</summary>
    public void Shut(int level) => Show(isShut: true, Translator.T(LocKey.REQUIRED_ROOM_LEVEL, level));

    /// <summary>The stake turns to terracotta where it is more than the player has.</summary>
    public void ShowSums(long stake, long prize, bool isAffordable)
    {
        (Stake.Amount, Prize.Amount) = (CoinFormats.Short(stake), CoinFormats.Short(prize));
        Stake.Style = Stake.Style with { Color = isAffordable ? Theme.Ink : Theme.TerracottaDeep };
    }

    protected override void OnCreated()
    {
        SceneObject.AddComponent(new ButtonClickScaler { TargetScale = 0.985f });
        this.AddClickSound();
        Clicked += RattleIfShut;
        Rect.Reshaped += FitSubject;
        container?.InjectTree(front);
        Reading.Arrange(front);
        this.Hang(back, below: true);
        this.Hang(front);
    }

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        Tweens.Kill(sill.Rect);
        sill.Rect.ScaleTo(SubjectScale * (State == ControlState.Hover ? Lifted : 1), Theme.Release);
    }

    private void FitSubject()
    {
        sill.Rect.LocalScale = new(SubjectScale);
        // In a narrow arch a short sum would else be larger than the long one beside it.
        foreach (var sum in (Price[])[Stake, Prize]) sum.Style = sum.Style with { Size = Rect.Width < Narrow ? Theme.SmallestLetters : 18 };
    }

    /// <summary>A locked door answers too: its lock, and the level on its sill.</summary>
    private void RattleIfShut()
    {
        if (!IsShut) return;
        foreach (var part in (Transform[])[lockPlace.Rect, Enter.Transform])
        {
            Tweens.Complete(part);
            part.ShakePosition(new(10, 0, 0), 0.4f, 7);
        }
    }

    /// <param name="name">Of the object.</param>
    /// <param name="side">0 for the first half of the arch, 1 for the second.</param>
    /// <param name="y">From the foot of the arch.</param>
    /// <param name="height">Its height.</param>
    /// <param name="part">What stands there.</param>
    private static ScreenObject Half(string name, int side, float y, float height, Component part) => new ScreenObject(name)
    {
        Rect =
        {
            AnchorMin = new(side / 2f, 0), AnchorMax = new((side + 1) / 2f, 0), Pivot = At.Bottom,
            AnchoredPosition = new(0, y), SizeDelta = new(-2, height),
        },
        Components = [part],
    }.InTallMenu(static (half, _) => half.AnchoredPosition += new Vector2(0, 6));

    private static Label Title(string text) => Writing.Line(text, Theme.Plain(15), At.Center);

    private static ScreenObject Window(int groupId, int index, out ArchedWindow window)
    {
        var panorama = Panorama.Of(groupId);
        window = new ArchedWindow { ShowsSea = false, Garden = panorama.Gardens[index], ShutterColor = panorama.Shutters };
        return new ScreenObject("Window")
        {
            Fill = new(0, 0, 0, BelowSill),
            Components = [new PanoramaView { Panorama = panorama, Middle = (index + 0.5f) * Step }],
            Children = [new ScreenObject("Reveal") { Fill = new(0), Components = [window] }],
        };
    }

    private void Show(bool isShut, string words)
    {
        (window.IsShut, lockPlace.Active, sill.Active) = (isShut, isShut, !isShut);
        (Enter.Text, Enter.Sign, Enter.Interactable) = (words, isShut ? Signs.Lock : "", !isShut);
    }
}
