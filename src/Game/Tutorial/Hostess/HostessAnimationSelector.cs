/*
 * Drives the idle motion of one hostess pose by looping a tween over the object's height and tilt
 * while the component is enabled. The variant picks both the tempo and the tween's name, and an
 * undefined variant starts nothing.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

public enum HostessAnimationVariant { Neutral = 0, Presenting = 1, ArmsCrossed = 2 }

public static class HostessAnimationVariantUtils
{
    public static string? GetStateName(HostessAnimationVariant variant)
    {
        // State names count from 1, so Presenting (1) gives "hostess_pose_2".
        if (Enum.IsDefined(variant)) return $"hostess_pose_{(int)variant + 1}";
        LogUtil.LogError($"Cannot find state name for hostess animation variant: {variant}.");
        return null;
    }
}

/// <summary>Keeps a figure alive while it stands: it breathes, bobs or sways about its foot.</summary>
public sealed class HostessAnimationSelector : Component
{
    public HostessAnimationVariant AnimationVariant { get; init; }

    protected override void OnEnabled()
    {
        if (HostessAnimationVariantUtils.GetStateName(AnimationVariant) is not { } name) return;
        var (seconds, stretch, sway) = AnimationVariant switch
        {
            HostessAnimationVariant.Presenting => (0.7f, 0.018f, 0.6f),
            HostessAnimationVariant.ArmsCrossed => (2.2f, 0.004f, 1.4f),
            _ => (1.7f, 0.01f, 0.3f),
        };
        Tweens.Value(0f, 1f, seconds, share =>
        {
            // For Presenting the height swings between 1 and 1.018 and the tilt between -0.3 and
            // 0.3.
            Transform.LocalScale = new Vector3(1, 1 + (stretch * share), 1);
            Transform.LocalRotation = Angles.FromEuler(0, 0, sway * (share - 0.5f));
        }).Ease(Ease.InOutSine).BackAndForth().For(this).Named(name);
    }

    /// <summary>
    /// Kills by the same owner that For(this) gave the tween.
    /// </summary>
    protected override void OnDisabled() => Tweens.Kill(this);
}
