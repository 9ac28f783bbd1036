/*
 * Sets its object's active state from a test of the operating system, made on creation or on start
 * as When says, or whenever SetBehaviour is called.
 */
using Engine;

namespace Externals;

/// <summary>Shows or hides an object on one kind of device. A desktop is neither of the two phones.</summary>
public sealed class BehaviourOnPlatform : Component
{
    public enum Platform { Android = 0, IOS = 1, None = 2, All = 3 }

    public enum Behaviour { Enable = 0, Disable = 1 }

    public enum Moment { OnStart = 0, OnAwake = 1 }

    public Platform On { get; set; }

    public Behaviour Do { get; set; }

    public Moment When { get; set; }

    public void SetBehaviour()
    {
        // None matches nowhere, All everywhere, desktops included.
        bool matches = On switch
        {
            Platform.Android => OperatingSystem.IsAndroid(),
            Platform.IOS => OperatingSystem.IsIOS(),
            var other => other == Platform.All,
        };
        // A mismatch acts too, with the opposite effect: Android with Disable gives false == false
        // on a desktop, which shows the object.
        SceneObject.Active = matches == (Do == Behaviour.Enable);
    }

    protected override void OnCreated()
    {
        if (When == Moment.OnAwake) SetBehaviour();
    }

    protected override void OnStarted()
    {
        if (When == Moment.OnStart) SetBehaviour();
    }
}
