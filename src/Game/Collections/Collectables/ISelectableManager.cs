using System.Diagnostics.CodeAnalysis;
using Engine;

namespace Game;

/// <summary>Which item of a collection the player uses.</summary>
public interface ISelectableManager
{
    enum ChangeReason
    {
        ClientRequestedChangeToSameItemHeHadBefore,
        ClientRequestedChangeToDifferentItemThanWhatHeHasBefore,
        AuthenticationResponse,

        /// <summary>The server couldn't be told, so the item from before is back.</summary>
        SetCallFailed_ResettingToDefault,
        ResetToDefaultWithoutReportingToServer,
    }

    event Action<int, ChangeReason>? OnActiveSelectableChange;

    int ActiveSelectableId { get; }

    bool IsActiveSelectableDefault { get; }

    /// <summary>Some item bears the mark "new".</summary>
    bool HasNewKnownSelectable { get; }

    SelectableConfigData? SelectableConfig { get; }

    bool IsNewForClient(int selectableId);

    /// <summary>One of the items that the player has collected; what everybody has doesn't count.</summary>
    bool TryGetRandomCollected(Func<Collectable, bool> predicate, [NotNullWhen(true)] out Collectable? item);

    void ResetActiveSelectableWithoutReportingToServer(ChangeReason reason);

    /// <param name="selectableId">Of an item that the player has.</param>
    /// <param name="onComplete">The server knows it.</param>
    /// <param name="onFail">It stays as it was.</param>
    /// <param name="target">Neither is told when it is gone by then; the change is made all the same.</param>
    void ChangeActiveSelectable(int selectableId, Action? onComplete = null, Action? onFail = null, EngineObject? target = null);
}
