using Engine;

namespace Game;

/// <summary>An emote in a list. One that moves plays again and again, unless it is still locked.</summary>
public sealed class EmoteCollectableMenuItem : CollectableMenuItem
{
    private SceneObject? playing;
    private int playingId = -1;

    /// <summary>Where emotes stand without a niche, a legendary one has it all the same.</summary>
    public void ShowLegendaryBackground(bool isShown) => ShowNiche(isShown);

    public override void SetSelectable(Collectable selectable, int cardsToUnlock, bool knownSelectable, bool defaultSelectable)
    {
        base.SetSelectable(selectable, cardsToUnlock, knownSelectable, defaultSelectable);
        var moving = selectable is CollectableEmote { HasLoopedEmoteTemplate: true, IsKnownToClient: true } emote && !IsLockImageShown
            ? emote : null;
        Picture.Enabled = moving is null;
        if (playingId == (moving?.Id ?? -1)) return;
        playing?.Destroy();
        (playing, playingId) = (moving?.LoopedEmoteTemplate_Loaded?.Build(), moving?.Id ?? -1);
        playing?.Transform.SetParent(PicturePlace, keepWorldPlace: false);
        Fit();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        PicturePlace.Reshaped += Fit;
        Fit();
    }

    private void Fit() => playing?.Transform.LocalScale = new(0.84f * MathF.Min(PicturePlace.Width, PicturePlace.Height) / EmoteScene.Size);
}
