namespace Bench;

/// <summary>Something whose speed matters enough to have a goal.</summary>
internal interface IMeasurement
{
    /// <summary>The word by which the command line asks for it.</summary>
    string Name { get; }

    IEnumerable<Figure> Measure();
}

/// <summary>One line of the table.</summary>
internal sealed record Figure(string Name, string Value, string Goal, bool IsMet);
