using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ConversationPanel
{
    public required Button CloseButton { get; init; }

    public required Button PlayButton { get; init; }

    public required Button SendGiftButton { get; init; }

    public required Button OptionsButton { get; init; }

    protected override void OnCreated()
    {
        CloseButton.Clicked += () => OnCloseButtonClick?.Invoke();
    }
}
