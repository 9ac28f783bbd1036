using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>One item, wherever items are listed: in the niche of its tier, with its name, its lock and its marks.</summary>
public partial class CollectableMenuItem : Component
{
    private const float BumpSeconds = 0.3f, Bump = 0.14f;

    public event Action<CollectableMenuItem>? Clicked;

    /// <summary>-1 before it shows anything.</summary>
    public int CurrentId => CurrentSelectable?.Id ?? -1;

    public Collectable? CurrentSelectable { get; private set; }

    public int CurrentCardsToUnlock { get; private set; } = -1;

    public bool IsDisplayedAsUnlocked => CurrentCardsToUnlock == 0;

    public bool IsLockImageShown => lockPlace.Active;

    public bool Selected { get; private set; }

    public Button SelectableButton { get; } = new();

    public void Set(Collectable selectable, int cardsToUnlock = 0) =>
        SetSelectable(selectable, cardsToUnlock, knownSelectable: true, defaultSelectable: false);

    public void SetAsDefault(Collectable selectable) => SetSelectable(selectable, 0, knownSelectable: true, defaultSelectable: true);

    public void SetAsUnknown(Collectable selectable, int cardsToUnlock) =>
        SetSelectable(selectable, cardsToUnlock, knownSelectable: false, defaultSelectable: false);

    /// <summary>As the player has it: everybody's, found, or still locked.</summary>
    public void SetAsHeld(Collectable selectable, ICollectableManager manager) => SetSelectable(
        selectable, manager.GetCardsToUnlock(selectable.Id), selectable.IsKnownToClient, manager.IsDefault(selectable.Id));

    public virtual void SetSelectable(Collectable selectable, int cardsToUnlock, bool knownSelectable, bool defaultSelectable)
    {
        (CurrentSelectable, CurrentCardsToUnlock) = (selectable, cardsToUnlock);
        Dress(selectable, knownSelectable, defaultSelectable);
        HideGlow();
        HideNewEffect();
        ToggleLock(defaultSelectable ? 0 : cardsToUnlock);
    }

    public void SetSelected(bool isSelected)
    {
        Selected = niche.IsChosen = isSelected;
        Tweens.Complete(picturePlace.Rect);
        if (isSelected && IsActive) picturePlace.Rect.PunchScale(new Vector3(Bump, Bump, 0), BumpSeconds, swings: 2);
    }

    public void ShowGlow() => niche.IsChosen = true;

    public void HideGlow() => niche.IsChosen = false;

    public void ToggleLock(int cardsToUnlock)
    {
        lockPlace.Active = niche.IsPale = cardsToUnlock > 0;
        cardLock.Missing = cardsToUnlock;
        Dim(cardsToUnlock > 0);
    }

    /// <summary>For an item that is won otherwise than by cards.</summary>
    public void HideUnlockedFragments() => cardLock.ShowsCards = false;

    public void ShowNewEffect() => newMark.Active = highlighter.Enabled = true;

    public void HideNewEffect() => newMark.Active = highlighter.Enabled = false;

    /// <summary>For an item that is only looked at.</summary>
    public void DisableEquipBtn() => SelectableButton.Enabled = false;

    protected override void OnCreated()
    {
        // Neighbours don't shine in step.
        highlighter.AutoHighlightInitialWait = SharedRandom.Range(0.5f, 4f);
        highlighter.AutoHighlightLoopWait = SharedRandom.Range(2.5f, 4f);
        SelectableButton.Clicked += OnClick;
    }

    protected virtual void OnClick() => Clicked?.Invoke(this);
}

/// <summary>A die to be chosen; analytics hears where that was.</summary>
public sealed class DiceMenuItem : CollectableMenuItem
{
    private string origin = "";

    public Dice? CurrentDice => CurrentSelectable as Dice;

    public void SetDice(Collectable dice, int cardsToUnlock, string origin)
    {
        (this.origin, SceneObject.Name) = (origin, $"Dice id: {dice.Id}");
        SetSelectable(dice, cardsToUnlock, dice.IsKnownToClient, dice.IsUnlockedByDefault);
    }

    protected override void OnClick()
    {
        Analytics.Event("DiceMenuItem_Click", new() { ["Origin"] = origin, ["DiceId"] = CurrentId });
        base.OnClick();
    }
}
