/*
 * Lets the user pick one string from Options. A click raises Clicked and then opens the list: rows
 * are built from the Row template, and a screen-filling catcher is put on the canvas just beneath
 * the list in sorting order. A click on a row, a press on the catcher, a cancel, new options or
 * disabling all go through Close, which destroys rows and catcher. The catcher's presence is what
 * marks the list as open.
 */
using System.Numerics;

namespace Engine;

/// <summary>A choice out of a list that opens below it.</summary>
public class DropDown : Button, ICancel
{
    private readonly List<DropDownRow> rows = [];
    private IReadOnlyList<string> options = [];
    private SceneObject? outside;
    private int chosen;
    /// <summary>
    /// How far KeepInside moved the list; Close takes it back, so repeated openings don't make the
    /// list drift.
    /// </summary>
    private Vector2 shift;

    public event Action<int>? ValueChanged;

    public IReadOnlyList<string> Options
    {
        get => options;
        set
        {
            // Open rows would still show the old options and carry their indices.
            Close();
            options = value;
            // With three options and the last chosen, a new list of two gives index 1; an empty
            // one gives 0. ValueChanged is not raised here.
            chosen = Math.Clamp(chosen, 0, Math.Max(0, options.Count - 1));
            ShowChosen();
        }
    }

    /// <summary>The index of the option that is chosen.</summary>
    public int Value
    {
        get => chosen;
        set
        {
            value = Math.Clamp(value, 0, Math.Max(0, options.Count - 1));
            if (chosen == value) return;
            chosen = value;
            ShowChosen();
            ValueChanged?.Invoke(value);
        }
    }

    /// <summary>Shows what is chosen.</summary>
    public Label? Caption { get; set; }

    /// <summary>The list, switched off until it opens.</summary>
    public SceneObject? List { get; set; }

    /// <summary>Where the rows stand: the list itself when not given.</summary>
    public SceneObject? RowHolder { get; set; }

    public Template<DropDownRow>? Row { get; set; }

    public bool IsOpen => outside is not null;

    public void Open()
    {
        if (IsOpen || List is null || Row is null || SceneObject.GetComponentInParent<ScreenCanvas>() is not { } canvas) return;
        outside = new ScreenObject("Outside")
        {
            Fill = new(0),
            Components = [new Painted(), new SortingOverride { Order = short.MaxValue - 1 }, new OutsidePress { Pressed = Close }],
        };
        outside.Transform.SetParent(canvas.Transform, keepWorldPlace: false);
        if (List.GetComponent<SortingOverride>() is null) List.AddComponent(new SortingOverride { Order = short.MaxValue });
        if (List.GetComponent<FocusScope>() is null) List.AddComponent(new FocusScope());
        for (int i = 0; i < options.Count; i++) AddRow(i);
        List.Active = true;
        KeepInside(canvas.Rect, List.Rect);
        if (chosen < rows.Count) rows[chosen].Select();
    }

    public void Close()
    {
        // A second pass would subtract the shift again.
        if (!IsOpen) return;
        outside?.Destroy();
        outside = null;
        foreach (var row in rows) row.SceneObject.Destroy();
        rows.Clear();
        if (List is { } list)
        {
            list.Active = false;
            list.Rect.AnchoredPosition -= shift;
        }
        if (IsActive) Select();
    }

    public bool OnCancel()
    {
        bool wasOpen = IsOpen;
        Close();
        return wasOpen;
    }

    protected override void OnClicked()
    {
        // Handlers of Clicked run first, so they can still set the options that the list is about
        // to show.
        base.OnClicked();
        Open();
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        if (List is { } list) list.Active = IsOpen;
        ShowChosen();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        // The catcher hangs on the canvas, not under this object, so it has to be removed
        // explicitly.
        Close();
    }

    /// <summary>Near the edge of the window the list opens where there is room for it.</summary>
    private void KeepInside(RectTransform canvas, RectTransform list)
    {
        // The rows were only just added; the bounds measured next must include them.
        Layouts.RebuildNow(list);
        var (min, max) = ScrollExtent.BoundsIn(canvas, list);
        var (canvasMin, canvasMax) = canvas.Bounds;
        // A list reaching from -80 to 120 on a canvas from 0 to 600 is moved by 80; one that fits
        // stays put.
        shift = Vector2.Max(Vector2.Zero, canvasMin - min) + Vector2.Min(Vector2.Zero, canvasMax - max);
        list.AnchoredPosition += shift;
    }

    private void AddRow(int index)
    {
        var row = Row!.Create((RowHolder ?? List!).Transform);
        row.Show(options[index], isChosen: index == chosen);
        row.Clicked += () =>
        {
            // Closed first, so handlers of ValueChanged find the list shut and may change the
            // options.
            Close();
            Value = index;
        };
        rows.Add(row);
    }

    private void ShowChosen()
    {
        if (Caption is { } caption) caption.Text = chosen < options.Count ? options[chosen] : "";
    }

    private sealed class OutsidePress : Component, IPointerDown
    {
        public required Action Pressed { get; init; }

        public void OnPointerDown(PointerEvent e) => Pressed();
    }
}
