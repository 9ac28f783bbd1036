using Engine;

namespace Game;

/// <summary>Beside a player's picture: whoever is shown in it wears his frame. The frame needs room around the picture.</summary>
public sealed class SetFrameWhenChangingAvatar : Component
{
    public AvatarFrameGraphic Frame { get; } = new() { TakesPointer = false };

    protected override void OnCreated()
    {
        var frame = new ScreenObject("AvatarFrame") { Fill = new(0), Components = [Frame] };
        frame.Transform.SetParent(Transform, keepWorldPlace: false);
        frame.Transform.SetAsFirstSibling();
    }
}
