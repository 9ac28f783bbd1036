/*
 * Lays out a row of tabs, one button for each name, and slides a mark to the chosen one. Build
 * makes the buttons anew, Arrange shares out the width and finds one size of letters for all, and
 * Show styles the words and moves the mark. A press goes through Choose, which sets Value and then
 * raises Changed. Places are kept as parts of the width and applied as anchors, so buttons and
 * mark use the same numbers.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// Several pages in one place. The chosen tab is a slab of plaster that slides in its groove. 48 high. Plain tabs, for a list on such a
/// page, are words with a line under the chosen one.
/// </summary>
public sealed class Tabs : Component
{
    private const float Inset = 5, Side = 2, Margins = 30;
    /// <summary>
    /// Widths are measured in Chosen for all tabs, whichever is open, so choosing another one never
    /// shifts the edges.
    /// </summary>
    private static readonly TextStyle Quiet = Theme.Plain(18), Chosen = Theme.Round(18, Theme.SeaDeep);

    private readonly Slab mark = new() { TakesPointer = false };
    private readonly ScreenObject slab;
    private readonly List<Tab> tabs = [];
    private IReadOnlyList<string> names = [];
    /// <summary>
    /// Parts of the width from 0 to 1, one more than there are tabs: tab i lies between edges[i]
    /// and edges[i + 1].
    /// </summary>
    private float[] edges = [0, 1];
    private float letters = Chosen.Size, arrangedWidth;
    private int chosen;

    public Tabs() => slab = new("Chosen") { Components = [mark] };

    /// <summary>The player chose another tab.</summary>
    public event Action<int>? Changed;

    public bool IsPlain { get => mark.IsLine; init => mark.IsLine = value; }

    public IReadOnlyList<string> Names
    {
        get => names;
        set
        {
            names = value;
            // Names given before creation are only kept, and OnCreated builds from them. Later
            // ones replace all the buttons; the chosen index stays as it is, even if it now points
            // past the end.
            if (slab.Parent is not null) Build();
        }
    }

    /// <summary>The index of the open tab. Setting it tells nobody.</summary>
    public int Value
    {
        get => chosen;
        set
        {
            chosen = value;
            if (slab.Parent is not null) Show(Theme.Release);
        }
    }

    protected override void OnCreated()
    {
        if (!IsPlain) SceneObject.AddComponent(new Groove());
        this.Hang(slab, below: true);
        Build();
        Rect.Reshaped += () =>
        {
            // Edges and letters depend on the width alone, so a change of height needs no new
            // arrangement.
            if (Rect.Width != arrangedWidth) Arrange();
        };
    }

    private void Build()
    {
        foreach (var tab in tabs) tab.SceneObject.Destroy();
        tabs.Clear();
        for (int i = 0; i < names.Count; i++)
        {
            // The loop has a single i for all its rounds; without this copy every tab would choose
            // the index at which the loop ended.
            int index = i;
            var tab = new Tab { FocusMark = FocusRing.Around() };
            tab.Label.Text = names[i];
            tab.Clicked += () => Choose(index);
            tabs.Add(tab);
            this.Hang(new ScreenObject(names[i])
            {
                Rect = { SizeDelta = new Vector2(-2 * Inset) },
                Components = [new Painted { Live = true }, tab],
                Children =
                [
                    new ScreenObject("FingerRoom") { Fill = new(0, -Inset), Components = [new Painted { Live = true }] },
                    new ScreenObject("Text") { Fill = new(Side, 0), Components = [tab.Label] }, tab.FocusMark,
                ],
            });
        }
        Arrange();
    }

    private void Arrange()
    {
        arrangedWidth = Rect.Width;
        edges = ShareOut();
        letters = Chosen.Size;
        for (int i = 0; i < tabs.Count; i++)
        {
            Move(tabs[i].SceneObject, PlaceOf(i));
            // All are written alike, so the most crowded one decides.
            float room = ((edges[i + 1] - edges[i]) * arrangedWidth) - (2 * (Inset + Side));
            // Scales the letters by room over width. A tab 100 wide has 100 - 14 = 86 for its
            // word; a word that takes 96 at size 18 brings the letters down to about 16.1.
            letters = MathF.Min(letters, Chosen.Size * room / Writing.WidthOf(names[i], Chosen));
        }
        letters = MathF.Max(letters, Theme.SmallestLetters);
        // Zero seconds sets the mark down at once, since a slide would trail behind tabs that have
        // already moved.
        Show(seconds: 0);
    }

    private void Choose(int index)
    {
        // Pressing the open tab tells nobody. Value is set before the event, so listeners that
        // read it find the new index.
        if (chosen == index) return;
        Value = index;
        Changed?.Invoke(index);
    }

    private void Show(float seconds)
    {
        // An index outside the tabs, such as -1, hides the mark and leaves all words in the quiet
        // style.
        slab.Active = chosen >= 0 && chosen < tabs.Count;
        for (int i = 0; i < tabs.Count; i++) tabs[i].Label.Style = (i == chosen ? Chosen : Quiet) with { Size = letters };
        if (!slab.Active) return;
        // Ends a slide still under way, which would otherwise go on moving the anchors against the
        // new one.
        Tweens.Kill(slab);
        slab.Rect.SizeDelta = new Vector2(-2 * Inset);
        var place = PlaceOf(chosen);
        if (seconds > 0) Tweens.To(slab, static s => new Vector2(s.Rect.AnchorMin.X, s.Rect.AnchorMax.X), Move, place, seconds);
        else Move(slab, place);
    }

    /// <summary>
    /// From the right the parts are counted from the other end: a tab from 0 to 0.2 stands from 0.8
    /// to 1.
    /// </summary>
    private Vector2 PlaceOf(int index) =>
        Reading.IsFromRight ? new(1 - edges[index + 1], 1 - edges[index]) : new(edges[index], edges[index + 1]);

    private static void Move(SceneObject thing, Vector2 place) =>
        (thing.Rect.AnchorMin, thing.Rect.AnchorMax) = (new Vector2(place.X, 0), new Vector2(place.Y, 1));

    /// <summary>
    /// Where tabs begin and end, as parts of the width: all are alike, unless a long word needs the room of short ones. What is
    /// too much for any size of letters is cut at the longest.
    /// </summary>
    private float[] ShareOut()
    {
        // Max keeps the division from zero when there are no names; the result is then the single
        // edge 0.
        float even = Rect.Width / Math.Max(1, names.Count);
        var wanted = names.Select(name => Writing.WidthOf(name, Chosen) + Margins).ToArray();
        bool fits = wanted.All(width => width <= even);
        if (wanted.Sum() * Theme.SmallestLetters / Chosen.Size > Rect.Width) CutLongest(wanted);
        // With equal tabs each counts as 1, otherwise as its wanted width. Wanted widths of 60, 90
        // and 150 in a width of 300 exceed the even 100, so unless they are cut the edges are 0,
        // 0.2, 0.5 and 1.
        float total = fits ? wanted.Length : wanted.Sum();
        var ends = new float[wanted.Length + 1];
        for (int i = 0; i < wanted.Length; i++) ends[i + 1] = ends[i] + ((fits ? 1 : wanted[i]) / total);
        return ends;
    }

    /// <summary>
    /// Changes the array in place. It goes from the shortest to the longest, and each gets at most
    /// an even share of what is left, so what short words don't use passes to longer ones. With a
    /// room of 300, widths of 50, 200 and 200 become 50, 125 and 125.
    /// </summary>
    private void CutLongest(float[] wanted)
    {
        // The wanted widths are measured at the full size, so the room is enlarged to what it
        // would hold if written in the smallest letters.
        float room = Rect.Width * Chosen.Size / Theme.SmallestLetters;
        int rest = wanted.Length;
        foreach (int i in Enumerable.Range(0, wanted.Length).OrderBy(i => wanted[i]).ToArray())
        {
            wanted[i] = MathF.Min(wanted[i], room / rest--);
            room -= wanted[i];
        }
    }

    private sealed class Tab : Button
    {
        public Label Label { get; } = new()
        {
            Alignment = At.Center,
            MaxLines = 1,
            TakesPointer = false,
        };

        protected override void OnCreated() => this.AddClickSound();
    }

    private sealed class Groove : Graphic
    {
        protected override object? Likeness => true;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            using var groove = Shape.Round(SKRect.Create(size), size.Height / 2);
            Surfaces.Groove(canvas, groove, Theme.Well);
        }
    }

    private sealed class Slab : Graphic
    {
        public bool IsLine { get; set; }

        protected override object? Likeness => IsLine;

        protected override float Overhang => 14;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            // The line begins 2 above the lower edge and is 4 high, so half of it hangs below the
            // tab, within the Overhang.
            using var slab = Shape.Round(IsLine ? Shape.Box(10, size.Height - 2, size.Width - 20, 4) : SKRect.Create(size), size.Height / 2);
            if (IsLine) canvas.Fill(slab, Theme.Sea);
            else Surfaces.Knob(canvas, slab);
        }
    }
}
