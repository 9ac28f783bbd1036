using System.Numerics;
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Several pages in one place. The chosen tab is a slab of plaster that slides in its groove. 48 high.</summary>
public sealed class Tabs : Component
{
    private const float Inset = 5;
    private static readonly TextStyle Quiet = Theme.Plain(18), Chosen = Theme.Round(18, Theme.SeaDeep);

    private readonly ScreenObject slab = new("Chosen") { Components = [new Slab { TakesPointer = false }] };
    private readonly List<Tab> tabs = [];
    private IReadOnlyList<string> names = [];
    private int chosen;

    /// <summary>The player chose another tab.</summary>
    public event Action<int>? Changed;

    public IReadOnlyList<string> Names
    {
        get => names;
        set
        {
            names = value;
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
        SceneObject.AddComponent(new Groove());
        this.Hang(slab, below: true);
        Build();
    }

    private void Build()
    {
        foreach (var tab in tabs) tab.SceneObject.Destroy();
        tabs.Clear();
        for (int i = 0; i < names.Count; i++)
        {
            int index = i;
            var tab = new Tab { FocusMark = FocusRing.Around() };
            tab.Label.Text = names[i];
            tab.Clicked += () => Choose(index);
            tabs.Add(tab);
            this.Hang(new ScreenObject(names[i])
            {
                Rect = { AnchorMin = new Vector2(StartOf(i), 0), AnchorMax = new Vector2(StartOf(i) + (1f / names.Count), 1), SizeDelta = new Vector2(-2 * Inset) },
                Components = [new Painted { Live = true }, tab],
                Children = [new ScreenObject("Text") { Fill = new(8, 0), Components = [tab.Label] }, tab.FocusMark],
            });
        }
        Show(seconds: 0);
    }

    private void Choose(int index)
    {
        if (chosen == index) return;
        Value = index;
        Changed?.Invoke(index);
    }

    private void Show(float seconds)
    {
        slab.Active = chosen >= 0 && chosen < tabs.Count;
        for (int i = 0; i < tabs.Count; i++) tabs[i].Label.Style = i == chosen ? Chosen : Quiet;
        if (!slab.Active) return;
        Tweens.Kill(slab);
        slab.Rect.SizeDelta = new Vector2(-2 * Inset);
        if (seconds > 0) Tweens.To(slab, static s => s.Rect.AnchorMin.X, Move, StartOf(chosen), seconds);
        else Move(slab, StartOf(chosen));
    }

    private void Move(SceneObject thing, float start) =>
        (thing.Rect.AnchorMin, thing.Rect.AnchorMax) = (new Vector2(start, 0), new Vector2(start + (1f / names.Count), 1));

    private float StartOf(int index) => (Reading.IsFromRight ? names.Count - 1 - index : index) / (float)names.Count;

    private sealed class Tab : Button
    {
        public Label Label { get; } = new() { Alignment = At.Center, MaxLines = 1, BestFit = true, SmallestSize = 14, TakesPointer = false };
    }

    private sealed class Groove : Graphic
    {
        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            using var groove = Shape.Round(SKRect.Create(size), size.Height / 2);
            Surfaces.Groove(canvas, groove, Theme.Well);
        }
    }

    private sealed class Slab : Graphic
    {
        protected override float Overhang => 14;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            using var slab = Shape.Round(SKRect.Create(size), size.Height / 2);
            Surfaces.Knob(canvas, slab);
        }
    }
}
