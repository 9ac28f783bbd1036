using Engine;

namespace Game;

/// <summary>Places of a scene towards which dialogs and rewards of other features fly.</summary>
public enum TransformTag { ADVENT_CALENDAR_MENU = 0, MAIN_MENU_FROM_UNDER_SCREEN = 1 }

public sealed class TransformTagMono : Component
{
    public required TransformTag Tag { get; init; }
}

public interface ITransformProvider
{
    /// <summary>None when the scene shows no such place.</summary>
    Transform? Get(TransformTag tag);
}

public sealed class TransformProvider(World world) : ITransformProvider
{
    public Transform? Get(TransformTag tag) => world.FindAll<TransformTagMono>().FirstOrDefault(place => place.Tag == tag)?.Transform;
}
