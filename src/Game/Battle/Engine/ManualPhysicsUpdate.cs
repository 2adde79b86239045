using Engine.Physics;

namespace DravGame;

/// <summary>Steps the scene's physics on logic time, every second frame. Nothing else ever steps it.</summary>
public sealed class ManualPhysicsUpdate : BattleSystemBase
{
    const int _physicsUpdateInterval = 1;

    int _physicsUpdateAccum;

    public override void OnUpdate(VFixedPoint dt)
    {
        if (++_physicsUpdateAccum <= _physicsUpdateInterval) return;
        Contacts.Step();
        _physicsUpdateAccum = 0;
    }
}
