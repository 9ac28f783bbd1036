namespace Engine;

/// <summary>What the mouse pointer looks like.</summary>
public enum PointerShape { Arrow, Hand, Text, Grab, Move, Wait, Forbidden }

/// <summary>Gives the pointer a shape while it is over the component's object, or anything below that in the tree.</summary>
public interface IPointerShape
{
    PointerShape PointerShape { get; }
}
