using System;
using System.Linq;
using DravGame;
using DravGame.Physics;
using Engine.Basics;
using Engine.Content;
using Engine.Physics;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Battle;

public sealed class ScenePhysicsTests : IDisposable
{
    const int Layers = LayerManager.Mask.Area;

    readonly Match match = new Match(false).Start();
    readonly Collider[] found = new Collider[3];

    public void Dispose() => match.Dispose();

    [Theory]
    [InlineData(0.5f, "low"), InlineData(1.5f, "low high trigger"), InlineData(4, "high trigger"), InlineData(5.5f, ""), InlineData(-1, "")]
    public void APointIsInTheCollidersThatReachAboveAndBelowIt(float height, string names)
    {
        Put("low", 0, 2);
        Put("high", 1, 4);
        Put("trigger", 1, 4, isTrigger: true);
        Put("elsewhere", 0, 2, x: 5);
        int count = ScenePhysicsManager.PointCastNonAlloc(new Vec3(0, height, 0), found, 20, Layers);
        Assert.Equal(names, string.Join(' ', found.Take(count).Select(collider => collider.Name)));
        if (height == 1.5f) Assert.Equal(2, ScenePhysicsManager.PointCastNonAlloc(new Vec3(0, height, 0), found, 20, Layers, triggers: false));
    }

    /// <summary>The rows hold: x of the middle of a box 2 units long, and whether the segment from x = 0 to x = 10 meets the box.</summary>
    [Theory]
    [InlineData(-3, false), InlineData(0, true), InlineData(5, true), InlineData(10, true), InlineData(12, false)]
    public void ASegmentMeetsBoxesThatReachOverItsStart(float middle, bool isMet)
    {
        Put("box", -1, 2, x: middle);
        Assert.Equal(isMet ? 1 : 0, ScenePhysicsManager.SegmentCastNonAlloc(default, new Vec3(10, 0, 0), found, 5, Layers));
    }

    [Fact]
    public void ABodyFollowsItsCharacter()
    {
        match.Run.Expect("is Null !!");
        match.Run.Expect("the template is missing");
        Store.AddMaker("Bodies", name =>
        {
            var template = new SceneObject(name);
            template.Add<BoxCollider>();
            template.Add<ScenePhysicsEntity>();
            return template;
        });
        var owner = new Character { CharacterIndex = 3 };
        Assert.Null(ScenePhysicsEntity.CreatePhysicsEntity(owner, ""));
        Assert.Null(ScenePhysicsEntity.CreatePhysicsEntity(owner, "Nothing"));
        var body = (ScenePhysicsEntity)ScenePhysicsEntity.CreatePhysicsEntity(owner, "Bodies/Crate")!;
        Assert.Same(body, match.Engine.Scene.GetPhysicsEntity(body.Object));

        body.SetPosition(new VInt3(1, 2, 3));
        body.SetRotation(new VInt3(1, 5, 0));
        body.SetRotation(VInt3.up);
        Assert.Equal((new Vec3(1, 2, 3), 90), (body.Placement.Position, MathF.Round(body.Placement.Rotation.Angles.Y)));
        Assert.True(body.HasCollider(body.Object.Get<BoxCollider>()));
        Assert.False(body.HasCollider(Put("other", 0, 1)));
        Assert.False(body.HasCollider(null));

        body.DestroySelf();
        Assert.Null(match.Engine.Scene.GetPhysicsEntity(body.Object));
    }

    static Collider Put(string name, float bottom, float height, float x = 0, bool isTrigger = false)
    {
        var box = new SceneObject(name) { Layer = LayerManager.ID.Area }.Add<BoxCollider>();
        box.Size = new Vec3(2, height, 2);
        box.IsTrigger = isTrigger;
        box.Placement.Position = new Vec3(x, bottom + height / 2, 0);
        return box;
    }
}
