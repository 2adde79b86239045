using Engine.Physics;

namespace DravGame;

/// <summary>Steps the scene's physics on logic time, every second frame. Nothing else ever steps it.</summary>
public sealed class ManualPhysicsUpdate : BattleSystemBase
{
    const int physicsUpdateInterval = 1;

    int physicsUpdateAccum;

    public override void OnUpdate(VFixedPoint dt)
    {
        if (++physicsUpdateAccum <= physicsUpdateInterval) return;
        Contacts.Step();
        physicsUpdateAccum = 0;
    }
}
