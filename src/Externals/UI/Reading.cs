using System.Numerics;
using Engine;
using Zuvo.Localization;

namespace Externals;

/// <summary>
/// Which way screens run. In languages read from the right, everything that has an order stands the other way round: the
/// title and what belongs to it, tabs, rows, bars. Pictures and clocks stay as they are.
/// </summary>
public static class Reading
{
    /// <summary>A name and the words of whoever bears it.</summary>
    public const string Between = ": ";

    private const int MostNamed = 4;

    /// <summary>Follows the language. What is already shown stays as it is until it is built anew.</summary>
    public static bool IsFromRight => World.IsRunning && World.Current.Input.ReadsFromRight;

    /// <summary>
    /// Turns the places of everything in this object round, if the language asks for it. To be called once, when it is
    /// built.
    /// </summary>
    public static void Arrange(SceneObject part)
    {
        if (!IsFromRight) return;
        var layout = part.GetComponent<LayoutGroup>();
        if (layout is not null) TurnRound(layout);
        foreach (var child in part.Children.ToArray())
        {
            if (child.Transform is not RectTransform rect) continue;
            TurnRound(rect);
            if (layout is RowLayout) child.Transform.SetAsFirstSibling();
            if (child.GetComponent<Label>() is { } label) label.Alignment = label.Alignment with { X = 1 - label.Alignment.X };
            if (!ArrangesItself(child)) Arrange(child);
        }
    }

    /// <summary>Leads from a place on a screen that runs from the left to the same place in the player's language, and back.</summary>
    public static void TurnRound(RectTransform rect)
    {
        if (!IsFromRight) return;
        var (min, max) = (rect.AnchorMin, rect.AnchorMax);
        (rect.AnchorMin, rect.AnchorMax) = (min with { X = 1 - max.X }, max with { X = 1 - min.X });
        rect.Pivot = rect.Pivot with { X = 1 - rect.Pivot.X };
        rect.AnchoredPosition *= new Vector2(-1, 1);
    }

    /// <summary>The same while it is built, for a thing on a screen that otherwise is the same in all languages.</summary>
    public static ScreenObject TurnedRound(this ScreenObject part)
    {
        TurnRound(part.Rect);
        return part;
    }

    /// <summary>Two numbers or dates, the first of which is read first.</summary>
    public static string Range(string from, string to) => Join(from, " - ", to);

    /// <summary>Whose words they are, and the words.</summary>
    public static string Quote(string name, string words) => Join(name, Between, words);

    /// <summary>The first few by name, and the number of the others.</summary>
    public static string Name(IReadOnlyCollection<string> people)
    {
        // The name of a single other player takes no more room than "and 1 other".
        int named = people.Count <= MostNamed + 1 ? people.Count : MostNamed;
        string names = string.Join(", ", people.Take(named).Select(Translator.Isolate));
        return named == people.Count ? names : Translator.T(LocKey.NAMES_AND_X_OTHERS, names, people.Count - named);
    }

    /// <summary>Two texts on one line, the first of which is read first. Both may be in other writings than the player's.</summary>
    public static string Join(string first, string between, string second) =>
        $"{(IsFromRight ? "\u200F" : "")}{Translator.Isolate(first)}{between}{Translator.Isolate(second)}";

    /// <summary>Gives it a <see cref="ReadingOrder"/>.</summary>
    public static ScreenObject InReadingOrder(this ScreenObject part)
    {
        part.AddComponent(new ReadingOrder());
        return part;
    }

    /// <summary>For what joins a row after it was arranged, or changes its place there: it is read last.</summary>
    public static void Append(Transform row, Transform part)
    {
        part.SetParent(row, keepWorldPlace: false);
        if (IsFromRight) part.SetAsFirstSibling();
        else part.SetAsLastSibling();
    }

    private static void TurnRound(LayoutGroup layout)
    {
        layout.Alignment = layout.Alignment with { X = 1 - layout.Alignment.X };
        layout.Padding = layout.Padding with { Left = layout.Padding.Right, Right = layout.Padding.Left };
        (layout as GridLayout)?.IsFromRight = true;
    }

    private static bool ArrangesItself(SceneObject thing) =>
        thing.GetComponent<ReadingOrder>() is not null || thing.GetComponent<DialogFrame>() is not null
        || thing.GetComponent<FixedOrder>() is not null;
}

/// <summary>What stands on its object has the same order in every language, as the keys of a number pad do.</summary>
public sealed class FixedOrder : Component;

/// <summary>
/// Turns everything on its object round in languages read from the right. Dialogs with a <see cref="DialogFrame"/> need
/// none.
/// </summary>
public sealed class ReadingOrder : Component
{
    protected override void OnCreated() => Reading.Arrange(SceneObject);
}
