/*
 * Steps the contact check by hand and compares what a trigger's watcher hears as a second collider
 * stays, leaves, returns and is destroyed. Colliders are registered statically, so Rays is reset
 * before and after each test.
 */
using System;
using System.Collections.Generic;
using Engine.Physics;
using Xunit;

namespace Engine.Tests.Physics;

public sealed class ContactTests : IDisposable
{
    public ContactTests() => Rays.Reset();

    public void Dispose() => Rays.Reset();

    [Fact]
    public void AContactIsReportedOnceWhenItBeginsAndOnceWhenItEnds()
    {
        var watched = new SceneObject("watched");
        watched.Add<SphereCollider>().IsTrigger = true;
        var watcher = watched.Add<Watcher>();
        var guest = new SceneObject("guest");
        guest.Add<BoxCollider>();
        Contacts.Step();
        // Nothing has moved since the last step, so this one must add no second "+guest".
        Contacts.Step();
        guest.Placement.Position = new Vec3(5, 0, 0);
        Contacts.Step();
        guest.Placement.Position = Vec3.Zero;
        Contacts.Step();
        // Destroying a collider inside the trigger must also end the contact, or the watcher would
        // wait for a guest that is gone.
        guest.Destroy();
        Contacts.Step();
        Assert.Equal(["+guest", "-guest", "+guest", "-guest"], watcher.Heard);
    }

    sealed class Watcher : SceneComponent, ITriggerWatcher
    {
        public readonly List<string> Heard = [];

        public void OnTriggerEntered(Collider other) => Heard.Add("+" + other.Name);
        public void OnTriggerLeft(Collider other) => Heard.Add("-" + other.Name);
    }
}
