using DravGame;
using Engine.Basics;
using Engine.Physics;
using Engine.Scenes;

namespace Game.Tests.Battle;

/// <summary>A floor at height 0 with a single hero. Tests add obstacles.</summary>
public sealed class Yard : System.IDisposable
{
    public Yard(bool flies = false)
    {
        Match = Heroes.Match(LevelMode.Team, 1);
        TableCharacterScriptable.Get()!.GetData(Heroes.Hero)!.PhysicsEffect = !flies;
        Match.Start();
        SolidBox.Put(new Vec3(0, -0.5f, 0), new Vec3(40, 1, 40));
        Match.Step();
    }

    public Match Match { get; }
    public Character Hero => Heroes.Of(Match, 0);

    public void Dispose() => Match.Dispose();

    /// <summary>Adds a ramp whose top rises from the height 0 at <paramref name="foot"/>. The ramp is solid down to below the floor.</summary>
    public void PutRamp(Vec3 foot, float angle, float length)
    {
        Collider ramp = SolidBox.Put(foot, new Vec3(3, 10, length), angles: new Vec3(-angle, 0, 0));
        ramp.Placement.Position += ramp.Placement.Forward * (length / 2) - ramp.Placement.Up * 5;
    }

    /// <summary>Adds a raft below the hero that carries whoever stands on it, though it does not move itself.</summary>
    public void PutRaft(VInt3 velocity)
    {
        var raft = SolidBox.Put(new Vec3(0, 0.1f, 0), new Vec3(4, 0.2f, 4)).Object.Add<MovingObject>();
        MapDataHolder.Instance = new SceneObject("Map") { Active = false }.Add<MapDataHolder>();
        MapDataHolder.Instance.MovingObjects.Add(raft);
        Match.Engine.Scene.OnInit(Match.Engine);
        raft.MoveVelocity = velocity;
    }
}
