/*
 * Shows one emote inside a message bubble. Build makes the empty, fixed-size object, Set then
 * looks up the emote by name and hangs its view beneath it, and OnCulled switches that view on and
 * off as the row scrolls in and out of sight.
 */
using DataMainServer.PrivateChat;
using Engine;
using Externals;

namespace Game;

/// <summary>An emote in a chat. It plays again and again, but only while it can be seen.</summary>
public sealed class AnimatedEmoteDisplay : Component, ICullable
{
    [Inject] private readonly CollectableProvider collectableProvider = null!;
    /// <summary>
    /// Null until Set has found an emote, which is why OnCulled has to allow for it.
    /// </summary>
    private SceneObject? view;

    public static ScreenObject Build() => new("Emote")
    {
        Components =
        [
            new LayoutElement { PreferredWidth = EmoteScene.Size, PreferredHeight = EmoteScene.Size }, new AnimatedEmoteDisplay(),
        ],
    };

    /// <summary>False for one that this version doesn't know.</summary>
    public bool Set(AnimatedEmoteData data)
    {
        if (!CollectableEmoteChatHelper.TryParseEmotePrivateChat(data.EmoteName, collectableProvider, out var emote))
        {
            LogUtil.Log(
                "Tried to play chat emote. Emote not found - this might be expected if you're on an older version and got an emote from "
                + "someone on higher version");
            return false;
        }
        // An emote without a loaded looping template is shown as its still icon instead.
        view = emote.LoopedEmoteTemplate_Loaded?.Build()
            ?? new ScreenObject("Icon")
            {
                Place = (At.Center, 0, 0, 64, 64), Components = [new ItemGraphic { Item = emote, TakesPointer = false }],
            };
        // Multiplies the scale that the view brings along, so a template's own size still counts.
        // The two factors differ because template and icon are built at different sizes.
        view.Transform.LocalScale *= emote.HasLoopedEmoteTemplate
            ? EasyTweak.Float("Emotes", "EmoteAnimated_DisplayChat", 0.82f)
            : EasyTweak.Float("Emotes", "EmoteSprite_DisplayChat", 1.5f);
        view.Transform.SetParent(Transform, keepWorldPlace: false);
        return true;
    }

    public void OnCulled(bool isVisible) => view?.Active = isVisible;
}
