using Engine;
using Externals;

namespace Game;

/// <summary>Beside the menu's gear: opens the settings, which shrink back into it. With Control, a developer gets his launcher.</summary>
public sealed class OpenSettingsButton : Component
{
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly SceneTransition sceneTransition = null!;

    protected override void OnStarted() => GetComponent<Button>()!.Clicked += () =>
    {
        if (BuildFlags.IsDebugBuild && World.Input.IsHeld(Key.LeftControl)) sceneTransition.Load(GameLaunchMenu.SceneName);
        else dialogManager.CreateDialog<DialogFadeTo>(SettingsDialog.Path)!.SetFadeOutTransform(Rect);
    };
}
